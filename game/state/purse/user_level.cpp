#include "game/state/purse/user_level.h"

#include "engine/storage/preferences.h"
#include "game/plugins/attribution/qv_apps_flyer.h"
#include "game/state/game_debug.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/amounts.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/up_to_date.h"
#include "game/state/table_lines.h"
#include "game/state/upper_game.h"
#include "game/utils/loose_value.h"

namespace {

using namespace PlayerPrefData;

constexpr const char* kXpTable = "level_data/level_data.txt";
constexpr const char* kRewardTable = "level_data/level_rewards.txt";

int Load(const char* key, int otherwise) {
  if (!CustomPlayerPref::HasKey(key)) CustomPlayerPref::SetInt(key, otherwise, true);
  return CustomPlayerPref::GetInt(key);
}
void Save(const char* key, int value) { CustomPlayerPref::SetInt(key, value, true); }

/// Without the fraction, and within 32 bits.
int Whole(float value) { return AddLimited(0, static_cast<int64_t>(std::clamp(value, -4e9f, 4e9f))); }

/// "Currency;coin;500"
RewardItem ReadReward(const std::string& text) {
  const std::vector<std::string> pieces = Globals::Split(text, ';');
  if (pieces.size() < 3) throw std::runtime_error(fmt::format("\"{}\" is not \"type;name;quantity\"", text));
  const std::optional<int> type = NamesOf(eRewardType{}).ValueIgnoringCase(pieces[0]);
  if (!type) throw std::runtime_error(fmt::format("\"{}\" is no type of reward", pieces[0]));
  return {static_cast<eRewardType>(*type), pieces[1], Convert<int>(pieces[2])};
}

}  // namespace

UserLevel& UserLevel::Instance() {
  static UserLevel instance;
  return UpToDate(instance, &UserLevel::Init);
}

void UserLevel::Init() {
  m_iCurrentLevel = Load(Key_USER_LEVEL, 1);
  m_iCurrentXp = CustomPlayerPref::GetInt(Key_USER_XP);
  m_iTargetedXP = Load(Key_BASE_XP, Globals::gBASE_XP);
  ReadTables();
}

void UserLevel::ReadTables() {
  m_objXpData = {};
  size_t category = 0;
  ReadTable(kXpTable, [&](const TableLine& line) {
    const size_t place = category++;  // a broken line keeps its place
    if (place >= m_objXpData.size()) throw std::runtime_error("there is no such category");
    m_objXpData[place] = line.FloatOrZero(1);
  });
  dicLevelReward.clear();
  ReadTable(kRewardTable, [&](const TableLine& line) {
    RewardBox box;
    box.m_boxID = line.Text(0);
    for (size_t i = 1; i < line.Count(); ++i) box.m_rewardItems.push_back(ReadReward(line.Text(i)));
    if (!dicLevelReward.emplace(line.Int(0), std::move(box)).second)
      throw std::runtime_error("the level is there twice");
  });
}

int UserLevel::OverallXP() const { return CustomPlayerPref::GetInt(Key_OVERALL_XP); }

bool UserLevel::UpdateXP(eXPCategory category, int quantity) {
  const Preferences::Hold together(Preferences::Shared());
  float xp = m_objXpData.at(static_cast<size_t>(category));
  const bool isForMoney = category == eXPCategory::GOLD_SPENT || category == eXPCategory::SILVER_SPENT;
  if (isForMoney && quantity >= 1) xp *= static_cast<float>(quantity);
  m_iCurrentXp = AddLimited(m_iCurrentXp, Whole(xp));
  Save(Key_OVERALL_XP, AddLimited(OverallXP(), Whole(xp)));

  if (!CalculateNextLevel()) return false;
  if (const RewardBox* box = GetRewardBoxForLevel(m_iCurrentLevel)) {
    UpperGame::GiveLevelRewards(m_iCurrentLevel, *box);
  }
  UpperGame::LogAchievedLevelEvent(m_iCurrentLevel);
  if (!Globals::IsDisableAppsFlyer()) {
    QVPlugins::QVAppsFlyer::LevelAchievedEvent(std::to_string(m_iCurrentLevel), std::to_string(OverallXP()));
    QV::Debug::Debug::Log("QVAppsFlyer SDK LevelAchievedEvent Level ={0}  TotalXpLevel ={1}", m_iCurrentLevel,
                          OverallXP());
  }
  return true;
}

bool UserLevel::CalculateNextLevel() {
  const bool isNextLevel = IsNextLevelAchieved();
  if (isNextLevel) {
    m_iCurrentXp -= m_iTargetedXP;
    m_iCurrentLevel += 1;
    m_iTargetedXP = CalculateBaseXp();
    Save(Key_BASE_XP, m_iTargetedXP);
    Save(Key_USER_LEVEL, m_iCurrentLevel);
  }
  Save(Key_USER_XP, m_iCurrentXp);
  return isNextLevel;
}

int UserLevel::CalculateBaseXp() const {
  // All in 32 bits: 2073 instead of 2074 after 1728.
  const auto target = static_cast<float>(m_iTargetedXP);
  const float growth = Globals::gBASE_FACTOR * target;
  return Whole(growth + target);
}

const RewardBox* UserLevel::GetRewardBoxForLevel(int level) const {
  auto box = dicLevelReward.find(level);
  if (box == dicLevelReward.end()) box = dicLevelReward.find(static_cast<int>(dicLevelReward.size()));
  return box == dicLevelReward.end() ? nullptr : &box->second;
}
