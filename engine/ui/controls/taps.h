#pragma once
#include <glm/vec2.hpp>

#include "engine/core/ref.h"
#include "engine/ui/canvas.h"

class TapBlockHolder;
class Widget;

/// Taps of the player on the widgets of both kits. The widget in front keeps a tap from those behind it; its control is
/// the nearest one at or above it. A list takes a touch over when the finger moves along it.
///
/// Screens stop taps while they rearrange themselves. The flag is for all of them to write and read: the last write
/// counts. What ends by itself holds a TapBlock, so that a popup that clears the flag does not cut a reveal short. A
/// blocked widget still keeps taps from what lies behind. The block of the canvas kit spares widgets with a canvas of
/// their own inside a screen, like a tutorial's only button.
namespace Taps {

void SetBlocked(Kit kit, bool isBlocked);
/// Neither the flag nor a TapBlock stops them.
bool ArePassing(Kit kit);
/// Nothing can be tapped for so many seconds, also while the game stands still: nobody has read yet what has just come.
/// Lists can be dragged, and the back key goes on.
void Pause(double seconds = 0.3);
/// The second half of a double tap never reaches another control than the first one. This keeps it from that one, too:
/// for one that means something else now, or must not do the same twice.
void EndDoubleTap();
bool ArePaused();
/// The widget that a finger at that pixel of the screen would meet, or none.
Widget* WidgetAt(glm::vec2 pixel);

}  // namespace Taps

/// Stops the taps of one kit as long as it lives: in a member, or in a routine up to its end. It also ends when its
/// owner is hidden or destroyed, for good.
class TapBlock {
 public:
  TapBlock() = default;
  TapBlock(Component* owner, Kit kit);
  /// Of the kit to which the owner belongs.
  explicit TapBlock(Component* owner);
  TapBlock(TapBlock&& other) noexcept;
  TapBlock& operator=(TapBlock&& other) noexcept;
  ~TapBlock() { Release(); }
  void Release();
  bool IsHeld() const;

 private:
  Ref<TapBlockHolder> m_holder;
};
