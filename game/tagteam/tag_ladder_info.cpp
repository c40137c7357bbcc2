#include "game/tagteam/tag_ladder_info.h"

#include "engine/core/log.h"
#include "game/rewards/reward_system.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"

namespace {

constexpr size_t kOpponents = 11, kOpponentColumns = 10, kBoosts = 41, kMixBoost = 44;
constexpr size_t kMostOpponents = 3, kMostBoosts = 3;

TagOpponetInfo ReadOpponent(const TableLine& line, size_t column) {
  TagOpponetInfo opponent;
  opponent.m_sRobotName = line.Text(column);
  opponent.eRobotBehaviour = line.SavedEnum<eRobotBehavior>(column + 1);
  opponent.m_eTagAiType = line.SavedEnum<AI_Type>(column + 2);
  // The next one tells how its finisher would be; the computer's robots have none in teams.
  opponent.m_eSPLevel = line.SavedEnum<eSP_LEVEL>(column + 4);
  opponent.m_eAbility = line.SavedEnum<eRobotAbility>(column + 5);
  opponent.m_sAbilityVal = line.Text(column + 6);
  opponent.m_eElementCond = line.SavedEnum<eRpsElementCond>(column + 7);
  opponent.m_iNoOfElementParts = line.Text(column + 8) == "NONE" ? 0 : line.IntOrZero(column + 8);
  opponent.m_eElementPartCat = line.SavedEnum<eRobotCategory>(column + 9);
  return opponent;
}

TagFightInfo ReadFight(const TableLine& line) {
  TagFightInfo fight;
  fight.m_eCheckPointType = line.EnumInAnyCase<eCheckPointType>(1);
  fight.m_sNodeReward = line.Text(2);
  fight.m_sFightReward = line.Int(3);
  fight.m_iRecommendedRating = line.Int(4);
  fight.m_sArenaName = Globals::GetRandomArenaName();
  fight.boostPopupProbability = line.IntOrZero(5);
  fight.m_iReqRobots = line.Int(6);
  fight.m_iLowerCap = line.Int(8);
  fight.m_iUpperCap = line.Int(9);
  fight.m_iDifficulty = line.Int(10);
  for (size_t i = 0; i < kMostOpponents; ++i) {
    const size_t column = kOpponents + i * kOpponentColumns;
    if (!Globals::Contains(line.Text(column), "none")) fight.m_lstOppRobots.push_back(ReadOpponent(line, column));
  }
  if (fight.m_lstOppRobots.empty()) throw std::runtime_error("nobody waits there");
  for (size_t i = 0; i < kMostBoosts; ++i) {
    const auto boost = line.SavedEnum<eTappableBuff>(kBoosts + i);
    if (boost != eTappableBuff::INVALID) fight.m_lstBuffs.push_back(boost);
  }
  fight.showMixBoost = line.IntOrZero(kMixBoost);
  return fight;
}

}  // namespace

bool TagOpponetInfo::HasElementParts() const {
  return m_eElementCond != eRpsElementCond::NONE && m_iNoOfElementParts > 0 &&
         m_eElementPartCat != eRobotCategory::NONE;
}

std::string TagFightInfo::ToString() const {
  return fmt::format("m_iFightNo {}, m_eCheckPointType {}, m_sArenaName {}, m_iReqRobots {}", m_iFightNo,
                     NameOf(m_eCheckPointType), m_sArenaName, m_iReqRobots);
}

TagLadderInfo& TagLadderInfo::Instance() {
  static TagLadderInfo instance;
  return instance;
}

void TagLadderInfo::LoadLadder(eTagLadderType type) {
  if (loadedLadder == type) return;
  loadedLadder = type;
  m_lstLadderInfo.clear();
  const std::string table = fmt::format("game_modes/{}.txt", Globals::ToLower(NameOf(type)));
  ReadTable(table, [this](const TableLine& line) {
    TagFightInfo fight = ReadFight(line);
    // Progress and reports count by place, whatever number stands there.
    fight.m_iFightNo = GetTotalFights();
    m_lstLadderInfo.push_back(std::move(fight));
  });
  if (m_lstLadderInfo.empty()) LogError("{} has no fights: that ladder can't be climbed", table);
}

int TagLadderInfo::Within(int fight) const { return std::clamp(fight, 0, std::max(GetTotalFights() - 1, 0)); }

TagFightInfo& TagLadderInfo::GetLadderFightInfo(int fight) {
  static TagFightInfo none;
  return m_lstLadderInfo.empty() ? none = {} : m_lstLadderInfo[static_cast<size_t>(Within(fight))];
}

// ---- Checkpoints ----

int TagLadderInfo::GetPreviousCheckpoint(int fight) const {
  for (int i = Within(fight); i >= 0 && i < GetTotalFights(); --i) {
    if (m_lstLadderInfo[static_cast<size_t>(i)].IsCheckpoint()) return i;
  }
  return 0;
}

int TagLadderInfo::GetNextCheckpoint(int fight) const {
  for (int i = Within(fight); i < GetTotalFights(); ++i) {
    if (m_lstLadderInfo[static_cast<size_t>(i)].IsCheckpoint()) return i;
  }
  return 0;
}

std::vector<TagFightInfo> TagLadderInfo::GetLadderInfo(int fight) const {
  const int first = GetPreviousCheckpoint(fight), last = GetNextCheckpoint(fight);
  if (m_lstLadderInfo.empty() || last < first) return {};
  return {m_lstLadderInfo.begin() + first, m_lstLadderInfo.begin() + last + 1};
}

int TagLadderInfo::Count(eCheckPointType type, int lastFight) const {
  if (m_lstLadderInfo.empty()) return 0;
  return static_cast<int>(std::ranges::count(m_lstLadderInfo.begin(), m_lstLadderInfo.begin() + Within(lastFight) + 1,
                                             type, &TagFightInfo::m_eCheckPointType));
}

std::optional<RewardBox> TagLadderInfo::isThisRewadFight(int fight) {
  const std::string& box = GetLadderFightInfo(fight).m_sNodeReward;
  return box.empty() ? std::nullopt : RewardSystem::Instance().GetRewardBox(box);
}
