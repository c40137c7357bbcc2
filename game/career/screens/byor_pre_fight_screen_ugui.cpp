#include "game/career/screens/byor_pre_fight_screen_ugui.h"

#include "engine/ui/widget_tweens.h"
#include "game/arena/prefight_3d_robots.h"
#include "game/assets/asset_bundles.h"
#include "game/career/career_fight_events.h"
#include "game/career/career_screen.h"
#include "game/career/ladder.h"
#include "game/career/reward_data.h"
#include "game/career/tournament.h"
#include "game/career/upper_offers.h"
#include "game/career/video_reward.h"
#include "game/fight/rps_system.h"
#include "game/menu/base_screen.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/robots/custom_robot_data.h"
#include "game/robots/robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_rewards.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/purse/user_data.h"
#include "game/state/screen_return.h"
#include "game/state/utility_tables.h"

namespace {

using Screen = ByorPreFightScreen_UGUI;
const auto s_class = RegisterComponent<Screen>()
                         .Operation("HandleBackKey", &Screen::HandleBackKey)
                         .Operation("FightFunctionality", &Screen::FightFunctionality)
                         .Operation("ShowPlayerBuffSectionContents", &Screen::ShowPlayerBuffSectionContents)
                         .Operation("UpdatePlayerRankLabel", &Screen::UpdatePlayerRankLabel)
                         .Operation("AddFreeBuffReward", &Screen::AddFreeBuffReward)
                         .Operation("NavigateToFightAfterAdReward", &Screen::NavigateToFightAfterAdReward);

constexpr const char* kVideo = "FREE_BOOST";

FightAnalysisData& CurrentFight() { return FightAnalysisData::Instance(); }

std::string Text(const char* key) { return BaseScreen::GetValueText(key); }

const char* NameOfDifficulty(eFreeSparringDifficulty difficulty) {
  using enum eFreeSparringDifficulty;
  return difficulty == PRACTICE ? "practice_text"
         : difficulty == EASY   ? "easy_text"
         : difficulty == MEDIUM ? "medium_text"
                                : "hard_text";
}

/// Percent by which the first robot's element changes its blows against the second one.
float ElementHelp(const RobotInfo& robot, const RobotInfo& other) {
  return RPSsystem::Instance().GetRPSDamagePercent(robot, other)[0];
}

bool HasElement(const RobotInfo& robot) {
  return robot.m_bIsCustomRobot && robot.CustomRobotData && robot.CustomRobotData->IsAnyPartElement() != eElement::NONE;
}

bool IsComparisonThere() { return ScreenCalls::IsThere(ePopupType::RPS_COMPARISON_POPUP); }

void ShowBoost(Image& picture, eTappableBuff boost) {
  const RewardItem item{eRewardType::Boost, Globals::GetRewardItemString(boost), 1};
  if (auto loaded = AssetBundles::LoadResource<Picture>(Globals::GetRewardImagePath(item))) picture.SetPicture(loaded);
}

}  // namespace

float ByorPreFightScreen_UGUI::GetPointerValue(const RobotInfo& player, const RobotInfo& opponent) {
  const auto help = RPSsystem::Instance().GetRPSDamagePercent(player, opponent);
  const auto rank = [](const APS& aps, float percent) {
    return static_cast<float>(APS(aps.Armor(), aps.Power() * (1 + percent / 100), aps.Speed()).Rank());
  };
  const float own = rank(player.MyAPS(), help[0]), other = rank(opponent.MyAPS(), help[1]);
  if (own == other) return 0.5f;
  const float lead = own > other ? (other - own) / other : (other - own) / own;
  return std::clamp(0.5f + lead / 2, 0.0f, 1.0f);
}

void ByorPreFightScreen_UGUI::Created() {
  m_robots = object->Get<Prefight3dRobots>();
  for (Object* place : ft_rew_pos->Children()) {
    if (Ugui_ChFightReward* tile = Ugui_ChFightReward::Make(place)) _ChFightRewards.push_back(tile);
  }
}

