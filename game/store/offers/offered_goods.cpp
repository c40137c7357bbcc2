#include "game/store/offers/offered_goods.h"

#include "game/robots/robots_info.h"
#include "game/state/purse/reward_codes.h"

const CRobot* OfferedGoods::FindRobot(std::string_view code) {
  const auto wanted = RewardCodes::ReadRobot(code);
  return wanted ? CRobotsInfo::Instance().GetRobotInfo(wanted->name, wanted->league) : nullptr;
}

const CPart* OfferedGoods::FindPart(std::string_view code) {
  const auto wanted = RewardCodes::ReadPart(code);
  const CPart* part =
      wanted ? CRobotsInfo::Instance().GetPartInfo(wanted->robot, wanted->part, wanted->league) : nullptr;
  return part && part->m_sRobotName == wanted->robot ? part : nullptr;
}
