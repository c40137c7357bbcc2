#include "game/home/currency_strip.h"

#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/home/auto_scroll_unity_ui.h"
#include "game/home/top_bar.h"
#include "game/menu/menu_layouts.h"
#include "game/state/labels/globals_symbols.h"

namespace {

const RegisterComponent<CurrencyContainer_ugui> s_cell;
const RegisterComponent<CurrencyStrip> s_strip;

constexpr eFontSymbols kSigns[TopBar::kCurrencies] = {eFontSymbols::SILVER_SYMBOL, eFontSymbols::GOLD_SYMBOL,
                                                      eFontSymbols::SHARDS_SYMBOL};
constexpr double kFocusTime = 2;
constexpr float kWidest = 400;  // points; more than most players ever have

}  // namespace

void CurrencyContainer_ugui::EnableContainer(const std::string& currencyIcon, int value) {
  m_icon->SetText(currencyIcon);
  m_value->ShowAtOnce(value);
}

float CurrencyContainer_ugui::Width() const {
  return m_icon->widget.Size().x + object->Need<Widget>().rules.gap + m_value->object->Need<Widget>().Size().x;
}

void CurrencyStrip::CreateCurrencyList() {
  auto* list = &object->Need<ScrollList>();
  list->Clear();
  const auto amounts = TopBar::Amounts();
  for (size_t i = 0; i < m_cells.size(); ++i) {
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
  const auto changed = TopBar::FindChange({&m_cells[0]->Value(), &m_cells[1]->Value(), &m_cells[2]->Value()});
  if (changed) FocusOn(*changed);
  const auto amounts = TopBar::Amounts();
  for (size_t i = 0; i < m_cells.size(); ++i) m_cells[i]->Value().SetMaxNumber(amounts[i]);
}

void CurrencyStrip::FocusOn(size_t currency) {
  object->Need<ScrollList>().Holder()->Need<Widget>().LayoutNow();
  LateUpdate();  // it has had no frame yet when a fight's result begins with a reward
  for (size_t i = 0; i < m_cells.size(); ++i) m_cells[i]->object->SetActive(i == currency);
  if (auto* carousel = object->Get<AutoScroll_UnityUI>()) carousel->EnableLooping(false);
  Cancel<&CurrencyStrip::ShowAll>();
  In<&CurrencyStrip::ShowAll>(kFocusTime);
}

/// In their order, wherever the carousel had come to.
void CurrencyStrip::ShowAll() {
  for (size_t i = 0; i < m_cells.size(); ++i) m_cells[i]->object->SetSiblingIndex(static_cast<int>(i));
  for (const auto& cell : m_cells) cell->object->SetActive(true);
  if (auto* carousel = object->Get<AutoScroll_UnityUI>()) carousel->EnableLooping(true);
}

void CurrencyStrip::LateUpdate() {
  if (IsWaiting<&CurrencyStrip::ShowAll>() || !m_cells.back()) return;
  auto* list = &object->Need<ScrollList>();
  const float gap = list->Holder()->Need<Widget>().rules.gap;
  float all = -gap, widest = 0;
  for (const auto& cell : m_cells) {
    all += cell->Width() + gap;
    widest = std::max(widest, cell->Width());
  }
  const float room = std::min(m_room, kWidest);
  const bool takeTurns = all > room;
  // Equally wide, so that none is ever seen in part.
  const std::optional<float> width = takeTurns ? std::optional(widest) : std::nullopt;
  for (const auto& cell : m_cells) cell->object->Need<Widget>().rules.width = width;
  const float shown = std::max(1.0f, std::floor((room + gap) / (widest + gap)));
  list->SetViewableSize(takeTurns ? shown * (widest + gap) - gap : all);
}
