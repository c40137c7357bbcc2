#include "game/garage/elements/element_conversion.h"

#include "engine/content/content_check.h"
#include "engine/storage/preferences.h"
#include "game/garage/parts/part_key.h"
#include "game/garage/upper_garage.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/robots_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals_analytics.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/player_text.h"
#include "game/state/purse/user_data.h"

namespace {

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"you_have_text", "required_text"}) check.Wants("text", text);
});

PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }

std::array<PartKey, CustomRobotData::kParts> PartsOf(const CustomRobotData& robot) {
  std::array<PartKey, CustomRobotData::kParts> parts;
  for (size_t i = 0; i < parts.size(); ++i) parts[i] = PartKey::In(robot, static_cast<eBodyPartType>(i));
  return parts;
}

void Save(CustomRobotData& robot) {
  COwnedPartsInfo::Instance().SaveDataToPrefs();
  robot.CalculateAPSnLeague();
  CustomRobotHandler::Instance().SaveCustomRobot(std::make_shared<CustomRobotData>(robot));
}

/// Cash for one part of a robot that isn't made of one element yet. Nothing: it can't be had for cash.
std::optional<int> PriceOfPart(const PartKey& part, eElement element) {
  const CRobotsInfo& catalogue = CRobotsInfo::Instance();
  if (part.element == element) return 0;
  if (part.element != eElement::NONE) {
    return UpperGarage::GetRequiredGold(catalogue.GetConversionCost(part.part, catalogue.GetRobotCategory(part.robot)));
  }
  const COwnedPartUpgrade* copy = part.Owned();
  if (!copy) return {};
  const auto cost = catalogue.GetPartLeagueUpgradeCost(part.robot, part.part, copy->PaidStage(), copy->m_eCurrLeague, 0,
                                                       eLeague::ELEMENTAL);
  return cost ? cost->Cash() : 0;
}

}  // namespace

bool ElementConversion::ChangeElement(CustomRobotData& robot, eElement element) {
  const int price = robot.GetConversionCost();
  if (price < 1 || Purse().GetElementalCurrency(element) < price) return false;
  const Preferences::Hold together(Preferences::Shared());
  for (const PartKey& part : PartsOf(robot)) {
    if (part.element == eElement::NONE || !part.Owned()) continue;
    COwnedPartsInfo::Instance().ChangeElement(part.robot, part.part, part.copy, element);
  }
  Save(robot);
  Purse().SubtractElementalCurrency(element, price);
  return true;
}

void ElementConversion::SendChanged(const std::string& place, eElement from, eElement to, const Payment& payment) {
  Globals::SendQVA("RPS_Conversion", NameOf(FightAnalysisData::Instance().m_eFightModePlayed),
                   {Globals::GetFightDetailsForQVA(), place, NameOf(from), NameOf(to), "", "", "", "", "", "Sink"},
                   payment.currency, std::to_string(payment.amount), std::to_string(payment.balance));
}

std::optional<ElementConversion::Price> ElementConversion::PriceOfWholeRobot(const CustomRobotData& robot,
                                                                             eElement element) {
  if (!robot.IsRobotCreationComplete()) return {};
  const eElement own = robot.IsAnyPartElement();
  if (own != eElement::NONE && robot.AllPartsElement(own)) {
    const int modules = robot.GetConversionCost(), held = Purse().GetElementalCurrency(element);
    if (held >= modules) return Price{.modules = modules};
    const std::optional<int> cash = UpperGarage::GetRequiredGold(modules - held);
    return cash ? std::optional(Price{held, *cash}) : std::nullopt;
  }
  Price sum;
  for (const PartKey& part : PartsOf(robot)) {
    const std::optional<int> cash = PriceOfPart(part, element);
    if (!cash) return {};
    sum.cash += *cash;
  }
  return sum;
}

std::optional<ElementConversion::Price> ElementConversion::ConvertWholeRobot(CustomRobotData& robot, eElement element) {
  const std::optional<Price> price = PriceOfWholeRobot(robot, element);
  if (!price || Purse().Cash() < price->cash || Purse().GetElementalCurrency(element) < price->modules) return {};
  const Preferences::Hold together(Preferences::Shared());
  for (const PartKey& part : PartsOf(robot)) {
    if (!part.Owned()) continue;
    COwnedPartsInfo::Instance().ConvertAndUpgrade(part.robot, part.part, part.copy, eLeague::ELEMENTAL, element);
  }
  Save(robot);
  if (price->modules > 0) Purse().SubtractElementalCurrency(element, price->modules);
  if (price->cash > 0) Purse().SubtractCash(price->cash);
  return price;
}

std::string ElementConversion::ModulesText(eElement element, int count) {
  return fmt::format("{} {}", Globals::GetElementCurrencySymbol(element), count);
}

std::string ElementConversion::BalanceText(const CustomRobotData& robot, eElement element) {
  const int held = Purse().GetElementalCurrency(element), missing = robot.GetConversionCost() - held;
  std::string text = PlayerText::Text("you_have_text") + ": " + ModulesText(element, held);
  if (missing > 0) text += "\n" + PlayerText::Text("required_text") + ": " + ModulesText(element, missing);
  return text;
}
