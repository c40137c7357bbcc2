#include "game/tagteam/tag_opponents.h"

#include "engine/core/log.h"
#include "game/career/screens/difficulty_dial.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robot_rules.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_enum.h"
#include "game/state/table_lines.h"
#include "game/tagteam/tag_progression_controller.h"

namespace {

TagProgressionController& Teams() { return TagProgressionController::Instance(); }
bool IsReplay() { return Globals::eSelTagDifficulty != eTagReplaybilityDifficulty::NONE; }

// ---- Teams that were made before: "12_410_395,0|13_..." are fight, ranks and, behind a comma, elements ----

const char* KeyOf(eTagLadderType ladder) {
  using namespace PlayerPrefData;
  constexpr const char* kKeys[] = {key_TagLadder0OppRobotAPS, key_TagLadder1OppRobotAPS, key_TagLadder2OppRobotAPS,
                                   key_TagLadder3OppRobotAPS};
  return kKeys[static_cast<size_t>(ladder)];
}

/// Throws when the record isn't about so many opponents.
void ReadOpponents(const std::string& record, TagFightInfo& fight) {
  const TableLine pieces(record, 0, '_');
  std::vector<int> ranks;
  std::vector<eElement> elements;
  for (size_t i = 0; i < fight.m_lstOppRobots.size(); ++i) {
    const TableLine opponent(pieces.Text(i + 1));
    ranks.push_back(opponent.Int(0));
    elements.push_back(opponent.Has(1) ? SavedEnum(opponent.IntOrZero(1), eElement::NONE) : eElement::NONE);
  }
  const bool hasElements = Teams().SelectedLadderType() == eTagLadderType::TAG_LADDER_3;
  for (size_t i = 0; i < ranks.size(); ++i) {
    TagOpponetInfo& opponent = fight.m_lstOppRobots[i];
    opponent.m_objAPS = Globals::GetAPSFromRank(static_cast<float>(ranks[i]));
    if (hasElements && elements[i] != eElement::NONE) opponent.m_RobotElement = elements[i];
  }
}

/// The first record of the fight counts. One that can't be read is deleted, so that a new one can take its place.
bool FindOpponents(TagFightInfo& fight) {
  const char* key = KeyOf(Teams().SelectedLadderType());
  std::vector<std::string> records = Globals::Split(CustomPlayerPref::GetString(key), '|');
  const auto number = fmt::format("{}_", fight.m_iFightNo);
  const auto isOfFight = [&](const std::string& record) { return record.starts_with(number); };
  const auto record = std::ranges::find_if(records, isOfFight);
  if (record == records.end()) return false;
  try {
    ReadOpponents(*record, fight);
    return true;
  } catch (const std::exception& error) {
    LogWarning("The opponents of fight {} are made anew: {}", fight.m_iFightNo, error.what());
    std::erase_if(records, isOfFight);
    CustomPlayerPref::SetString(key, fmt::format("{}", fmt::join(records, "|")), false);
    return false;
  }
}

void SaveOpponents(const TagFightInfo& fight) {
  const char* key = KeyOf(Teams().SelectedLadderType());
  std::string records = CustomPlayerPref::GetString(key);
  if (!records.empty()) records += "|";
  records += std::to_string(fight.m_iFightNo);
  for (const TagOpponetInfo& opponent : fight.m_lstOppRobots) {
    records += fmt::format("_{}", opponent.m_objAPS.Rank());
    if (opponent.m_RobotElement != eElement::NONE)
      records += fmt::format(",{}", static_cast<int>(opponent.m_RobotElement));
  }
  CustomPlayerPref::SetString(key, records, false);
}

// ---- New ones ----

/// The strongest of the roster, one for each opponent. A short roster's last one has several to face.
std::vector<std::shared_ptr<PlayerRobotInfo>> Mirrored(size_t count) {
  auto robots = Teams().GetRobotListFromRoster();
  std::ranges::stable_sort(robots, std::greater(), [](const auto& robot) { return robot->MyAPS().Rank(); });
  if (!robots.empty()) robots.resize(count, robots.back());
  return robots;
}

/// By how much the whole team is stronger than the one that it mirrors.
int ExtraStrength(const TagFightInfo& fight, int mirrored) {
  const int percent =
      IsReplay() ? Teams().replayabilityDiff.at(static_cast<size_t>(Globals::eSelTagDifficulty)) : fight.m_iDifficulty;
  const int extra = static_cast<int>(static_cast<float>(mirrored) * static_cast<float>(percent) / 100);
  if (mirrored + extra < fight.m_iLowerCap) return fight.m_iLowerCap - mirrored;
  return std::min(extra, fight.m_iUpperCap - mirrored);
}

/// A certain one is only there if the player's robot has any.
eElement ElementAgainst(const RobotInfo& robot, eRpsElementCond condition) {
  using enum eRpsElementCond;
  if (condition < FIRE) return Globals::GetConditionalElement(robot, condition);
  const bool hasElement = Globals::GetConditionalElement(robot, N_SAME) != eElement::NONE;
  return hasElement ? static_cast<eElement>(static_cast<int>(condition) - static_cast<int>(FIRE)) : eElement::NONE;
}

void MakeOpponents(TagFightInfo& fight) {
  const auto robots = Mirrored(fight.m_lstOppRobots.size());
  int mirrored = 0;
  for (const auto& robot : robots) mirrored += robot->MyAPS().Rank();
  const int extra = ExtraStrength(fight, mirrored);
  for (size_t i = 0; i < fight.m_lstOppRobots.size(); ++i) {
    TagOpponetInfo& opponent = fight.m_lstOppRobots[i];
    const int own = i < robots.size() ? robots[i]->MyAPS().Rank() : 0;
    const float share = mirrored > 0 ? static_cast<float>(own) / static_cast<float>(mirrored)
                                     : 1 / static_cast<float>(fight.m_lstOppRobots.size());
    const float rank = static_cast<float>(own) + share * static_cast<float>(extra);
    opponent.m_objAPS = Globals::GetAPSFromRank(std::max(rank, static_cast<float>(Teams().m_iRobotRankLC)));
    if (i < robots.size() && opponent.HasElementParts()) {
      opponent.m_RobotElement = ElementAgainst(*robots[i], opponent.m_eElementCond);
    }
  }
}

int RankOf(const TagFightInfo& fight) {
  int rank = 0;
  for (const TagOpponetInfo& opponent : fight.m_lstOppRobots) rank += opponent.m_objAPS.Rank();
  return rank;
}

std::vector<RosterRobot> FirstTeam() {
  std::vector<RosterRobot> robots = Teams().m_lstRosterRobots;
  if (robots.size() > TagProgressionController::MAX_TEAM_SIZE) robots.resize(TagProgressionController::MAX_TEAM_SIZE);
  return robots;
}

}  // namespace

