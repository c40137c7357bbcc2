#include "game/garage/upgrade/upgrade_panel.h"

#include "game/garage/garage_calls.h"
#include "game/menu/base_screen.h"
#include "game/robots/abilities/ability_text.h"
#include "game/robots/abilities/robot_ability_values.h"
#include "game/robots/catalogue_records.h"
#include "game/state/globals_player.h"
#include "game/state/globals_robots.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"

namespace {

const RegisterComponent<UpgradePanel> s_class;

struct WayButton {
  eUpgradeWay way;
  const char* name;
};
constexpr WayButton kButtons[] = {
    {eUpgradeWay::COINS, "silver_upgrade"},
    {eUpgradeWay::CASH, "gold_upgrade"},
    {eUpgradeWay::COINS_AND_MODULES, "btnUpgradeByModuleSilver"},
    {eUpgradeWay::MODULES, "btnUpgradeByModule"},
    {eUpgradeWay::SKIP, "gold_skip"},
    {eUpgradeWay::FULL, "fullUpgrade_pricing"},
    {eUpgradeWay::TRANSFORM_COINS, "silver_transform"},
    {eUpgradeWay::TRANSFORM_CASH, "gold_transform"},
    {eUpgradeWay::TRANSFORM_SHARDS, "btnSilverCore"},
    {eUpgradeWay::TRANSFORM_TOKENS, "btnTransCard"},
};

std::string Text(const char* key) { return BaseScreen::GetValueText(key); }

std::string PriceText(const UpgradePrice& price, eElement modules) {
  using namespace Globals;
  std::string text;
  const auto add = [&text](const std::string& sign, int amount) {
    if (amount > 0) text += (text.empty() ? "" : "  ") + sign + " " + std::to_string(amount);
  };
  add(GetTextMeshProFontSymbols(SILVER_SYMBOL), price.coins);
  add(GetTextMeshProFontSymbols(GOLD_SYMBOL), price.cash);
  add(GetElementCurrencySymbol(modules), price.modules);
  add(GetTextMeshProFontSymbols(SHARDS_SYMBOL), price.shards);
  add("x", price.tokens);
  return text.empty() ? GetTextMeshProFontSymbols(GOLD_SYMBOL) + " 0" : text;
}

/// What a stock robot gains with its seventh stage. Special robots have their abilities at all times.
std::string AbilityText(const UpgradeItem& item) {
  if (item.IsPart() || Globals::IsExclusiveRobot(item.RobotName()) ||
      Globals::IsAbilitySpecialRobot(item.RobotName())) {
    return {};
  }
  const auto& robot = static_cast<const CRobot&>(item.Record());
  if (robot.m_eAbility == eRobotAbility::None) return {};
  RobotAbilityValues ability;
  ability.LoadValues(robot.m_AbilityValue, robot.m_eAbility);
  return DescribeAbility(ability);
}

bool IsVideoOffered() { return GarageCalls::IsVideoOffered("FREE_UPGRADE") && !Globals::bIsInUpgradeTutorial(); }

}  // namespace

Button* UpgradePanel::ButtonOf(eUpgradeWay way) const {
  for (const WayButton& button : kButtons) {
    if (button.way == way) return &object->Need<Button>(button.name);
  }
  return nullptr;
}

void UpgradePanel::Created() {
  for (const WayButton& button : kButtons) {
    ButtonOf(button.way)->clicked.Add([this, way = button.way](Control&) { chosen(way); });
  }
  m_btnShowElement->clicked.Add([this](Control&) { elementWanted(); });
  PlayVideoBtn->clicked.Add([this](Control&) { videoWanted(); });
}

