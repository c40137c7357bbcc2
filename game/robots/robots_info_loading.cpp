// How the catalogue's tables become its records.
#include "engine/core/background_work.h"
#include "engine/core/log.h"
#include "engine/core/workers.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

namespace {

/// A text table, read on the main thread. Other threads take it apart.
struct Table {
  std::string name;
  std::string text;
  bool isThere;

  explicit Table(const std::string& name) : name(name) {
    std::optional<std::string> content = Utility::GetFileData(name);
    isThere = content.has_value();
    text = std::move(content).value_or("");
  }
  /// Whether all lines were right.
  bool Read(const std::function<void(const TableLine&)>& read) const {
    if (!isThere) LogError("The catalogue needs the table {}, which is missing", name);
    return isThere && ReadTable(name, text, read) == 0;
  }
};

/// What a stage adds to the one before, and what it costs. Tables of robots and of parts write it alike.
struct StageLine {
  int stage;
  float armor, power, speed;
  int coins, cash;
  int64_t seconds;
  int cashForDelivery;
  int modules;

  StageLine(const TableLine& line, bool needsModules)
      : stage(static_cast<int>(line.EnumInAnyCase<eUpgradeStage>(0))),
        armor(line.FloatOrZero(1)),
        power(line.FloatOrZero(2)),
        speed(line.FloatOrZero(3)),
        coins(line.Int(4)),
        cash(line.Int(5)),
        seconds(line.Long(6)),
        cashForDelivery(line.Int(7)),
        modules(needsModules || line.Count() > 8 ? line.Int(8) : 0) {
    if (stage < 1 || stage >= CatalogueRecord::kStages) throw std::runtime_error("the stages are stage1 to stage7");
  }
};
using Stages = std::vector<StageLine>;

/// Adds a stage to the section in which it stands.
void AddStage(Stages* section, const StageLine& line) {
  if (!section) throw std::runtime_error("it stands before the first section");
  const auto isSame = [&](const StageLine& other) { return other.stage == line.stage; };
  if (std::any_of(section->begin(), section->end(), isSame))
    throw std::runtime_error("the section has that stage already");
  section->push_back(line);
}

/// What one robot changes in the stages that it shares with others.
struct Extras {
  int percentOnCoins, cash, cashForDelivery;

