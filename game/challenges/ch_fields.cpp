#include "game/challenges/ch_fields.h"

#include "engine/core/log.h"
#include "game/state/labels/globals_text.h"

APS ChField::Strength() const {
  const TableLine values = Values();
  return {values.Float(0), values.Float(1), values.Float(2)};
}

size_t ChField::Index(size_t count) const {
  const int index = TableLine(std::string_view(name).substr(3)).Int(0);
  if (index < 0 || static_cast<size_t>(index) >= count) throw std::runtime_error(fmt::format("it has only {}", count));
  return static_cast<size_t>(index);
}

bool IsChName(std::string_view name, std::string_view pattern) {
  return pattern.ends_with('*') ? name.starts_with(pattern.substr(0, pattern.size() - 1)) : name == pattern;
}

void ReadChFields(const std::string& table, const TableLine& line, const std::function<void(const ChField&)>& read) {
  for (size_t column = 1; column < line.Count(); ++column) {
    if (!line.Has(column)) continue;
    const std::vector<std::string> words = Globals::Split(line.Text(column), ':');
    try {
      if (words.size() < 2) throw std::runtime_error("it needs a name and a value");
      if (!words[1].empty()) read({Globals::ToUpper(words[0]), words[1]});
    } catch (const std::exception& error) {
      LogError("{}, line {}: {} is left out: {}", table, line.Number(), line.Text(column), error.what());
    }
  }
}