void ByorPreFightScreen_UGUI::Start() {
  m_btnInfo->changed.Add(this, &ByorPreFightScreen_UGUI::CallbackInfoBtnClicked);
  m_objPlayerBuffBuyBtn->clicked.Add([this](Control&) { CallBackPlayerBuffButtonClicked(); });
  m_objFightButton->clicked.Add([this](Control&) { ClickedFightButton(); });
  m_objUpgradeButton->clicked.Add([this](Control&) { ClickedUpgradeButton(); });
  m_objPlayVideoBtn->clicked.Add([](Control&) {
    if (!Utility::CheckInternetConnection()) return ScreenCalls::Tell("warning_title", "no_internet_msg");
    CareerFightEvents::SendVideoOffer(eZoneId::PREFIGHT);
    VideoReward::Watch(kVideo);
  });
  HideScreen();
}

// ---- As a screen ----

void ByorPreFightScreen_UGUI::ShowScreen(int, int) {
  ScreenCalls::ShowPanels({eUGUIScreenPanels::PrefightBGPanel, eUGUIScreenPanels::UserDataPanel});
  object->SetActive(true);
  BaseScreen::ChangSpriteTextObject(object);
  Globals::LastScreenInfo::m_ScreenNameNavigateFrom.clear();
  m_isLeaving = false;
  UpdateScreen();
  const bool isTutorial = Globals::BYORTutorialModeActive;
  m_objUpgradeButton->object->SetActive(!isTutorial && ScreenCalls::IsThere(ScreenNames::UPGRADE_NEW));
  m_btnInfo->object->SetActive(!isTutorial || CustomPlayerPref::HasKey("NEWOWN_INFO_END"));
  Globals::bIsPlayVideoAvaiable = UpperOffers::IsVideoAvailable(kVideo);
  m_objPlayVideoBtn->object->SetActive(VideoReward::IsOfferedByButton(eZoneId::PREFIGHT));
  OfferSomething();
  GameController::Instance().UGUIScreenManagerHandle()->EnablePrefightCamera(true);
}

void ByorPreFightScreen_UGUI::HideScreen() {
  GameController::Instance().UGUIScreenManagerHandle()->EnablePrefightCamera(false);
  object->SetActive(false);
}

void ByorPreFightScreen_UGUI::UpdateScreen() {
  m_btnInfo->SetOnSilently(false);
  _transinfosection->SetActive(false);
  if (!Globals::playerRobot || !Globals::opponentRobot) return;
  ShowHeading();
  ShowRobots();
  TurnNeedle();
  ShowRewards();
  ShowOpponentBuff();
  ShowPlayerBuffSectionContents();
}

std::string ByorPreFightScreen_UGUI::GetBackScreenName() {
  if (m_isLeaving) return ScreenNames::NONE;
  if (!m_btnInfo->IsOn()) return ScreenNames::CAREER_SCREEN;
  m_btnInfo->SetOn(false);
  return ScreenNames::NONE;
}

void ByorPreFightScreen_UGUI::HandleBackKey() {
  if (Globals::BYORTutorialModeActive && Globals::CurrTutorialState == eTutorialStates::MODESEL_FORCE_INTRO) {
    return ScreenCalls::AskWhetherToQuit();
  }
  if (const std::string back = GetBackScreenName(); back != ScreenNames::NONE) ScreenCalls::Open(back);
}

/// An offer of the store, if there is one for this moment.
void ByorPreFightScreen_UGUI::OfferSomething() {
  using enum ePlacement;
  const eGameModes mode = CurrentFight().m_eFightModePlayed;
  const bool isThere = UpperOffers::IsOfferAvailable(CHALLENGE_PREFIGHT, eConditionType::WALLET_BALANCE) ||
                       (mode == eGameModes::TOURNAMENT && UpperOffers::IsOfferAvailable(CHAMPIONSHIP_PREFIGHT, {})) ||
                       (mode == eGameModes::LADDER && UpperOffers::IsOfferAvailable(TIMEATTACK_PREFIGHT, {}));
  if (isThere) ScreenCalls::Menu().ShowCustomPopUp(ePopupType::CONTEXTUAL_OFFER_POPUP);
}

