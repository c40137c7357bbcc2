#include "game/career/ladder.h"

#include "engine/core/log.h"
#include "game/career/tier_key.h"
#include "game/career/tournament.h"
#include "game/robots/robot_info.h"
#include "game/state/game_debug.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/table_lines.h"

namespace {

constexpr int kMostFights = 100;

}  // namespace

Ladder::Ladder(int tier) : m_eTier(tier) {
  const std::string table = fmt::format("game_modes/ladder_t{}.txt", tier);
  ReadTable(table, [this](const TableLine& line) {
    if (line.Number() == 1) return;  // a heading
    const int number = line.Int(0);
    if (number < 1 || number > kMostFights) throw std::runtime_error("its fight number is out of range");
    const auto index = static_cast<size_t>(number - 1);
    // A plain fight stands where the table has a broken line or none.
    if (index >= m_lstLadderData.size()) m_lstLadderData.resize(index + 1);

    LadderData fight;
    fight.m_strRobotName = line.Text(1);
    fight.m_fFightReward = line.Int(6);
    fight.m_fRewardBox = line.Text(7);
    fight.m_strArenaName = line.Text(8);
    fight.m_aiRipOffLevel = line.SavedEnum<eRipOffLevel>(9);
    fight.m_fTimeLimit = static_cast<float>(line.Int(10));
    fight.m_objAITappableBuff = line.SavedEnum<eTappableBuff>(11);
    fight.m_OpponentRobot = line.Text(12);
    fight.Read(line, 14, 19);
    fight.m_CriticalDamageFileName = "critical_damage/" + line.Text(18) + ".txt";
    m_lstLadderData[index] = std::move(fight);
  });
  if (m_lstLadderData.empty()) LogError("{} has no fights: that ladder can't be played", table);
}

std::shared_ptr<RobotInfo> Ladder::GetOpponentRobot() const { return Current().MakeOpponent(m_eTier); }

int Ladder::GetLadderFightNo() const {
  return std::clamp(GetLadderFightNoFinished(m_eTier) + 1, 1, std::max(GetMaxLadderFights(), 1));
}

const Ladder::LadderData& Ladder::FightAt(int index) const {
  static const LadderData none;
  if (m_lstLadderData.empty()) return none;
  return m_lstLadderData[static_cast<size_t>(std::clamp(index, 0, GetMaxLadderFights() - 1))];
}

// ---- Progress ----

void Ladder::IncrementLadderFight(int tier) {
  const int next = GetLadderFightNoFinished(tier) + 1;
  if (next < LadderHandler::Instance().Of(tier).GetMaxLadderFights()) {
    CustomPlayerPref::SetInt(TierKey(PlayerPrefData::Key_CurrentLadderNo, tier), next, true);
  } else {
    CustomPlayerPref::SetInt(TierKey(PlayerPrefData::Key_CurrentLadderCompleted, tier), 1, true);
  }
}

bool Ladder::IsLadderCompleted(int tier) {
  return CustomPlayerPref::GetInt(TierKey(PlayerPrefData::Key_CurrentLadderCompleted, tier)) == 1;
}

int Ladder::GetLadderFightNoFinished(int tier) {
  // The table may have become shorter since: its last fight is still to be won then.
  const int last = std::max(LadderHandler::Instance().Of(tier).GetMaxLadderFights() - 1, 0);
  return std::clamp(CustomPlayerPref::GetInt(TierKey(PlayerPrefData::Key_CurrentLadderNo, tier)), 0, last);
}

int Ladder::GetLadderMatchTime(int level) {
  QV::Debug::Debug::Log("level : = {0}", level);
  return 60 + 10 * std::clamp(level, 0, 2);
}

// ---- All tiers ----

LadderHandler::LadderHandler() {
  for (int tier = 0; tier < Globals::TOTAL_TIERS; ++tier) m_arrLadderData.emplace_back(tier);
}

const LadderHandler& LadderHandler::Instance() {
  static const LadderHandler instance;
  return instance;
}

const Ladder& LadderHandler::Of(int tier) const {
  return m_arrLadderData[static_cast<size_t>(std::clamp(tier, 0, Globals::TOTAL_TIERS - 1))];
}
