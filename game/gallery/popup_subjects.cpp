#include "game/gallery/popup_subjects.h"

#include "game/challenges/daily_challenge.h"
#include "game/gallery/gallery_event.h"
#include "game/gallery/gallery_ladder.h"
#include "game/gallery/gallery_result.h"
#include "game/garage/elements/instant_conversion_popup_ugui.h"
#include "game/garage/garage_calls.h"
#include "game/garage/upgrade/exclusive_robot_ability_popup.h"
#include "game/liveevents/live_events_controller.h"
#include "game/liveevents/screens/event_reward_popup.h"
#include "game/liveevents/screens/live_events_ui_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/pvp/pvp_data.h"
#include "game/rewards/reward_box_popup.h"
#include "game/robots/built_robots.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/globals.h"
#include "game/state/purse/user_data.h"
#include "game/state/purse/user_level.h"
#include "game/store/offers/promotion_event_manager.h"
#include "game/tagteam/tag_progression_controller.h"

namespace {

using enum ePopupType;

/// The player has a stock robot, and it is the one in the ring.
std::string ChooseStockRobot() {
  const auto& robots = COwnedRobotsInfo::Instance().m_dictOwnedRobots;
  if (robots.Size() == 0) COwnedRobotsInfo::Instance().AddRobotInOwnedList("vantor", eLeague::BRONZE);
  std::string name = robots.begin()->first;
  UserData::Instance().SetPlayerRobotName(name);
  return name;
}

void UpgradeStockRobot() {
  const std::string name = ChooseStockRobot();
  COwnedRobotsInfo::Instance().FullUpgradeRobot(name);
  UserData::Instance().SetPlayerRobotName(name);  // with what it can do now
}

void GiveRobotAgain() {
  COwnedRobotsInfo::Instance().UpgradeRobotDuplicationToStage(ChooseStockRobot(), eLeague::SILVER,
                                                              eRobotPurchaseType::NONE);
}

void UpgradeAllParts() {
  if (const auto& robot = UserData::Instance().m_objSelectedRobot) robot->m_UpgradeBonusLeague = eLeague::SILVER;
}

void ReturnToAccount() {
  PvPData::Instance().DisplayName = "Rookie";
  Globals::CASH = std::to_string(UserData::Instance().m_objBalance.Cash());
  Globals::COINS = std::to_string(UserData::Instance().m_objBalance.Coins());
}

void OpenRewardBox() {
  const RewardBox* box = UserLevel::Instance().GetRewardBoxForLevel(2);
  auto* popup = ScreenCalls::Menu().Screen<RewardBoxPopup>();
  if (popup && box) popup->ParseRewardBoxes(*box, true);
}

/// Lone screens don't wait for the game variables.
void Announce() {
  PromotionEventManager::Instance().LoadAndInit();
  PromotionEventManager::Instance().CheckForPromo();
}

/// The last one of the day.
void ReachMilestone() {
  DailyChallenge& daily = DailyChallenge::Instance();
  daily.m_listUnclaimedMilestone = {{DailyChallengeSO::kMilestones - 1, daily.GetRewardSet().back()}};
}

struct Subject {
  ePopupType popup;
  void (*prepare)();
};
constexpr Subject kSubjects[] = {
    {ROBOT_DUPLICATION_POPUP, &GiveRobotAgain},
    {FULL_UPGRADE_LEGEND_POPUP, [] { ChooseStockRobot(); }},
    {FULL_UPGRADE_ACHIEVED_LEGEND_POPUP, &UpgradeStockRobot},
    {FULL_UPGRADE_BYOR_POPUP, &UpgradeAllParts},
    {PVP_RETURNINGUSER_POPUP, &ReturnToAccount},
    {PVP_WELCOMEBACK_POPUP, &ReturnToAccount},
    {REWARDBOX_POPUP, &OpenRewardBox},
    {EXCLUSIVE_ROBOT_ABILITY_POPUP, [] { ExclusiveRobotAbilityPopup::m_sSelRobotName = "zozav"; }},
    {PROMOTIONAL_EVENT_POPUP, &Announce},
    {DAILY_CHALLENGE_REWRADS_POPUP, &ReachMilestone},
    {INSTANT_CONVERSION_POPUP, [] { InstantConversionPopup_UGUI::isAnyElementWanted = true; }},
};

/// Few fights of the career are against a built robot, so it is always the one that ends the fourth tier. False for a
/// player whose own robot is a stock one.
bool ChooseBuiltOpponent() {
  GalleryResult::ChooseFight(eGameModes::TOURNAMENT);
  Globals::opponentRobot = Globals::BuildCustomRobot("CR81");
  return Globals::playerRobot && Globals::playerRobot->m_bIsCustomRobot;
}

/// With a wounded robot. False while the services haven't told the time.
bool ChooseEvent() {
  if (!GalleryEvent::ChooseFirst()) return false;
  const LiveEventsController& events = LiveEventsController::Instance();
  events.SetHealthInPercent(events.selectedRobot->r_playerRobotInfo->m_strRobotName, 40);
  auto* rewards = LiveEventsUIController::Find().Screen<EventRewardPopup>();
  if (rewards) rewards->ParseMilestoneRewards(events.selectedEvent);
  return true;
}

/// Wounded, before a fight against as many. False for a player with fewer robots.
bool GatherTeam() {
  constexpr int kFullTeams = 4;  // the first such fight of the ladders
  GalleryLadder::PrepareFight(kFullTeams);
  std::vector<RosterRobot>& roster = TagProgressionController::Instance().m_lstRosterRobots;
  for (RosterRobot& robot : roster) robot.health = robot.FullHealth() * 0.4f;
  return roster.size() >= TagProgressionController::MAX_TEAM_SIZE;
}

}  // namespace

bool PopupSubjects::Prepare(ePopupType popup) {
  switch (popup) {
    case RPS_COMPARISON_POPUP:
      return ChooseBuiltOpponent();
    case ELEMENT_CONVERSION_POPUP:
      return GarageCalls::TakeSelectedRobot() && MainController::m_objCustomRobotData;
    case EVENT_REWARD_POPUP:
    case ROBOT_HEAL_POPUP:
      return ChooseEvent();
    case TAG_EQUALIZE_POPUP:
    case TAG_EQUIP_BOOST_POPUP:
    case TAG_PAID_HEALTH_POPUP:
      return GatherTeam();
    default:
      const auto* subject = std::ranges::find(kSubjects, popup, &Subject::popup);
      if (subject != std::end(kSubjects)) subject->prepare();
      return true;
  }
}
