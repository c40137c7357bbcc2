#pragma once
#include "game/menu/base_screen.h"

/// The game's first scene, behind a loading picture: loads the save, starts the services that all later scenes need,
/// asks a known player for his permissions, and goes on to the logo scene. It also works without a network.
class IntroVideo final : public BaseScreen {
 public:
  void Created() override;
  void Start() override;
  void Update() override;

 private:
  /// The trailer belongs to the first start of an installation. Counts it.
  static bool CheckToSkipTrailer();
  static void NoteStart();

  Routine GotoNextScene();
  Routine InitializeQVPlugins();
  Routine InitGameBalancingAndPricingPlugin();
  /// The services that build on the game variables, one after the other.
  Routine FollowGameVariables();
  /// The robots' tables are broken, and there is no game without them.
  void ShowThatItFailed();

  Child<Object> m_objPermissionPopup{this, "logovideopopup_message"};
  bool m_arePricesReady = false;
  bool m_areRobotsReady = false;
  bool m_isContentReady = false;
};
