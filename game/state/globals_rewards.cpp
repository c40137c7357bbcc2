#include "game/state/globals_rewards.h"

#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/boost_system.h"

namespace {

using Globals::ToLower;
using Globals::ToUpper;

const std::string kCards = "menuprefabs/gacha_system/images/";

template <NamedEnum E>
std::string NameInLowerCase(const std::string& number) {
  return ToLower(NameOf(static_cast<E>(Globals::ConvertToInt(number))));
}

/// "vantor-HEAD-GOLD". Elemental parts look like those of platinum.
std::string PartPicture(const std::vector<std::string>& fields) {
  if (fields.size() < 3) return {};
  const auto league = EnumOf<eLeague>(ToUpper(fields[2]));
  if (!league || *league < eLeague::BRONZE || *league > eLeague::ELEMENTAL) return {};
  const int look = std::min(static_cast<int>(*league), static_cast<int>(eLeague::PLATINUM));
  return fmt::format("byor/thumbnails/{}_{}_{}", look, ToLower(fields[0]), ToLower(fields[1]));
}

/// "3_2": a mod and its potency by their numbers.
std::string ModPicture(const std::vector<std::string>& fields) {
  if (fields.size() < 2) return {};
  return fmt::format("byor/mod_potion_thumbnails/mods/{}_{}", NameInLowerCase<eMods>(fields[0]),
                     NameInLowerCase<ePotency>(fields[1]));
}

std::string CorePicture(const std::string& robot) {
  const bool isOfAnyRobot = robot.empty() || Globals::Equals(robot, "core");
  return "byor/Crafting/" + (isOfAnyRobot ? "question_mark" : ToLower(robot) + "_core");
}

const ContentQuestions s_questions([](ContentCheck& check) {
  using enum eRewardType;
  for (const char* boost : kBoostCodes) check.WantsAsset<Picture>(Globals::GetRewardImagePath({Boost, boost}));
  for (const char* money : {"coin", "cash"}) check.WantsAsset<Picture>(Globals::GetRewardImagePath({Currency, money}));
  for (const eRewardType type : {Energycore, Moves, Shards, PvPEnergycore, Steel}) {
    check.WantsAsset<Picture>(Globals::GetRewardImagePath({type}));
  }
  for (const char* element : {"fire", "darkmatter", "electric", "ice"}) {
    check.WantsAsset<Picture>(Globals::GetRewardImagePath({Modules, element}));
  }
});

}  // namespace

std::string Globals::GetRewardImagePath(const RewardItem& item) {
  const std::string& code = item.m_name;
  switch (item.m_type) {
    case eRewardType::Legend:
      return "byor/legend_thumbnails/" + ToLower(Split(code, '-')[0]);
    case eRewardType::Parts:
      return PartPicture(Split(code, '-'));
    case eRewardType::Boost:
      return kCards + "buff_" + ToLower(code);
    case eRewardType::Currency:
      return kCards + (Contains(code, "coin") ? "coin" : "gold");
    case eRewardType::Energycore:
      return kCards + "energycore";
    case eRewardType::Modules:
      return "byor/modules_thumbnails/" + ToLower(code);
    case eRewardType::Moves:
      return kCards + "move_icon";
    case eRewardType::Shards:
      return kCards + "shards";
    case eRewardType::PvPEnergycore:
      return kCards + "pvp_energycore";
    case eRewardType::Steel:
      return kCards + "steel";
    case eRewardType::Mod:
      return ModPicture(Split(code, '_'));
    case eRewardType::Core:
      return CorePicture(Split(code, '-')[0]);
    default:
      return {};
  }
}

std::string Globals::GetRewardItemString(eTappableBuff buff) {
  const auto place = static_cast<size_t>(buff);
  return place < std::size(kBoostCodes) ? kBoostCodes[place] : "";
}
