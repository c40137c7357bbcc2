/*
 * Builds the texts that players read about quantities, body parts, abilities, mods, moves and
 * rewards. Most of them come from text keys put together from an enumerator's or robot's name in
 * small letters, so renaming an enumerator also changes the key. GetTooltipText splits the reward
 * code at its hyphens and hands the fields to a helper for the type. The helpers answer "Empty"
 * when a field they need is missing or names no enumerator, while the other functions return an
 * empty text for values they do not handle.
 */
#include "game/state/labels/globals_labels.h"

#include "engine/ui/utf8.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"
#include "game/state/upper_game.h"

namespace {

using PlayerText::InCapitals;
using PlayerText::Text;

constexpr const char* kEmpty = "Empty";

std::string InLowerCase(std::string_view text) {
  // Goes through whole code points, because lowering UTF-8 byte by byte would break letters of
  // more than one byte.
  std::u32string letters = FromUtf8(text);
  std::ranges::transform(letters, letters.begin(), [](char32_t letter) { return ToLower(letter); });
  return ToUtf8(letters);
}

/// Percentages come from floats: 1.2 times 100 is a little more than 120, and must not become 121.
int RoundedUp(float value) { return static_cast<int>(std::ceil(value - 0.001f)); }

template <NamedEnum E>
std::optional<E> Field(const std::vector<std::string>& fields, size_t place) {
  // A missing field and an unknown name both give nothing, so callers need a single test. Capitals
  // come first, so "gold" and "GOLD" read the same.
  return place < fields.size() ? EnumOf<E>(InCapitals(fields[place])) : std::nullopt;
}

/// "tooltip7_hdr_boostfh" over "tooltip7_desc_boostfh".
std::string Tooltip(int number, const std::string& about, const std::vector<TextArgument>& values = {}) {
  // The values fill only the description, and the header takes none.
  return Text(fmt::format("tooltip{}_hdr_{}", number, about)) + "\n" +
         Text(fmt::format("tooltip{}_desc_{}", number, about), values);
}

std::string LegendTooltip(const std::vector<std::string>& fields) {
  // The league is required: "vantor-GOLD" works, a bare "vantor" gives "Empty".
  const auto league = Field<eLeague>(fields, 1);
  if (!league) return kEmpty;
  return fmt::format("{}\n{} {} {}", Text("tooltip19_hdr_legend"), InCapitals(fields[0]), Text("stage_text"),
                     static_cast<int>(*league) + 1);
}

std::string PartTooltip(const std::vector<std::string>& fields) {
  const auto part = Field<eBodyPartType>(fields, 1);
  const auto league = Field<eLeague>(fields, 2);
  const auto element = Field<eElement>(fields, 3);
  // Only an elemental part needs the fourth field: "vantor-HEAD-GOLD" passes,
  // "vantor-HEAD-ELEMENTAL" does not.
  if (!part || !league || (league == eLeague::ELEMENTAL && !element)) return kEmpty;
  // Keeps MAX and whatever follows it from being used as a text key. The range tests below do the
  // same for league and element.
  const std::string partText = *part < eBodyPartType::MAX ? InCapitals(Text(NameOf(*part))) : kEmpty;
  std::string look = kEmpty;
  if (*league >= eLeague::BRONZE && *league < eLeague::ELEMENTAL) look = Text(InLowerCase(NameOf(*league)) + "_text");
  if (*league == eLeague::ELEMENTAL && *element > eElement::NONE && *element < eElement::MAX) {
    look = InCapitals(Text(InLowerCase(NameOf(*element)) + "_text"));
  }
  return fmt::format("{}\n{} {} {}", Text("tooltip18_hdr_byor"), InCapitals(fields[0]), partText, look);
}

std::string BoostTooltip(const std::string& name) {
  const auto duration = [](eTappableBuff buff) { return TextArgument(UpperGame::GetBuffDuration(buff)); };
  // The name only has to contain the boost. The two boosts with a duration pass it to their
  // description, the other two have no number to show.
  if (Globals::Contains(name, "fullhealth")) return Tooltip(7, "boostfh");
  if (Globals::Contains(name, "fullbattlegauge")) return Tooltip(8, "boostfbg");
  if (Globals::Contains(name, "doubledamage")) return Tooltip(6, "boostdd", {duration(eTappableBuff::DOUBLE_DAMAGE)});
  if (Globals::Contains(name, "fulldefense")) return Tooltip(9, "boostfd", {duration(eTappableBuff::FULL_DEFENSE)});
  return kEmpty;
}

std::string ModulesTooltip(const std::vector<std::string>& fields) {
  const auto element = Field<eElement>(fields, 0);
  if (!element) return kEmpty;
  // The element's value is the index, so the order must follow eElement. A value outside, negative
  // ones included, puts "Empty" above the description.
  static constexpr const char* kHeaders[] = {"tooltip2_hdr_firemod", "tooltip5_hdr_dmmod", "tooltip4_hdr_elecmod",
                                             "tooltip3_hdr_icemod"};
  const auto place = static_cast<size_t>(*element);
  const std::string name = Text(InLowerCase(NameOf(*element)) + "_text");
  // The element's name is passed twice, as the description takes two values.
  return (place < std::size(kHeaders) ? Text(kHeaders[place]) : kEmpty) + "\n" +
         Text("tooltip2_desc_mods", {name, name});
}

std::string ModTooltip(const std::vector<std::string>& fields) {
  if (fields.size() < 2) return kEmpty;
  // Mods come as numbers, not names: "3_1" is the mod of value 3 with the potency of value 1.
  const auto mod = static_cast<eMods>(Globals::ConvertToInt(fields[0]));
  const auto potency = static_cast<ePotency>(Globals::ConvertToInt(fields[1]));
  // A cast accepts numbers that match no enumerator, so both are checked before NameOf turns them
  // into keys: the mod by its range, the potency by whether it has a name.
  if (mod <= eMods::NONE || mod >= eMods::MAX || NamesOf(potency).Name(static_cast<int>(potency)).empty())
    return kEmpty;
  return fmt::format("MOD\n{} {}", Text(InLowerCase(NameOf(mod)) + "_header"),
                     Text(InLowerCase(NameOf(potency)) + "_text"));
}

}  // namespace

