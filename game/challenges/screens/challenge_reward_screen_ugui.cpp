#include "game/challenges/screens/challenge_reward_screen_ugui.h"

#include "engine/ui/widget_tweens.h"
#include "game/analytics/player_wallet_qva.h"
#include "game/arena/prefight_3d_robots.h"
#include "game/career/fight_end_page.h"
#include "game/career/screens/fight_preview.h"
#include "game/career/upper_offers.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/challenge_fight.h"
#include "game/challenges/challenge_result.h"
#include "game/challenges/challenges_info.h"
#include "game/challenges/challenges_qva.h"
#include "game/challenges/daily_challenge.h"
#include "game/challenges/fight_attempts.h"
#include "game/challenges/screens/objective_tiles.h"
#include "game/menu/base_screen.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/new_achievements.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/labels/globals_text.h"
#include "game/state/screen_return.h"

namespace {

using Screen = ChallengeRewardScreen_UGUI;
const auto s_class = RegisterComponent<Screen>().Operation("HandleBackKey", &Screen::HandleBackKey);

// Seconds.
constexpr float kTick = 0.2f, kNextReward = 0.5f, kRest = 0.3f, kBeforeTaps = 1;

}  // namespace

void ChallengeRewardScreen_UGUI::Start() {
  m_objNextButton->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    HandleBackKey();
    ChallengesQVA::SendWayOn("Next");
  });
  m_objUpgradeButton->clicked.Add([this](Control&) { CalllbackUpgradeBtnClicked(); });
  m_objRematchButton->clicked.Add([this](Control&) { ClickedReplayButton(); });
  grandRewardPopup->closed.Add([this] {
    Globals::bIsRobotDuplicated |= std::exchange(m_isRobotDuplicated, false);
    ShowWhatElse();
  });
  HideScreen();
}

// ---- As a screen ----

void ChallengeRewardScreen_UGUI::ShowScreen(int, int) {
  Globals::LastScreenInfo::m_ScreenNameNavigateFrom.clear();
  Prefight3dRobots::ShowStage(*object);
  PlayerWalletQVA::SetUpgradeQVA_ScreenName("Result_Screen");
  m_isShown = true;
  object->SetActive(true);
  BaseScreen::ChangSpriteTextObject(object);
  grandRewardPopup->DisableGrandRewardPopup();
  m_report->Show();
  ShowObjectives(m_report->Tiles(), *m_trans_DC_ft_reward);
  ShowLostCause();
  if (std::exchange(ChStaticData::m_bPlayAnimation, false)) {
    Globals::SendBuffQVA(ChStaticData::FightId());
    ShowNewAchievements(eAchievementCause::CHALLENGE_FIGHT);
    const ChChallenge* challenge = ChallengesInfo::Instance().GetChallenge(ChStaticData::m_CHSelectedChKey);
    if (challenge && Globals::Contains(challenge->GetChName(), "LITTLE LEAGUE")) {
      ShowNewAchievements(eAchievementCause::LITTLE_LEAGUE);
    }
    FightAttempts::Count();
    if (ChallengeResult::Instance().GiveDailyPoints()) ShowDailyPoints();
    StartRoutine(Animate());
    ChallengesQVA::SendResult();
  } else {
    ShowRematch();
    ShowWaysOut();
    ShowWhatElse();
  }
}

void ChallengeRewardScreen_UGUI::HideScreen() {
  GameController::Instance().UGUIScreenManagerHandle()->EnablePrefightCamera(false);
  m_isRobotDuplicated = false;  // nobody shows it any more
  object->SetActive(false);
  if (!std::exchange(m_isShown, false)) return;  // the menu starts
  ChallengeResult::Instance().Finish();
  ScreenCalls::Menu().UpdateUserDataOnScreen();
}

void ChallengeRewardScreen_UGUI::HandleBackKey() {
  if (grandRewardPopup->object->IsActive()) return grandRewardPopup->CallBackClose();
  Prefight3dRobots::Destroy3dRobots();
  ShowFightEndPage("CHALLENGES_FIGHT_END");
  ScreenCalls::Open(ScreenNames::CHALLENGE_SCREEN);
}

// ---- What it shows ----

void ChallengeRewardScreen_UGUI::ShowLostCause() {
  const auto& cause = ChallengeResult::Instance().LostCause();
  lost_cause->SetActive(cause.has_value());
  if (cause) m_ModLoseCause->SetText(cause->GetText());
}

void ChallengeRewardScreen_UGUI::ShowRematch() {
  const bool isDone = ChPrefs::HaveWonAllRewardsFor(ChStaticData::m_CHSelectedChKey, ChStaticData::m_CHFtSelected);
  m_objRematchButton->object->SetActive(!isDone);
  RematchBtnCta->SetActive(!isDone);
  NextBtnCta->SetActive(isDone);
}

void ChallengeRewardScreen_UGUI::ShowWaysOut() {
  m_objUpgradeButton->object->SetActive(true);
  m_objNextButton->object->SetActive(true);
}

