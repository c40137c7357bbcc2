#include "game/state/purse/reward_codes.h"

#include <charconv>

#include "game/state/labels/globals_text.h"

namespace {

/// NONE and MAX are nothing that one could get.
template <NamedEnum E>
std::optional<E> Read(std::string_view nameOrNumber) {
  const std::string text = Globals::Split(nameOrNumber, "")[0];  // without blanks
  const EnumNames& names = NamesOf(E{});
  int value = -1;
  if (const auto byName = names.ValueIgnoringCase(text)) {
    value = *byName;
  } else if (std::from_chars(text.data(), text.data() + text.size(), value).ptr != text.data() + text.size()) {
    return {};
  }
  const std::string_view name = names.Name(value);
  return value < 0 || name.empty() || name == "MAX" ? std::nullopt : std::optional(static_cast<E>(value));
}

}  // namespace

namespace RewardCodes {

std::optional<Robot> ReadRobot(std::string_view code) {
  const std::vector<std::string> fields = Globals::Split(code, '-', true);
  const auto league = fields.size() > 1 ? Read<eLeague>(fields[1]) : std::nullopt;
  if (!league || fields[0].empty()) return {};
  return Robot{fields[0], *league};
}

std::optional<Part> ReadPart(std::string_view code) {
  std::vector<std::string> fields = Globals::Split(code, '-');
  fields.resize(std::max<size_t>(fields.size(), 4));
  return ReadPart(fields[0], fields[1], fields[2], fields[3]);
}

std::optional<Part> ReadPart(std::string_view robot, std::string_view part, std::string_view league,
                             std::string_view element) {
  const auto readPart = Read<eBodyPartType>(part);
  const auto readLeague = Read<eLeague>(league);
  if (robot.empty() || !readPart || !readLeague) return {};
  Part read{Globals::ToLower(robot), *readPart, *readLeague};
  if (read.league != eLeague::ELEMENTAL) return read;
  const bool isNamed = !element.empty() && !Globals::Equals(element, "NONE");
  const auto readElement = isNamed ? Read<eElement>(element) : eElement::FIRE;
  if (!readElement) return {};
  read.element = *readElement;
  return read;
}

std::string Write(const Part& part) {
  const std::string code = fmt::format("{}-{}-{}", part.robot, NameOf(part.part), NameOf(part.league));
  return part.element == eElement::NONE ? code : code + "-" + NameOf(part.element);
}

std::optional<Move> ReadMove(std::string_view code) {
  const std::vector<std::string> fields = Globals::Split(code, '-', true);
  const auto move = fields.size() > 1 ? Read<eCustomRobotAnimTypes>(fields[1]) : std::nullopt;
  if (!move || fields[0].empty()) return {};
  return Move{fields[0], *move};
}

std::optional<Mod> ReadMod(std::string_view code) {
  const std::vector<std::string> fields = Globals::Split(code, '_');
  return fields.size() > 1 ? ReadMod(fields[0], fields[1]) : std::nullopt;
}

std::optional<Mod> ReadMod(std::string_view mod, std::string_view potency) {
  const auto readMod = Read<eMods>(mod);
  const auto readPotency = Read<ePotency>(potency);
  if (!readMod || !readPotency) return {};
  return Mod{*readMod, *readPotency};
}

std::string Write(const Mod& mod) {
  return fmt::format("{}_{}", static_cast<int>(mod.mod), static_cast<int>(mod.potency));
}

std::optional<eElement> ReadElement(std::string_view code) { return Read<eElement>(code); }

}  // namespace RewardCodes
