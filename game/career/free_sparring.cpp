#include "game/career/free_sparring.h"

#include "engine/core/random.h"
#include "game/career/career_notes.h"
#include "game/career/tier_key.h"
#include "game/robots/built_robots.h"
#include "game/robots/robot_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/amounts.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/table_lines.h"

namespace {

void Count(const char* key, int tier) {
  const std::string name = TierKey(key, tier);
  CustomPlayerPref::SetInt(name, AddLimited(CustomPlayerPref::GetInt(name), 1), true);
}

/// All columns but the first, which names the line.
std::vector<std::string> ReadNames(const TableLine& line) {
  std::vector<std::string> names;
  for (size_t column = 1; column < line.Count(); ++column) {
    if (!line.Text(column).empty()) names.push_back(line.Text(column));
  }
  return names;
}

}  // namespace

FreeSparring::FreeSparring(int tier) : m_eTier(tier) {
  const std::string table = fmt::format("game_modes/freesparring{}.txt", tier);
  size_t lines = 0;
  ReadTable(table, [&](const TableLine& line) {
    const size_t place = lines++;
    if (place < m_settings.size()) {
      FreeSparringData settings;
      settings.m_fFightReward = line.Int(3);
      settings.m_aiRipOffLevel = line.SavedEnum<eRipOffLevel>(4);
      settings.Read(line, 5, 10);
      settings.m_CriticalDamageFileName = "critical_damage/" + line.Text(9) + ".txt";
      m_settings[place] = std::move(settings);
    } else if (place == 3) {
      m_arrArena = {line.Text(0), line.Text(1)};
    } else if (place == 4) {
      m_RobotsNamesInThisTier = ReadNames(line);
    } else if (place == 5) {
      m_RobotsTypeInThisTier = ReadNames(line);
    }
  });
}

const FreeSparring::FreeSparringData* FreeSparring::Settings(eFreeSparringDifficulty difficulty) const {
  const auto place = static_cast<size_t>(difficulty);
  return place < m_settings.size() ? &m_settings[place] : nullptr;
}

std::shared_ptr<RobotInfo> FreeSparring::GetOpponentRobot(int tier, std::string_view robotName,
                                                          eFreeSparringDifficulty difficulty) const {
  const auto typeAt = [this](size_t place) {
    return place < m_RobotsTypeInThisTier.size() ? m_RobotsTypeInThisTier[place] : "";
  };
  const FreeSparringData* settings = Settings(difficulty);
  // Tables with codes have one for each difficulty, and practice may do with that of EASY.
  std::string code = typeAt(static_cast<size_t>(CareerNotes::eSelDifficulty));
  if (code.empty()) code = typeAt(0);
  const bool isBuilt = IsBuiltRobotCode(code);
  if (const auto robot = isBuilt ? Globals::GenerateCustomRobot(static_cast<eTier>(tier), code) : nullptr) {
    if (settings) settings->ApplyTo(*robot);
    return robot;
  }
  // Tables with robots have one for each name. Only the easy fight has a strength of its own then.
  const auto name = std::ranges::find_if(
      m_RobotsNamesInThisTier, [robotName](const std::string& name) { return Globals::Equals(name, robotName); });
  // There may be none to build: then the named robot fights in its place, as strong.
  const std::string type = isBuilt ? "" : typeAt(static_cast<size_t>(name - m_RobotsNamesInThisTier.begin()));
  const auto robot = std::make_shared<RobotInfo>(type.empty() ? std::string(robotName) : type);
  if (settings && (isBuilt || difficulty == eFreeSparringDifficulty::EASY)) {
    settings->ApplyTo(*robot);
    robot->SetOverriddenAPS(settings->Strength(), 0);
  }
  return robot;
}

int FreeSparring::GetFightRewards(eFreeSparringDifficulty difficulty) const {
  const FreeSparringData* settings = Settings(difficulty);
  return settings ? settings->m_fFightReward : 0;
}
eRipOffLevel FreeSparring::GetAIRipOffLevel(eFreeSparringDifficulty difficulty) const {
  const FreeSparringData* settings = Settings(difficulty);
  return settings ? settings->m_aiRipOffLevel : eRipOffLevel::Low;
}
std::string FreeSparring::GetCriticalDamageFileName(eFreeSparringDifficulty difficulty) const {
  const FreeSparringData* settings = Settings(difficulty);
  return settings ? settings->m_CriticalDamageFileName : "no";
}
const std::string& FreeSparring::GetArenaName() const { return m_arrArena[static_cast<size_t>(Random::Range(0, 2))]; }

int FreeSparring::GetFightNo() const {
  return CustomPlayerPref::GetInt(TierKey(PlayerPrefData::Key_CurrentFreesparringNo, m_eTier));
}
void FreeSparring::IncrementFreeSparringFight(int tier) { Count(PlayerPrefData::Key_CurrentFreesparringNo, tier); }
void FreeSparring::IncrementFreeSparringWonFight(int tier) {
  Count(PlayerPrefData::Key_CurrentFreesparringWonNo, tier);
}
