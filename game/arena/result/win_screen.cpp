#include "game/arena/result/win_screen.h"

#include "engine/content/content_check.h"
#include "engine/input/input.h"
#include "engine/scene/scenes.h"
#include "engine/ui/controls/taps.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/arena/in_game_controller.h"
#include "game/arena/result/retries.h"
#include "game/arena/tutorial/ingame_tutorial_screen.h"
#include "game/arena/upper_arena.h"
#include "game/assets/asset_on_demand.h"
#include "game/fight/game_events_screen.h"
#include "game/fight/game_state_machine.h"
#include "game/picture/post_processing.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/scene_change.h"
#include "game/state/upper_game.h"

using enum FightMode::Next;

namespace {

const RegisterComponent<WinScreen> s_class;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text :
       {"free_rematch_text", "restart_text", "ingame_retry_text", "ingame_rematch_text", "ingame_equalized_text"}) {
    check.Wants("text", text);
  }
});

/// New players are led through rewards and upgrades, also after a lost fight.
bool IsInTutorial() {
  using namespace Globals::TutorialScreenInfo;
  return Globals::BYORTutorialModeActive || TutorialModeActive || bIsUpgradeFTUEActive || bDelayUpgradeFTUEByOneMatch;
}

void Show(Component& widget, bool isShown) { widget.object->SetActive(isShown); }

}  // namespace

void WinScreen::Start() {
  PopupMessageScreen::Start();
  const Object* menu = FindObject("ingame_menu");
  m_objInGameControllerHandle = menu ? menu->Get<InGameController>() : nullptr;
  m_objButtonRetry->clicked.Add(this, &WinScreen::ReloadLevel);
  m_objButtonContinue->clicked.Add(this, &WinScreen::Continue);
  m_nextRoundButton->clicked.Add([this](Control&) { FightNext(); });
}

void WinScreen::ShowScreen(int, int) {
  object->SetActive(true);
  Taps::Pause();  // a double tap that skips the winner's show would choose for him
  m_isJudged = true;
  KeepFightEnergy();
  m_transPopup->SetActive(false);
  Show(*m_seriesPanel, false);
  Show(*m_nextRoundButton, false);
  m_isWon = m_objInGameControllerHandle->HasPlayerWon();
  FightAnalysisData& fight = FightAnalysisData::Instance();
  fight.m_ePlayerWon = m_isWon ? ePlayerType::USER_ROBOT : ePlayerType::OPPONENT_ROBOT;
  if (Globals::TutorialScreenInfo::IsFirstFight()) return;  // it counts for nothing
  m_next = m_objInGameControllerHandle->IsSettled() ? Result : FightMode::Current().FightEnded(m_isWon);
  if (m_next == Retry && IsInTutorial()) m_next = Result;
  if (m_next == Retry) OfferRetry();
  if (m_next == Series) ShowScore();
}

void WinScreen::Update() {
  if (!m_isJudged) return;  // the fight has only begun, and all screens stand there for a moment
  if (Globals::TutorialScreenInfo::IsFirstFight()) {
    return Tell(m_objInGameControllerHandle->m_objIGTutorialScreen.Get(), &IngameTutorialScreen::EndIngameTutorial);
  }
  if (!isUpdatedStats) {
    Record();
    if (m_next == Result || m_next == Celebration) Leave();
  }
  if (batteryExhausted) WatchEnergy();
  if (!Input::IsKeyReleased("Escape")) return;
  if (IsRetryOffered()) Leave();
  if (m_seriesPanel->object->IsActive()) FightNext();
}

void WinScreen::Record() {
  if (std::exchange(isUpdatedStats, true)) return;
  if (m_next != Celebration) UpperArena::CountFight(m_isWon);
  UpperArena::RecordFight(m_isWon);
  UpperArena::OnFightCompletion();
}

// ---- The ways out ----

