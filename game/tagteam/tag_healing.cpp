#include "game/tagteam/tag_healing.h"

#include "engine/core/log.h"
#include "game/robots/player_robot_info.h"
#include "game/state/purse/user_data.h"
#include "game/state/table_lines.h"
#include "game/tagteam/tag_progression_controller.h"

namespace {

constexpr const char* kTable = "Monetization/tag_paid_health.txt";
constexpr size_t kFields = 6;

TagProgressionController& Teams() { return TagProgressionController::Instance(); }

/// The share comes first, as bars show it: so a bar that looks full is full.
float MissingHealth(const RosterRobot& robot) {
  const float armor = robot.FullHealth();
  return armor - armor * (robot.health / armor);
}

}  // namespace

TagHealing::TagHealing() {
  ReadTable(kTable, [this](const TableLine& line) {
    if (line.Count() < kFields) throw std::runtime_error("it should have missing health, cash and four discounts");
    m_listPaidHealthOffers.push_back({line.IntOrZero(0), line.IntOrZero(1), Discounts(line, 2)});
  });
  std::ranges::stable_sort(m_listPaidHealthOffers, std::greater(), &PaidHealthOfferInfo::m_iHPRange);
}

// ---- Prices ----

const TagHealing::PaidHealthOfferInfo* TagHealing::PriceOf(const RosterRobot& robot) const {
  if (!IsWounded(robot)) return nullptr;
  const auto price =
      std::ranges::find_if(m_listPaidHealthOffers, [missing = MissingHealth(robot)](const PaidHealthOfferInfo& each) {
        return static_cast<float>(each.m_iHPRange) <= missing;
      });
  return price == m_listPaidHealthOffers.end() ? nullptr : &*price;
}

TagHealing::Sale TagHealing::SaleOf(std::span<const std::string> robots) const {
  int count = 0, cost = 0, percent = 0;
  for (const std::string& name : robots) {
    const RosterRobot* robot = Teams().GetRosterRobot(name);
    const PaidHealthOfferInfo* price = robot ? PriceOf(*robot) : nullptr;
    if (!price) continue;
    ++count;
    cost += price->m_iCost;
    percent = price->m_arrDisc.ForPlayer();
  }
  return {count, DiscountedPrice::RoundedDown(cost, percent)};
}

// ---- Healing ----

bool TagHealing::IsWounded(const RosterRobot& robot) { return robot.health < robot.FullHealth(); }

std::vector<std::string> TagHealing::WoundedRobots() {
  std::vector<std::string> robots;
  const std::span<const RosterRobot> roster = Teams().m_lstRosterRobots;
  for (const RosterRobot& robot : roster.first(std::min<size_t>(roster.size(), Teams().MAX_ROSTER_SIZE))) {
    if (IsWounded(robot)) robots.push_back(robot.r_playerRobotInfo->m_strRobotName);
  }
  return robots;
}

void TagHealing::Heal(std::span<const std::string> robots, int cash) {
  UserData::Instance().m_objBalance.SubtractCash(cash);
  for (const std::string& name : robots) {
    if (RosterRobot* robot = Teams().GetRosterRobot(name)) robot->health = robot->FullHealth();
  }
}

bool TagHealing::HealByVideo(const std::string& name, int percent) {
  RosterRobot* robot = Teams().GetRosterRobot(name);
  if (!robot) {
    LogWarning("The video healed nobody: {} has left the roster", name);
    return false;
  }
  const float armor = robot->FullHealth();
  robot->health = std::min(robot->health + armor * static_cast<float>(percent) / 100, armor);
  return true;
}
