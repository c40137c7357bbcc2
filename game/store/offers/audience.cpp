#include "game/store/offers/audience.h"

#include "game/state/globals_player.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"
#include "game/utils/loose_value.h"

Audience::Audience(const TableLine& line, size_t firstColumn) {
  for (size_t i = 0; i < m_ranges.size(); ++i) m_ranges[i] = ReadRange(line.Text(firstColumn + i));
}

Audience::Range Audience::ReadRange(const std::string& text) {
  const size_t dash = text.find('-');
  const std::string min(Trimmed(text.substr(0, dash)));
  if (min.empty()) return {};
  return {Convert<int>(min), dash == text.npos ? 0 : Convert<int>(text.substr(dash + 1))};
}

bool Audience::Range::Has(int value) const {
  if (min == -1) return true;
  return value >= min && (value < max || (min >= 1 && max == 0));
}

bool Audience::HasPlayer() const {
  const int values[] = {Globals::UserSpentMoney(), Globals::UserSessions,
                        static_cast<int>(std::clamp(Globals::InstallDays(), 0.0, 1e9)), Globals::UserMaxIAP()};
  return std::equal(m_ranges.begin(), m_ranges.end(), values,
                    [](const Range& range, int value) { return range.Has(value); });
}

Discounts::Discounts(const TableLine& line, size_t firstColumn) {
  for (size_t i = 0; i < m_percent.size() && firstColumn + i < line.Count(); ++i) {
    m_percent[i] = std::clamp(line.IntOrZero(firstColumn + i), 0, 100);  // else a purchase would bring cash
  }
}

int Discounts::ForPlayer() const {
  const auto type = static_cast<size_t>(Globals::m_eUserType);
  return type < m_percent.size() ? m_percent[type] : 0;
}
