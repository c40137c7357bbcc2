// What the tables of robots must keep, beyond what their readers notice. Runs with the tests.
#include <regex>

#include "engine/audio/sound.h"
#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "engine/scene/template.h"
#include "game/robots/abilities/ability_text.h"
#include "game/robots/abilities/robot_ability_values.h"
#include "game/robots/built_robots.h"
#include "game/robots/color_pack_info.h"
#include "game/robots/color_properties.h"
#include "game/robots/robots_info.h"
#include "game/state/globals_prices.h"
#include "game/state/globals_rewards.h"
#include "game/state/globals_robots.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"
#include "game/state/utility_pictures.h"

namespace {

constexpr int kLeagues = static_cast<int>(eLeague::MAX);
constexpr int kParts = static_cast<int>(eBodyPartType::MAX);

/// Code finds robots by pieces of their names, and tables put names together with "-", "_", "," and "|".
void CheckNames(ContentCheck& check) {
  static const std::regex kName("(?!cr)[a-z]{5,11}"), kAbbreviation("[A-Z]{2}");
  static const std::regex kTaken("custom|none|random|copy|sting|ashkegold|corvane|crusher|hanzo|lothar");
  constexpr const char* kTable = "parts_info/robots_information.txt";
  std::vector<std::string> names;
  ReadTable(kTable, [&](const TableLine& line) {
    const std::string &name = line.Text(0), &abbreviation = line.Text(1);
    const ContentCheck::Place place(kTable, line.Number());
    check.Defines("robot", name, place);
    check.Defines("abbreviation of a robot", abbreviation, place);
    if (!std::regex_match(name, kName))
      check.Complain(name + " must be 5 to 11 small letters, without cr in front", place);
    if (std::regex_search(name, kTaken)) check.Complain(name + " has a meaning of its own in tables or code", place);
    if (!std::regex_match(abbreviation, kAbbreviation)) check.Complain(abbreviation + " must be two capitals", place);
    for (const std::string& other : names) {
      if (name.find(other) != name.npos || other.find(name) != other.npos) {
        check.Complain(fmt::format("{} and {}: none may be a piece of the other", name, other), place);
      }
    }
    names.push_back(name);
  });
}

/// Complains about the catalogue as a whole: its records come from several tables.
class CatalogueCheck {
 public:
  explicit CatalogueCheck(ContentCheck& check) : m_check(check) {}

  void CheckRecords() {
    for (const auto& [name, robot] : m_catalogue.m_robot_info) {
      const bool hasParts = !CRobotsInfo::IsOnlyLegend(name);
      if (name == "ruvuzod") continue;  // only the common moves
      CheckLooksAndSounds(name);
      CheckAbility(name);
      for (int i = 0; i < kLeagues; ++i) {
        const auto league = static_cast<eLeague>(i);
        CheckRecord(CRobot::Key(name, league), m_catalogue.m_dictRobots.Find(CRobot::Key(name, league)), i);
        for (int part = 0; part < kParts; ++part) {
          const std::string key = CPart::Key(name, static_cast<eBodyPartType>(part), league);
          if (hasParts) {
            CheckRecord(key, m_catalogue.m_dictParts.Find(key), i);
            m_check.WantsAsset<Picture>(Globals::GetRewardImagePath({eRewardType::Parts, key}),
                                        {"tools/make_poster part " + name, 0});
          }
        }
      }
    }
    if (!m_catalogue.GetRobotInfo("custom", eLeague::BRONZE)) Complain("built robots need the record custom, BRONZE");
  }

  /// Random draws need somebody in each category.
  void CheckCategories() {
    for (const auto& [name, value] : NamesOf(eRobotCategory()).All()) {
      const auto category = static_cast<eRobotCategory>(value);
      if (category == eRobotCategory::NONE) continue;
      if (m_catalogue.GetRobotsFromCategory(category).empty()) Complain(name + " has no robot with parts");
      const auto inStore = m_catalogue.GetRobotsList(eLeague::BRONZE);
      const auto isInCategory = [&](const CRobot* robot) {
        return m_catalogue.GetRobotCategory(robot->m_sRobotName) == category;
      };
      if (category >= eRobotCategory::CAT_3 && std::count_if(inStore.begin(), inStore.end(), isInCategory) < 2) {
        Complain(name + " has less than two robots in the store");
      }
    }
  }

