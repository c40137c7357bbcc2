#pragma once
#include <functional>
#include <string>

class Object;
class TagUIController;

/// What the screens of the teams have in common, beside game/menu/screen_calls.h.
namespace TagCalls {

/// Only in the menu scene.
TagUIController& Mode();
/// Another screen of the teams.
void Open(const std::string& screenName);

/// A message with an OK button; `title` is a key.
void Tell(const char* title, const std::string& message);
/// Both are keys. The question is gone when `onYes` runs.
void Ask(const char* title, const char* message, std::function<void()> onYes);

/// Whether the roster is large enough for the current fight; else the player is told.
bool HasEnoughRobots();
/// How many reward boxes the player has won since the last checkpoint, and where he gets what is in them.
void TellOfWaitingBoxes();
/// Something happens to the boxes on the button that counts them.
void PlayOnChest(Object& button, const char* effect);
inline constexpr const char* kBoxWon = "effects/menu_vfx/box_reward_win";
inline constexpr const char* kBoxesLost = "effects/menu_vfx/box_reward_loss";

}  // namespace TagCalls
