#pragma once
#include "engine/core/component.h"

/// Starts the services that run beside the game, once: it counts the start, finds out what the device can do, connects
/// to the companies and the time service, and begins the events. The logo scene makes it, and waits for its two calls
/// back. It outlives the scenes and sees to what happens when the game leaves the screen.
class SDKIntialisation final : public Component {
 public:
  /// False: they have started before.
  static bool StartServices();

  /// Takes the switches of testers from kdm_config.txt in the storage that all apps share: a word anywhere in it turns
  /// one on. The first scene calls it, since the backend has a trial side and starts there.
  static void ReadConfigFile();

  /// Weak devices show fewer effects. Shows for developers call it too.
  static void CheckForLDDevices();

  void Created() override;
  void Start() override;
  void Paused(bool paused) override;
  void Quitting() override;

 private:
  static void CountStart();
  static void EnableDisableSDK();
  static void InitialiseSDK();
  static void InitGameBalancingAndPricingPlugin();

  bool isProgressBarActive = false;  // when the game left the screen
};
