// The robots that the game builds for the player's opponents.
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "game/robots/built_robots.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robot_anims.h"
#include "game/robots/robot_rules.h"
#include "game/robots/robots_info.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/table_lines.h"

namespace {

using Moves = eCustomRobotAnimTypes;

bool IsRandom(std::string_view word) { return Globals::Equals(word, "random"); }
bool IsCopy(std::string_view word) { return Globals::Equals(word, "copy"); }

/// From a list whose last entry is never drawn, unless it is the only one.
std::string DrawButLast(const std::vector<std::string>& robots) {
  if (robots.empty()) return "vantor";
  const int place = Random::Range(0, std::max(1, static_cast<int>(robots.size()) - 1));
  return Globals::ToLower(robots[static_cast<size_t>(place)]);
}

template <NamedEnum E>
E Named(const std::string& name) {
  if (const auto value = NamesOf(E()).ValueIgnoringCase(name)) return static_cast<E>(*value);
  throw std::runtime_error(fmt::format("\"{}\" is no {}", name, NamesOf(E()).Type()));
}

/// Two words with "-" between them.
std::pair<std::string, std::string> Pair(const std::string& field) {
  const std::vector<std::string> words = Globals::Split(field, '-');
  if (words.size() < 2) throw std::runtime_error(fmt::format("\"{}\" lacks its second word", field));
  return {words[0], words[1]};
}

// ---- What "copy" takes from the robot that the player has selected ----

/// Empty when he has selected a built one, or none.
std::string SelectedStockRobot() {
  const auto& robot = UserData::Instance().m_objSelectedRobot;
  return robot && !robot->m_bIsCustomRobot ? robot->m_strRobotName : "";
}

std::string CopiedPart(size_t part) {
  const auto build = CustomRobotHandler::Selected();
  return Globals::ToLower(build ? build->m_custom_robot_part_info[part] : SelectedStockRobot());
}
std::optional<eLeague> CopiedLeague(size_t part) {
  if (const auto build = CustomRobotHandler::Selected()) return build->m_custom_robot_part_league[part];
  const std::string robot = SelectedStockRobot();
  const COwnedRobotsInfo& owned = COwnedRobotsInfo::Instance();
  return owned.IsRobotOwned(robot) ? std::optional(owned.GetOwnedRobotInfo(robot)->m_eCurrLeague) : std::nullopt;
}

// ---- The table ----

/// "random", or a pack and one of its colours.
void ReadColor(const std::string& field, SelectedColorInfo& color) {
  if (IsRandom(field)) {
    color.m_objColorPackId = Globals::GenerateColorPackID();
    color.m_objColorIndex = Random::Range(0, 2);
  } else {
    const auto [pack, index] = Pair(field);
    color.m_objColorPackId = Named<COLOR_PACK_ID>(pack);
    color.m_objColorIndex = Globals::ConvertToInt(index);
  }
}

std::shared_ptr<RobotInfo> Build(const TableLine& line, eLeague league) {
  std::array<std::string, CustomRobotData::kParts> parts;
  std::array<std::string, CustomRobotData::kMoves> moves;
  for (size_t i = 0; i < parts.size(); ++i) parts[i] = line.Text(4 + i);
  for (size_t i = 0; i < moves.size(); ++i) moves[i] = line.Text(10 + i);
  const auto robot =
      Globals::BuildCustomRobot(static_cast<eTier>(line.IntOrZero(1)), line.Text(2), parts, moves, league);
  Globals::PaintOpponent(*robot, line.Text(21), {line.Text(22), line.Text(23), line.Text(24)});

  const std::vector<std::string> strength = Globals::Split(line.Text(3), '-');
  if (strength.size() < 3) throw std::runtime_error("its strength needs armor, power and speed");
  robot->SetBaseAps({Globals::ConvertToFloat(strength[0]), Globals::ConvertToFloat(strength[1]),
                     Globals::ConvertToFloat(strength[2])});
  return robot;
}

}  // namespace

