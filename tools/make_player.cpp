// Writes the save of a player who is through the tutorials and has a robot and some money, for trying out menus and
// modes without playing up to them:
//
//     build/make_player DATA [ROBOTS [LEAGUE [TIER.FIGHT [TUTORIAL]]]]        then: ./run --data DATA
//
// DATA is the folder that the game gets as `--data`; what was saved there is replaced. With 3.2 the player has come to
// the second fight of the tournament's third tier. "vantor+kordath+hexley" is a built robot with parts of these, one
// after the other from head to left leg, and the first one's moves. With FIRE, DARKMATTER, ELECTRIC or ICE as its
// league it is made of that element. More robots for a team follow it, stock or built: "vantor,hexley,kordath+pellor".
// TUTORIAL is the state of the first tutorial in which the player left the game: "UPGRADE_INTRO" (eTutorialStates).
#include <fmt/core.h>

#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"
#include "game/career/tournament.h"
#include "game/garage/moves/robot_moves.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robot_anims.h"
#include "game/robots/robots_info.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "tools/game_tables.h"

namespace {

void SetTutorial(eTutorialStates state) {
  Globals::CurrTutorialState = state;
  Globals::BYORTutorialModeActive = state != eTutorialStates::MODESEL_ALLMODES_UNLOCK;
  Globals::LegalInfoShown = 1;
  const bool knowsChallenges = state == eTutorialStates::MODESEL_ALLMODES_UNLOCK;
  CustomPlayerPref::SetInt("Key_bIsChallngeModeUnlocked", knowsChallenges, true);
}

/// In the first free slot. Answers its name.
std::string Build(const std::vector<std::string>& donors, eLeague league, eElement element) {
  const auto robot = std::make_shared<CustomRobotData>();
  robot->m_custom_robot_slot = CustomRobotHandler::Instance().GiveBYOREmptySlot();
  robot->m_custom_robot_display_name = "Scrapjack";
  robot->FillMoves("ruvuzod");
  COwnedPartsInfo& parts = COwnedPartsInfo::Instance();
  for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
    const std::string& donor = donors[i % donors.size()];
    const auto part = static_cast<eBodyPartType>(i);
    robot->m_custom_robot_part_info[i] = donor;
    robot->m_custom_robot_part_index[i] = parts.AddPartInOwnedList(donor, part, league, element);
    parts.EquipPart(donor, part, robot->m_custom_robot_part_index[i], robot->m_custom_robot_slot);
  }
  parts.SaveDataToPrefs();
  CustomRobotHandler::Instance().SaveCustomRobot(robot);
  for (const auto& [name, type] : NamesOf(eCustomRobotAnimTypes{}).All()) {
    for (const RobotAnimData* move :
         RobotAnims::Instance().GetRobotAnimList(static_cast<eCustomRobotAnimTypes>(type))) {
      if (Globals::Equals(move->m_sRobotName, donors.front())) {
        RobotMoves(robot).AddBought(move->m_eAnimType, move->m_sRobotName);
      }
    }
  }
  return robot->CustomRobotName();
}

void FillPurse() {
  UserData& player = UserData::Instance();
  player.m_objBalance.AddCoins(48250);
  player.m_objBalance.AddCash(312);
  player.m_objBalance.AddSteel(1940);
  player.m_objBalance.AddRobotCores("hexley", 600);
  for (const eElement element : {eElement::FIRE, eElement::DARKMATTER, eElement::ELECTRIC, eElement::ICE}) {
    player.m_objBalance.AddElementalCurrency(element, 300);
  }
  GachaInventoryData::Instance().AddGachaCard({.cardType = eCardType::Shards, .qty = 25});
  for (int i = 0; i < 12; ++i) UserLevel::Instance().UpdateXP(UserLevel::eXPCategory::STORYMODE_FIGHT_WON);
}

void ComeTo(int tier, int fight) {
  Tournament& tournament = Tournament::Instance();
  if (tier > 0) tournament.EnterTier(tier);
  for (int won = 0; won < fight; ++won) tournament.WinTournamentFight(tier, won);
  tournament.SetIsTierClearRewardPopupDisplay(false);
}

}  // namespace

int main(int argc, char** argv) {
  if (argc < 2 || argv[1][0] == '-') {
    fmt::print(stderr,
               "Name the folder for the save: make_player DATA [ROBOTS [LEAGUE [TIER.FIGHT [TUTORIAL]]]]\n"
               "e.g. make_player /tmp/me vantor+hexley GOLD 3.2, then: ./run --data /tmp/me\n");
    return 1;
  }
  const std::vector<std::string> team = Globals::Split(argc > 2 ? argv[2] : "vantor", ',');
  const std::string quality = argc > 3 ? argv[3] : "BRONZE";
  const auto element = EnumOf<eElement>(quality);
  const auto league = element ? eLeague::ELEMENTAL : EnumOf<eLeague>(quality);
  SetDataFolder(argv[1]);
  for (const char* file : {"preferences.db", "preferences.db.copy"}) std::filesystem::remove(DataFolder() / file);
  LoadGameTables();
  for (const std::string& robot : Globals::Split(fmt::format("{}", fmt::join(team, "+")), '+')) {
    if (league && CRobotsInfo::Instance().GetRobotInfo(robot, *league)) continue;
    fmt::print(stderr, "There is no robot {} of that league. Leagues are BRONZE, SILVER, GOLD and so on.\n", robot);
    return 1;
  }
  const auto tutorial = argc > 5 ? EnumOf<eTutorialStates>(argv[5]) : eTutorialStates::MODESEL_ALLMODES_UNLOCK;
  if (!tutorial) {
    fmt::print(stderr, "The tutorial has no state {}. eTutorialStates in game/state/game_enums.h has them.\n", argv[5]);
    return 1;
  }
  SetTutorial(*tutorial);
  for (const std::string& robot : team) {
    const std::vector<std::string> donors = Globals::Split(robot, '+');
    const bool isFirst = &robot == &team.front(), isBuilt = donors.size() > 1;
    if (isFirst || !isBuilt) COwnedRobotsInfo::Instance().AddRobotInOwnedList(donors.front(), *league);
    const std::string name = isBuilt ? Build(donors, *league, element.value_or(eElement::NONE)) : donors.front();
    if (isFirst) UserData::Instance().SetPlayerRobotName(name);
  }
  FillPurse();
  int tier = 1, fight = 1;
  if (argc > 4 && std::sscanf(argv[4], "%d.%d", &tier, &fight) == 2) ComeTo(tier - 1, fight - 1);
  Preferences::Shared().Save();
}
