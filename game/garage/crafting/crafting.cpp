#include "game/garage/crafting/crafting.h"

#include "engine/storage/preferences.h"
#include "game/career/smart_reward_system.h"
#include "game/garage/parts/part_events.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/robots_info.h"
#include "game/state/globals_analytics.h"
#include "game/state/purse/user_data.h"

namespace {

PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }

void Report(const PartKey& part, const Payment& payment) {
  const std::string grade = part.league == eLeague::ELEMENTAL ? NameOf(part.element) : NameOf(part.league);
  Globals::SendQVA("Crafting", NameOf(part.part),
                   {grade, part.robot, std::to_string(payment.amount), "", "", "", "", "", "", "Sink"},
                   payment.currency, std::to_string(payment.amount), std::to_string(payment.balance));
  PartEvents::WalletEvent(PlayerWalletEvents::CRAFT, part, payment).SendEvent();
}

}  // namespace

std::vector<Crafting::RobotCores> Crafting::SortScrollList() {
  std::vector<RobotCores> robots;
  for (const std::string& robot : SmartRewardSystem::Instance().m_listRobots) {
    if (std::ranges::count(robots, robot, &RobotCores::m_sCoreName)) continue;  // it is in two groups
    robots.push_back({robot, Purse().GetRobotCores(robot)});
  }
  std::ranges::stable_sort(robots, std::greater(), &RobotCores::m_iCoreCount);
  return robots;
}

std::optional<Crafting::Price> Crafting::PriceOf(const PartKey& part) {
  const CPart* made = part.InCatalogue();
  return made ? std::optional(Price{made->m_objCost.Cores(), made->m_objCost.Steel()}) : std::nullopt;
}

std::string Crafting::Shortage::Text(const std::string& beginning) const {
  return fmt::format("{}{}{}_text", beginning, ofCores ? "_cores" : "", ofSteel ? "_steel" : "");
}

Crafting::Shortage Crafting::FindShortage(const PartKey& part) {
  const std::optional<Price> price = PriceOf(part);
  if (!price) return {};
  return {Purse().GetRobotCores(part.robot) < price->cores, Purse().Steel() < price->steel};
}

bool Crafting::Craft(const PartKey& part) {
  const std::optional<Price> price = PriceOf(part);
  if (!price || FindShortage(part).IsAny()) return false;
  {
    const Preferences::Hold together(Preferences::Shared());
    COwnedPartsInfo::Instance().AddPartInOwnedList(part.robot, part.part, part.league, part.element);
    COwnedPartsInfo::Instance().SaveDataToPrefs();
    Purse().SubtractRobotCores(part.robot, price->cores);
    Purse().SubtractSteel(price->steel);
  }
  Report(part, {"9_" + part.robot, price->cores, Purse().GetRobotCores(part.robot)});
  Report(part, {"8", price->steel, Purse().Steel()});
  return true;
}
