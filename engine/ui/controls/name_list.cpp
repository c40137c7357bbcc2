/*
 * Finds names in a list and converts the list to and from text with bars between the names.
 */
#include "engine/ui/controls/name_list.h"

#include <fmt/ranges.h>

#include "engine/core/text.h"

int NameList::Find(std::string_view name) const {
  const auto found = std::ranges::find(names, name);
  return found == names.end() ? -1 : static_cast<int>(found - names.begin());
}

std::string MemberTypeOf<NameList>::Text(const void* value) const {
  return fmt::format("{}", fmt::join(static_cast<const NameList*>(value)->names, "|"));
}

bool MemberTypeOf<NameList>::SetText(void* value, std::string_view text) const {
  auto& names = static_cast<NameList*>(value)->names;
  names.clear();
  // For "a|" the start goes from 0 to 2, which still equals the size, so an empty second name is
  // added. Empty text leaves no names.
  for (size_t start = 0; !text.empty() && start <= text.size();) {
    const size_t end = std::min(text.find('|', start), text.size());
    names.emplace_back(Trimmed(text.substr(start, end - start)));
    start = end + 1;
  }
  return true;
}