  /// A new player builds from the first two robots of the shop, with the coins that he was given.
  void CheckFirstRobot() {
    int price = 0;
    for (const auto type : {eBodyPartType::HEAD, eBodyPartType::TORSO}) {
      const auto shop = m_catalogue.GetPartsInfoList(type, eLeague::BRONZE);
      if (shop.size() < 2) return Complain("a new player needs two robots to choose parts from");
      price += std::max(shop[0]->m_objCost.Coins(), shop[1]->m_objCost.Coins());
    }
    if (price > Globals::BUILD_FTUE_COINS())
      Complain(fmt::format("a new player can't pay {} for his first parts", price));
  }

 private:
  /// Each complaint begins with what makes the missing thing.
  void CheckLooksAndSounds(const std::string& robot) {
    const std::string own = "robots_ab/" + robot;
    m_check.WantsAsset<Template>(own + "/fbx/" + robot, {"robots/kit/README.md", 0});
    m_check.WantsAsset<Picture>(Utility::PortraitPath(robot), {"tools/make_poster portrait " + robot, 0});
    m_check.WantsAsset<Picture>("byor/legend_thumbnails/" + robot, {"tools/make_poster figure " + robot, 0});
    m_check.WantsAsset<Picture>("byor/Crafting/" + robot + "_core", {"tools/make_pictures", 0});
    m_check.WantsAsset<Sound>("sound/vo/kdm_vo_" + robot, {"tools/make_sounds", 0});
    for (const char* moment : {"intro", "win", "ingame_taunt"}) {
      m_check.WantsAsset<Sound>(fmt::format("{}/sound/sfx/hlx_sfx_{}_{}", own, robot, moment),
                                {"tools/make_sounds", 0});
    }
  }

  /// Whoever has bought all upgrades of the robot reads what they have brought.
  void CheckAbility(const std::string& robot) {
    const CRobot* record = m_catalogue.GetRobotInfo(robot, eLeague::BRONZE);
    if (!record) return;
    RobotAbilityValues ability;
    ability.LoadValues(record->m_AbilityValue, record->m_eAbility);
    if (DescribeAbility(ability).empty()) Complain("nothing tells what " + robot + "'s ability does");
  }

  void Complain(const std::string& what) { m_check.Complain(what, {"tools/make_robot_tables", 0}); }

  void CheckRecord(const std::string& key, const CatalogueRecord* record, int league) {
    if (!record) return Complain("there is no " + key);
    CheckPrice(key, record->m_objCost);
    if (league + 1 < kLeagues) CheckPrice(key + "'s transform", record->m_objTransformCost);
    // The rounded ranks of a part may be equal.
    float& lastArmor = m_lastArmor[key.substr(0, key.rfind('-'))];
    if (record->GetUpgradeStageInfo(0).m_objStageAps.Armor() <= lastArmor) {
      Complain(key + " is weaker than the last stage of the league before");
    }
    for (int stage = 1; stage < CatalogueRecord::kStages; ++stage) {
      const CUpgrade& upgrade = record->GetUpgradeStageInfo(stage);
      CheckPrice(fmt::format("{}'s stage {}", key, stage), upgrade.m_objPrice);
      if (upgrade.m_lDeliveryDuration < 1 || upgrade.m_iCashForInstDelivery < 1) {
        Complain(fmt::format("{}'s stage {} is delivered for nothing", key, stage));
      }
    }
    lastArmor = record->GetUpgradeStageInfo(eUpgradeStage::Stage7).m_objStageAps.Armor();
  }

