#pragma once

/// What abilities do to every robot alike, from robot_info/robot_abilities_config.txt. Main thread only.
struct RobotAbilitiesConfigData {
  static const RobotAbilitiesConfigData& Instance();

  struct {
    float DurationInSec = 0;
    float DamagePerSec = 0;
  } CorrosionFistsData;
  /// Points that a landed light or heavy punch takes from the other robot's gauge.
  struct {
    float BGDrainByLP = 0;
    float BGDrainByHP = 0;
  } PowerDrainData;
  struct {
    float BlockDamageReduction = 0;
  } SteelBulwarkData;
  struct {
    float ReconstructionPerSec = 0;
  } ReconstructionData;
  struct {
    float LPDamageMultiplier = 0;
  } SwiftStrikesData;

 private:
  RobotAbilitiesConfigData();
};
