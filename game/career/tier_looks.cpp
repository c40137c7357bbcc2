#include "game/career/tier_looks.h"

#include "game/career/tournament.h"
#include "game/menu/base_screen.h"
#include "game/robots/built_robots.h"
#include "game/robots/robot_figures.h"
#include "game/robots/robot_info.h"
#include "game/state/utility_pictures.h"

std::string TierName(int tier) { return BaseScreen::GetValueText(std::to_string(tier) + "_fullname_text"); }

/// The last two are built, and are so already while the tutorial puts another robot in the place of all built ones.
std::shared_ptr<Picture> PortraitOfBoss(int tier) {
  const Tournament& tournament = Tournament::Instance();
  const CareerFight& fight = tournament.GetTournamentFightInfo(tier, tournament.GetTotalFights(tier) - 1);
  const auto built =
      IsBuiltRobotCode(fight.m_OpponentRobot) ? Globals::BuildCustomRobot(fight.m_OpponentRobot) : nullptr;
  return built ? RobotFigures::FaceOf(*built) : Utility::GetRobotPortrait(fight.m_strRobotName);
}
