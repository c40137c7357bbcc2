#pragma once
#include <filesystem>

#include "engine/core/object.h"

/// Developers' photos: writes what the camera on its object sees as PNG files, one or a series.
class HiResScreenShots final : public Component {
 public:
  int resWidth = 960;
  int resHeight = 640;
  int maxCount = 5;       // left in the series
  float updateRate = 30;  // a second, and at most one a frame

  static std::filesystem::path ScreenShotPath();
  void TakeHiResShot() const { Capture(); }
  void TakeAutoHiResShot() { bAuto = true; }

  void LateUpdate() override;
  void Describe(Members& m) override;

 private:
  void Capture() const;

  bool bAuto = false;
  float dt = 0;  // gathered for the next one
};
