#pragma once
#include <string>

#include "engine/core/enum_names.h"
#include "engine/core/event.h"
#include "game/state/game_enums.h"

/// The sections of the game, as events about money name them.
NAMED_ENUM(WalletScreenNames, None, Home_Screen, Edit_Screen, Paint_Screen, Upgrade_Screen, Legend_Buy_Screen,
           Build_Screen, PreFight_Screen, Store_Screen, Result_Screen, OwnedRobot_Screen, Parts_Screen, Moves_Screen,
           Challenge_Selection_Screen, Map_Screen, Garage_Screen)

/// Where the player is, for the events about what he earns and spends, which game/reports/ makes. The screens say it,
/// each by one of the `WalletScreenNames`; who prepares a fight names its mode. Not saved. Main thread only.
namespace PlayerWalletQVA {

/// Whose fight is prepared, is fought or was the last one.
inline eGameModes FightModePlayed = eGameModes::NONE;
/// The player upgrades a robot of his garage: events then belong to his last fight, as the save has it.
inline bool IsUpgradeFromGarage = false;

/// From where the player comes to the store. Screens write their own name when they open.
const std::string& StoreQVA_ScreenName();
void SetStoreQVA_ScreenName(const std::string& screen);
/// From where he comes to the upgrades: the screens around a fight, and the garage.
const std::string& UpgradeQVA_ScreenName();
void SetUpgradeQVA_ScreenName(const std::string& screen);

/// The player visits a section: each time that a screen writes one of these names, also the same one again.
constinit inline Event<const std::string&> OnVisitingSection;

}  // namespace PlayerWalletQVA