  /// What has two prices costs about the same either way. A mark-up on coins reaches the cash only on the average.
  void CheckPrice(const std::string& what, const GameCurrency& price) {
    if (price.Coins() <= 0 && price.Cash() <= 0 && price.Shards() <= 0) Complain(what + " costs nothing");
    if (price.Coins() <= 0 || price.Cash() <= 0) return;
    const double cash = static_cast<double>(price.Coins()) / Globals::GetSilverValue(1);
    if (price.Cash() < 0.7 * cash || price.Cash() > 1.5 * cash + 1) {
      Complain(fmt::format("{} costs {} cash or {} coins, which is not the same", what, price.Cash(), price.Coins()));
    }
  }

  ContentCheck& m_check;
  const CRobotsInfo& m_catalogue = CRobotsInfo::Instance();
  std::map<std::string, float> m_lastArmor;
};

void CheckPaint(ContentCheck& check) {
  const auto complain = [&](const std::string& what) { check.Complain(what, {"paint_shop", 0}); };
  ColorPackInfo& packs = ColorPackInfo::Instance();
  for (int id = 0; id < 14; ++id) {  // the game paints its own robots with these
    const auto pack = static_cast<COLOR_PACK_ID>(id);
    if (packs.GetColorPack(pack).m_objPackId != pack) complain("there is no " + NameOf(pack));
  }
  std::string freePack;
  for (const auto& [name, id] : NamesOf(COLOR_PACK_ID()).All()) {
    if (name.starts_with("PREMIUM") && packs.GetColorPack(static_cast<COLOR_PACK_ID>(id)).m_objRobotName.empty()) {
      freePack = name;
    }
  }
  std::vector<std::string> robots = {"custom_robot"};
  for (const auto& [name, robot] : CRobotsInfo::Instance().m_robot_info) {
    if (name != "ruvuzod") robots.push_back(name);
  }
  for (const std::string& robot : robots) {
    const auto offered = packs.GetColorPacksForRobot(robot);
    const auto isOwn = [](const ColorPack* pack) { return !pack->m_objRobotName.empty(); };
    // The latest robots have none, since there are no more.
    if (!freePack.empty() && std::none_of(offered.begin(), offered.end(), isOwn)) {
      complain(fmt::format("{} has no colour pack of its own, and {} is free", robot, freePack));
    }
    if (!ColorProperties::Instance().GetMaterialPropertyValues(robot, eMaterialIndex::U2, eTextureType::MATTE)) {
      check.Complain(robot + " lacks finishes for its three materials", {"tools/make_robot_tables", 0});
    }
  }
}

/// Words that stand for a robot that the game looks up when it builds one.
bool IsRule(const std::string& word) { return Globals::Equals(word, "random") || Globals::Equals(word, "copy"); }

void CheckBuiltRobots(ContentCheck& check) {
  constexpr const char* kTable = "game_modes/customrobot.txt";
  ReadTable(kTable, [&](const TableLine& line) {
    const ContentCheck::Place place(kTable, line.Number());
    if (line.Text(0).size() != 4)
      check.Complain(line.Text(0) + " must have four characters: codes match by beginning", place);
    check.Defines("built robot", line.Text(0), place);
    for (size_t column = 4; column < 21; ++column) {
      const std::string robot = Globals::Split(line.Text(column), '-').front();
      if (!IsRule(robot)) check.Wants("robot", robot, place);
      if (column < 10 && Globals::isNotHaveByorParts(robot)) check.Complain("there are no parts of " + robot, place);
    }
  });
  for (const char* code : {"CR63", "CR21"}) check.Wants("built robot", code);
}

void CheckHeavyMoves(ContentCheck& check) {
  constexpr const char* kTable = "config/animation/unique_heavy_moves.txt";
  ReadTable(kTable, [&](const TableLine& line) {
    for (const std::string& robot : {line.Text(0), line.Text(1)}) {
      if (robot != "common") check.Wants("robot", robot, {kTable, line.Number()});
    }
  });
}

const ContentQuestions s_questions([](ContentCheck& check) {
  CRobotsInfo::Instance().LoadNow();
  CheckNames(check);
  CatalogueCheck catalogue(check);
  catalogue.CheckRecords();
  catalogue.CheckCategories();
  catalogue.CheckFirstRobot();
  CheckPaint(check);
  CheckBuiltRobots(check);
  CheckHeavyMoves(check);
});

}  // namespace
