#pragma once
#include "game/menu/base_screen.h"

class Button;
class ProgressBar;
class SceneLoad;

/// An earlier first scene: it plays the game's second trailer, and then goes to the downloads of "AssetDataScene".
class GameVideo final : public BaseScreen {
 public:
  void Start() override;
  void Update() override;
  void Paused(bool paused) override;

  /// Whoever loads the menu behind this screen gives its load: the bar shows how far it is, and when it is over, a tap
  /// on the background takes the screen away.
  std::shared_ptr<SceneLoad> loadOp;

 private:
  void PlayGameVideo();
  void ShowMenuScreen();

  Child<Button> m_LoadingScreen{this, "loading_bg"};
  Child<Object> m_LoadingBarBg{this, "loadingbar_bg"};
  Child<Label> m_LoadingText{this, "loading_text"};
  Child<ProgressBar> m_ProgressBar{this, "loading_bar"};
  Child<Object> m_HlxLogo{this, "hlx_logo"};
  bool m_bGameTrailerPlayed = false;
};
