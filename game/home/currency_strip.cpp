#include "game/home/currency_strip.h"

#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/home/auto_scroll_unity_ui.h"
#include "game/menu/menu_layouts.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"

namespace {

const RegisterComponent<CurrencyContainer_ugui> s_cell;
const RegisterComponent<CurrencyStrip> s_strip;

enum Currency { Coins, Cash, Shards, kCount };
constexpr eFontSymbols kSigns[kCount] = {eFontSymbols::SILVER_SYMBOL, eFontSymbols::GOLD_SYMBOL,
                                         eFontSymbols::SHARDS_SYMBOL};
/// Of several that have changed the first of these is shown.
constexpr Currency kByWeight[kCount] = {Cash, Coins, Shards};
constexpr double kFocusTime = 2;
constexpr float kWidest = 400;  // points; more than most players ever have

std::array<int, kCount> Amounts() {
  const PlayerGameCurrency& wallet = UserData::Instance().m_objBalance;
  const auto shards = GachaInventoryData::Instance().GetGachaCardInfo(eCardType::Shards);
  return {wallet.Coins(), wallet.Cash(), shards ? shards->qty : 0};
}

}  // namespace

void CurrencyContainer_ugui::EnableContainer(const std::string& currencyIcon, int value) {
  m_icon->SetText(currencyIcon);
  m_value->SetCurrentNumber(value);
  m_value->SetMaxNumber(value);
}

void CurrencyStrip::CreateCurrencyList() {
  auto* list = &object->Need<ScrollList>();
  list->Clear();
  const auto amounts = Amounts();
  for (size_t i = 0; i < kCount; ++i) {
    Object* cell = CreateFromResource("menu_scene_prefab/unity_ui/CurrencyContainer_ugui");
    if (!cell) return;
    cell->SetName(fmt::format("container_{}", i));
    list->Add(cell);
    m_cells[i] = cell->Get<CurrencyContainer_ugui>();
    m_cells[i]->EnableContainer(std::string(DescriptionOf(kSigns[i])), amounts[i]);
  }
}

void CurrencyStrip::UpdateAmounts() {
  if (!m_cells.back()) return;
  const auto amounts = Amounts();
  const auto* changed = std::ranges::find_if(
      kByWeight, [&](Currency currency) { return m_cells[currency]->Value().CurrentNumber() != amounts[currency]; });
  if (changed != std::end(kByWeight)) FocusOn(*changed);
  for (size_t i = 0; i < kCount; ++i) m_cells[i]->Value().SetMaxNumber(amounts[i]);
}

void CurrencyStrip::FocusOn(size_t currency) {
  for (size_t i = 0; i < kCount; ++i) m_cells[i]->object->SetActive(i == currency);
  if (auto* carousel = object->Get<AutoScroll_UnityUI>()) carousel->EnableLooping(false);
  Cancel<&CurrencyStrip::ShowAll>();
  In<&CurrencyStrip::ShowAll>(kFocusTime);
}

/// In their order, wherever the carousel had come to.
void CurrencyStrip::ShowAll() {
  for (size_t i = 0; i < kCount; ++i) m_cells[i]->object->SetSiblingIndex(static_cast<int>(i));
  for (const auto& cell : m_cells) cell->object->SetActive(true);
  if (auto* carousel = object->Get<AutoScroll_UnityUI>()) carousel->EnableLooping(true);
}

void CurrencyStrip::LateUpdate() {
  if (IsWaiting<&CurrencyStrip::ShowAll>()) return;
  auto* list = &object->Need<ScrollList>();
  list->SetViewableSize(std::min(list->Holder()->Need<Widget>().Size().x, kWidest));
}
