/*
 * Checks how the game asks for the player's location and what it remembers of it. Each question
 * ends in two flags, service and permission, which the fixture collects as text such as "b11 ".
 * One test uses the default provider with dialogs and a replaced Java method. The others install
 * OtherPhone, whose replies the tests set directly.
 */
#include "device/dialogs.h"
#include "device/java_class.h"
#include "game/plugins/location/qv_location_manager.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

using namespace QVPlugins::Location;

/// A phone that tells all it is asked for.
struct OtherPhone : LocationProvider {
  // Static because the manager takes ownership of the phone, and the tests must still be able to
  // change its replies. The values last from one test to the next.
  static inline std::string place;
  static inline bool isServiceOn = false, isGranted = true;
  std::string GetUserLastKnownLocation() override { return place; }
  bool IsLocationServiceEnabled() override { return isServiceOn; }
  bool IsLocationPermissionGranted() override { return isGranted; }
  void RequestLocationPermission(const std::string&, std::function<void(bool)> callback) override {
    callback(isGranted);
  }
  void AskForLocationService() override {}
};

class LocationTest : public PluginTest {
 protected:
  void Ask(const std::string& name) {
    QVLocationManager::AskForLocationPermissionAndService(
        {.permissionDisabledMsg = "where are you?"}, [this, name](bool isServiceOn, bool isGranted) {
          m_answers += fmt::format("{}{:d}{:d} ", name, isServiceOn, isGranted);
        });
  }
  static void ReturnToGame() {
    World::Get().RunFrame(1.0 / 30);
    for (bool paused : {true, false}) World::Get().Pause(paused);
  }
  std::string m_answers;
};

TEST_F(LocationTest, AsksThePlayer) {
  int starts = 0;
  JavaClass("com.halvanegames.plugins.location.QVFuseLocationService").Method("startLocationUpdates", [&](JavaObject) {
    ++starts;
  });
  Dialogs().AnswerWith(DialogButton::NEGATIVE);
  Ask("a");
  RunFramesUntil([&] { return m_answers == "a00 "; });
  EXPECT_EQ(Dialogs().Requests().front().message, "where are you?");
  EXPECT_EQ(starts, 0);
  Dialogs().AnswerWith(DialogButton::POSITIVE);
  Ask("b");
  // Agreeing starts the location service once, but the answer is still 00 since neither flag has
  // turned true.
  RunFramesUntil([&] { return m_answers == "a00 b00 "; });
  EXPECT_EQ(starts, 1);
  EXPECT_EQ(QVLocationManager::GetUserLocation().latitude, 0);
}

TEST_F(LocationTest, WaitsForTheServiceOfOtherPhones) {
  QVLocationManager::SetProvider(std::make_unique<OtherPhone>());
  Ask("a");
  // Asked while the first question is still open, this one takes its place: only b is answered
  // after the return.
  Ask("b");
  EXPECT_EQ(m_answers, "") << "the player is in the settings";
  OtherPhone::isServiceOn = true;
  ReturnToGame();
  EXPECT_EQ(m_answers, "b11 ");
  OtherPhone::isServiceOn = false;
  Ask("c");
  QVLocationManager::Initialize();
  // Both this callback and the return to the game can end the wait, yet c may be answered only
  // once.
  FindObject("QVLocationManager")->Get<QVLocationManager>()->OnLocationServiceNativeCallback("");
  ReturnToGame();
  EXPECT_EQ(m_answers, "b11 c01 ");
}

TEST_F(LocationTest, KnowsPlacesInAllQuartersOfTheEarth) {
  QVLocationManager::SetProvider(std::make_unique<OtherPhone>());
  // The order matters, as each case starts from the place kept by the one before. Zero for both
  // coordinates counts as no place and leaves -33.9 standing, while a latitude of 0 with a
  // longitude of -78.5 is a real place on the equator.
  for (const auto& [place, latitude] :
       std::vector<std::pair<const char*, double>>{{"", 0},
                                                   {R"({"latitude":-33.9,"longitude":-70.6})", -33.9},
                                                   {R"({"latitude":0,"longitude":0})", -33.9},
                                                   {"no JSON", -33.9},
                                                   {R"({"latitude":0,"longitude":-78.5,"country":"Ecuador"})", 0}}) {
    OtherPhone::place = place;
    EXPECT_EQ(QVLocationManager::GetUserLocation().latitude, latitude) << place;
  }
}

}  // namespace