// ---- What it shows ----

void ByorPreFightScreen_UGUI::ShowHeading() {
  const eGameModes mode = CurrentFight().m_eFightModePlayed;
  const int tier = CurrentFight().m_FightTier;
  const auto fight = [](int number, int count) {
    return fmt::format("{}  {} / {}", Text("fight_text"), number, count);
  };
  if (mode == eGameModes::FREESPARRING) {
    _PrefightHeadingtxt->SetText(Text("freesparring_text"));
    fight_info_text->SetText(Text(NameOfDifficulty(CareerScreen::eSelDifficulty)) + " " + Text("fight_text"));
  } else if (mode == eGameModes::LADDER) {
    _PrefightHeadingtxt->SetText(Text("ladder_text"));
    const int count = LadderHandler::Instance().Of(tier).GetMaxLadderFights();
    fight_info_text->SetText(fight(CurrentFight().m_iCurrentLadderFightNo, count));
  } else if (mode == eGameModes::TOURNAMENT) {
    _PrefightHeadingtxt->SetText(Text("tournament_text"));
    fight_info_text->SetText(fight(CurrentFight().m_iTournamentFightNo, Tournament::Instance().GetTotalFights(tier)));
  }
}

void ByorPreFightScreen_UGUI::ShowRobots() {
  const RobotInfo &player = *Globals::playerRobot, &opponent = *Globals::opponentRobot;
  const bool isNothingToCompare = !HasElement(player) || !HasElement(opponent);
  UpdatePlayerRankLabel();
  m_PlayerRobotInfo->SetRPSinfo(ElementHelp(player, opponent), isNothingToCompare, IsComparisonThere());
  m_OpponentRobotInfo->EnableRobotInfo(Globals::opponentRobot);
  m_OpponentRobotInfo->SetRPSinfo(ElementHelp(opponent, player), isNothingToCompare, false);
  if (!m_robots) return;
  m_robots->Init3DRobots(Globals::playerRobot, Globals::opponentRobot);
  m_robots->PlayPrefightAnimations();
}

void ByorPreFightScreen_UGUI::UpdatePlayerRankLabel() {
  const auto compare = IsComparisonThere() ? [this] { CallbackElementIconClicked(); } : std::function<void()>();
  m_PlayerRobotInfo->EnableRobotInfo(Globals::playerRobot, compare);
}

/// It tries the whole dial first.
void ByorPreFightScreen_UGUI::TurnNeedle() {
  constexpr float kEasiest = 0, kHardest = -180;  // degrees
  const auto turn = [this](float from, float to) {
    return Tweens::Number(this, from, to, {1}, [this](float angle) { m_SpeedoMeter->SetLocalAngles({0, 0, angle}); });
  };
  const float difficulty = GetPointerValue(*Globals::playerRobot, *Globals::opponentRobot);
  CurrentFight().m_fightDifficulty = difficulty;
  if (m_turning) m_turning->Kill();
  m_turning = turn(kEasiest, kHardest);
  m_turning->ended.Add([this, turn, difficulty] { m_turning = turn(kHardest, difficulty * kHardest); });
}

void ByorPreFightScreen_UGUI::ShowRewards() {
  rewardvalue_text->SetText(fmt::format("{} {} {}", Text("reward_text"),
                                        Globals::GetTextMeshProFontSymbols(Globals::SILVER_SYMBOL),
                                        CurrentFight().m_iFightPrize));
  const RewardData& coins = RewardData::Instance();
  const std::pair<int, const char*> rewards[] = {{coins.GetTierFightBonus(), "fight_bonus_txt"},
                                                 {coins.GetTierSpBonus(), "reward_per_SP"},
                                                 {coins.GetTierRipOffBonus(), "reward_ripOffBouns"}};
  for (size_t i = 0; i < std::min(_ChFightRewards.size(), std::size(rewards)); ++i) {
    const auto& [amount, condition] = rewards[i];
    _ChFightRewards[i]->EnableCareerReward({eRewardType::Currency, "coin", amount}, Text(condition));
  }
}

