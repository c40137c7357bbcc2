#include "game/career/screens/byor_pre_fight_screen_ugui.h"

#include "game/analytics/player_wallet_qva.h"
#include "game/arena/prefight_3d_robots.h"
#include "game/career/career_fight_events.h"
#include "game/career/career_notes.h"
#include "game/career/ladder.h"
#include "game/career/reward_data.h"
#include "game/career/tournament.h"
#include "game/career/upper_offers.h"
#include "game/career/video_reward.h"
#include "game/menu/base_screen.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_saved.h"
#include "game/state/screen_return.h"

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

FightPreview::Fight FightToShow(const FightAnalysisData& fight) {
  const int tier = fight.m_FightTier;
  FightPreview::Fight shown{
      .prize = fight.m_iFightPrize, .opponentBoost = fight.m_OpponentBuff, .details = Globals::GetFightDetailsForQVA()};
  const auto number = [](int number, int count) {
    return fmt::format("{}  {} / {}", Text("fight_text"), number, count);
  };
  if (fight.m_eFightModePlayed == eGameModes::FREESPARRING) {
    shown.heading = Text("freesparring_text");
    shown.name =
        BaseScreen::GetValueText("freesparring_fight_text", Text(NameOfDifficulty(CareerNotes::eSelDifficulty)));
  } else if (fight.m_eFightModePlayed == eGameModes::LADDER) {
    shown.heading = Text("ladder_text");
    shown.name = number(fight.m_iCurrentLadderFightNo, LadderHandler::Instance().Of(tier).GetMaxLadderFights());
  } else if (fight.m_eFightModePlayed == eGameModes::TOURNAMENT) {
    shown.heading = Text("tournament_text");
    shown.name = number(fight.m_iTournamentFightNo, Tournament::Instance().GetTotalFights(tier));
  }
  return shown;
}

}  // namespace

void ByorPreFightScreen_UGUI::Start() {
  m_objFightButton->clicked.Add([this](Control&) { ClickedFightButton(); });
  m_objUpgradeButton->clicked.Add([this](Control&) { ClickedUpgradeButton(); });
  m_objPlayVideoBtn->clicked.Add([](Control&) {
    if (!ScreenCalls::CheckOnline()) return;
    CareerFightEvents::SendVideoOffer(eZoneId::PREFIGHT);
    VideoReward::Watch(kVideo);
  });
  HideScreen();
}

// ---- As a screen ----

void ByorPreFightScreen_UGUI::ShowScreen(int, int) {
  Prefight3dRobots::ShowStage(*object);
  object->SetActive(true);
  BaseScreen::ChangSpriteTextObject(object);
  Globals::LastScreenInfo::m_ScreenNameNavigateFrom.clear();
  Globals::gIsRewardRestartPress = Globals::gIsBuffFromWarningPopup = false;  // of a fight that he gave up
  m_isLeaving = false;
  UpdateScreen();
  const bool isTutorial = Globals::BYORTutorialModeActive;
  m_objUpgradeButton->object->SetActive(!isTutorial);
  m_btnInfo->object->SetActive(!isTutorial || CustomPlayerPref::HasKey("NEWOWN_INFO_END"));
  Globals::bIsPlayVideoAvaiable = UpperOffers::IsVideoAvailable(kVideo);
  m_objPlayVideoBtn->object->SetActive(VideoReward::IsOfferedByButton(eZoneId::PREFIGHT));
  OfferSomething();
}

void ByorPreFightScreen_UGUI::HideScreen() {
  GameController::Instance().UGUIScreenManagerHandle()->EnablePrefightCamera(false);
  object->SetActive(false);
}

void ByorPreFightScreen_UGUI::UpdateScreen() {
  PlayerWalletQVA::SetUpgradeQVA_ScreenName("PreFight_Screen");
  if (!Globals::playerRobot || !Globals::opponentRobot) return;
  m_preview->Show(FightToShow(CurrentFight()));
  ShowRewards();
}

std::string ByorPreFightScreen_UGUI::GetBackScreenName() {
  if (m_isLeaving) return ScreenNames::NONE;
  return m_preview->CloseInfo() ? ScreenNames::NONE : ScreenNames::CAREER_SCREEN;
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

void ByorPreFightScreen_UGUI::ShowRewards() {
  const RewardData& coins = RewardData::Instance();
  const std::pair<int, const char*> rewards[] = {{coins.GetTierFightBonus(), "fight_bonus_txt"},
                                                 {coins.GetTierSpBonus(), "reward_per_SP"},
                                                 {coins.GetTierRipOffBonus(), "reward_ripOffBouns"}};
  const auto& tiles = m_preview->Tiles();
  for (size_t i = 0; i < std::min(tiles.size(), std::size(rewards)); ++i) {
    const auto& [amount, condition] = rewards[i];
    tiles[i]->EnableCareerReward({eRewardType::Currency, "coin", amount}, Text(condition));
  }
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
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::ADMONETIZATION_REWARD_POPUP);  // it leads into the fight
  VideoReward::GrantBeforeFight(rule);
  CareerFightEvents::SendVideoReward(eZoneId::PREFIGHT, rule);
  UpperOffers::m_currAdmoneInfo.reset();
  m_objPlayVideoBtn->object->SetActive(false);
  ShowPlayerBuffSectionContents();
  ScreenCalls::Menu().UpdateUserDataOnScreen();
}
