// Photographs a scene of content/scenes/posters/ for the loading screens. They are committed, so that the game need not
// build robots to show one. After changing a scene or a robot in it:
//
//     tools/build Release make_poster && for name in build crew duel element hero legend rivals; do build/make_poster $name;
//     done
#include "engine/app/program.h"
#include "engine/content/content_files.h"
#include "engine/render/picture.h"
#include "engine/storage/files.h"

int main(int argc, char** argv) {
  if (argc != 2) {
    fmt::print("usage: {} SCENE, see tools/make_poster.cpp\n", argv[0]);
    return 2;
  }
  const std::string name = argv[1];
  const auto shot = std::filesystem::temp_directory_path() / (name + "_poster.png");
  // Tall enough for tablets and wide enough for long phones; the middle is seen by all.
  std::vector<std::string> options{argv[0],     "--scene", "posters/" + name, "--offscreen", "--size", "2000x1200",
                                   "--seconds", "1.2",     "--speed",         "max",         "--shot", shot.string()};
  std::vector<char*> arguments;
  for (std::string& option : options) arguments.push_back(option.data());
  const Program game{.title = "Poster", .name = "robot-boxing", .firstScene = ""};
  if (const int failed = game.Run(static_cast<int>(arguments.size()), arguments.data())) return failed;

  const auto picture = Picture::Decode(ReadFile(shot).value_or(""));
  std::filesystem::remove(shot);
  if (!picture) return 1;
  const auto file = ContentFiles::Folder() / "menuprefabs/loading/posters" / (name + ".jpg");
  WriteFile(file, picture->ToJpeg(82));
  fmt::print("{}\n", file.string());
  return 0;
}
