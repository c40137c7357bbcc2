#include "game/fight/battle_gauge.h"

#include "engine/core/clock.h"
#include "engine/ui/controls/progress_bar.h"
#include "game/fight/animation_controller.h"
#include "game/fight/fight_screens.h"
#include "game/fight/speed_critical_data.h"
#include "game/robots/robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/upper_game.h"

namespace {

const auto s_class = RegisterComponent<BattleGauge>();

constexpr eSP_LEVEL kLevels[] = {eSP_LEVEL::LEVEL_3, eSP_LEVEL::LEVEL_2, eSP_LEVEL::LEVEL_1};  // the best first
// By level.
constexpr CharacterState kSpecialMoves[] = {CharacterState::SpecialMove1, CharacterState::SpecialMove2,
                                            CharacterState::SpecialMove3};
constexpr Color kColors[] = {{1, 0.72f, 0.003f, 1}, {0.003f, 0.6f, 0.4f, 1}, {0.21f, 0.22f, 0.74f, 1}};

// Pages of the tutorial that are about the gauge.
constexpr int kFillTutorial = 5;
constexpr int kSpecialMoveTutorial = 6;
constexpr int kFillToThirdLevelTutorial = 9;

}  // namespace

// ---- Set-up ----

void BattleGauge::Created() {
  m_objInGameController = FindFightScreens();
  m_objAnimController = object->Get<AnimationController>();
}

void BattleGauge::InitBattleGuageConstants(const RobotInfo& MyInfo) {
  m_fBGSpeedMultiplier = SpeedCriticalData::Instance().GetBattleGuageFillRate(MyInfo.MyAPS().Speed());
  MAX_SPLVL_UNLOCKED = MyInfo.eSpLevel;
}

void BattleGauge::SetBattleMeterBar(ProgressBar* value) {
  bar = value;
  UpdateBattleMeterBar();
}

ePlayerType BattleGauge::Side() const {
  return m_objAnimController ? m_objAnimController->m_ePlayerType : ePlayerType::NONE;
}

// ---- Points ----

float BattleGauge::IncreamentBGP(float val) {
  const int tutorial = m_objInGameController ? m_objInGameController->TutorialPage() : 0;
  const bool isFilling = tutorial == kFillTutorial || tutorial == kFillToThirdLevelTutorial;
  float points = battleGaugePoints + val * m_fBGSpeedMultiplier * (isFilling ? 2 : 1);
  points = std::min(points, SP_BattleguagePoints(MAX_SPLVL_UNLOCKED));
  if (tutorial == kFillTutorial || tutorial == kSpecialMoveTutorial) {
    points = std::min(points, SP_BattleguagePoints(eSP_LEVEL::LEVEL_1));
  }
  if (FightAnalysisData::Instance().m_eFightModePlayed == eGameModes::PVP && Side() == ePlayerType::USER_ROBOT) {
    points *= 1 + UpperGame::PotionPercent(ePotion::POTION_SP) / 100;  // of the whole gauge, with each gain
  }
  SetBattleGaugePoints(points);
  return battleGaugePoints;
}

float BattleGauge::DecreamentBGP(float val) {
  SetBattleGaugePoints(std::max(0.0f, battleGaugePoints - val));
  DisableSPButtonAndHUDAnimations();
  return battleGaugePoints;
}

void BattleGauge::SetBattleGaugePoints(float points) {
  battleGaugePoints = points;
  UpdateBattleMeterBar();
}

float BattleGauge::BattleMeterBarValue() const { return battleGaugePoints / MAX_BGP; }

void BattleGauge::UpdateBattleMeterBar() {
  battleGaugePoints = std::min(battleGaugePoints, SP_BattleguagePoints(MAX_SPLVL_UNLOCKED));
  if (bar) bar->SetValue(BattleMeterBarValue());
  EnableSPButtonAndHUDAnimations();
}

void BattleGauge::SetBattleGuageSlowly(float fdur_sec, float fResetFraction) {
  m_fResetTimer = fdur_sec;
  m_fResetSpeed = std::clamp(fResetFraction, 0.0f, 1.0f) * MAX_BGP / fdur_sec;
}

void BattleGauge::Update() {
  if (m_fResetTimer <= 0) return;
  const float seconds = std::min(Time::Frame(), m_fResetTimer);
  m_fResetTimer -= seconds;
  SetBattleGaugePoints(battleGaugePoints + seconds * m_fResetSpeed);
  Tell(m_objInGameController.Get(),
       m_fResetTimer > 0 ? &FightScreens::ShowBattleMeterSparkEffect : &FightScreens::HideSparkEffect, Side());
}

// ---- Special moves ----

bool BattleGauge::CheckSpecailMoveAvailable() {
  const auto* found = std::ranges::find_if(
      kLevels, [this](eSP_LEVEL level) { return battleGaugePoints >= SP_BattleguagePoints(level); });
  if (found == std::end(kLevels)) return false;
  mCurrentSplevel = *found;
  mSp_Color = kColors[static_cast<size_t>(mCurrentSplevel)];
  return true;
}

CharacterState BattleGauge::GetSpecialmove() const { return kSpecialMoves[static_cast<size_t>(mCurrentSplevel)]; }

void BattleGauge::EnableSPButtonAndHUDAnimations() {
  if (!CheckSpecailMoveAvailable()) return DisableSPButtonAndHUDAnimations();
  if (!m_objInGameController || !m_objAnimController) return;
  FightScreens& screens = *Ref<FightScreens>(m_objInGameController);
  if (Side() == ePlayerType::USER_ROBOT) {
    if (screens.TutorialPage() == kFillToThirdLevelTutorial && !IsInSpecial3()) return;
    screens.ShowSPButtons();
    screens.EnableSPButton();
  }
  screens.EnableBattleGuageAnim(Side());
}

void BattleGauge::DisableSPButtonAndHUDAnimations() {
  if (!m_objInGameController || !m_objAnimController || BattleMeterBarValue() >= 1) return;
  if (Side() == ePlayerType::USER_ROBOT) m_objInGameController->HideSPButtons();
  m_objInGameController->DisableBattleGuageAnim(Side());
}
