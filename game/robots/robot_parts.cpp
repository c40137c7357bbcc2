#include "game/robots/robot_parts.h"

#include "game/robots/robots_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"

std::string RobotPartsData::ToString() const {
  return fmt::format(
      "Robot Name : {}, Body Part Type : {}, Cash Price {}, Coin Price {}, Discount : {}, IsHotSelling : {}, "
      "IsNewSelling : {}",
      m_robot_name, NameOf(m_part_type), m_CashValue, m_CoinsValue, m_Discount, m_IsHotSelling, m_IsNewSelling);
}

const RobotParts& RobotParts::Instance() {
  static const RobotParts instance;
  return instance;
}

/// Blocks of lines: a robot, then its parts. Empty lines and comments end a block.
RobotParts::RobotParts() {
  constexpr const char* kTable = "byor/byor_parts.txt";
  const CRobotsInfo& catalogue = CRobotsInfo::Instance();
  std::string robot;
  int lastLine = 0;
  ReadTable(kTable, [&](const TableLine& line) {
    const bool isNextLine = line.Number() == std::exchange(lastLine, line.Number()) + 1;
    if (line.Contains('#')) return robot.clear();
    if (!isNextLine || robot.empty()) {
      robot = line.Text(0);
      return;
    }
    RobotPartsData part;
    part.m_robot_name = robot;
    part.m_robot_name_abbr = Globals::ToUpper(catalogue.GetRobotAbbreviation(robot));
    part.m_tier = catalogue.GetRobotTier(robot);
    part.m_part_type = line.Enum<eBodyPartType>(0);
    part.m_hps = APS(line.Float(1), line.Float(2), line.Float(3));
    part.m_CoinsValue = line.Int(4);
    part.m_CashValue = line.Int(5);
    if (!Globals::Equals(line.Text(6), "None")) part.m_UnlockCondition = line.Text(6);
    part.m_Discount = line.Text(7);
    part.m_IsHotSelling = line.Text(8) == "Y";
    part.m_IsNewSelling = line.Text(9) == "Y";
    if (part.m_tier <= eTier::HLX2) m_parts.push_back(std::move(part));
  });
}

std::vector<const RobotPartsData*> RobotParts::GetRobotPartsByTierValue(int tier, eBodyPartType part) const {
  const auto list = tier >= 1 && tier <= 3 ? static_cast<eTier>(tier) : eTier::UW1;
  std::vector<const RobotPartsData*> offers;
  for (const RobotPartsData& offer : m_parts) {
    if (offer.m_tier == list && offer.m_part_type == part) offers.push_back(&offer);
  }
  return offers;
}

const RobotPartsData* RobotParts::GetPartInfo(std::string_view robotName, int tier, eBodyPartType part) const {
  for (const RobotPartsData* offer : GetRobotPartsByTierValue(tier, part)) {
    if (offer->m_robot_name == robotName) return offer;
  }
  return nullptr;
}
