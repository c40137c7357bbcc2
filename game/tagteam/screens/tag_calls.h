#pragma once
#include <functional>
#include <string>

class Label;
class Object;

/// What the screens of the teams have in common, beside game/menu/screen_calls.h.
namespace TagCalls {

/// Whether it is large enough for the current fight; else the player is told.
bool IsRosterReady();
/// Whether the player has so much cash; else he is offered some. `popup` tells analytics where he needs it.
bool CanPay(int cash, const char* popup);
/// The badge on the button of the waiting reward boxes tells how many there are.
void CountWaitingBoxes(Label& count);
/// Opens the popup about the reward boxes that the player has won since the last checkpoint, if he has any.
void ShowWaitingBoxes();
/// From the popups before it.
void GoToFight();
/// Something happens to the boxes on the button that counts them.
void PlayOnChest(Object& button, const char* effect);
inline constexpr const char* kBoxWon = "effects/menu_vfx/box_reward_win";
inline constexpr const char* kBoxesLost = "effects/menu_vfx/box_reward_loss";

}  // namespace TagCalls