// The no-break space keeps the "x" and the number on one line.
std::string Globals::GetQuantityText(int quantity) { return fmt::format("x\u00a0{}", quantity); }

std::string Globals::GetPartLocalization(eBodyPartType part) {
  // Indexed by the value of eBodyPartType, so the order must match the enum. Values past the sixth
  // give an empty text.
  static constexpr const char* kKeys[] = {"head_btn_text",  "torso_btn_text", "right_hand_text",
                                          "left_hand_text", "right_leg_text", "left_leg_text"};
  const auto place = static_cast<size_t>(part);
  return place < std::size(kKeys) ? Text(kKeys[place]) : "";
}

std::string Globals::GetLegendAbilityText(eRobotAbility ability, float primaryValue) {
  const auto text = [](const char* number, const TextArgument& value) {
    // The number completes the key: "2" gives "full_upgrade_achieved_legend_subtitle2_text".
    // Reconstruction passes an empty one, as its key has no number.
    return Text(fmt::format("full_upgrade_achieved_legend_subtitle{}_text", number), {value});
  };
  switch (ability) {
    case eRobotAbility::CorrosiveFists:
      return text("2", primaryValue);
    case eRobotAbility::PowerDrain:
      return text("3", primaryValue);
    case eRobotAbility::ShowStopper:
      return Text("full_upgrade_achieved_legend_subtitle4_text");
    case eRobotAbility::SteelBulwark:
      // The value is a fraction: 0.15 is shown as 15.
      return text("5", RoundedUp(primaryValue * 100));
    case eRobotAbility::Reconstruction:
      return text("", RoundedUp(primaryValue * 4));
    case eRobotAbility::SwiftStrikes:
      // The value is a factor, and only the gain is shown: 1.2 becomes 120 and then 20.
      return text("6", RoundedUp(primaryValue * 100) - 100);
    case eRobotAbility::Invincible:
      return "Invincible Ability Unlocked !!";
    default:
      return {};
  }
}

