#include "engine/ui/icons.h"

#include <deque>
#include <map>

#include "engine/ui/skins.h"

namespace {

struct Icons {
  std::deque<Icon> all;  // texts keep their addresses
  std::map<std::string, const Icon*, std::less<>> byName;
};
Icons& TheIcons() {
  static auto* icons = new Icons;
  return *icons;
}

}  // namespace

const Icon* Icon::Find(std::string_view name) {
  Skins::Load();
  const auto found = TheIcons().byName.find(name);
  return found == TheIcons().byName.end() ? nullptr : found->second;
}

void Icon::Add(Icon icon, int number) {
  Icons& icons = TheIcons();
  icon.place = static_cast<int>(icons.all.size());
  const Icon* added = &icons.all.emplace_back(std::move(icon));
  icons.byName[added->name] = added;
  if (number >= 0) icons.byName[std::to_string(number)] = added;
}
