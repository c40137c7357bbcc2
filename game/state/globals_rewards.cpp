/*
 * Turns a reward, which is a type and a code, into the name, picture path and background path that
 * screens show, and maps boosts to their codes and back. The lookups branch on the type first,
 * because the same code field may hold a robot, a part, an element, a move or a boost. RewardCodes
 * then takes the code apart. What it cannot read becomes "Empty" as a name, an empty path as a
 * part, module or mod picture, and platinum as the ground. The content check at the top runs the
 * same path functions over sample rewards, so a changed path is asked for without a second list.
 */
#include "game/state/globals_rewards.h"

#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"
#include "game/state/purse/boost_system.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/utility_pictures.h"

namespace {

using Globals::Contains;
using Globals::ToLower;
using PlayerText::InCapitals;
using PlayerText::Text;

constexpr const char* kEmpty = "Empty";
// A std::string, so that `+` joins it with plain literals. It stands above s_questions because
// statics of one file are built in order.
const std::string kCards = "menuprefabs/gacha_system/images/";

// GetRewardItemName uses the result of GetBoostOfReward as the index here, so these names must
// keep the order and the length of kBoostCodes.
constexpr const char* kBoostNames[] = {"boost_fh", "boost_fb", "boost_dd", "boost_fd"};  // by eTappableBuff

/// The cores are of a robot that is chosen when the player gets them.
bool IsOfAnyRobot(const std::string& core) { return Globals::Equals(core, "") || Globals::Equals(core, "core"); }

// ---- Names ----

std::string PartName(const RewardCodes::Part& part) {
  // The element takes the place of the league when there is one. A gold head without an element
  // gets the text of "gold_text" on its second line.
  const std::string look = part.element == eElement::NONE ? NameOf(part.league) : NameOf(part.element);
  return fmt::format("{} {}\n{}", InCapitals(part.robot), InCapitals(Text(NameOf(part.part))),
                     InCapitals(Text(ToLower(look) + "_text")));
}

std::string CurrencyName(const std::string& code) {
  if (Contains(code, "coin")) return InCapitals(Text("silver_coins_text"));
  return Contains(code, "cash") ? InCapitals(Text("gold_coins_text")) : kEmpty;
}

// ---- Pictures ----

std::string ModPicture(const RewardCodes::Mod& mod) {
  return fmt::format("byor/mod_potion_thumbnails/mods/{}_{}", ToLower(NameOf(mod.mod)), ToLower(NameOf(mod.potency)));
}

const ContentQuestions s_questions([](ContentCheck& check) {
  using enum eRewardType;
  const auto wants = [&check](const RewardItem& item) {
    check.WantsAsset<Picture>(Globals::GetRewardImagePath(item));
    check.WantsAsset<Picture>(Globals::GetRewardBgPath(item));
  };
  for (const char* boost : kBoostCodes) wants({Boost, boost});
  for (const char* money : {"coin", "cash"}) wants({Currency, money});
  // The pictures of these types need no code. A Core without one falls to the question mark.
  for (const eRewardType type : {Energycore, Moves, Shards, PvPEnergycore, Steel, Core}) wants({type});
  for (const char* element : {"fire", "darkmatter", "electric", "ice"}) {
    wants({Modules, element});
    wants({Parts, std::string("vantor-HEAD-ELEMENTAL-") + element});
  }
  // Only the ground changes with the league: the image path keeps just the robot before the first
  // hyphen, so all four ask for one thumbnail.
  for (const char* league : {"bronze", "silver", "gold", "platinum"}) wants({Legend, std::string("vantor-") + league});
});

}  // namespace