/// What the player has in place of a robot that he had already, or else an offer of the store.
void ChallengeRewardScreen_UGUI::ShowWhatElse() {
  if (Globals::bIsRobotDuplicated) {
    ScreenCalls::Menu().ShowCustomPopUp(ePopupType::ROBOT_DUPLICATION_POPUP);
  } else if (UpperOffers::IsOfferAvailable(ePlacement::CHALLENGE_RESULT, {})) {
    ScreenCalls::Menu().ShowCustomPopUp(ePopupType::CONTEXTUAL_OFFER_POPUP);
  }
}

// ---- The reveal ----

void ChallengeRewardScreen_UGUI::ShowDailyPoints() {
  MainController& menu = ScreenCalls::Menu();
  menu.UpdateUserDataOnScreen();
  if (DailyChallenge::Instance().m_listUnclaimedMilestone.empty()) {
    menu.Run_DC_Score_Animation();
  } else {
    menu.ShowCustomPopUp(ePopupType::DAILY_CHALLENGE_REWRADS_POPUP);  // the points follow it
  }
  ChallengesQVA::SendQVA(ChallengesQVA::CH_FIGHT_RESULT2);
}

Routine ChallengeRewardScreen_UGUI::Animate() {
  // The buttons come last, so that nobody leaves what he hasn't seen.
  const Ref<Object> buttons[] = {m_objRematchButton->object, m_objUpgradeButton->object, m_objNextButton->object};
  for (const Ref<Object>& button : buttons) button->SetActive(false);
  rewardvalue_text->SetText("");
  Tweens::Fade(m_trans_DC_ft_reward, 0, {0});
  co_await m_report->Reveal();
  TapBlock canvas(this, Kit::Canvas), sprites(this, Kit::Sprites);
  Tweens::Fade(m_trans_DC_ft_reward, 1, {kTick});
  co_await RevealRewards();
  ShowObjectives(m_report->Tiles(), *m_trans_DC_ft_reward);

  ChallengeResult& result = ChallengeResult::Instance();
  const bool isChallengeWon = result.GiveGrandReward();
  if (isChallengeWon) {
    m_isRobotDuplicated = std::exchange(Globals::bIsRobotDuplicated, false);  // a new level would tell it too early
    grandRewardPopup->EnableGrandReward(*ChStaticData::GetSelectedCh());
    ChallengesQVA::SendQVA(ChallengesQVA::CH_GRAND_REWARD);
  }
  result.GiveExperience([](UserLevel::eXPCategory category) { ScreenCalls::Menu().UpdateXp(category); });
  ShowRematch();
  co_await RealSeconds(kTick);
  ShowWaysOut();
  co_await RealSeconds(kBeforeTaps);
  ChallengesQVA::SendQVA(ChallengesQVA::CH_CHALLENGE_STATUS);
  ChallengesQVA::SendQVA(ChallengesQVA::CH_FIGHT_RESULT_GAMESTAT);
  canvas.Release();
  sprites.Release();
  if (isChallengeWon) co_return;  // the popup about it leads on
  co_await Until([] { return !ScreenCalls::Menu().IsLevelUpPopupActive(); });
  ShowWhatElse();
}

Routine ChallengeRewardScreen_UGUI::RevealRewards() {
  ChallengeResult& result = ChallengeResult::Instance();
  const int coins = result.PayCoins();
  if (coins) rewardvalue_text->SetText(TextOfPrize(coins));
  ChallengesQVA::SendChallengeModeFightEndQVA(coins, true);
  ScreenCalls::Menu().UpdateUserDataOnScreen();
  if (result.NextReward() < 0) co_return;
  for (int i = result.NextReward(); i >= 0; i = result.NextReward()) {
    result.GiveReward(i);
    ChallengesQVA::SendQVA(ChallengesQVA::CH_FIGHT_RESULT_REWARD, std::to_string(i));
    ScreenCalls::Menu().UpdateUserDataOnScreen();
    co_await m_report->RevealReward(static_cast<size_t>(i));
    co_await RealSeconds(kNextReward);
  }
  co_await RealSeconds(kRest);
}

// ---- Ways out ----

void ChallengeRewardScreen_UGUI::ClickedReplayButton() {
  ChallengesQVA::SendWayOn("Rematch");  // the start of the fight clears its record
  ChallengeFight::RequestForRematch();
  if (ChStaticData::m_bPlayAnimation) m_untouchable = {TapBlock(this, Kit::Canvas), TapBlock(this, Kit::Sprites)};
}

void ChallengeRewardScreen_UGUI::CalllbackUpgradeBtnClicked() {
  ScreenCalls::PlayTap();
  Globals::LastScreenInfo::m_ScreenNameNavigateFrom = ScreenNames::CH_REWARD_SCREEN;
  ScreenCalls::Open(ScreenNames::UPGRADE_NEW);
}
