#pragma once
#include "engine/core/object.h"

/// Counts how long the player has played in all his sessions. Statistics, achievements and rewards go by it. One object
/// counts through all scenes, also while the game stands still; in slow motion it counts slower.
class CustomRealTimer final : public Component {
 public:
  /// Seconds.
  static float getCustomRealTime() { return static_cast<float>(m_realTimer); }
  /// The total of the save, also after another one has come.
  static void LoadTimeFromPref();
  /// Also tells the leaderboard.
  static void SaveTimeInPref();

  void Created() override;
  void Start() override { LoadTimeFromPref(); }
  void Update() override;

 private:
  static inline double m_realTimer = 0;  // a float would lose frames after some days
  double tempTime = 0;                   // since the last save
};