std::shared_ptr<RobotInfo> Globals::GenerateCustomRobot(eTier /*tier*/, std::string CR_type, eLeague league) {
  if (!isFirstFTUECompleted()) CR_type = InstallTime_CR;
  if (auto robot = BuildCustomRobot(CR_type, league)) return robot;
  LogError("There is no built robot {}; the first of the table fights in its place", CR_type);
  return BuildCustomRobot("", league);
}

std::shared_ptr<RobotInfo> Globals::BuildCustomRobot(const std::string& type, eLeague league) {
  constexpr const char* kTable = "game_modes/customrobot.txt";
  std::shared_ptr<RobotInfo> robot;
  ReadTable(kTable, [&](const TableLine& line) {
    if (!robot && Globals::StartsWith(line.Text(0), type)) robot = Build(line, league);
  });
  return robot;
}

std::shared_ptr<RobotInfo> Globals::BuildCustomRobot(eTier tier, const std::string& displayName,
                                                     const std::array<std::string, 6>& parts,
                                                     const std::array<std::string, 11>& moves, eLeague league) {
  const auto data = std::make_shared<CustomRobotData>();
  data->m_custom_robot_slot = MAX_BYOR_SLOTS() + 1;  // none of the player's
  data->m_custom_robot_tier = tier;
  data->m_custom_robot_display_name = displayName;
  data->m_custom_robot_part_info = parts;
  ImplementPartsRandomRule(tier, *data, league);
  data->m_custom_robot_anim_info = moves;
  ImplementAnimsRandomRule(data->m_custom_robot_anim_info);
  const auto robot = std::make_shared<RobotInfo>(data->CustomRobotName());
  robot->CustomRobotData = data;
  // Those of the first tiers are duller. The catalogue has a record of built robots for each.
  const CRobot* record = CRobotsInfo::Instance().GetRobotInfo("custom", static_cast<eLeague>(tier));
  if (record) SetSheet(*robot, record->m_sAISheetName);
  return robot;
}

void Globals::PaintOpponent(RobotInfo& robot, const std::string& finish, const std::array<std::string, 3>& colors) {
  RobotColorPackInfo& paint = robot.m_objRobotColorPackInfo;
  if (!robot.m_bIsCustomRobot) paint = RobotColorPackInfo("opponent");  // the finish of the player's own is saved
  paint.SetSelectedTexture(IsRandom(finish) ? static_cast<eTextureType>(Random::Range(0, 2))
                                            : Named<eTextureType>(finish));
  for (size_t i = 0; i < colors.size(); ++i) {
    ReadColor(colors[i], paint.GetSelectedColorProperties(static_cast<eRobotBodyColorOptions>(i)));
  }
}

void Globals::ImplementPartsRandomRule(eTier aT, CustomRobotData& objCRData, eLeague league) {
  eElement randomElement = eElement::NONE;  // all parts that ask for one get the same
  for (size_t part = 0; part < CustomRobotData::kParts; ++part) {
    std::string& robot = objCRData.m_custom_robot_part_info[part];
    const auto [robotWord, leagueWord] = Pair(robot);
    robot = IsCopy(robotWord) ? CopiedPart(part) : IsRandom(robotWord) ? "" : robotWord;
    if (robot.empty()) robot = DrawButLast(FilterRobotNames(aT));

    const std::optional<eLeague> copied = IsCopy(leagueWord) ? CopiedLeague(part) : std::nullopt;
    eLeague& partLeague = objCRData.m_custom_robot_part_league[part];
    if (copied) {
      partLeague = *copied;
    } else if (IsRandom(leagueWord) || IsCopy(leagueWord)) {
      partLeague = league != eLeague::NONE ? league : static_cast<eLeague>(Random::Range(0, 3));
    } else if (Contains(leagueWord, "Elemental")) {
      partLeague = eLeague::ELEMENTAL;
      const size_t dash = leagueWord.find('_');
      const std::string element = dash == leagueWord.npos ? "FIRE" : leagueWord.substr(dash + 1);
      if (IsRandom(element) && randomElement == eElement::NONE) {
        randomElement = static_cast<eElement>(Random::Range(0, static_cast<int>(eElement::MAX)));
      }
      objCRData.m_custom_robot_part_element[part] = IsRandom(element) ? randomElement : Named<eElement>(element);
    } else {
      partLeague = Named<eLeague>(leagueWord);
    }
  }
}

