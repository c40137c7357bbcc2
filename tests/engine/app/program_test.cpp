#include <gtest/gtest.h>
#include <stb_image.h>
#include <sys/wait.h>

#include "engine/storage/data_folder.h"

namespace {

namespace fs = std::filesystem;

struct Ending {
  int code;
  std::string output;
};

fs::path Data() { return fs::temp_directory_path() / fmt::format("program-{}", getpid()); }

/// Runs the real game, which the build puts beside the tests.
Ending RunGame(const std::string& options) {
  // From here, since the project's folder may have a name that the shell misreads.
  const std::string game = fs::relative(fs::read_symlink("/proc/self/exe").parent_path() / "game").string();
  const fs::path data = Data();
  // Whoever runs the tests may have a display, and a desktop is found even without its variables.
  FILE* pipe = popen(
      ("SDL_VIDEODRIVER=offscreen " + game + " --data '" + data.string() + "' " + options + " 2>&1").c_str(), "r");
  Ending ending;
  char part[4096];
  while (size_t count = fread(part, 1, sizeof part, pipe)) ending.output.append(part, count);
  ending.code = WEXITSTATUS(pclose(pipe));
  fs::remove_all(data);
  return ending;
}

TEST(Program, RunsOffscreenAndWritesItsLastFrame) {
  const fs::path shot = fs::temp_directory_path() / fmt::format("program-{}.png", getpid());
  const Ending ending =
      RunGame("--scene hello --offscreen --seconds 2 --speed max --seed 7 --shot '" + shot.string() + "'");
  EXPECT_EQ(ending.code, 0) << ending.output;
  int width = 0, height = 0, channels = 0;
  unsigned char* pixels = stbi_load(shot.c_str(), &width, &height, &channels, 3);
  fs::remove(shot);
  ASSERT_TRUE(pixels);
  ASSERT_EQ(width, 1280);
  const unsigned char* middle = pixels + (height / 2 * width + width / 2) * 3;
  EXPECT_GT(middle[0], 100) << "the fan's bright hub";
  EXPECT_LT(pixels[0], 60) << "the dark background";
  stbi_image_free(pixels);
}

TEST(Program, SaysWhatIsWrongAndFails) {
  const std::pair<const char*, const char*> cases[] = {
      {"--fast", "There is no option --fast; --help lists them."},
      {"--seconds", "--seconds lacks its N."},
      {"--speed quick", "--speed N: \"quick\" is not a number."},
      {"--tap btn_play --offscreen", "--tap WHERE@T: \"btn_play\" lacks a place or a time."},
      {"--scene nowhere --offscreen", "There is no scene nowhere."},
      {"--layout nothing --offscreen", "There is no layout nothing."},
      {"--seconds 1", "There is no display to open a window on. Start with --offscreen to do without."},
      {"--scene hello --offscreen --speed max --tap nobody@0.5 --seconds 1",
       "--tap nobody@0.5: there is no such widget"},
      {"--scene hello --offscreen --speed max --shot /no/such/folder/a.png",
       "The picture /no/such/folder/a.png can't be written."},
  };
  for (const auto& [options, message] : cases) {
    const Ending ending = RunGame(options);
    EXPECT_NE(ending.code, 0) << options;
    EXPECT_NE(ending.output.find(message), std::string::npos) << options << ":\n" << ending.output;
  }
}

TEST(Program, LeavesASaveAloneThatAnotherWindowPlaysWith) {
  ASSERT_TRUE(ClaimDataFolder(Data()));
  const Ending ending = RunGame("--scene hello --offscreen --speed max --seconds 1");
  EXPECT_EQ(ending.code, 2);
  EXPECT_TRUE(ending.output.starts_with("The game already runs with the progress in ")) << ending.output;
}

}  // namespace