std::string Globals::GeModDescText(eMods mod, ePotency potency) {
  std::vector<std::string> values = Split(UpperGame::GetModValues(mod, potency), '|');
  // Makes the three indexes below valid however many values the split gave. Missing ones become
  // empty texts, and further ones are cut off.
  values.resize(3);
  const std::string key = InLowerCase(NameOf(mod)) + "_desc";
  switch (mod) {
    case eMods::INCREASE_LP_DMG:
    case eMods::REDUCE_OPP_HEALTH:
      return Text(key, {values[0], values[1]});
    case eMods::FINAL_BREATH:
      return Text(key, {values[0], values[1], values[2]});
    case eMods::CRIT_DMG_TO_HEALTH:
      // This text shows the second value only, so the first is skipped on purpose of its key.
      return Text(key, {values[1]});
    case eMods::INCREASE_LP_HP_DMG:
    case eMods::PERFECT_BLOCK:
      return Text(key, {values[0]});
    default:
      return {};
  }
}

std::string Globals::GetMoveName(const std::string& robotName, eCustomRobotAnimTypes animType) {
  using enum eCustomRobotAnimTypes;
  const std::string id = InLowerCase(robotName);
  switch (animType) {
    case INTRO:
      return InCapitals(robotName) + " " + Text("intro_btn_txt");
    case SPECIAL_MOVE_1:
    case SPECIAL_MOVE_2:
    case SPECIAL_MOVE_3:
      // The three special moves share one name per robot, so no number appears.
      return Text(id + "_special_name_text") + " " + Text("special_header_txt");
    case RIPOFF:
    case WIN:
      // The enumerator gives the key: WIN looks up "win_header_txt".
      return InCapitals(robotName) + " " + Text(InLowerCase(NameOf(animType)) + "_header_txt");
    case HEAVY_MOVE_1:
    case HEAVY_MOVE_2:
    case HEAVY_MOVE_3:
    case HEAVY_MOVE_4:
    case HEAVY_MOVE_5: {
      const int number = static_cast<int>(animType) - static_cast<int>(HEAVY_MOVE_1);
      return fmt::format("{} {} {}", InCapitals(Text(fmt::format("{}_h{}_move", id, number))), Text("heavy_move_text"),
                         number);
    }
    default:
      return {};
  }
}

std::string Globals::GetTooltipText(eRewardType rewardType, const std::string& itemName) {
  const std::vector<std::string> fields = Split(itemName, '-');
  switch (rewardType) {
    case eRewardType::Legend:
      return LegendTooltip(fields);
    case eRewardType::Parts:
      return PartTooltip(fields);
    case eRewardType::Boost:
      return BoostTooltip(itemName);
    case eRewardType::Currency:
      if (Contains(itemName, "coin")) return Tooltip(15, "silver");
      return Contains(itemName, "cash") ? Tooltip(16, "gold") : kEmpty;
    case eRewardType::Energycore:
      return Tooltip(14, "ecore");
    case eRewardType::Modules:
      return ModulesTooltip(fields);
    case eRewardType::Moves: {
      const auto move = Field<eCustomRobotAnimTypes>(fields, 1);
      // MAX names no move, and would leave the heading "MOVE" with nothing under it.
      return move && *move != eCustomRobotAnimTypes::MAX ? "MOVE\n" + GetMoveName(InLowerCase(fields[0]), *move)
                                                         : kEmpty;
    }
    case eRewardType::Shards:
      return Tooltip(11, "ccore");
    case eRewardType::PvPEnergycore:
      return Tooltip(1, "pvpecore");
    case eRewardType::Steel:
      return Tooltip(10, "steel");
    case eRewardType::Mod:
      // Mod codes are separated by underscores, so the whole name is split anew instead of using
      // the fields cut at hyphens.
      return ModTooltip(Split(itemName, '_'));
    case eRewardType::Core:
      return Tooltip(12, "rcore");
    default:
      return kEmpty;
  }
}
