#include "game/gallery/popup_subjects.h"

#include "game/career/tournament.h"
#include "game/career/upper_offers.h"
#include "game/challenges/daily_challenge.h"
#include "game/fight/rps_system.h"
#include "game/gallery/gallery_event.h"
#include "game/gallery/gallery_ladder.h"
#include "game/gallery/gallery_result.h"
#include "game/garage/elements/instant_conversion_popup_ugui.h"
#include "game/garage/elements/insufficient_modules_popup.h"
#include "game/garage/fight_warning/fight_warning.h"
#include "game/garage/garage_calls.h"
#include "game/garage/upgrade/exclusive_robot_ability_popup.h"
#include "game/liveevents/live_events_controller.h"
#include "game/liveevents/screens/event_reward_popup.h"
#include "game/liveevents/screens/live_events_ui_controller.h"
#include "game/loading/asset_download_downloading.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/news/news_feed_screen.h"
#include "game/online/qv_async_multiplayer.h"
#include "game/online/qv_player.h"
#include "game/pvp/pvp_data.h"
#include "game/rewards/local_push_reward_pop_up.h"
#include "game/rewards/reward_box_popup.h"
#include "game/rewards/reward_system.h"
#include "game/robots/built_robots.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robot_rules.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/purse/user_data.h"
#include "game/state/purse/user_level.h"
#include "game/store/offers/promotion_event_manager.h"
#include "game/store/offers/title_offers_handler.h"
#include "game/store/packs/featured_offer_manager.h"
#include "game/store/popups/contextual_ministore_popup_screen.h"
#include "game/store/popups/robot_offer_popup.h"
#include "game/tagteam/tag_progression_controller.h"
#include "game/tagteam/tag_result.h"