void WinScreen::SettleAtOnce() {
  const bool isOver = m_next == Result || m_next == Celebration || m_next == Retry;
  if (!m_isJudged || !isOver || Globals::TutorialScreenInfo::IsFirstFight()) return;
  if (std::exchange(m_isLeaving, true)) return;
  Record();
  Settle();
}

void WinScreen::Settle() {
  if (!m_objInGameControllerHandle->IsSettled()) FightMode::Current().Settle();
}

void WinScreen::Leave() {
  if (std::exchange(m_isLeaving, true)) return;
  FightMode& mode = FightMode::Current();
  mode.NoteRetryAnswer(fmt::format("No_Thanks:{}", Retries::Used()));
  Settle();
  const std::string celebration = m_next == Celebration ? mode.CelebrationArena() + "_victory" : "";
  if (!Scenes::Exists(celebration)) return LeaveArena(mode.ResultScreen());
  // At once, without a loading screen: the arena seems to stay.
  AssetOnDemand::LoadSceneAsync(celebration);
  const std::string region = fmt::format("R{}_COMPLETE", FightAnalysisData::Instance().m_FightTier + 1);
  TolmarMobileAnalyticsManager::getInstance().SendEvent("Ch_RegionComplete", region);
}

// ---- Another try after a lost fight ----

void WinScreen::OfferRetry() {
  m_transPopup->SetActive(true);
  const int left = Retries::Left();
  const bool needsEnergy = FightMode::Current().RequiredEnergy() > 0;
  const bool isFree = left > 0 || !needsEnergy;
  m_TransBattery->SetActive(!isFree);
  Show(*m_TransRetryVal, isFree && needsEnergy);
  m_TransRetryVal->SetText(fmt::format("{}/{}", left, Retries::Most()));
  m_retryLabel->SetText(GetValueText(isFree ? "free_rematch_text" : "restart_text"));
  // Who made himself as strong as the opponent for this fight must ask for that again.
  const bool isEqualized = Globals::gIsEqualizeFromWarningPopup;
  Show(*m_objReadyForRetryText, isFree || isEqualized);
  Show(*m_objReadyForRematchText, !isFree && !isEqualized);
  m_objReadyForRetryText->SetText(GetValueText(isEqualized ? "ingame_equalized_text" : "ingame_retry_text"));
  m_objReadyForRematchText->SetText(GetValueText("ingame_rematch_text"));
  if (!isEqualized && (isFree || Retries::HasEnergy())) return;
  batteryExhausted = true;
  m_objButtonRetry->SetInteractable(false);
  m_TransBattery->SetActive(true);
  Show(*m_TransRetryVal, false);
}

void WinScreen::WatchEnergy() {
  if (Globals::gIsEqualizeFromWarningPopup || !Retries::HasEnergy()) return;
  batteryExhausted = false;
  m_objButtonRetry->SetInteractable(true);
}

void WinScreen::ReloadLevel(Control&) {
  if (std::exchange(m_isLeaving, true)) return;
  FightMode::Current().NoteRetryAnswer(fmt::format("Rematch:{}", Retries::Used() + 1));
  m_objInGameControllerHandle->_ReloadLevel(true);
}

// ---- Between two fights of a series ----

void WinScreen::ShowScore() {
  // Its last banner would look out from behind the score.
  if (GameEventsScreen* messages = m_objInGameControllerHandle->EventsScreen()) messages->object->SetActive(false);
  m_seriesPanel->ShowPvPFightResult(*FightMode::Current().Series());
  Show(*m_nextRoundButton, true);
  for (PostProcessing* look : FindComponents<PostProcessing>()) look->m_bIsPaused = true;
}

void WinScreen::FightNext() {
  if (std::exchange(m_isLeaving, true)) return;
  FightMode::Current().Series()->PrepareNext();
  GameStateMachine::SetState(GameState::Init);
  ChangeScene(UpperGame::GetProgress().tier < 3 ? eLoadingType::LOADING3 : eLoadingType::LOADING10,
              Globals::NextLeveltoLoad);
}
