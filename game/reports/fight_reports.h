#pragma once
#include <initializer_list>
#include <string>

#include "game/analytics/qva_event.h"
#include "game/state/game_enums.h"

/// Where the player fights, as events "Wallet" write it, and the end of his fights. Most of it is up to the mode:
/// `FightMode` answers, and the mode's own folder sends its end with `FightEndEvent`. Main thread only.
namespace PlayerWalletQVA {

// ---- Now: for what he buys and uses. For upgrades from the garage it is the last fight ----
/// "Career"
std::string GetGameMode();
/// "Time Attack"
std::string GetSubGameMode();
/// "Region1_Fight4"
std::string GetFightName();
/// How far he is on the way to the mode's milestones.
std::string GetMileStoneString();

// ---- The last fight: for its end, and for all that it brings ----
/// Saves where the player fights now. To be called once when he leaves the arena, before all reports on that fight.
void SetFightModePlayed();
std::string LastModePlayed();
std::string LastSubModePlayed();
std::string LastFightPlayed();

// ---- Its end ----
/// "easy", "medium" or "hard", by the dial that the player has seen.
std::string GetFightDifficulty();
/// "full_health", or "-1" for none.
std::string NameOfBuff(eTappableBuff buff);
/// A fight's end without boosts, coins and progress, which differ by mode: those slots say "-1", and 15 to 18 are
/// empty. With `isFightEnd` false the player has quit.
QVAEvent FightEndEvent(bool isFightEnd);
/// Slots 15 to 18 of a fight that was fought to its end.
QVAEvent& SetPrize(QVAEvent& event, int coins, int balance);

}  // namespace PlayerWalletQVA
