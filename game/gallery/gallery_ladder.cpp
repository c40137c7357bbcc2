/*
 * Makes the ladder of the teams ready and begins a fight on it. Start loads the robots' data
 * before PrepareFight, which ranks the player's robots to fill an empty roster; a roster that has
 * robots is left as it is.
 */
#include "game/gallery/gallery_ladder.h"

#include "engine/core/log.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/tagteam/tag_fight.h"
#include "game/tagteam/tag_progression_controller.h"

static const RegisterComponent<GalleryLadder> s_class;

void GalleryLadder::Describe(Members& m) { m("fight", fight); }

bool GalleryLadder::PrepareFight(int fight) {
  TagProgressionController& teams = TagProgressionController::Instance();
  teams.LoadTagLadder();
  if (teams.m_lstRosterRobots.empty()) {
    teams.LoadOwnedRobotData();
    auto robots = teams.GetEligibleRobots();
    std::ranges::stable_sort(robots, std::greater(), [](const auto& robot) { return robot->MyAPS().Rank(); });
    // Can only shorten the list, which is sorted from the strongest down: with 3 robots and room
    // for more it stays at 3, without null entries.
    robots.resize(std::min<size_t>(robots.size(), TagProgressionController::MAX_ROSTER_SIZE));
    for (const auto& robot : robots) teams.m_lstRosterRobots.push_back({robot});
    teams.ResetRosterRobotstHelth();
    teams.SaveRoster();
  }
  // 0 is a valid fight; only a negative number keeps the progress that was loaded.
  if (fight >= 0) teams.ladderProgress = fight;
  TagFight::Prepare();
  return !teams.m_lstRosterRobots.empty();
}

void GalleryLadder::Start() {
  CRobotsInfo::Instance().LoadNow();
  if (!PrepareFight(fight)) return LogError("the player has no robot: tools/make_player writes a save with some");
  TagFight::Begin();
}