  /// From the columns behind robot and league.
  explicit Extras(const TableLine& line)
      : percentOnCoins(line.Int(2)), cash(line.Int(3)), cashForDelivery(line.Int(4)) {}
  int Coins(int coins) const {
    return static_cast<int>((static_cast<float>(percentOnCoins) / 100 + 1) * static_cast<float>(coins));
  }
};

/// Armor, power and speed from three columns.
std::array<float, 3> Triple(const TableLine& line, size_t column) {
  return {line.FloatOrZero(column), line.FloatOrZero(column + 1), line.FloatOrZero(column + 2)};
}

/// Strength grows with each line; a stage without one is as strong as the record's base.
void ApplyStages(const Stages& stages, const Extras& extras, const std::array<float, 3>& bonus,
                 const RankWeights& weights, CatalogueRecord& record, int CUpgrade::*modules) {
  APS strength = record.GetUpgradeStageInfo(eUpgradeStage::Base).m_objStageAps;
  for (const StageLine& line : stages) {
    strength = APS(strength.Armor() + line.armor + bonus[0], strength.Power() + line.power + bonus[1],
                   strength.Speed() + line.speed + bonus[2], weights);
    CUpgrade& upgrade = record.m_dictUpgrades[static_cast<size_t>(line.stage)];
    upgrade.m_objStageAps = strength;
    upgrade.m_objPrice = GameCurrency(extras.Coins(line.coins), line.cash + extras.cash, 0);
    upgrade.m_iCashForInstDelivery = line.cashForDelivery + extras.cashForDelivery;
    upgrade.m_lDeliveryDuration = line.seconds;
    upgrade.*modules = line.modules;
  }
}

template <class Record>
void Add(OrderedMap<Record>& map, const std::string& key, Record record) {
  if (map.Has(key)) throw std::runtime_error(fmt::format("{} is there twice", key));
  map[key] = std::move(record);
}

/// The record that a line about stages speaks of. It can be spoken of once.
template <class Record>
Record& Claim(OrderedMap<Record>& map, const std::string& key, std::set<std::string>& claimed) {
  Record* record = map.Find(key);
  if (!record) throw std::runtime_error(fmt::format("there is no {}", key));
  if (!claimed.insert(key).second) throw std::runtime_error(fmt::format("{} has its stages already", key));
  return *record;
}

void SetBase(CatalogueRecord& record, const TableLine& line, size_t column, const RankWeights& weights) {
  const auto [armor, power, speed] = Triple(line, column);
  for (CUpgrade& upgrade : record.m_dictUpgrades) upgrade.m_objStageAps = APS(armor, power, speed, weights);
}

void SetDiscount(GameCurrency& price, int percent) {
  price.m_bIsOnDiscount = percent > 0;
  if (percent > 0) price.m_strDiscountText = std::to_string(percent);
}

// ---- Parts ----

CPart ReadPart(const TableLine& line, const RankWeights& weights) {
  CPart part;
  part.m_sRobotName = Globals::ToLower(line.Text(0));
  part.m_ePartType = line.EnumInAnyCase<eBodyPartType>(1);
  part.m_eLeague = line.EnumInAnyCase<eLeague>(2);
  SetBase(part, line, 3, weights);
  part.m_objCost = GameCurrency(line.IntOrZero(8), line.IntOrZero(7), 0);
  part.m_objCost.m_iCores = line.IntOrZero(14);
  part.m_objCost.m_iSteel = line.IntOrZero(15);
  SetDiscount(part.m_objCost, line.Int(9));
  part.m_objTransformCost = GameCurrency(line.IntOrZero(11), 0, line.IntOrZero(10));
  part.m_iTransformCards = line.IntOrZero(12);
  part.m_bIsAvailable = line.Flag(13);
  return part;
}

using PartStages = std::array<Stages, static_cast<size_t>(eBodyPartType::MAX)>;

bool ReadPartStages(const Table& table, PartStages& stages) {
  Stages* section = nullptr;
  return table.Read([&](const TableLine& line) {
    if (line.Count() == 1) {
      section = nullptr;  // what follows a wrong heading belongs to no part
      section = &stages.at(static_cast<size_t>(line.EnumInAnyCase<eBodyPartType>(0)));
    } else if (section) {
      AddStage(section, StageLine(line, false));
    }
  });
}

/// A line "t_bronze" names the table of stages for the robots in the lines after it.
bool NamesPartStages(const TableLine& line) { return Globals::StartsWith(line.Text(0), "t_"); }
std::string PartStagesName(const TableLine& line) { return "parts_info/" + Globals::ToUpper(line.Text(0)) + ".txt"; }

// ---- Stock robots ----

CRobot ReadRobot(const TableLine& line, const RankWeights& weights) {
  CRobot robot;
  robot.m_sRobotName = line.Text(0);
  robot.m_eLeague = line.Enum<eLeague>(1);
  robot.m_sAbbr = line.Text(2);
  robot.m_eRegion = line.Enum<eRegion>(3);
  robot.m_sAISheetName = line.Text(4);
  robot.m_eHitReach = line.Enum<RobotHitReachType>(5);
  robot.m_eBehavior = line.EnumInAnyCase<eRobotBehavior>(6);
  robot.m_eAbility = line.Enum<eRobotAbility>(7);
  robot.m_AbilityValue = line.Text(8);
  robot.m_eVictory = line.EnumInAnyCase<eVictory>(9);
  SetBase(robot, line, 10, weights);
  robot.m_objCost = GameCurrency(line.IntOrZero(15), line.IntOrZero(14), line.IntOrZero(16));
  SetDiscount(robot.m_objCost, line.Int(17));
  robot.m_objTransformCost = GameCurrency(line.IntOrZero(19), line.IntOrZero(18), line.IntOrZero(20));
  robot.m_objCost.m_bIsHotSellingItem = line.Flag(21);
  robot.m_objCost.m_bIsNewItem = line.Flag(22);
  robot.m_iLeagueWiseUpgradeDisc = line.IntOrZero(23);
  robot.m_bIsAvailableInStore = line.Flag(24);
  if (line.Count() > 25) robot.m_ePurchaseType = line.EnumInAnyCase<eLegendRobotPurchaseType>(25);
  if (line.Count() > 26) robot.m_sInAppId = line.Text(26);
  if (robot.m_sInAppId.empty()) robot.m_ePurchaseType = eLegendRobotPurchaseType::GAME_CURRENCY;
  robot.bLegendary = CRobotsInfo::IsLegendRobot(robot.m_sRobotName);
  return robot;
}

using LeagueStages = std::map<eLeague, Stages>;

bool ReadLeagueStages(const Table& table, LeagueStages& leagues) {
  Stages* section = nullptr;
  bool isWhole = table.Read([&](const TableLine& line) {
    if (line.Count() > 1) return AddStage(section, StageLine(line, true));
    section = nullptr;  // what follows a wrong heading belongs to no league
    const auto [league, isNew] = leagues.try_emplace(line.EnumInAnyCase<eLeague>(0));
    if (!isNew) throw std::runtime_error("the league has a section already");
    section = &league->second;
  });
  for (const auto& [league, stages] : leagues) {
    if (stages.size() == CatalogueRecord::kStages - 1) continue;
    LogError("{}: {} has {} stages instead of 7", table.name, NameOf(league), stages.size());
    isWhole = false;
  }
  return isWhole;
}

}  // namespace

