#include "game/menu/popup_manager.h"

#include <charconv>

#include "engine/core/log.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"
#include "game/utils/debug.h"

static const RegisterComponent<PopupManager> s_class;

namespace {

Ref<PopupManager> s_instance;

struct PopupPriorityDetails {
  int Priority;
  int GroupId;
};

/// By name. Read when it is first asked for: the first popups may be queued in the frame in which the queue is made.
const std::map<std::string, PopupPriorityDetails>& PriorityTable() {
  static const auto s_table = [] {
    constexpr const char* kTable = "Popup/popup_priority.txt";
    std::map<std::string, PopupPriorityDetails> table;
    ReadTable(kTable, [&](const TableLine& line) {
      table.try_emplace(line.Text(1), PopupPriorityDetails{line.Int(3), line.Int(2)});
    });
    return table;
  }();
  return s_table;
}

/// Nothing for a popup that the table lacks: it belongs to no group and comes before all others.
const PopupPriorityDetails* FindInTable(const PopupManager::PopupDetails& entry) {
  const bool isPromotion = entry.PopupType == ePopupType::PROMOTIONAL_EVENT_POPUP;
  const auto row =
      PriorityTable().find(isPromotion ? NameOf(static_cast<ePromotionPopup>(entry.m_index)) : NameOf(entry.PopupType));
  return row == PriorityTable().end() ? nullptr : &row->second;
}

size_t Capacity() {
  const std::string value = Utility::GetVariableValue("MAX_POPUP_SHOW_COUNT");
  size_t count = 0;
  const auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), count);
  return error == std::errc() && end == value.data() + value.size() ? count : 5;
}

bool IsSame(const PopupManager::PopupDetails& a, const PopupManager::PopupDetails& b) {
  return a.PopupType == b.PopupType && a.m_index == b.m_index && a.m_subIndex == b.m_subIndex;
}

}  // namespace

PopupManager& PopupManager::Instance() {
  return s_instance ? *s_instance : *Object::Make("PopupManager")->Add<PopupManager>();
}

void PopupManager::Created() {
  if (s_instance) return Remove();
  s_instance = this;
  object->MakePersistent();
}

void PopupManager::ActivatePopUp(PopUpBase* popup, ePopupType type, int index, int subIndex, int priority) {
  QVPluginsLogs::Log(fmt::format("PopupManager:: ActivatePopUp() ==> Popup : {} _index : {} _subIndex : {}",
                                 NameOf(type), index, subIndex));
  if (m_waiting.size() + PopupActive() >= Capacity()) return;
  PopupDetails entry{popup, type, index, subIndex, priority};
  if (const auto* row = FindInTable(entry); row && priority == -1) entry.priority = row->Priority;
  if (DropsOrReplaces(entry)) return;
  m_waiting.push_back(entry);
  ActivateNextPopup();
  PrintQueue();
}

/// True when the popup is there already, or when one of its group is: of these the more important one stays.
bool PopupManager::DropsOrReplaces(const PopupDetails& entry) {
  const PopupPriorityDetails* row = FindInTable(entry);
  enum Rank { Unrelated, More, Less };
  const auto compare = [&](const PopupDetails& other) {
    if (IsSame(entry, other)) return Less;
    const PopupPriorityDetails* otherRow = FindInTable(other);
    if (!row || !otherRow || row->GroupId != otherRow->GroupId) return Unrelated;
    return row->Priority < otherRow->Priority ? More : Less;
  };
  if (m_open && compare(*m_open) == Less) return true;
  for (PopupDetails& other : m_waiting) {
    const Rank rank = compare(other);
    if (rank == More) other = entry;
    if (rank != Unrelated) return true;
  }
  return false;
}

void PopupManager::ShowPopup() {
  bHoldShowPoup = false;
  ActivateNextPopup();
}

void PopupManager::ActivateNextPopup() {
  if (m_open && !m_open->popupObject) m_open.reset();  // it went with its scene
  std::erase_if(m_waiting, [](const PopupDetails& entry) { return !entry.popupObject; });
  if (m_open || m_waiting.empty() || bHoldShowPoup) return;
  const auto next = std::ranges::min_element(m_waiting, {}, &PopupDetails::priority);
  m_open = *next;
  m_waiting.erase(next);
  const PopupDetails entry = *m_open;
  entry.popupObject->ShowPopup(entry.PopupType, entry.m_index, entry.m_subIndex);
  if (m_open && IsSame(*m_open, entry)) OnActivatePopupEvent();  // it may have closed itself
}

void PopupManager::DeactivePopup(ePopupType type, int /*index*/) {
  if (m_open && m_open->PopupType == type) {
    m_open.reset();
  } else {
    const auto entry = std::ranges::find(m_waiting, type, &PopupDetails::PopupType);
    if (entry == m_waiting.end()) return;
    m_waiting.erase(entry);
  }
  In<&PopupManager::ActivateNextPopup>(0.1);
  PrintQueue();
}

void PopupManager::EmptyPopups() {
  m_waiting.clear();
  m_open.reset();
}

void PopupManager::PrintQueue() const {
  if (!QVPluginsLogs::DebugLogEnabled()) return;
  std::string lines;
  const auto add = [&](const PopupDetails& entry) {
    lines += fmt::format("\nPopupManager:: {} - {} - {} - {}", entry.priority, NameOf(entry.PopupType), entry.m_index,
                         entry.m_subIndex);
  };
  if (m_open) add(*m_open);
  std::ranges::for_each(m_waiting, add);
  LogInfo("{}{}", lines.empty() ? "PopupManager:: POPUP QUEUE IS EMPTY!!!" : "PopupManager:: POPUP QUEUE ===> ", lines);
}
