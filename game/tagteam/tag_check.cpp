// What the tables of the teams must keep, beyond what their readers notice. Runs with the tests.
#include "engine/content/content_check.h"
#include "game/state/labels/globals_text.h"
#include "game/tagteam/tag_ladder_info.h"
#include "game/tagteam/tag_variables.h"

namespace {

void CheckLadder(ContentCheck& check, int ladder, int fightsToWin) {
  const auto type = static_cast<eTagLadderType>(ladder);
  const ContentCheck::Place place("game_modes/" + Globals::ToLower(NameOf(type)) + ".txt", 0);
  TagLadderInfo& info = TagLadderInfo::Instance();
  info.LoadLadder(type);
  const auto complain = [&](const TagFightInfo& fight, const char* what) {
    check.Complain(fmt::format("fight {}: {}", fight.m_iFightNo, what), place);
  };
  // The first fight has number 0 and isn't counted: with 24 to win the table needs 25 fights, and
  // the last is number 24.
  if (info.GetTotalFights() != fightsToWin + 1) {
    check.Complain("tag_variables.txt counts other fights: all but the first", place);
  }
  for (const TagFightInfo& fight : info.m_lstLadderInfo) {
    if (!fight.m_sNodeReward.empty()) check.Wants("reward box", fight.m_sNodeReward, place);
    const bool isEnd = fight.m_iFightNo == 0 || fight.m_iFightNo == fightsToWin;
    if (isEnd && !fight.IsCheckpoint()) complain(fight, "a ladder begins and ends with a checkpoint");
    if (fight.m_iLowerCap > fight.m_iUpperCap) complain(fight, "its lowest rank is above the highest");
    for (const TagOpponetInfo& opponent : fight.m_lstOppRobots) {
      // The prefix decides in which list the name is looked up.
      const bool isBuilt = Globals::StartsWith(opponent.m_sRobotName, "CR");
      check.Wants(isBuilt ? "built robot" : "robot", opponent.m_sRobotName, place);
      const bool hasElement = type == eTagLadderType::TAG_LADDER_3;
      // Complains both ways: about elements on an earlier ladder, and about an opponent without
      // them on TAG_LADDER_3.
      if (opponent.HasElementParts() != hasElement) complain(fight, "elements belong to the last ladder");
    }
  }
}

const ContentQuestions s_questions([](ContentCheck& check) {
  TagVariables variables;
  variables.Read();
  for (int ladder = 0; ladder < MAX_TAG_LADDERS; ++ladder) {
    // The ladder's number is also its index in `noOfFights`.
    CheckLadder(check, ladder, variables.noOfFights[static_cast<size_t>(ladder)]);
  }
});

}  // namespace
