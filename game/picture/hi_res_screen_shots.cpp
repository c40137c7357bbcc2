/*
 * Writes what the camera sees to a PNG file, at once through TakeHiResShot or as a timed series
 * that LateUpdate runs while bAuto is set and maxCount is above zero.
 */
#include "game/picture/hi_res_screen_shots.h"

#include "engine/core/clock.h"
#include "engine/core/date_time.h"
#include "engine/render/camera.h"
#include "engine/render/picture.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"

static const RegisterComponent<HiResScreenShots> s_class;

std::filesystem::path HiResScreenShots::ScreenShotPath() { return DataFolder().parent_path() / "screenshots"; }

void HiResScreenShots::LateUpdate() {
  if (!bAuto || maxCount <= 0) return;
  dt += Time::Frame();
  if (dt <= 1 / updateRate) return;
  // The rest is kept for the next picture: at 30 a second, a frame of 0.05 s leaves 0.017 s.
  dt -= 1 / updateRate;
  // Counts down even if Capture then finds no camera.
  --maxCount;
  Capture();
}

void HiResScreenShots::Capture() const {
  auto* camera = object->Get<Camera>();
  const auto picture = camera ? camera->TakePicture(resWidth, resHeight) : nullptr;
  if (!picture) return;
  const std::string name =
      fmt::format("screen_{}x{}_{}.png", resWidth, resHeight, DateTime::Now().Text("yyyy-MM-dd_HH-mm-ss-fff"));
  WriteFile(ScreenShotPath() / name, picture->ToPng());  // logs what goes wrong
}

void HiResScreenShots::Describe(Members& m) {
  m("resWidth", resWidth)("resHeight", resHeight)("maxCount", maxCount)("updateRate", updateRate)("bAuto", bAuto);
}