std::string Globals::GetRewardItemName(const RewardItem& item) {
  const std::string& code = item.m_name;
  switch (item.m_type) {
    case eRewardType::Legend: {
      const auto robot = RewardCodes::ReadRobot(code);
      if (!robot) return kEmpty;
      // The enum value counts from 0 and the player's stages from 1, so a league of value 2 reads
      // as stage 3.
      return fmt::format("{} {} {}", InCapitals(robot->name), Text("stage_text"), static_cast<int>(robot->league) + 1);
    }
    case eRewardType::Parts: {
      const auto part = RewardCodes::ReadPart(code);
      return part ? PartName(*part) : kEmpty;
    }
    case eRewardType::Boost: {
      const eTappableBuff boost = GetBoostOfReward(code);
      // INVALID must be caught before the cast, as it has no place in the array.
      return boost == eTappableBuff::INVALID ? kEmpty : InCapitals(Text(kBoostNames[static_cast<size_t>(boost)]));
    }
    case eRewardType::Currency:
      return CurrencyName(code);
    case eRewardType::Energycore:
      return InCapitals(Text("energy_core_txt"));
    case eRewardType::Modules: {
      const auto element = RewardCodes::ReadElement(code);
      return element ? Text(ToLower(NameOf(*element)) + "_text") : kEmpty;
    }
    case eRewardType::Moves: {
      const auto move = RewardCodes::ReadMove(code);
      return move ? GetMoveName(move->robot, move->move) : kEmpty;
    }
    case eRewardType::Shards:
      return Text("shards_text");
    case eRewardType::PvPEnergycore:
      return InCapitals(Text("pvp_energy_core_txt"));
    case eRewardType::Steel:
      return InCapitals(Text("steel_txt"));
    case eRewardType::Mod: {
      const auto mod = RewardCodes::ReadMod(code);
      if (!mod) return kEmpty;
      return Text(ToLower(NameOf(mod->mod)) + "_header") + " " + Text(ToLower(NameOf(mod->potency)) + "_text");
    }
    case eRewardType::Core:
      return (IsOfAnyRobot(code) ? Text("robot_text") : InCapitals(code)) + " " + Text("cores_text");
    default:
      return kEmpty;
  }
}

std::string Globals::GetRewardImagePath(const RewardItem& item) {
  const std::string& code = item.m_name;
  switch (item.m_type) {
    case eRewardType::Legend:
      // Cuts the league off: "vantor-GOLD" gives "byor/legend_thumbnails/vantor".
      return "byor/legend_thumbnails/" + ToLower(Split(code, '-')[0]);
    case eRewardType::Parts: {
      const auto part = RewardCodes::ReadPart(code);
      // The element is not passed on. It shows only in the ground, see GetRewardBgPath.
      return part ? Utility::PartPicturePath(part->robot, part->part, part->league) : "";
    }
    case eRewardType::Boost:
      return kCards + "buff_" + ToLower(code);
    case eRewardType::Currency:
      return kCards + (Contains(code, "coin") ? "coin" : "gold");
    case eRewardType::Energycore:
      return kCards + "energycore";
    case eRewardType::Modules: {
      const auto element = RewardCodes::ReadElement(code);
      return element ? "byor/modules_thumbnails/" + ToLower(NameOf(*element)) : "";
    }
    case eRewardType::Moves:
      return kCards + "move_icon";
    case eRewardType::Shards:
      return kCards + "shards";
    case eRewardType::PvPEnergycore:
      return kCards + "pvp_energycore";
    case eRewardType::Steel:
      return kCards + "steel";
    case eRewardType::Mod: {
      const auto mod = RewardCodes::ReadMod(code);
      return mod ? ModPicture(*mod) : "";
    }
    case eRewardType::Core:
      return "byor/Crafting/" + (IsOfAnyRobot(code) ? "question_mark" : ToLower(code) + "_core");
    default:
      return {};
  }
}

std::string Globals::GetRewardBgPath(const RewardItem& item) {
  // Stays for types other than Legend and Parts, and for codes of those two that cannot be read.
  std::string look = "platinum";
  if (item.m_type == eRewardType::Legend) {
    if (const auto robot = RewardCodes::ReadRobot(item.m_name)) look = NameOf(robot->league);
  } else if (item.m_type == eRewardType::Parts) {
    const auto part = RewardCodes::ReadPart(item.m_name);
    if (part) look = part->element == eElement::NONE ? NameOf(part->league) : NameOf(part->element);
  }
  return "byor/all_part_bg_thumbnail/" + ToLower(look) + "_thumbnail";
}

std::string Globals::GetRewardItemString(eTappableBuff buff) {
  const auto place = static_cast<size_t>(buff);
  // A negative value becomes a huge size_t, so this one comparison guards both ends of the array.
  return place < std::size(kBoostCodes) ? kBoostCodes[place] : "";
}

eTappableBuff Globals::GetBoostOfReward(const std::string& code) {
  // The boost may stand anywhere in the code, and the first match in array order wins. Its
  // position becomes the enumerator: a match at index 2 returns the buff of value 2.
  const auto* boost = std::ranges::find_if(kBoostCodes, [&](const char* boost) { return Contains(code, boost); });
  return boost == std::end(kBoostCodes) ? eTappableBuff::INVALID
                                        : static_cast<eTappableBuff>(boost - std::begin(kBoostCodes));
}