namespace {

using enum ePopupType;

// ---- Robots ----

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

// ---- Account and news ----

void ReturnToAccount() {
  QV_AsyncMultiplayer::CurrentPlayer = std::make_shared<QV_Async::QV_Player>();
  QV_AsyncMultiplayer::CurrentPlayer->name = "Rookie";
  PvPData::Instance().DisplayName = "Rookie";
  Globals::CASH = std::to_string(UserData::Instance().m_objBalance.Cash());
  Globals::COINS = std::to_string(UserData::Instance().m_objBalance.Coins());
}

/// Lone screens don't wait for the game variables.
void Announce() {
  PromotionEventManager::Instance().LoadAndInit();
  PromotionEventManager::Instance().CheckForPromo();
}

void BeginDownload() {
  if (auto* popup = ScreenCalls::Menu().Screen<AssetDownload_Downloading>()) popup->ShowDownloadingUI();
}

// ---- Rewards ----

void OpenRewardBox() {
  const RewardBox* box = UserLevel::Instance().GetRewardBoxForLevel(2);
  auto* popup = ScreenCalls::Menu().Screen<RewardBoxPopup>();
  if (popup && box) popup->ParseRewardBoxes(*box, true);
}

/// For a player who has lost the first fight twice.
void PromiseVideo() {
  UpperOffers::m_currAdmoneInfo =
      UpperOffers::IsAdAvailable({.mode = eGameModes::TOURNAMENT, .fightNo = 1, .zone = eZoneId::PREFIGHT});
}

/// The last one of the day.
void ReachMilestone() {
  DailyChallenge& daily = DailyChallenge::Instance();
  daily.m_listUnclaimedMilestone = {{DailyChallengeSO::kMilestones - 1, daily.GetRewardSet().back()}};
}

/// The first tier tells of nothing.
void WinFirstTier() {
  Tournament& tournament = Tournament::Instance();
  if (tournament.CurrentProgressedTier() == 0) tournament.EnterTier(1);
}

void TakeGiftOfReminder() {
  auto* popup = ScreenCalls::Menu().Screen<LocalPushRewardPopUp>();
  if (popup) popup->SetPayloadRewardStr("1|Currency|coins|||250");
}

// ---- Fights ----

void FaceStrongerOpponent() {
  if (!GalleryResult::ChooseFight(eGameModes::TOURNAMENT)) return;
  RobotInfo& opponent = *Globals::opponentRobot;
  const int rank = Globals::playerRobot->MyAPS().Rank() + 60;
  opponent.SetBaseAps(Globals::GetAPSFromRank(static_cast<float>(rank), opponent));
  FightWarning::CheckForFightWarningPopup(eGameModes::TOURNAMENT, Tournament::Instance().CurrentProgressedTier());
}

/// All of the ladder's first ten fights.
void WinTeamBoxes() {
  GalleryLadder::PrepareFight();
  for (int fight = 0; fight < 10; ++fight) {
    const auto box = TagLadderInfo::Instance().isThisRewadFight(fight);
    if (box) RewardSystem::Instance().m_PlayerRewardBoxes.push_back(*box);
  }
}

/// The first one after which the ladder sells boosts.
void LoseTeamFight() {
  GalleryLadder::PrepareFight();
  int& fight = TagProgressionController::Instance().ladderProgress;
  TagLadderInfo& ladder = TagLadderInfo::Instance();
  while (fight < ladder.GetTotalFights() - 1 && ladder.GetLadderFightInfo(fight).showMixBoost == 0) ++fight;
  FightAnalysisData::Instance().m_ePlayerWon = ePlayerType::OPPONENT_ROBOT;
  TagResult::Instance().FightEnded();
}

// ---- Offers ----

/// Those come in the player's fifth and tenth session.
void MakeOffer() {
  for (const int session : {5, 10}) {
    Globals::UserSessions = session;
    if (UpperOffers::IsOfferAvailable(ePlacement::MAIN_MENU, {})) return;
  }
}

void MakeTitleOffer() {
  const std::vector<TitleOfferInfo> offers = TitleOffersHandler::Instance().GetOffersList();
  if (!offers.empty()) TitleOffersHandler::Instance().m_objSelOffer = offers.front();
}

void FeaturePack() {
  UserLevel& level = UserLevel::Instance();
  while (level.CurrentLevel() < Globals::FEATURED_OFFER_POPUP_UNLOCK_LEVEL) {
    level.UpdateXP(UserLevel::eXPCategory::STORYMODE_FIGHT_WON);
  }
  FeaturedOfferManager::Instance().GetFeaturedPack();
}

void OfferRobot() {
  RobotOfferPopup::m_objLegendInfo = RobotOffersHandler::Instance().GetLegendOffer(eGameModes::LIVE_EVENTS);
}

void RunOutOfCash() {
  auto* popup = ScreenCalls::Menu().Screen<ContextualMinistorePopupScreen>();
  if (popup) popup->SetMinistoreData(eStoreType::CASH, 50, "", "");
}

void RunOutOfModules() {
  InsufficientModulesPopup::m_eElementType = eElement::FIRE;
  InsufficientModulesPopup::m_iInsuffModulesBy = 40;
}

// ---- All of them ----

struct Subject {
  ePopupType popup;
  void (*prepare)();
};
constexpr Subject kSubjects[] = {
    {ROBOT_DUPLICATION_POPUP, &GiveRobotAgain},
    {FULL_UPGRADE_LEGEND_POPUP, [] { ChooseStockRobot(), WinFirstTier(); }},
    {FULL_UPGRADE_ACHIEVED_LEGEND_POPUP, &UpgradeStockRobot},
    {FULL_UPGRADE_BYOR_POPUP, &UpgradeAllParts},
    {PVP_RETURNINGUSER_POPUP, &ReturnToAccount},
    {PVP_WELCOMEBACK_POPUP, &ReturnToAccount},
    {REWARDBOX_POPUP, &OpenRewardBox},
    {EXCLUSIVE_ROBOT_ABILITY_POPUP, [] { ExclusiveRobotAbilityPopup::m_sSelRobotName = "zozav"; }},
    {PROMOTIONAL_EVENT_POPUP, &Announce},
    {DAILY_CHALLENGE_REWRADS_POPUP, &ReachMilestone},
    {ADMONETIZATION_WATCH_VIDEO_POPUP, &PromiseVideo},
    {ADMONETIZATION_REWARD_POPUP, &PromiseVideo},
    {CONTEXTUAL_OFFER_POPUP, &MakeOffer},
    {TITLE_OFFER_POPUP, &MakeTitleOffer},
    {FEATURED_OFFER_POPUP, &FeaturePack},
    {INFO_POPUP_STARTERPACK_MENU, &FeaturePack},
    {ROBOT_OFFER_POPUP, &OfferRobot},
    {CMINI_STORE_POPUP, &RunOutOfCash},
    {SHORT_OF_MODULES_POPUP, &RunOutOfModules},
    {TIER_REWARD, &WinFirstTier},
    {FIGHT_WARNING_POPPUP, &FaceStrongerOpponent},
    {TAG_REWARDS_POPUP, &WinTeamBoxes},
    {TAG_MIX_BOOST_POPUP, &LoseTeamFight},
    {REWARDED_LOCAL_PUSH_NOTE_POPUP, &TakeGiftOfReminder},
    {ASSET_DOWNLOAD_POPUP, &BeginDownload},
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

bool FaceStrongerTeam() {
  if (!GatherTeam()) return false;
  TagProgressionController& teams = TagProgressionController::Instance();
  for (size_t i = 0; i < TagProgressionController::MAX_TEAM_SIZE; ++i) {
    const int rank = teams.m_lstRosterRobots[i].r_playerRobotInfo->MyAPS().Rank();
    teams.CurrentFight().m_lstOppRobots.at(i).m_objAPS = Globals::GetAPSFromRank(static_cast<float>(rank + 20));
  }
  return true;
}

/// A challenge wants an element that the robot hasn't. False for a stock robot.
bool WantElement() {
  const auto robot = CustomRobotHandler::Selected();
  const eElement own = robot ? robot->IsAnyPartElement() : eElement::NONE;
  InstantConversionPopup_UGUI::isAnyElementWanted = own == eElement::NONE;
  InstantConversionPopup_UGUI::m_eSelElement = RPSsystem::GetNextElement(own);
  return robot != nullptr;
}

}  // namespace

bool PopupSubjects::Prepare(ePopupType popup) {
  switch (popup) {
    case RPS_COMPARISON_POPUP:
      return ChooseBuiltOpponent();
    case ELEMENT_CONVERSION_POPUP:
      return GarageCalls::TakeSelectedRobot() && MainController::m_objCustomRobotData &&
             MainController::m_objCustomRobotData->IsAnyPartElement() != eElement::NONE;
    case INSTANT_CONVERSION_POPUP:
      return WantElement();
    case NEWS_FEED:
      Globals::gNewsFeedEnable = true;  // as the prices say, which come after the menu
      return NewsFeedScreen::bIsListFetchedAndBannerShow;
    case EVENT_REWARD_POPUP:
    case ROBOT_HEAL_POPUP:
      return ChooseEvent();
    case TAG_EQUALIZE_POPUP:
      return FaceStrongerTeam();
    case TAG_EQUIP_BOOST_POPUP:
    case TAG_PAID_HEALTH_POPUP:
      return GatherTeam();
    default:
      const auto* subject = std::ranges::find(kSubjects, popup, &Subject::popup);
      if (subject != std::end(kSubjects)) subject->prepare();
      return true;
  }
}
