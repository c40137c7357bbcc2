/*
 * Offers the way on to the reward and, before it, a photo for Facebook. Sharing runs through a
 * chain of callbacks: connection check, login, picture of the scene, posting, and SnapshotPosted
 * with the outcome. Where the chain stops with a message, it goes through Tell, which brings the
 * next button back afterwards. A failed login ends it with the buttons still in place.
 */
#include "game/arena/victory/victory_gui_screen.h"

#include "engine/content/content_check.h"
#include "engine/core/log.h"
#include "engine/render/camera.h"
#include "engine/render/picture.h"
#include "engine/render/screen.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/arena/victory/init_victory_scene.h"
#include "game/menu/new_achievements.h"
#include "game/menu/screen_calls.h"
#include "game/menu/social_login.h"
#include "game/online/my_face_book.h"
#include "game/robots/built_robots.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/labels/player_text.h"
#include "game/state/utility_tables.h"

namespace {

const RegisterComponent<VictoryGUIScreen> s_class;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"victory_snapshot_title", "victory_snapshot_complete_txt", "victory_snapshot_failed_txt"}) {
    check.Wants("text", text);
  }
});

constexpr const char* kNameForAnalytics = "Victory_Screen";

/// As players read it in capitals.
std::string NameOfRobot(const std::shared_ptr<RobotInfo>& robot) {
  return robot ? PlayerText::InCapitals(Globals::GivenNameOf(*robot)) : "";
}

}  // namespace

void VictoryGUIScreen::Created() {
  m_objNextBtn->clicked.Add(this, &VictoryGUIScreen::CallBackNextButtonClicked);
  m_objShareSnapShotBtn->clicked.Add(this, &VictoryGUIScreen::CallBackShareSnapShotButtonClicked);
}

void VictoryGUIScreen::ShowScreen(int, int) {
  // Set anew each time, which also brings the button back after a photo has hidden it.
  m_objShareSnapShotBtn->object->SetActive(!Globals::gDisableFacebook);
  object->SetActive(true);
}

void VictoryGUIScreen::CallBackNextButtonClicked(Control&) {
  Ref(FindComponent<InitVictoryScene>())->GotoRewardScreenFromVictoryScene();
}

// ---- A photo for friends ----

void VictoryGUIScreen::CallBackShareSnapShotButtonClicked(Control&) {
  if (!Utility::CheckInternetConnection()) return Tell(GetValueText("warning_title"), GetValueText("no_internet_msg"));
  // The answer may come after the screen is gone, so the callback holds a Ref and checks it
  // instead of relying on this.
  LogInForFriends(kNameForAnalytics, [self = Ref(this)](bool hasSucceeded) {
    if (hasSucceeded && self) self->TakeVictoryScreenShot();
  });
}

void VictoryGUIScreen::TakeVictoryScreenShot() {
  // Both buttons go while the photo is under way. Each path from here has to reach SnapshotPosted,
  // since only the end of its message shows the next button again.
  m_objNextBtn->object->SetActive(false);
  m_objShareSnapShotBtn->object->SetActive(false);
  const Object* flight = FindObject("victory_spcamera");
  Camera* camera = flight ? flight->GetBelow<Camera>() : nullptr;
  const auto photo = camera ? camera->TakePicture(Screen::Width(), Screen::Height()) : nullptr;
  // A missing camera or picture is told like a failed post: any text but an empty one means
  // failure.
  if (!photo) return SnapshotPosted("there is no picture");
  MyFaceBook::FacebookImagePosting(photo->ToPng(), [self = Ref(this)](const std::string& error) {
    if (self) self->SnapshotPosted(error);
  });
}

void VictoryGUIScreen::SnapshotPosted(const std::string& error) {
  const std::string region = GetValueText(fmt::format("{}_fullname_text", FightAnalysisData::Instance().m_FightTier));
  const std::string title = GetValueText("victory_snapshot_title", region);
  if (!error.empty()) return Tell(title, GetValueText("victory_snapshot_failed_txt"));
  ShowNewAchievements(eAchievementCause::RESULT_SHARED);
  TolmarMobileAnalyticsManager::getInstance().SendEvent("FB_Share", kNameForAnalytics);
  Tell(title, GetValueText("victory_snapshot_complete_txt", region, NameOfRobot(Globals::opponentRobot),
                           NameOfRobot(Globals::playerRobot)));
}

void VictoryGUIScreen::Tell(const std::string& title, const std::string& message) {
  ScreenCalls::Tell(title, message, [this] { VictorySnapShotCompletion(); });
}

// The share button stays hidden, so no second photo can follow until ShowScreen runs again.
void VictoryGUIScreen::VictorySnapShotCompletion() { m_objNextBtn->object->SetActive(true); }
