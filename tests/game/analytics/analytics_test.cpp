#include <gtest/gtest.h>

#include "device/native_library.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/qva_event.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/upper_game.h"

namespace {

/// The events since the last call, each as its name and sub-event.
std::string TakeEvents() {
  static size_t seen = 0;
  std::string events;
  const auto& calls = NativeLibrary::Calls();
  for (; seen < calls.size(); ++seen) {
    if (calls[seen].operation == "_SendEvent")
      events += calls[seen].arguments[0] + ":" + calls[seen].arguments[1] + "|";
  }
  return events;
}

TEST(Analytics, EventsHaveAllTheirSlots) {
  QVAEvent("Wallet", 2)
      .SetParameter(0, "A")
      .SetParameter(2, "B")
      .SetParameter(3, "C")
      .SetParameter(-1, "D")
      .SendEvent();
  EXPECT_EQ(TakeEvents(), "Wallet:A;;B;|");
  EXPECT_EQ(QVAEvent("Wallet", 25).GetSubEvent(), std::string(26, ';'));
  EXPECT_EQ(QVAEvent("Wallet", -1).GetSubEvent(), "");
  Globals::SendQVA("Shop", "Open");
  EXPECT_EQ(TakeEvents(), "Shop:Open;;;;;;;;;;|");

  Globals::gQVAEnable = false;
  QVAEvent("Wallet", 2).SendEvent();
  Globals::SendQVA("Shop", "Open");
  EXPECT_EQ(TakeEvents(), "");
}

TEST(Analytics, ReportBoostsAndFights) {
  using enum eTappableBuff;
  Globals::listUsedBuffs = {FULL_HEALTH, DOUBLE_DAMAGE, FULL_HEALTH, FULL_DEFENSE};
  Globals::SendBuffQVA("R1_Fight_3");
  Globals::SendBuffQVA("R1_Fight_3");
  EXPECT_EQ(TakeEvents(), "Boost:Boost_Used;FULL_HEALTH;DOUBLE_DAMAGE;FULL_HEALTH;R1_Fight_3;;;;;;|");

  EXPECT_EQ(Globals::GetFightDetailsForQVA(), "R1_Rookie");
  UpperGame::GetFight = [] {
    return UpperGame::Fight{.mode = eGameModes::TOURNAMENT, .tier = 1, .tournamentFightNo = 4};
  };
  EXPECT_EQ(Globals::GetFightDetailsForQVA(), "R2_Fight_4");
}

TEST(Analytics, StartsAreReportedWhateverTheSwitchSays) {
  Globals::gQVAEnable = false;
  Object* reporter = Object::Make("analytics");
  reporter->Add<AnalyticsManager>();
  EXPECT_EQ(TakeEvents(), "First_Launch:First_Launch|game_launch:game_launch|");
  reporter->SetActive(false);
  reporter->SetActive(true);
  EXPECT_EQ(TakeEvents(), "game_launch:game_launch|");
  World::Get().RunFrame(0);
  World::Get().Pause(true);
  World::Get().Pause(false);
  EXPECT_EQ(TakeEvents(), "Application_pause:Application_pause|Application_Resume:Application_Resume|");
}

}  // namespace
