#include "game/career/screens/career_reward_screen_ugui.h"

#include "engine/ui/widget_tweens.h"
#include "game/analytics/player_wallet_qva.h"
#include "game/arena/prefight_3d_robots.h"
#include "game/career/career_fight_events.h"
#include "game/career/career_result.h"
#include "game/career/reward_stats.h"
#include "game/career/screens/mode_tutorial.h"
#include "game/career/tournament.h"
#include "game/career/upper_offers.h"
#include "game/career/video_reward.h"
#include "game/menu/base_screen.h"
#include "game/menu/game_controller.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/new_achievements.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/reports/reward_reports.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/utility_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/screen_return.h"

namespace {

using Screen = CareerRewardScreen_UGUI;
const auto s_class = RegisterComponent<Screen>()
                         .Operation("RestartFightFromBuff", &Screen::RestartFightFromBuff)
                         .Operation("AddFreeReward", &Screen::AddFreeReward)
                         .Operation("NextButtonClick", &Screen::ClickedNextButton)
                         .Operation("CallbackDirectBuy", &Screen::CallbackDirectBuy);

constexpr const char* kVideo = "POSTFIGHT_REWARD";
constexpr int kLastFightOfTier = 5;

std::string Text(const char* key) { return BaseScreen::GetValueText(key); }
bool IsWon() { return FightAnalysisData::Instance().m_ePlayerWon == ePlayerType::USER_ROBOT; }

/// What the tiles show. What is worth something is ticked off as won, as are special moves in a lost fight.
struct Reward {
  int amount;
  const char* condition;
};
std::array<Reward, 3> Rewards() {
  const RewardStats& stats = RewardStats::Instance();
  return {{{stats.m_fightPrize + stats.m_timeBonus + stats.m_perfectBouns, "fight_bonus_txt"},
           {stats.m_spMoveBouns, "reward_SPMoveBouns"},
           {stats.m_ripofBounce, "reward_ripOffBouns"}}};
}

}  // namespace

void CareerRewardScreen_UGUI::Start() {
  m_objNextButton->clicked.Add([this](Control&) { ClickedNextButton(); });
  m_objUpgradeButton->clicked.Add([this](Control&) { CalllbackUpgradeBtnClicked(); });
  m_objRematchButton->clicked.Add([this](Control&) { ClickedReplayButton(); });
  m_objPlayVideoBtn->clicked.Add([](Control&) {
    CareerFightEvents::SendVideoOffer(eZoneId::POSTFIGHT);
    VideoReward::Watch(kVideo);
  });
  HideScreen();
}

// ---- As a screen ----

void CareerRewardScreen_UGUI::ShowScreen(int, int) {
  const bool isRevealed = std::exchange(Globals::m_bPlayAnimation, false);
  if (isRevealed) is2xdoublerPurchasedBeforeResult = UserData::Instance().InappRewardCoinDoubler() == 2;
  Globals::LastScreenInfo::m_ScreenNameNavigateFrom.clear();
  Prefight3dRobots::ShowStage(*object);
  PlayerWalletQVA::SetUpgradeQVA_ScreenName("Result_Screen");
  m_isShown = true;
  object->SetActive(true);
  BaseScreen::ChangSpriteTextObject(object);
  for (const Ref<Object> part : {m_transTutorial.Get(), tut_arrow.Get(), m_LB.Get(), m_RB.Get()})
    part->SetActive(false);
  m_objRematchButton->object->SetActive(false);
  if (Globals::CurrTutorialState == eTutorialStates::MODESEL_FORCE_INTRO) {
    Globals::CurrTutorialState = eTutorialStates::NEWOWN_EDIT_ROBOT;
  }

  CareerResult& result = CareerResult::Instance();
  const bool isNew = result.IsNew();
  result.CountFight();
  ModeTutorial::EndWithTier();  // it would hide what the boss has brought
  m_report->Show();
  UpdateRewardSection();
  if (isNew) {
    In<&CareerRewardScreen_UGUI::GiveExperience>(0.1);
    ShowNewAchievements(eAchievementCause::CAREER_FIGHT);
    CareerFightEvents::SendResult();
  } else {
    In<&CareerRewardScreen_UGUI::ShowMoneyButtons>(0.2);
  }
  ShowNewAchievements(eAchievementCause::CAREER_RESULT);
  if (isRevealed) {
    StartRoutine(Animate());
  } else {
    if (isNew) UpdateUserdataWithDelay();
    SetupScreenWithoutAnimation();
  }
}

void CareerRewardScreen_UGUI::HideScreen() {
  GameController::Instance().UGUIScreenManagerHandle()->EnablePrefightCamera(false);
  object->SetActive(false);
  if (!std::exchange(m_isShown, false)) return;  // the menu starts
  GiveExperience();
  UpdateUserdataWithDelay();
  if (!m_isLeaving) EndBoughtStrength();  // the top bar too leads away from here
}

// ---- What it pays. What was done already does nothing ----

void CareerRewardScreen_UGUI::GiveExperience() {
  CareerResult::Instance().GiveExperience([](UserLevel::eXPCategory event) { ScreenCalls::Menu().UpdateXp(event); });
}

void CareerRewardScreen_UGUI::UpdateUserdataWithDelay() {
  if (CareerResult::Instance().PayPrize()) ScreenCalls::Menu().UpdateUserDataOnScreen();
}

