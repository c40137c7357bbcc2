#pragma once
#include "game/home/title_screen_ugui.h"
#include "game/home/welcome_ftue.h"

/// The home screen of the earlier menu: it also has a way to free coins.
class TitleScreen final : public TitleScreen_UGUI {
 public:
  void ShowScreen(int index, int subIndex) override;

  void Start() override;

 private:
  void ShowWelcome() override;
  /// News that the player hasn't seen open by themselves, once for each start of the game.
  void CheckForNews();

  Child<Object> contents{this, "contents"};
  Child<Button> FreeCoins{this, "FreeCoins"};
  Child<WelcomeFTUE_UGUI> welcome_tutorial{this, "welcome_tutorial"};
};
