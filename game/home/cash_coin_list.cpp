#include "game/home/cash_coin_list.h"

#include "engine/ui/controls/scroll_list.h"
#include "game/effects/display/auto_scroll_list.h"
#include "game/home/top_bar.h"
#include "game/menu/base_screen.h"
#include "game/menu/menu_layouts.h"

namespace {

const RegisterComponent<CashCoinList> s_class;

struct Entry {
  TopBar::Currency currency;
  const char* icon;
};
constexpr Entry kEntries[] = {{TopBar::Coins, "coin_icon"},
                              {TopBar::Cash, "cash_icon"},
                              {TopBar::Shards, "core_icon"},
                              {TopBar::Coins, "coin_icon"}};

}  // namespace

void CashCoinList::CreateCashCoinList() {
  const std::string folder = "menuprefabs/cashcoin/";
  auto& list = object->Need<ScrollList>();
  list.Clear();
  const auto amounts = TopBar::Amounts();
  for (size_t i = 0; i < m_sums.size(); ++i) {
    Object* entry = CreateFromResource(folder + "container");
    if (!entry) return;
    entry->SetName(fmt::format("{}_{}", entry->Name(), i));
    BaseScreen::ChangSpriteTextObject(entry);
    CreateFromResource(folder + kEntries[i].icon, &entry->Need("bg"));
    m_sums[i] = &entry->Need<NumberCounting>("value_txt");
    m_sums[i]->ShowAtOnce(amounts[kEntries[i].currency]);
    list.Add(entry);
  }
  list.ScrollToItem(0);
  object->Need<AutoScrollList>().InitAutoScroll();
}

void CashCoinList::SetCashCoinScrollIndex() {
  if (!m_sums.back()) return;
  const auto changed = TopBar::FindChange({m_sums[0], m_sums[1], m_sums[2]});
  if (changed) object->Need<ScrollList>().ScrollToItem(*changed);
  const auto amounts = TopBar::Amounts();
  m_sums.back()->SetCurrentNumber(amounts[TopBar::Coins]);
  for (size_t i = 0; i < m_sums.size(); ++i) m_sums[i]->SetMaxNumber(amounts[kEntries[i].currency]);
}
