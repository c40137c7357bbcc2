#include "game/home/user_battery_ugui.h"

#include "engine/ui/label.h"
#include "engine/ui/widget_tweens.h"
#include "game/menu/game_controller.h"
#include "game/menu/screen_calls.h"
#include "game/sound/sound_effect.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/purse/user_data.h"

namespace {

const RegisterComponent<UserBattery_ugui> s_career;
const RegisterComponent<PvPUserBattery_ugui> s_league;
const RegisterComponent<UserBattery> s_glowingCareer;
const RegisterComponent<PvPUserBattery> s_glowingLeague;

constexpr double kDelay = 0.8;

bool IsInMenu() { return GameController::Instance().MainControllerHandle(); }

}  // namespace

eGameModes UserBattery_ugui::ShownFights() {
  return IsInMenu() ? eGameModes::NONE : FightAnalysisData::Instance().m_eFightModePlayed;
}

EnergyBattery& UserBattery_ugui::Battery() const { return UserData::Instance().BatteryOf(ShownFights()); }
EnergyBattery& PvPUserBattery_ugui::Battery() const { return UserData::Instance().m_PvPEnergyCore; }
EnergyBattery& PvPUserBattery::Battery() const { return UserData::Instance().m_PvPEnergyCore; }

void UserBattery_ugui::Start() { UpdateBatteryLevel(); }
void UserBattery_ugui::UpdateBatteryLevel() { Battery().m_iShowLevel = Battery().BatteryLevel(); }

void UserBattery_ugui::Update() {
  EnergyBattery& battery = Battery();
  const bool hasGrown = battery.UpdateBatteryLevel();
  if (hasGrown || battery.m_bBatteryConsumed || battery.m_bBatteryMadeFull) {
    ShowChange(battery.m_bBatteryConsumed   ? Change::Spent
               : battery.m_bBatteryMadeFull ? Change::Filled
                                            : Change::Grown);
    In<&UserBattery_ugui::UpdateBatteryLevel>(kDelay);
    battery.m_bBatteryConsumed = battery.m_bBatteryMadeFull = false;
  }
  const int level = IsInMenu() ? battery.m_iShowLevel : battery.BatteryLevel();
  m_BatteryValue->SetText(fmt::format("{}/{}", level, battery.MaxBatteryLevel()));
}

void UserBattery::UpdateBatteryImage() {
  for (AlphaTweener* glow : {&*m_RedGlow, &*m_GreenGlow, &*m_BlueGlow}) {
    glow->SetEnabled(false);
    glow->SetValue(0);
  }
}

void UserBattery::ShowChange(Change change) {
  AlphaTweener& glow = change == Change::Spent ? *m_RedGlow : change == Change::Filled ? *m_GreenGlow : *m_BlueGlow;
  glow.Reset();
  glow.PlayForward();
  ScreenCalls::Play(change == Change::Spent ? SoundEffect::Battery_Discharge : SoundEffect::Battery_Charge);
}
