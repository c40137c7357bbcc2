#include "game/state/clock/custom_real_timer.h"

#include <cmath>

#include "engine/core/clock.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/upper_game.h"

namespace {

const RegisterComponent<CustomRealTimer> s_class;
const bool s_readsAgain = (CustomPlayerPref::OnSaveReplaced.Add(&CustomRealTimer::LoadTimeFromPref), true);

constexpr double kSavesEvery = 60;  // seconds
constexpr const char* kTotal = PlayerPrefData::Key_Stats_Total_Time_Played_in_Secs_Real;

Ref<CustomRealTimer> s_instance;

}  // namespace

void CustomRealTimer::Created() {
  if (s_instance) return object->Destroy();  // the first scene has come once more
  s_instance = this;
  object->MakePersistent();
}

void CustomRealTimer::LoadTimeFromPref() { m_realTimer = CustomPlayerPref::GetFloat(kTotal); }

void CustomRealTimer::SaveTimeInPref() {
  CustomPlayerPref::SetFloat(kTotal, getCustomRealTime(), true);
  UpperGame::UpdateLeaderboard_TimePlayed(static_cast<int>(std::nearbyint(m_realTimer)));
}

void CustomRealTimer::Update() {
  const double passed = Time::Scale() > 0 ? Time::Frame() : Time::RealFrame();
  m_realTimer += passed;
  tempTime += passed;
  if (tempTime < kSavesEvery) return;
  SaveTimeInPref();
  tempTime = 0;
}
