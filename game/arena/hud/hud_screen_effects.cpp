// What flashes beside the bars, and the warning of low health.
#include "engine/scene/template.h"
#include "engine/ui/tint.h"
#include "game/arena/hud/hud_screen.h"
#include "game/arena/in_game_controller.h"
#include "game/fight/battle_gauge.h"
#include "game/sound/sound_manager.h"

using enum ePlayerType;

namespace {

constexpr float kLowHealth = 0.2f;

/// Of the special move that a gauge has filled.
SoundEffect SoundOf(const BattleGauge& gauge) {
  constexpr std::array kSounds = {SoundEffect::SP_Move_Activate, SoundEffect::SP2_Move_Activate,
                                  SoundEffect::SP3_Move_Activate};
  return kSounds[static_cast<size_t>(gauge.mCurrentSplevel)];
}

}  // namespace

void HUDScreen::Update() {
  UpdateTimer();
  WatchHealth();
}

/// A robot that is knocked out needs no warning.
void HUDScreen::WatchHealth() {
  const Side& player = At(USER_ROBOT);
  if (!player.health) return;
  const float health = player.health->Value();
  const bool isLow = health > 0 && health <= kLowHealth;
  if (isLow == isLowHealthActivated) return;
  isLowHealthActivated = isLow;
  for (const Side& side : m_sides) {
    if (side.lowHealth) side.lowHealth->SetActive(isLow);
  }
}

// ---- The gauge has filled a level ----

void HUDScreen::PlayBattleMeterGlowAnimation(ePlayerType type) {
  Side& side = At(type);
  const BattleGauge* gauge = Gauge(type);
  if (!side.glow || !gauge) return;
  SetTint(*side.glow, gauge->mSp_Color);
  side.glow->SetActive(true);
  if (gauge->mCurrentSplevel == eSP_LEVEL::LEVEL_3 && !side.sphere) {
    side.sphere = MakeFromTemplate("effects/impacts/energyBall", side.glow);
  }
  // The gauge calls with each point that it gains, but only a new level is news.
  const bool isHidden = type == USER_ROBOT && !side.glow->IsActive();
  if (isHidden || !SoundMangerHandle || side.heardLevel == gauge->mCurrentSplevel) return;
  side.heardLevel = gauge->mCurrentSplevel;
  SoundMangerHandle->PlaySound(SoundOf(*gauge));
}

void HUDScreen::StopandHideBattleMeterGlowAnimation(ePlayerType type) {
  Side& side = At(type);
  if (side.glow) side.glow->SetActive(false);
  if (side.sphere) side.sphere->Destroy();
  side.heardLevel.reset();
  if (!SoundMangerHandle) return;
  for (const ePlayerType each : {USER_ROBOT, OPPONENT_ROBOT}) {
    if (const BattleGauge* gauge = Gauge(each)) SoundMangerHandle->Stop(SoundOf(*gauge));
  }
}

// ---- Sparks where a bar ends ----

void HUDScreen::ShowBattleMeterSparkEffect(ePlayerType side) { ShowSpark(At(side), At(side).gauge); }
void HUDScreen::ShowHealthBarSparkEffect(ePlayerType side) { ShowSpark(At(side), At(side).health); }

void HUDScreen::HideSparkEffect(ePlayerType side) {
  if (At(side).spark) At(side).spark->SetActive(false);
}

void HUDScreen::ShowSpark(Side& side, const ProgressBar* bar) {
  if (!side.spark || !bar) return;
  side.spark->SetActive(true);
  const Widget& widget = bar->widget;
  const float end = (bar->Value() - 0.5f) * widget.Size().x * widget.UnitsPerPoint();
  const bool isFilledFromRight = &side == &At(OPPONENT_ROBOT);
  side.spark->SetPosition(bar->object->ToWorld({isFilledFromRight ? -end : end, 0, -1}));
}
