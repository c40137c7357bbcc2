#include "game/arena/fight_mode.h"

#include "engine/content/content_check.h"
#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/arena/energy_reminders.h"
#include "game/arena/result/fight_series.h"
#include "game/fight/game_state_machine.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/saved_value.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"
#include "game/state/upper_game.h"

using enum eGameModes;

namespace {

constexpr size_t kModes = static_cast<size_t>(PVP) + 1;
constinit std::array<FightMode*, kModes> s_modes{};  // by eGameModes

const ContentQuestions s_questions([](ContentCheck& check) { check.Wants("text", "fight_called_off_text"); });

eGameModes CurrentMode() { return FightAnalysisData::Instance().m_eFightModePlayed; }

}  // namespace

// ---- The energy of a fight during which the game ends ----

/// What the player has paid for the fight that is under way. In a league he pays for a whole series when he gets his
/// opponents; once its first fight has a winner, the leagues see to the rest by themselves.
static SavedValue<int> s_stake("EnergyOfFight", false);
static SavedValue<bool> s_isStakeOfLeague("IsEnergyOfLeague", false);
static int s_stakeIn = 0;  // number of the save since which it lies there; another one after the game's next start

static const bool s_givesBack = [] {
  UpperMenu::OnStarted.Add([] {
    const Preferences::Hold together(Preferences::Shared());
    const bool isInterrupted = s_stake > 0 && s_stakeIn != CustomPlayerPref::SaveNumber();
    const eGameModes mode = s_isStakeOfLeague ? PVP : NONE;
    if (isInterrupted) UserData::Instance().BatteryOf(mode).FillBatteryLevelByValue(s_stake);
    s_stake = 0;
  });
  return true;
}();

void KeepFightEnergy() { s_stake = 0; }

void LeaveArena(const WayOut& next) {
  KeepFightEnergy();
  GameStateMachine::SetState(GameState::Init);
  Globals::LastScreenInfo::m_CurrentScreen = next.screen;
  if (next.controller) Globals::LastScreenInfo::m_Contoller = *next.controller;
  ChangeScene(next.loading, next.scene);
}

// ---- A fight that can't take place ----

static bool s_isCalledOff = false;
static const bool s_tells = [] {
  UpperMenu::OnMenuOpened.Add([] {
    if (std::exchange(s_isCalledOff, false)) ScreenCalls::Tell("", "fight_called_off_text");
  });
  return true;
}();

void CallOffFight(const std::string& reason) {
  LogError("The fight is called off: {}", reason);
  FightMode& mode = FightMode::Current();
  mode.CalledOff();
  s_isCalledOff = true;
  LeaveArena(mode.ScreenBefore());
}

// ---- Modes ----

FightMode::FightMode(std::initializer_list<eGameModes> modes) {
  for (const eGameModes mode : modes) s_modes.at(static_cast<size_t>(mode)) = this;
}

FightMode& FightMode::Of(eGameModes mode) {
  static FightMode plain({});
  const auto place = static_cast<size_t>(mode);
  return place < kModes && s_modes[place] ? *s_modes[place] : plain;
}

FightMode& FightMode::Current() { return Of(CurrentMode()); }

EnergyBattery& FightMode::Battery() const { return UserData::Instance().BatteryOf(CurrentMode()); }
int FightMode::RequiredEnergy() const { return Battery().BatteryRequiredForFight(CurrentMode()); }
bool FightMode::HasEnergy() const { return Battery().BatteryLevel() >= RequiredEnergy(); }
void FightMode::SpendEnergy(bool isShown) const {
  const Preferences::Hold together(Preferences::Shared());
  Battery().ConsumeBatteryLevelByValue(RequiredEnergy(), isShown);
  s_stake = RequiredEnergy();
  s_isStakeOfLeague = &Battery() == &UserData::Instance().BatteryOf(PVP);
  s_stakeIn = CustomPlayerPref::SaveNumber();
  EnergyReminders::Schedule();
}

void FightMode::CalledOff() { Battery().FillBatteryLevelByValue(RequiredEnergy()); }

eTappableBuff FightMode::OpponentBoost() const { return FightAnalysisData::Instance().m_OpponentBuff; }

// ---- The end ----

FightMode::Next FightMode::FightEnded(bool isWon) {
  FightSeries* series = Series();
  if (!series) return isWon ? Next::Result : Next::Retry;
  series->AddResult(isWon);
  return series->IsOver() ? Next::Result : Next::Series;
}

WayOut FightMode::ResultScreen() const {
  const bool isLateTier = UpperGame::GetProgress().tier >= 3;
  return {"rewardscreen_update", "Menu3Dscene", isLateTier ? eLoadingType::LOADING10 : eLoadingType::LOADING3, {}};
}