void ByorPreFightScreen_UGUI::ShowOpponentBuff() {
  const eTappableBuff boost = CurrentFight().m_OpponentBuff;
  m_OpponentBuff_bg->SetActive(boost != eTappableBuff::INVALID);
  if (boost != eTappableBuff::INVALID) ShowBoost(*m_objOpponentBuffIcon, boost);
}

void ByorPreFightScreen_UGUI::ShowPlayerBuffSectionContents() {
  const eTappableBuff boost = UserData::Instance().CurrentTappableBuff();
  const bool hasBoost = boost != eTappableBuff::INVALID;
  const bool isShopThere = ScreenCalls::IsThere(ePopupType::TAPPABLE_BUFF);
  m_transPlayerBuffSection->SetActive(Globals::CurrTutorialState != eTutorialStates::MODESEL_FORCE_INTRO &&
                                      (hasBoost || isShopThere));
  m_objPlayerBuffBuyBtn->SetTouchArea(isShopThere);
  m_objPlayerAddBuffIcon->SetActive(!hasBoost);
  m_objPlayerBuffIcon->object->SetActive(hasBoost);
  if (hasBoost) ShowBoost(*m_objPlayerBuffIcon, boost);
}

// ---- Buttons ----

void ByorPreFightScreen_UGUI::CallbackInfoBtnClicked(Control& toggle) {
  _transinfosection->SetActive(toggle.IsOn());
  if (toggle.IsOn()) UpperGame::SendEvent("Info_Button_Tapped", ScreenNames::BYOR_PREFIGHT_SCREEN, "", "", "");
}

void ByorPreFightScreen_UGUI::CallBackPlayerBuffButtonClicked() {
  UpperGame::SendEvent("Buff_Shop_Tapped", ScreenNames::BYOR_PREFIGHT_SCREEN, "", "", "");
  ScreenCalls::PlayTap();
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::TAPPABLE_BUFF);
}

void ByorPreFightScreen_UGUI::CallbackElementIconClicked() {
  const std::string mode = NameOf(CurrentFight().m_eFightModePlayed);
  Globals::SendQVA("RPS_Comparison_PopUp", mode, {Globals::GetFightDetailsForQVA(), "Clicks"});
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::RPS_COMPARISON_POPUP);
}

void ByorPreFightScreen_UGUI::ClickedUpgradeButton() {
  if (m_isLeaving) return;
  Globals::LastScreenInfo::m_ScreenNameNavigateFrom = ScreenNames::BYOR_PREFIGHT_SCREEN;
  Globals::InstiatePrefight3dRobots = true;  // its new parts will be seen
  ScreenCalls::Open(ScreenNames::UPGRADE_NEW);
}

// ---- The video before the fight ----

void ByorPreFightScreen_UGUI::AddFreeBuffReward() {
  if (!UpperOffers::m_currAdmoneInfo) return;
  const AdMonetizationInfo rule = *UpperOffers::m_currAdmoneInfo;
  const bool hasPopup = ScreenCalls::IsThere(ePopupType::ADMONETIZATION_REWARD_POPUP);  // it leads into the fight
  if (hasPopup) ScreenCalls::Menu().ShowCustomPopUp(ePopupType::ADMONETIZATION_REWARD_POPUP);
  VideoReward::GrantBeforeFight(rule);
  CareerFightEvents::SendVideoReward(eZoneId::PREFIGHT, rule);
  UpperOffers::m_currAdmoneInfo.reset();
  m_objPlayVideoBtn->object->SetActive(false);
  ShowPlayerBuffSectionContents();
  ScreenCalls::Menu().UpdateUserDataOnScreen();
  if (!hasPopup) NavigateToFightAfterAdReward();
}