void CRobotsInfo::LoadRobotData() {
  // The price list may change meanwhile, and only the main thread may ask the variables that choose its service.
  const RankWeights weights = RankWeights::Current();

  const auto start = [this](const char* what, std::function<bool()> load) {
    ++m_runningTasks;
    RunOnWorker([=, this, load = std::move(load), work = BackgroundWork()](const std::stop_token&) {
      bool hasSucceeded = false;
      Guarded(what, [&] { hasSucceeded = load(); });
      EndTask(hasSucceeded);
    });
  };
  m_runningTasks = 1;  // this one, so that none of the others is the last while more are to start

  start("robots of the catalogue", [this, table = Table("parts_info/robots_information.txt")] {
    return table.Read([&](const TableLine& line) {
      Add(m_robot_info, line.Text(0), {line.Text(0), line.Text(1), line.Enum<eTier>(2), line.Enum<eRobotCategory>(3)});
    });
  });

  const Table partUpgrades("parts_info/BYOR_Upgrade.txt");
  std::map<std::string, Table> partStages;
  ReadTable(partUpgrades.name, partUpgrades.text, [&](const TableLine& line) {
    if (NamesPartStages(line)) partStages.try_emplace(PartStagesName(line), PartStagesName(line));
  });
  start("parts of the catalogue", [=, this, parts = Table("parts_info/Parts_Info.txt")] {
    bool isWhole = parts.Read([&](const TableLine& line) {
      const CPart part = ReadPart(line, weights);
      Add(m_dictParts, CPart::Key(part.m_sRobotName, part.m_ePartType, part.m_eLeague), part);
    });
    std::map<std::string, PartStages> stages;
    for (const auto& [name, table] : partStages) isWhole &= ReadPartStages(table, stages[name]);

    const PartStages* current = nullptr;
    std::set<std::string> claimed;
    return partUpgrades.Read([&](const TableLine& line) {
      if (NamesPartStages(line)) {
        current = &stages.at(PartStagesName(line));
      } else if (current) {
        const Extras extras(line);
        for (size_t part = 0; part < current->size(); ++part) {
          if ((*current)[part].empty()) continue;
          const std::string key =
              CPart::Key(line.Text(0), static_cast<eBodyPartType>(part), line.EnumInAnyCase<eLeague>(1));
          ApplyStages((*current)[part], extras, Triple(line, 5 + 3 * part), weights, Claim(m_dictParts, key, claimed),
                      &CUpgrade::m_iReqModules);
        }
      }
    }) && isWhole;
  });

  start("stock robots of the catalogue", [=, this, robots = Table("parts_info/Legendary_Info.txt"),
                                          stages = Table("parts_info/Legend-CAT_3.txt"),
                                          upgrades = Table("parts_info/Legendary_Upgrade.txt")] {
    bool isWhole = robots.Read([&](const TableLine& line) {
      const CRobot robot = ReadRobot(line, weights);
      Add(m_dictRobots, CRobot::Key(robot.m_sRobotName, robot.m_eLeague), robot);
    });
    LeagueStages leagues;
    isWhole &= ReadLeagueStages(stages, leagues);
    std::set<std::string> claimed;
    return upgrades.Read([&](const TableLine& line) {
      const auto league = line.EnumInAnyCase<eLeague>(1);
      const auto section = leagues.find(league);
      if (section == leagues.end()) throw std::runtime_error("the league has no stages");
      ApplyStages(section->second, Extras(line), Triple(line, 5), weights,
                  Claim(m_dictRobots, CRobot::Key(line.Text(0), league), claimed), &CUpgrade::m_iElementalModulesQty);
    }) && isWhole;
  });

  start("conversion costs of the catalogue", [this, table = Table("parts_info/elemental_conversion_cost.txt")] {
    return table.Read([&](const TableLine& line) {
      if (line.Count() < 5) return;
      auto& costs = m_arrElCoversionCost.at(static_cast<size_t>(line.EnumInAnyCase<eRobotCategory>(0)));
      for (size_t group = 0; group < costs.size(); ++group) costs[group] = line.Int(group + 1);
    });
  });

  EndTask(true);
}

void CRobotsInfo::EndTask(bool hasSucceeded) {
  if (!hasSucceeded) m_hasFailed = true;
  if (--m_runningTasks > 0) return;
  if (m_hasFailed) {
    LogError("The catalogue of robots is not whole, so the game can't start; see the lines above");
  } else if (m_onInitComplete) {
    m_onInitComplete();
  }
  m_state = m_hasFailed ? eCatalogueState::FAILED : eCatalogueState::READY;
  m_state.notify_all();
}
