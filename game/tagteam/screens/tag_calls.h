#pragma once
#include <functional>
#include <string>

class Object;

/// What the screens of the teams have in common, beside game/menu/screen_calls.h.
namespace TagCalls {

/// Both are keys. The question is gone when `onAnswer` runs.
void Ask(const std::string& title, const std::string& message, std::function<void(bool isYes)> onAnswer);

/// Whether it is large enough for the current fight; else the player is told.
bool IsRosterReady();
/// How many reward boxes the player has won since the last checkpoint, and where he gets what is in them.
void TellOfWaitingBoxes();
/// Something happens to the boxes on the button that counts them.
void PlayOnChest(Object& button, const char* effect);
inline constexpr const char* kBoxWon = "effects/menu_vfx/box_reward_win";
inline constexpr const char* kBoxesLost = "effects/menu_vfx/box_reward_loss";

}  // namespace TagCalls
