#include "game/state/purse/user_data.h"

#include "game/state/game_debug.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_enum.h"
#include "game/state/save/up_to_date.h"
#include "game/state/upper_game.h"

using namespace PlayerPrefData;

/// In fights: it is over at once.
static constexpr int kTinkerBuffLife = 0;

UserData& UserData::Instance() {
  static UserData instance;
  return UpToDate(instance, &UserData::Init);
}

UserData::UserData()
    : TotalUpdateCount(Key_HALLOFFRAME_TOTAL_UPDATES_COUNT),
      TotalPurchasedCustomizationCount(Key_HALLOFFRAME_TOTAL_DECAL_COUNT),
      MultiplayerFightsWon(MULTIPLAYER_FIGHTS_WON_KEY),
      Region1_ConsecutiveFightLost(Key_Consecutive_loss_in_Ladder_Region1),
      Region2_ConsecutiveFightLost(Key_Consecutive_loss_in_Ladder_Region2),
      Region3_ConsecutiveFightLost(Key_Consecutive_loss_in_Ladder_Region3),
      Region4_ConsecutiveFightLost(Key_Consecutive_loss_in_Ladder_Region4),
      MatchTimeLimitLevel(Key_MATCH_TIME_LIMIT_EXTENDER) {
  Init();
}

void UserData::Init() {
  m_strPlayerRobot.clear();
  m_objSelectedRobot.reset();
  if (CustomPlayerPref::HasKey(Key_SelectedRobotName)) {
    SetPlayerRobotName(CustomPlayerPref::GetString(Key_SelectedRobotName));
  } else {
    QV::Debug::Debug::LogError("ROBOT NOT  FOUND IN ListOwnedRobots");
  }
  Globals::gUSER_NAME_DEFAULT = CustomPlayerPref::GetString(Key_USER_NAME_DEFAULT);
  m_strUserName = Globals::gUSER_NAME_DEFAULT;
  m_objBalance = {};
  m_robotBattery = {};
  m_PvPEnergyCore = {};

  if (CustomPlayerPref::WasSet(Key_TINKER_BUFF)) {
    m_eCurrentTinkerBuff = SavedEnum(CustomPlayerPref::GetInt(Key_TINKER_BUFF), eBuff::INVALID);
    m_iBuffLifeCycle = CustomPlayerPref::GetInt(Key_TINKER_BUFF_LIFECYCLE);
  } else {
    SetCurrentTinkerBuff(eBuff::INVALID);
  }
  // Old versions had one boost.
  if (CustomPlayerPref::HasKey(Key_CURRENT_TAPPABLE_BUFF)) {
    const auto boost = SavedEnum(CustomPlayerPref::GetInt(Key_CURRENT_TAPPABLE_BUFF), eTappableBuff::INVALID);
    if (boost != eTappableBuff::INVALID) SetCurrentTappableBuff(boost);
    CustomPlayerPref::SetInt(Key_CURRENT_TAPPABLE_BUFF, static_cast<int>(eTappableBuff::INVALID), true);
  }
  m_BoostSystem.LoadBoostsFromPref();
}

// ---- The selected robot ----

void UserData::SetPlayerRobotName(const std::string& robotName) {
  if (robotName.empty()) {
    QV::Debug::Debug::LogError("PLAYER ROBOT NAME IS NULL OR EMPTRY STRING");
    return;
  }
  const std::string name = Globals::ToLower(robotName);
  const bool isThere = name.find("custom_robot") != name.npos || UpperGame::IsRobotOwned(name);
  const auto robot = isThere ? UpperGame::MakePlayerRobot(name) : nullptr;
  QV::Debug::Debug::Log("PlayerRobotName ROBOT FOUND::{0}", robot != nullptr);
  if (!robot) {
    QV::Debug::Debug::LogError("ROBOT NOT  FOUND IN ListOwnedRobots");
    return;
  }
  m_strPlayerRobot = name;
  CustomPlayerPref::SetString(Key_SelectedRobotName, name, true);
  m_objSelectedRobot = robot;
}

bool UserData::bOwnedNewRobot() {
  static const char* const kNewRobots[] = {"ormund", "sarge", "shogun", "fiend"};
  if (!std::any_of(std::begin(kNewRobots), std::end(kNewRobots), UpperGame::IsRobotOwned)) return false;
  if (!CustomPlayerPref::HasKey(Key_FirstFightAfterPurchasingNewRobots)) {
    CustomPlayerPref::SetInt(Key_FirstFightAfterPurchasingNewRobots, 1, true);
  }
  return true;
}

// ---- Boosts and the tinker's buff ----

void UserData::CheckPlayerBoostSlotForTag() {
  const auto& [first, second, third] = m_BoostSystem.m_PlayerBoosts;
  if (first == eTappableBuff::INVALID || (first != second && first != third)) return;
  Globals::PutBuffToInventory(first, 1);
  m_BoostSystem.SavePlayerBoost(0, eTappableBuff::INVALID);
}

void UserData::SetCurrentTinkerBuff(eBuff buff) {
  m_eCurrentTinkerBuff = buff;
  m_iBuffLifeCycle = 0;
  CustomPlayerPref::SetInt(Key_TINKER_BUFF, static_cast<int>(buff), true);
  CustomPlayerPref::SetInt(Key_TINKER_BUFF_LIFECYCLE, 0, true);
}
int UserData::GetMaxTinkerBuffLife() const { return m_eCurrentTinkerBuff == eBuff::INVALID ? -1 : kTinkerBuffLife; }
int UserData::GetCurrentTinkerBuffLife() const {
  return m_eCurrentTinkerBuff == eBuff::INVALID ? -1 : m_iBuffLifeCycle;
}
void UserData::IncrementCurrentBuffLife() {
  if (m_eCurrentTinkerBuff == eBuff::INVALID || m_iBuffLifeCycle > kTinkerBuffLife) return;
  CustomPlayerPref::SetInt(Key_TINKER_BUFF_LIFECYCLE, ++m_iBuffLifeCycle, true);
}

// ---- Counters and what was bought ----

void UserData::IncrmentTotalUpdateCount(int count) {
  TotalUpdateCount = AddLimited(TotalUpdateCount, count);
  UpperGame::UpdateLeaderboard_UpgradesInstalled(TotalUpdateCount);
}
void UserData::IncremntPurchasedCustomizationCount() {
  TotalPurchasedCustomizationCount = AddLimited(TotalPurchasedCustomizationCount, 1);
}

int UserData::InappRewardCoinDoubler() const {
  const int factor = CustomPlayerPref::GetInt(Key_INAPP_REWARD_COIN_DOUBLER);
  return factor == 0 ? 1 : factor;
}
void UserData::SetInappRewardCoinDoubler(int factor) {
  CustomPlayerPref::SetInt(Key_INAPP_REWARD_COIN_DOUBLER, factor, true);
}