void Globals::ImplementAnimsRandomRule(std::array<std::string, 11>& objAnimInfo) {
  std::string heavyMoves;  // of a stock robot that is copied; they replace whatever the slots say
  for (size_t move = 0; move < objAnimInfo.size(); ++move) {
    std::string& robot = objAnimInfo[move];
    const auto build = CustomRobotHandler::Selected();
    if (IsCopy(robot) && build) {
      robot = ToLower(build->m_custom_robot_anim_info[move]);
    } else if (IsCopy(robot) && !SelectedStockRobot().empty()) {
      robot = SelectedStockRobot();
      heavyMoves = HeavyMovesAreOf(robot);
    } else if (IsCopy(robot) || IsRandom(robot)) {
      robot = DrawButLast(RobotAnims::Instance().GetRobotListForAnim(static_cast<Moves>(move)));
    }
  }
  for (auto move = static_cast<size_t>(Moves::HEAVY_MOVE_2); move <= static_cast<size_t>(Moves::HEAVY_MOVE_5); ++move) {
    if (!heavyMoves.empty()) objAnimInfo[move] = heavyMoves;
  }
}

COLOR_PACK_ID Globals::GenerateColorPackID() { return static_cast<COLOR_PACK_ID>(Random::Range(0, 14)); }

std::vector<std::string> Globals::FilterRobotNames(eTier /*aT*/) {
  std::vector<std::string> names;
  for (const CPart* head : CRobotsInfo::Instance().GetPartsInfoList(eBodyPartType::HEAD, eLeague::BRONZE)) {
    names.push_back(head->m_sRobotName);
  }
  return names;
}

std::string Globals::HeavyMovesAreOf(std::string_view robot) {
  constexpr const char* kTable = "config/animation/unique_heavy_moves.txt";
  std::string owner;
  ReadTable(kTable, [&](const TableLine& line) {
    if (owner.empty() && Equals(line.Text(0), robot)) owner = line.Text(1);
  });
  return owner.empty() ? "common" : owner;
}

void Globals::GenerateElementalParts(CustomRobotData& objCRData, eElement elementType, int noOfParts,
                                     eRobotCategory cat) {
  std::vector<size_t> places(CustomRobotData::kParts);
  std::iota(places.begin(), places.end(), 0);
  for (; noOfParts > 0 && !places.empty(); --noOfParts) {
    const int drawn = Random::Range(0, static_cast<int>(places.size()));
    const size_t part = places[static_cast<size_t>(drawn)];
    places.erase(places.begin() + drawn);
    const RobotCommonInfo* robot = CRobotsInfo::Instance().GetRandomRobotPartFromCategory(cat);
    objCRData.m_custom_robot_part_info[part] = robot ? robot->robot_name : "vantor";
    objCRData.m_custom_robot_part_league[part] = eLeague::ELEMENTAL;
    objCRData.m_custom_robot_part_element[part] = elementType;
  }
}

eElement Globals::GetConditionalElement(const RobotInfo& roboInfo, eRpsElementCond cond) {
  const eElement element = ElementOf(roboInfo);
  if (element == eElement::NONE) return element;
  switch (cond) {
    case eRpsElementCond::ADV:
      return ElementAfter(element, -1);
    case eRpsElementCond::DISADV:
      return ElementAfter(element, 1);
    case eRpsElementCond::N_SAME:
      return element;
    case eRpsElementCond::N_OPP:
      return ElementAfter(element, 2);
    default:
      return eElement::NONE;
  }
}
