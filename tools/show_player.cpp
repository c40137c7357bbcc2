// Prints a player's record, his cards and what the store sells him, as the game reads them from a save, which stays as
// it is:
//
//     build/show_player [DATA]
//
// DATA is the folder that the game got as `--data`.
#include <fmt/core.h>

#include "engine/storage/data_folder.h"
#include "engine/storage/database.h"
#include "game/robots/built_robots.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/player_robot_info.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/globals_player.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "tools/game_tables.h"

namespace {

void PrintPlayer() {
  UserData& player = UserData::Instance();
  const UserLevel& level = player.m_objCurrentUserLevel;
  fmt::print("Player \"{}\", level {}, {} of {} XP, {} in all\n", player.m_strUserName, level.CurrentLevel(),
             level.CurrentXp(), level.NextTargetedXP(), level.OverallXP());
  const PlayerGameCurrency& purse = player.m_objBalance;
  fmt::print("Purse: {} coins, {} cash, {} steel; modules: {} fire, {} dark matter, {} electric, {} ice\n",
             purse.Coins(), purse.Cash(), purse.Steel(), purse.Fire(), purse.DarkMatter(), purse.Electric(),
             purse.Ice());
  fmt::print("Spent so far: {} coins, {} cash, {} dollars\n", purse.CoinsSpent(), purse.CashSpent(),
             Globals::UserSpentMoney());
  fmt::print("Starts of the game: {}\n", static_cast<int>(Globals::UserSessions));
  fmt::print("Energy: {} of {}, league {} of {}\n", player.m_robotBattery.BatteryLevel(),
             player.m_robotBattery.MaxBatteryLevel(), player.m_PvPEnergyCore.BatteryLevel(),
             player.m_PvPEnergyCore.MaxBatteryLevel());
  fmt::print("Boosts:");
  for (const eTappableBuff boost : player.m_BoostSystem.m_PlayerBoosts) fmt::print(" {}", NameOf(boost));
  fmt::print("\n");
}

void PrintRobots() {
  const auto& selected = UserData::Instance().m_objSelectedRobot;
  if (selected) {
    fmt::print("Selected robot: {}, rank {}, {} upgrades, special moves {}, ability {}\n", selected->RobotName(),
               selected->MyAPS().Rank(), selected->GetUpgradeCount(), NameOf(selected->eSpLevel),
               NameOf(selected->m_eRobotAbility));
  } else {
    fmt::print("No robot is selected\n");
  }
  for (int slot = 0; slot < Globals::TOTAL_BYOR_SLOTS(); ++slot) {
    const auto robot = CustomRobotHandler::Instance().GetCustomRobotInfo(slot);
    if (!robot) continue;
    fmt::print("Built robot {}, \"{}\", rank {}\n  parts: {}\n  moves: {}\n", robot->CustomRobotName(),
               robot->m_custom_robot_display_name, robot->m_custom_robot_HPS.Rank(),
               fmt::join(robot->m_custom_robot_part_info, ", "), fmt::join(robot->m_custom_robot_anim_info, ", "));
  }
}

void PrintCards() {
  const auto& cards = GachaInventoryData::Instance().GetGachaInventoryDataList();
  fmt::print("{} kinds of cards\n", cards.size());
  for (const auto& card : cards) {
    fmt::print("  {} x {} {} {}\n", card->qty, NameOf(card->cardType), card->item, card->subItem);
  }
}

void PrintStore() {
  const InAppData& store = InAppData::Instance();
  fmt::print("Store:\n");
  for (const auto& pack : store.m_CoinsDataList) {
    fmt::print("  {}: {} coins{}\n", pack.m_InappID, store.getCoin(pack.m_InappID), pack.m_bIsOnSale ? "" : ", hidden");
  }
  for (const auto& pack : store.m_CashDataList) {
    fmt::print("  {}: {} cash{}\n", pack.m_InappID, pack.m_iQuantity, pack.m_bIsOnSale ? "" : ", hidden");
  }
  for (const auto& pack : store.m_BoostPackDataList) {
    fmt::print("  {}: {}\n", pack.m_InappID, fmt::join(pack.m_extraboostpack, ", "));
  }
  for (const auto& pack : store.m_RobotPackDataList) {
    fmt::print("  {}: {}\n", pack.m_InappID, fmt::join(pack.m_robotpack, ", "));
  }
  for (const auto& product : store.m_NonConsumbablesDataList) {
    fmt::print("  {}: {} {}\n", product.m_InappID, NameOf(product.m_eBatteryItem), product.m_iQuantity);
  }
  for (const auto& reward : store.m_FreeCoinsCashData) {
    fmt::print("  free {}: {} {}\n", NameOf(reward.m_eFreeCashCoins), NameOf(reward.m_eRewardType), reward.m_iQuantity);
  }
  fmt::print("Tabs:");
  for (const eInAppScreen tab : store.m_InappSelectorList) fmt::print(" {}", NameOf(tab));
  fmt::print("\n");
}

}  // namespace

int main(int argc, char** argv) {
  const std::filesystem::path home = argc > 1 ? std::filesystem::path(argv[1]) : UserDataHome("robot-boxing");
  const std::filesystem::path save = home / "files/preferences.db";
  if (!exists(save)) {
    fmt::print(stderr, "There is no save {}. Name the folder that the game got as --data.\n", save.native());
    return 1;
  }
  // Reading an old save brings it up to date, so this works with a copy. SQLite makes it: while the game runs, and
  // after it was killed, the last changes stand in a second file.
  Database::OpenForReading(save).Run("VACUUM INTO ?", (DataFolder() / save.filename()).native());
  LoadGameTables();
  PrintPlayer();
  PrintRobots();
  PrintCards();
  PrintStore();
}
