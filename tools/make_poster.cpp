// Photographs robots. The pictures are committed, so that the game need not build robots to show one.
//
// Scenes of content/scenes/posters/ for the loading screens, after changing one or a robot in it:
//
//     tools/build Release make_poster && for name in build crew duel element hero legend rivals; do build/make_poster
//     $name; done
//
// Those of its folders in the same way, for cards in the menus: build/make_poster cards/tournament
//
// The face of each robot for the display of fights, when its model is new or has changed:
//
//     build/make_poster portrait vantor
//
// And the whole robot without a background, for prizes and offers:
//
//     build/make_poster figure vantor
#include "engine/app/program.h"
#include "engine/content/content_files.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/render/picture.h"
#include "engine/render/renderer.h"
#include "engine/render/screen.h"
#include "engine/scene/scene_file.h"
#include "engine/storage/files.h"

namespace {

std::shared_ptr<Picture> Photograph(std::string program, const std::string& scene, const std::string& size) {
  const auto shot = std::filesystem::temp_directory_path() / "poster.png";
  std::vector<std::string> options{std::move(program), "--scene", "posters/" + scene, "--offscreen",
                                   "--size",           size,      "--seconds",        "1.2",
                                   "--speed",          "max",     "--shot",           shot.string()};
  std::vector<char*> arguments;
  for (std::string& option : options) arguments.push_back(option.data());
  const Program game{.title = "Poster", .name = "robot-boxing", .firstScene = ""};
  game.Run(static_cast<int>(arguments.size()), arguments.data());
  const std::string bytes = ReadFile(shot).value_or("");
  std::filesystem::remove(shot);
  return Picture::Decode(bytes);
}

/// Robots differ in height: the camera looks at the head.
void FollowHead() {
  const Object* sitter = FindObject("Sitter");
  Object* camera = FindObject("Camera");
  const Object* head = sitter ? sitter->FindDescendant("Robot Head") : nullptr;
  if (head && camera) camera->SetPosition({head->Position().x, head->Position().y - 0.02f, camera->Position().z});
}

void PutOnShow(const std::string& robot) {
  AddElementTranslator([robot](SceneElement& element) {
    if (element.name == "GalleryRobot") element.Set("model", "robots_ab/" + robot + "/fbx/" + robot);
  });
}

/// What the last frame's camera sees, clear where there is nothing.
std::shared_ptr<Picture> s_figure;

void TakeFigure() {
  Camera* camera = Camera::Main();
  if (camera && Screen::IsDrawn()) s_figure = camera->TakePicture(640, 800);
}

/// The camera stands so far away that the whole robot fits, however large it is.
void FollowFigure() {
  const Object* sitter = FindObject("Sitter");
  Object* camera = FindObject("Camera");
  if (!sitter || !camera) return;
  Bounds all;
  for (const auto* renderer : sitter->GetAllBelow<Renderer>()) all.Add(renderer->WorldBounds());
  const float height = std::max(all.Size().y, all.Size().x * 1.25f) * 1.04f;
  const float away = height / 2 / std::tan(glm::radians(camera->Get<Camera>()->fieldOfView / 2));
  camera->SetPosition({all.Middle().x, all.Middle().y, away + all.high.z});
}

/// Half as large, so that edges are smooth.
std::shared_ptr<Picture> Halved(const Picture& picture) {
  const auto half = Picture::Make(picture.Width() / 2, picture.Height() / 2);
  for (int y = 0; y < half->Height(); ++y) {
    for (int x = 0; x < half->Width(); ++x) {
      glm::vec4 sum{0};  // colours count as much as they cover
      for (const auto& [dx, dy] : {std::pair(0, 0), {1, 0}, {0, 1}, {1, 1}}) {
        const Color pixel = picture.At(2 * x + dx, 2 * y + dy);
        sum += glm::vec4(pixel.r * pixel.a, pixel.g * pixel.a, pixel.b * pixel.a, pixel.a);
      }
      const glm::vec3 color = glm::vec3(sum) / std::max(sum.a, 0.001f);
      half->Set(x, y, {color.r, color.g, color.b, sum.a / 4});
    }
  }
  return half;
}

/// Where the pictures of a folder's scenes go, and how large they are.
struct Album {
  const char* scenes;
  const char* pictures;
  const char* size;
};
constexpr Album kAlbums[] = {
    {"cards/", "menuprefabs/cards/", "1000x1000"},
    {"LiveEventHorzImages/", "LiveEventHorzImages/", "1600x640"},
    // Tall enough for tablets and wide enough for long phones; the middle is seen by all.
    {"", "menuprefabs/loading/posters/", "2000x1200"},
};
const Album& AlbumOf(const std::string& scene) {
  return *std::ranges::find_if(kAlbums, [&](const Album& album) { return scene.starts_with(album.scenes); });
}

}  // namespace

int main(int argc, char** argv) {
  const std::vector<std::string> words(argv + 1, argv + argc);
  const bool isPortrait = words.size() == 2 && words[0] == "portrait";
  const bool isFigure = words.size() == 2 && words[0] == "figure";
  const bool isRobot = isPortrait || isFigure;
  if (!isRobot && words.size() != 1) {
    fmt::print("usage: {0} SCENE, or {0} portrait|figure ROBOT; see tools/make_poster.cpp\n", argv[0]);
    return 2;
  }
  if (isRobot) PutOnShow(words[1]);
  if (isPortrait) AddFrameStep(FrameStage::Layout, 0, &FollowHead);
  if (isFigure) {
    AddFrameStep(FrameStage::Layout, 0, &FollowFigure);
    AddFrameStep(FrameStage::Draw, DrawOrder::kShow, &TakeFigure);
  }
  const Album& album = AlbumOf(words[0]);
  auto picture = Photograph(argv[0], words[0], isRobot ? "256x256" : album.size);
  if (isFigure) picture = s_figure;
  if (!picture) return 1;
  const std::string name = words[0].substr(std::string_view(album.scenes).size());
  const auto file = ContentFiles::Folder() / (isPortrait ? "byor/legend_ingame_icons/" + words[1] + "_thumbnail.png"
                                              : isFigure ? "byor/legend_thumbnails/" + words[1] + ".png"
                                                         : album.pictures + name + ".jpg");
  std::filesystem::create_directories(file.parent_path());
  WriteFile(file, isRobot ? Halved(*picture)->ToPng() : picture->ToJpeg(82));
  fmt::print("{}\n", file.string());
  return 0;
}
