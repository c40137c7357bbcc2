#include "game/challenges/ch_difficulty.h"

#include "engine/core/random.h"
#include "game/challenges/ch_fight.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

// A row that fights name: key, then ranges in percent for armor, power and speed, "-5:8", and two steps, "3:EZ1": from
// so many losses on, the row with that key further down counts. That one has the two factors behind its key.

namespace {

constexpr const char* kTable = "challenges/Difficulty.txt";

/// One attribute of the player's robot, changed by what the row says.
float Draw(float own, const TableLine& row, size_t column) {
  const TableLine range(row.Text(column), row.Number(), ':');
  const auto percent = static_cast<float>(Random::Range(range.Int(0), range.Int(1)));
  return std::trunc(own + own * percent / 100);
}

float Within(float value, const std::optional<APS>& least, const std::optional<APS>& most, float (APS::*part)() const) {
  if (least) value = std::max(value, std::trunc(((*least).*part)()));
  return most ? std::min(value, std::trunc(((*most).*part)())) : value;
}

/// The key of the row that counts after so many losses; empty when it is too early.
std::string NextRow(const TableLine& row, int losses) {
  for (const size_t column : {5, 4}) {
    const TableLine step(row.Text(column), row.Number(), ':');
    if (losses >= step.Int(0)) return step.Text(1);
  }
  return {};
}

}  // namespace

std::string ChDifficulty::Table() { return Utility::GetFileData(kTable).value_or(""); }

APS ChDifficulty::GenerateOpponentAPS(const ChFight& fight, const APS& player, const std::string& table) {
  std::optional<APS> drawn;
  bool isFound = false;
  ReadTable(kTable, table, [&](const TableLine& row) {
    // The first row that has the key anywhere.
    for (size_t i = 0; i < row.Count() && !isFound; ++i) {
      if (!Globals::Contains(row.Text(i), fight.m_Difficulty)) continue;
      isFound = true;
      drawn = APS(Draw(player.Armor(), row, 1), Draw(player.Power(), row, 2), Draw(player.Speed(), row, 3));
    }
  });
  const APS strength = drawn.value_or(player);
  const auto& [least, most] = std::tie(fight.m_OppoData.m_APS_MIN, fight.m_OppoData.m_APS_MAX);
  return {Within(strength.Armor(), least, most, &APS::Armor), Within(strength.Power(), least, most, &APS::Power),
          Within(strength.Speed(), least, most, &APS::Speed)};
}

void ChDifficulty::MakeFightEasy(ChFight& fight, int losses, const std::string& table) {
  if (losses < 1) return;
  std::string key = fight.m_Difficulty;
  enum { Own, Easier, Done } next = Own;
  ReadTable(kTable, table, [&](const TableLine& row) {
    if (next == Done || !Globals::StartsWith(row.Text(0), key)) return;
    if (next == Own) {
      next = Done;  // also when this row can't be read
      key = NextRow(row, losses);
      if (!key.empty()) next = Easier;
    } else {
      next = Done;
      const float ofOpponent = row.Float(1);
      fight.m_EaseoutDifficultyPL = row.Float(2);
      fight.m_EaseoutDifficultyAI = ofOpponent;
    }
  });
}
