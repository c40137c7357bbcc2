#include <gtest/gtest.h>

#include "engine/animation/clip.h"
#include "engine/content/text_file.h"
#include "game/state/table_lines.h"

namespace {

int FramesOf(const std::string& path) {
  const auto holder = LoadAsset<ClipHolder>(path);
  if (!holder) ADD_FAILURE() << "no clip " << path;
  return holder ? holder->clips.front()->frames : 0;
}

// Or the picture jumps to the camera of the fight while the robot still shows off.
TEST(SpecialCamera, FilmsIntrosAndVictoriesToTheirEnd) {
  const std::string table = "data/special_camera_data/spcam_animfile";
  int moments = 0;
  ReadTable(table, LoadText(table).value_or(""), [&](const TableLine& line) {
    const std::string& moment = line.Text(0);
    if (!moment.ends_with("_intro") && !moment.ends_with("_win")) return;
    ++moments;
    const std::string folder = "robots_ab/" + moment.substr(0, moment.find('_')) + "/animation/";
    int filmed = 0;
    for (size_t column = 1; column < line.Count(); ++column) {
      filmed += FramesOf(folder + "specialcamera/spcam@" + line.Text(column));
    }
    EXPECT_GE(filmed, FramesOf(folder + "unique/robot@" + moment)) << moment;
  });
  EXPECT_GT(moments, 0);
}

}  // namespace
