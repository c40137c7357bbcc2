#pragma once
#include "game/menu/game_controller.h"
#include "game/menu/mode_controller.h"

/// Runs the screens of the live events over the menu: the choice of an event and its difficulty, and what comes before
/// and after a fight. They need the internet. `GameController` finds it on the object "LiveEventsUIController".
class LiveEventsUIController final : public ModeController {
 public:
  LiveEventsUIController();
  /// For its screens and popups.
  static LiveEventsUIController& Find() { return *GameController::Instance().Handle<LiveEventsUIController>(); }

  /// With false, the player is told, and taken to the mode hub unless the internet is back by then. Screens that open
  /// without it call this, too.
  void OnInternetConnectivityStatusChange(bool isOnline);

  /// By a popup or a message that waits for its answer. What counts down on a screen waits, too.
  bool IsScreenCovered() const;
  /// For screens that need the selected event, in each frame: leads away once it is over. Popups may be closed first.
  void LeaveEventThatIsOver();
  /// The player can't fight here any more: he is told why, and chooses an event again. `message` is a key.
  void TellAndGoToEvents(const char* message);

  /// With the robots that the player has by now: he may come from his cards or a reward.
  void ShowScreen(const std::string& screenName, bool hideCurrentScreen = true) override;

  void Enabled() override;
  void Disabled() override;

 private:
  void OnRobotOfferBought();
};
