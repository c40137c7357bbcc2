#pragma once
#include "game/menu/mode_controller.h"
#include "game/menu/popup_message_screen.h"

/// Runs the scene of the leagues, "PVPScene": the list of leagues, the line-up, the choice of opponents, and what comes
/// before and after a series. It has no menu behind it, so it also brings the popups that all modes share and the top
/// bar, and gives what notifications have brought.
class PVPUIController final : public ModeController {
 public:
  PVPUIController();
  /// Null in other scenes.
  static PVPUIController* Find() { return FindComponent<PVPUIController>(); }

  IUserDataScreen* UserDataScreenObject() const override;
  void ShowScreen(const std::string& screenName, bool hideCurrentScreen = true) override;

  // ---- The way in ----
  /// Connects to the online services. Without the internet the player can try again or leave.
  void InitScreen();
  /// The leagues are known: opens their list, or the screen to which the player comes back. Nothing once one is open.
  void OpenFirstScreen();

  // ---- The online services have failed: each message has a way back to the hub ----
  void OnInternetConnectivityLoss();
  void OnServerUnderMaintainenceGeneric();
  void OnGetRunningLeagueFailure();

  // ---- To the store and the profile, which have scenes of their own ----
  bool LeaveFor(eGameControllers controller) override;

  void Enabled() override;
  void Start() override;
  void Disabled() override;
  void Paused(bool isPaused) override;

 protected:
  void Open() override;

 private:
  /// For a message's button: closes it and goes on.
  PopupMessageScreen::ButtonCallback After(std::function<void()> next);
  void TellAndLeave(const char* title, const char* message);
  void OnConnectivityChange(bool isOnline);
  void CheckForRewardPushNotification();
  void CheckForRewardLocalPushNotification();
};
