#include "game/challenges/screens/challenge_fight_screen_ugui.h"

#include "game/analytics/player_wallet_qva.h"
#include "game/arena/fight_mode.h"
#include "game/arena/prefight_3d_robots.h"
#include "game/career/screens/mode_tutorial.h"
#include "game/career/upper_offers.h"
#include "game/challenges/ch_challenge.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/ch_tutorial.h"
#include "game/challenges/challenge_fight.h"
#include "game/challenges/screens/objective_tiles.h"
#include "game/challenges/screens/time_expired.h"
#include "game/menu/base_screen.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/rewards/videos/qv_ad_support_manager.h"
#include "game/robots/player_robot_info.h"
#include "game/sound/sound_effect.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/fight_details.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/utility_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/screen_return.h"

namespace {

using Screen = ChallengeFightScreen_UGUI;
const auto s_class = RegisterComponent<Screen>()
                         .Operation("ClickedFightButton", &Screen::ClickedFightButton)
                         .Operation("ShowPlayerBuffSectionContents", &Screen::ShowPlayerBuffSectionContents)
                         .Operation("ShowVideoAd", &Screen::ShowVideoAd)
                         .Operation("AddFreeReward", &Screen::AddFreeReward)
                         .Operation("FightFunctionality", &Screen::FightFunctionality);

}  // namespace

void ChallengeFightScreen_UGUI::Start() {
  m_objFightButton->clicked.Add([this](Control&) { ClickedFightButton(); });
  m_objPlayVideoBtn->clicked.Add([this](Control&) { CallbackVideoPlayBtnClicked(); });
  HideScreen();
}

// ---- As a screen ----

void ChallengeFightScreen_UGUI::ShowScreen(int, int) {
  FightAnalysisData::Instance().m_eFightModePlayed = FightDetails::Instance().m_eGamemodePlayed =
      PlayerWalletQVA::FightModePlayed = eGameModes::CHALLENGE;
  Globals::LastScreenInfo::m_ScreenNameNavigateFrom.clear();
  Prefight3dRobots::ShowStage(*object);
  object->SetActive(true);
  BaseScreen::ChangSpriteTextObject(object);
  Globals::gIsRewardRestartPress = Globals::gIsBuffFromWarningPopup = false;  // of a fight that he gave up
  m_isLeaving = false;
  HideTutorial();
  Globals::bIsPlayVideoAvaiable = UpperOffers::IsVideoAvailable(QVAdSupportManager::PLACEMENT_CHALLENGE_AD_PREFIGHT);
  if (!ShowFight()) return;
  if (!SetupTutorial() && UpperOffers::IsOfferAvailable(ePlacement::CHALLENGE_PREFIGHT, {})) {
    ScreenCalls::Menu().ShowCustomPopUp(ePopupType::CONTEXTUAL_OFFER_POPUP);
  }
}

bool ChallengeFightScreen_UGUI::ShowFight() {
  const bool canFight = ChallengeFight::InitFightInfo();
  if (canFight) {
    UpdateScreen();
  } else {
    In<&ChallengeFightScreen_UGUI::CallOff>(0);  // the menu has to be through with this screen before it opens another
  }
  return canFight;
}

void ChallengeFightScreen_UGUI::CallOff() {
  ScreenCalls::Open(ScreenNames::CHALLENGE_SCREEN);
  ScreenCalls::Tell("", "fight_called_off_text");
}

void ChallengeFightScreen_UGUI::HideScreen() {
  GameController::Instance().UGUIScreenManagerHandle()->EnablePrefightCamera(false);
  object->SetActive(false);
}

void ChallengeFightScreen_UGUI::UpdateScreen() {
  const ChChallenge* challenge = ChStaticData::GetSelectedCh();
  const ChFight* fight = ChStaticData::GetSelectedFt();
  ShowHideAdMonetization();
  if (!fight) return;
  m_preview->Show({.heading = challenge->GetChName(),
                   .name = fight->GetFtName(),
                   .rule = fight->m_Modifiers.empty() ? "" : fight->m_Modifiers[0].GetText(),
                   .prize = ChallengeFight::CoinsFor(challenge->m_Key, *fight),
                   .opponentBoost = fight->m_Boost,
                   .details = ChStaticData::FightId()});
  ShowObjectives(m_preview->Tiles(), *m_trans_DC_ft_reward);
}

std::string ChallengeFightScreen_UGUI::GetBackScreenName() {
  if (m_isLeaving) return ScreenNames::NONE;
  return m_preview->CloseInfo() ? ScreenNames::NONE : ScreenNames::CHALLENGE_SCREEN;
}

// ---- Into the fight ----

void ChallengeFightScreen_UGUI::ClickedFightButton() {
  ScreenCalls::Play(SoundEffect::Fight_button);
  if (!m_isLeaving && IsVideoOffered(eButtonMode::FIGHT_BUTTON)) {
    return ScreenCalls::Menu().ShowCustomPopUp(ePopupType::ADMONETIZATION_WATCH_VIDEO_POPUP);
  }
  StartFight();
}

void ChallengeFightScreen_UGUI::StartFight() {
  if (m_isLeaving || CheckChallengeExpired(ScreenNames::CAREER_SCREEN) || CheckTimeExpiredOnClickEvent()) return;
  ChTutorial::IsPrefightOver = true;
  HideTutorial();
  const std::shared_ptr<PlayerRobotInfo> robot = UserData::Instance().m_objSelectedRobot;
  if (robot && !robot->IsComplete()) return ScreenCalls::Tell("", "Robot_incomplete");
  const FightMode& mode = FightMode::Of(eGameModes::CHALLENGE);
  if (!mode.HasEnergy()) return ScreenCalls::Menu().ShowCustomPopUp(ePopupType::BATTERY);
  m_isLeaving = true;
  UpperOffers::m_currAdmoneInfo.reset();  // a rematch begins at once
  m_untouchable = {TapBlock(this, Kit::Canvas), TapBlock(this, Kit::Sprites)};
  mode.SpendEnergy(true);
  ScreenCalls::Menu().UpdateUpgradeTimers();  // he may have waited here for one
  ScreenCalls::Menu().UpdateUserDataOnScreen();
  ChallengeFight::StartFightProcedure();
}

// ---- Tutorial ----

bool ChallengeFightScreen_UGUI::SetupTutorial() {
  if (ChTutorial::IsPrefightOver) return false;
  m_Tut->SetActive(true);
  m_Tut->Need<Label>("tut_narrator_text")
      .SetText(Utility::ConvertUGUIColorTag(BaseScreen::GetValueText("ch_tut_prefight_text1") + "\n" +
                                            BaseScreen::GetValueText("ch_tut_prefight_text2")));
  for (Object* widget : RaisedInTutorial()) ModeTutorial::Raise(widget);
  return true;
}

void ChallengeFightScreen_UGUI::HideTutorial() {
  m_Tut->SetActive(false);
  for (Object* widget : RaisedInTutorial()) ModeTutorial::PutBack(widget);
}

std::vector<Object*> ChallengeFightScreen_UGUI::RaisedInTutorial() const {
  std::vector<Object*> widgets{m_objFightButton->object, warning_section};
  for (const auto& tile : m_preview->Tiles()) widgets.push_back(tile->object);
  return widgets;
}