void UpgradePanel::Show(const UpgradeItem& item, eElement element) {
  const eUpgradeStates state = item.State();
  const bool isOnTheWayUp = state == eUpgradeStates::Upgrade || state == eUpgradeStates::UpgradeInProgress;
  object->SetActive(true);
  part_info->SetActive(state != eUpgradeStates::Transform);
  transform_info->SetActive(state == eUpgradeStates::Transform);
  part_progress_bar->SetActive(isOnTheWayUp);
  if (state == eUpgradeStates::Transform) ShowTransform(item, element);

  part_card->Show(PartCard::LookOf(item));
  part_name->SetText(item.IsPart() ? Globals::GetPartLocalization(item.Part()) : Globals::ToUpper(item.RobotName()));
  robot_name->SetText(item.IsPart() ? Globals::ToUpper(item.RobotName()) : "");
  const std::string star = Globals::GetTextMeshProFontSymbols(Globals::RANK_SYMBOL);
  const int rank = item.Owned().m_objCurrAPS.Rank();
  part_rank->SetText(star + std::to_string(rank));
  const int gain = item.NextStage() ? item.GainOf(item.Stage() + 1).Rank() : 0;
  incremented_arrow->SetActive(gain != 0);
  part_diff_rank->SetText(
      gain == 0 ? "" : std::to_string(item.IsPart() ? item.NextStage()->m_objStageAps.Rank() : rank + gain));

  const int lower = static_cast<int>(item.League()) * kLastStage;
  stages->done = item.Stage();
  stages->next = state == eUpgradeStates::UpgradeInProgress ? item.Stage() + 1 : 0;
  stages_from->SetText(std::to_string(lower));
  stages_to->SetText(std::to_string(lower + kLastStage));
  progress_text->SetText(fmt::format("{}/{}", lower + item.Stage(), lower + kLastStage));

  max_reached_text->object->SetActive(state == eUpgradeStates::max);
  max_reached_text->SetText(Text("text_max_reached") + (AbilityText(item).empty() ? "" : "\n" + AbilityText(item)));
  time_section->SetActive(state == eUpgradeStates::UpgradeInProgress);
  time_countdown->SetText(Text("time_countdown_text"));
  PlayVideoBtn->object->SetActive(state == eUpgradeStates::UpgradeInProgress && IsVideoOffered());
  ShowPrices(item);
}

void UpgradePanel::ShowPrices(const UpgradeItem& item) {
  for (const WayButton& button : kButtons) {
    const std::optional<UpgradePrice> price = item.PriceOf(button.way);
    Button& shown = *ButtonOf(button.way);
    shown.object->SetActive(price.has_value());
    if (!price || button.way == eUpgradeWay::FULL) continue;
    const bool isSkip = button.way == eUpgradeWay::SKIP;
    shown.SetText(PriceText(*price, item.ModuleElement()) + (isSkip ? "  " + Text("at_once_text") : ""));
  }
  const int discount = UpgradeItem::FullDiscount(item.League());
  fullUpgrade_desc_txt->object->SetActive(discount > 0);
  fullUpgrade_desc_txt->SetText(fmt::format("{}% {}", discount, Text("off_discount_text")));

  // Cash brings a stage at once.
  using enum eUpgradeWay;
  const bool takesTime = item.PriceOf(COINS) || item.PriceOf(MODULES) || item.PriceOf(COINS_AND_MODULES);
  del_time_section->SetActive(takesTime);
  if (!takesTime) return;
  at_once_text->SetActive(item.PriceOf(CASH).has_value());
  const auto minutes = std::to_string(item.NextStage()->m_lDeliveryDuration / 60);
  del_time_text->SetText(BaseScreen::GetValueText("delivery_time_text", minutes));
}

void UpgradePanel::ShowTransform(const UpgradeItem& item, eElement element) {
  curr_card->Show(PartCard::LookOf(item));
  if (item.NextRecord()) next_card->Show(PartCard::LookAfterTransform(item, element));
  m_btnShowElement->SetInteractable(item.IsPart() && item.League() == eLeague::PLATINUM &&
                                    item.ModuleElement() == eElement::NONE);
  const std::string league = std::to_string(static_cast<int>(item.League()) + 2);  // players count from 1
  const std::string ability = AbilityText(item);
  transform_text->SetText(item.IsPart() ? Text("unlock_next_stage_text")
                                        : BaseScreen::GetValueText("unlock_next_stage_legend_text", league) +
                                              (ability.empty() ? "" : "\n" + ability));
}

void UpgradePanel::LeaveOnly(eUpgradeWay way) {
  for (const WayButton& button : kButtons) {
    if (button.way != way || way == eUpgradeWay::FULL) ButtonOf(button.way)->object->SetActive(false);
  }
  del_time_section->SetActive(false);
  PlayVideoBtn->object->SetActive(false);
}