void TagOpponents::GenerateOppRobotAPS(TagFightInfo& fight) {
  if (IsReplay() || !FindOpponents(fight)) {
    MakeOpponents(fight);
    if (!IsReplay()) SaveOpponents(fight);
  }
  const int rank = RankOf(fight);
  fight.m_iRecommendedRating =
      static_cast<int>(static_cast<float>(Teams().m_iRecommendedRatingVal * rank) / 100 + static_cast<float>(rank));
}

void TagOpponents::Forget(eTagLadderType ladder) { CustomPlayerPref::DeleteKey(KeyOf(ladder)); }

int TagOpponents::PlayerRating() {
  int rank = 0;
  for (const RosterRobot& robot : FirstTeam()) rank += robot.r_playerRobotInfo->MyAPS().Rank();
  return rank;
}

float TagOpponents::CalculateDifficulty(const TagFightInfo& fight) {
  float player = 0;
  for (const RosterRobot& robot : FirstTeam()) {
    const PlayerRobotInfo& info = *robot.r_playerRobotInfo;
    const int rank = (info.CustomRobotData ? info.CustomRobotData->CustomRobotHPS() : info.MyAPS()).Rank();
    player += std::trunc(robot.health / robot.FullHealth() * static_cast<float>(rank));
  }
  return FightAnalysisData::Instance().m_fightDifficulty =
             DifficultyDial::Compare(player, static_cast<float>(RankOf(fight)));
}
