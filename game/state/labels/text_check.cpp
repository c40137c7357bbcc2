// Whether there is a text for every key that the labels ask for. Runs with the tests.
#include "engine/content/content_check.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/boost_system.h"
#include "game/state/table_lines.h"
#include "game/state/upper_game.h"

namespace {

constexpr const char* kRobots = "parts_info/robots_information.txt";

ContentCheck* s_check = nullptr;

template <NamedEnum E>
void ForEach(const std::function<void(E)>& action) {
  for (const auto& [name, value] : NamesOf(E{}).All()) action(static_cast<E>(value));
}

/// Tooltip, name and long text.
void AskForReward(eRewardType type, const std::string& code) {
  Globals::GetTooltipText(type, code);
  (void)RewardItem{type, code, 1}.GetRewadText();
}

void AskForLabels() {
  ForEach<eBodyPartType>(&Globals::GetPartLocalization);
  ForEach<eRobotAbility>([](eRobotAbility ability) { Globals::GetLegendAbilityText(ability, 1); });
  ForEach<eMods>([](eMods mod) { Globals::GeModDescText(mod, ePotency::POTENCY_1); });
  ReadTable(kRobots, [](const TableLine& line) {
    const std::string robot = line.Text(0);
    ForEach<eCustomRobotAnimTypes>([&](eCustomRobotAnimTypes move) { Globals::GetMoveName(robot, move); });
  });

  using enum eRewardType;
  ForEach<eRewardType>([](eRewardType type) { AskForReward(type, "vantor-HEAD-GOLD"); });
  AskForReward(Legend, "vantor-GOLD");
  for (const char* boost : kBoostCodes) AskForReward(Boost, boost);
  for (const char* currency : {"coin", "cash"}) AskForReward(Currency, currency);
  ForEach<eElement>([](eElement element) {
    if (element == eElement::NONE || element == eElement::MAX) return;
    AskForReward(Modules, NameOf(element));
    AskForReward(Parts, "vantor-HEAD-ELEMENTAL-" + NameOf(element));
  });
  ForEach<eLeague>([](eLeague league) { AskForReward(Parts, "vantor-HEAD-" + NameOf(league)); });
  ForEach<eBodyPartType>([](eBodyPartType part) { AskForReward(Parts, "vantor-" + NameOf(part) + "-GOLD"); });
  for (int mod = 0; mod < static_cast<int>(eMods::MAX); ++mod) {
    for (int potency = 0; potency < 3; ++potency) AskForReward(Mod, fmt::format("{}_{}", mod, potency));
  }
}

const ContentQuestions s_questions([](ContentCheck& check) {
  s_check = &check;
  const auto answer = std::exchange(UpperGame::GetValueText, [](const std::string& key) {
    s_check->Wants("text", key, {"texts/", 0});
    return key;
  });
  AskForLabels();
  check.Listen([] { InAppData::Instance(); });
  UpperGame::GetValueText = answer;
});

}  // namespace
