#include "game/tagteam/roster_quest.h"

#include "game/challenges/challenges_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/labels/globals_text.h"

/// In this order, all of the first zone.
static constexpr const char* kChallengesQuest[] = {"RC1_CH1", "RC1_CH7"};

std::optional<RosterQuestData> RosterQuest::GetQuestChallenge() {
  const ChCategory* zone = ChallengesInfo::Instance().GetChCategory(0);
  for (const char* key : kChallengesQuest) {
    const ChChallenge* challenge = zone ? zone->GetChallenge(key) : nullptr;
    if (!challenge) continue;
    const std::vector<std::string> reward = Globals::Split(challenge->m_GrandReward, '-');  // "R-hexley"
    if (reward.size() != 2) continue;
    const std::string robot = Globals::ToLower(reward[1]);
    if (!COwnedRobotsInfo::Instance().IsRobotOwned(robot)) return RosterQuestData{robot, challenge->m_ChNameKey};
  }
  return {};
}