void CareerRewardScreen_UGUI::AddFreeReward() {
  if (!UpperOffers::m_currAdmoneInfo || CareerResult::Instance().IsVideoRewarded()) return;
  const AdMonetizationInfo rule = *UpperOffers::m_currAdmoneInfo;
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::ADMONETIZATION_REWARD_POPUP);
  const RewardItem received = CareerResult::Instance().GiveReward(rule);
  CareerFightEvents::SendVideoReward(eZoneId::POSTFIGHT, rule);
  PlayerWalletQVA::Send_Ad_QVA(received);
  UpperOffers::m_currAdmoneInfo.reset();
  m_objPlayVideoBtn->object->SetActive(false);
  ScreenCalls::Menu().UpdateUserDataOnScreen();
}

void CareerRewardScreen_UGUI::CallbackDirectBuy() {
  CareerFightEvents::SendPurchase(std::exchange(Globals::CurrentDirectPurchesingId, ""));
}

// ---- What it shows ----

void CareerRewardScreen_UGUI::UpdateRewardSection() {
  const auto rewards = Rewards();
  const auto& tiles = m_report->Tiles();
  for (size_t i = 0; i < std::min(tiles.size(), rewards.size()); ++i) {
    const auto& [amount, condition] = rewards[i];
    tiles[i]->EnableCareerReward({eRewardType::Currency, "coin", amount}, Text(condition));
  }
  reward_doubler_amt->SetText("0");
  m_transRewardDoubler->SetActive(is2xdoublerPurchasedBeforeResult);
  DisplayTotalReward(false);
}

bool CareerRewardScreen_UGUI::IsRewardWon(size_t tile) const {
  const auto rewards = Rewards();
  return tile < rewards.size() && rewards[tile].amount > 0;
}

void CareerRewardScreen_UGUI::DisplayRewardDoubler() {
  const int more = is2xdoublerPurchasedBeforeResult ? RewardStats::Instance().m_coinDoublerBouns : 0;
  reward_doubler_amt->SetText(std::to_string(more));
}

void CareerRewardScreen_UGUI::DisplayTotalReward(bool isDoubled) {
  const int factor = is2xdoublerPurchasedBeforeResult && isDoubled ? 2 : 1;
  TotalRewardTxt->SetText(fmt::format("{} {} <#E3C80B>{}", Text("reward_Total"),
                                      Globals::GetTextMeshProFontSymbols(Globals::SILVER_SYMBOL),
                                      factor * RewardStats::Instance().Total()));
}

void CareerRewardScreen_UGUI::SetupScreenWithoutAnimation() {
  for (size_t i = 0; i < m_report->Tiles().size(); ++i) m_report->Tiles()[i]->UpdateTick(IsRewardWon(i));
  DisplayRewardDoubler();
  DisplayTotalReward(true);
  Tweens::Fade(m_transRewardDoubler, 1, {0});
  if (Globals::BYORTutorialModeActive) {
    In<&CareerRewardScreen_UGUI::ShowTutorial>(0.1);
  } else {
    SetupLBRB();
  }
}

void CareerRewardScreen_UGUI::ShowMoneyButtons() {
  if (Globals::bIsInUpgradeTutorial()) return;
  ScreenCalls::Menu().UserDataScreenObject()->ShowAddCashCoinButton();
  ScreenCalls::Menu().UserDataScreenObject()->ActiveAchievementButton();
}

// ---- Buttons, and what the tutorial says about them ----

void CareerRewardScreen_UGUI::SetupLBRB() {
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  const bool isTutorial = Globals::BYORTutorialModeActive;
  const bool mustUpgrade = isTutorial && Globals::CurrTutorialState == eTutorialStates::UPGRADE_INTRO;
  const bool isTierWon = IsWon() && fight.m_iTournamentFightNo == kLastFightOfTier;
  const bool canUpgrade = !isTutorial ? !isTierWon : !IsWon() && Globals::gIsEqualizeFromWarningPopup;
  m_RB->SetActive(!mustUpgrade);
  m_LB->SetActive(true);
  m_objUpgradeButton->object->SetActive(mustUpgrade || canUpgrade);
  upgrade_ripple->SetActive(mustUpgrade);
  Globals::bIsPlayVideoAvaiable = UpperOffers::IsVideoAvailable(kVideo);
  const bool isVideoOffered =
      !CareerResult::Instance().IsVideoRewarded() && VideoReward::IsOfferedByButton(eZoneId::POSTFIGHT);
  m_objPlayVideoBtn->object->SetActive(isVideoOffered);
}

void CareerRewardScreen_UGUI::ShowTutorial() {
  using enum eTutorialStates;
  const eTutorialStates state = Globals::CurrTutorialState;
  const bool isThirdWon = IsWon() && Tournament::Instance().PlayerProgressionFightIndex() == 3;
  const char* text = nullptr;
  if (state == NEWOWN_EDIT_ROBOT) {
    text = "tut_result_forceftue";
    tut_arrow->SetActive(true);
  } else if (state == UPGRADE_FTUE_END) {
    if (isThirdWon) Globals::CurrTutorialState = MODESEL_ALLMODES_UNLOCK;
  } else if (state != MODESEL_ALLMODES_UNLOCK && (!IsWon() || isThirdWon)) {
    text = IsWon() ? "tut_result_win_upgradeinfo" : "tut_result_lost_upgradeinfo";
    Globals::CurrTutorialState = UPGRADE_INTRO;
    ScreenCalls::Menu().UpdateUserDataOnScreen();  // nothing leads elsewhere now
  }
  m_transTutorial->SetActive(text != nullptr);
  if (text) m_objMaxText->SetText(Utility::ConvertUGUIColorTag(Text(text)));
  SetupLBRB();
}
