#pragma once
#include "engine/core/object.h"

class Button;
class Control;

namespace QVMoreGames {

/// The smallest host of the maker's other games: a button with the icon of one of them, which opens their screen.
class DemoUI final : public Component {
 public:
  void Created() override;
  void Enabled() override;
  void Disabled() override;

 private:
  void LookForGames();
  void SetButtonImage();

  Child<Button> MoreGamesButton{this, "MoreGamesButton"};
};

}  // namespace QVMoreGames
