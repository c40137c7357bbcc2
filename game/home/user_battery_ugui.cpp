#include "game/home/user_battery_ugui.h"

#include "engine/ui/label.h"
#include "game/state/user_data.h"

namespace {

const RegisterComponent<UserBattery_ugui> s_career;
const RegisterComponent<PvPUserBattery_ugui> s_league;

template <class Battery>
std::string LevelOf(const Battery& battery) {
  return fmt::format("{}/{}", battery.BatteryLevel(), battery.MaxBatteryLevel());
}

}  // namespace

void UserBattery_ugui::Show() { m_BatteryValue->SetText(LevelOf(UserData::Instance().m_robotBattery)); }
void PvPUserBattery_ugui::Show() { m_BatteryValue->SetText(LevelOf(UserData::Instance().m_PvPEnergyCore)); }
