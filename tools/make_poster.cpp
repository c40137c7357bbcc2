// Photographs robots. The pictures are committed, so that the game need not build robots to show one.
//
// Scenes of content/scenes/posters/ for the loading screens, after changing one or a robot in it:
//
//     tools/build Release make_poster
//     for name in build crew duel element hero legend rivals; do build/make_poster $name; done
//
// Those of its folders in the same way, for cards in the menus and all that the store sells:
//
//     build/make_poster cards/tournament
//
// The face of each robot for the display of fights, when its model is new or has changed:
//
//     build/make_poster portrait vantor
//
// And the whole robot without a background, for prizes and offers:
//
//     build/make_poster figure vantor
//
// Whoever has no model of his own sits for both in scenes of his own, portrait_NAME and figure_NAME.
//
// Those that offers sell ready-made from parts, when robot_offers.txt or a table of the teams' rosters has a new one:
//
//     build/make_poster built rivetjaw
//     build/make_poster built roster_offer_robot_1
//
// Who stands for all robots that other players have built, head and shoulders without a background:
//
//     build/make_poster stranger fs_opponent_card
//
// Its parts in their four looks, from bronze (0) to platinum (3), for shops and prizes; or one of them:
//
//     build/make_poster part vantor
//     build/make_poster part 2_vantor_l_hands
#include "engine/app/program.h"
#include "engine/content/content_files.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/picture.h"
#include "engine/render/screen.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/storage/files.h"
#include "game/robots/robots_info.h"
#include "game/state/table_lines.h"
#include "game/store/offers/robot_offers_handler.h"
#include "game/store/offers/roster_offers.h"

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
  const Object* head = sitter ? sitter->FindDescendant("Head") : nullptr;
  if (head && camera) camera->SetPosition({head->Position().x, head->Position().y - 0.02f, camera->Position().z});
}

/// "2_vantor_l_hands" is a left arm in gold.
bool IsPart(const std::string& name) { return std::isdigit(static_cast<unsigned char>(name[0])); }

/// Of a robot or a part.
std::string ModelOf(const std::string& name) {
  if (!IsPart(name)) return "robots_ab/" + name + "/fbx/" + name;
  const size_t part = name.find('_', 2);
  const std::string robot = name.substr(2, part - 2) + (name[0] == '0' ? "" : name.substr(0, 1));
  return "robots_ab/" + robot + "/byor_parts/prefabs/" + robot + name.substr(part);
}

std::optional<RobotOfferInfo> FindOffered(const std::string& name) {
  if (const BYOROfferInfo* offer = RobotOffersHandler::Instance().GetRobotOfferInfo(name)) return offer->m_objRobotInfo;
  std::optional<RobotOfferInfo> found;
  for (int ladder = 0; ladder < 4; ++ladder) {
    const std::string table = fmt::format("roster_ladder{}_offer2.txt", ladder);
    ReadTable(table, [&](const TableLine& line) {
      if (name == "roster_offer_robot_" + line.Text(0)) found = RosterOffer2Data(line).m_objRobotInfo;
    });
  }
  return found;
}

/// A robot that offers sell ready-made, in the words of `DescribeRobot`. The game must run.
std::string PartsOf(const std::string& name) {
  CRobotsInfo::Instance().LoadNow();
  const std::optional<RobotOfferInfo> robot = FindOffered(name);
  if (!robot) return "";
  const std::string grade =
      robot->GetElement() == eElement::NONE ? NameOf(robot->m_arrPartLeague[0]) : NameOf(robot->GetElement());
  return fmt::format("{} {}", fmt::join(robot->m_arrParts, " "), grade);
}

void PutOnShow(const std::string& name) {
  AddElementTranslator([name, model = ModelOf(name)](SceneElement& element) {
    if (element.name == "GalleryRobot") element.Set("model", model);
    if (element.name == "GalleryModel") element.Set("robot", PartsOf(name));
  });
}

/// What the last frame's camera sees, clear where there is nothing.
std::shared_ptr<Picture> s_figure;
glm::ivec2 s_figureSize;

void TakeFigure() {
  Camera* camera = Camera::Main();
  if (camera && Screen::IsDrawn()) s_figure = camera->TakePicture(s_figureSize.x, s_figureSize.y);
}

/// The camera stands so far away that the whole robot or part fits, however large it is.
void FollowFigure() {
  const Object* sitter = FindObject("Sitter");
  Object* camera = FindObject("Camera");
  if (!sitter || !camera) return;
  Bounds all;
  for (const auto* mesh : sitter->GetAllBelow<MeshRenderer>()) all.Add(mesh->WorldBounds());  // and not its flames
  const float shape = static_cast<float>(s_figureSize.y) / static_cast<float>(s_figureSize.x);
  const float height = std::max(all.Size().y, all.Size().x * shape) * 1.04f;
  const float away = height / 2 / std::tan(glm::radians(camera->Need<Camera>().fieldOfView / 2));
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
  const char* halved = nullptr;  ///< where a copy half as large goes
};
constexpr Album kAlbums[] = {
    {"cards/", "menuprefabs/cards/", "1000x1000"},
    {"packs/", "byor/custompacks/PopupImg/", "800x800", "byor/custompacks/StoreImg/"},
    {"tiers/", "menuprefabs/tiers/", "512x224"},
    {"store_images/", "store_images/", "512x480"},
    {"starter_packs/", "byor/starterpacks_new/", "480x640"},
    {"LiveEventHorzImages/", "LiveEventHorzImages/", "1600x640"},
    {"LiveEventImages/", "LiveEventImages/", "720x960"},
    {"PvpImages/", "PvpImages/", "720x960"},
    {"calendar/", "menuprefabs/calendar_event/", "1280x680"},
    {"other_games/", "MoreGames/banner_images/", "1300x960"},
    {"other_game_icons/", "MoreGames/icon_images/", "256x256"},
    {"zoza_event/", "menuprefabs/zoza_event/", "1280x216"},
    // Tall enough for tablets and wide enough for long phones; the middle is seen by all.
    {"", "menuprefabs/loading/posters/", "2000x1200"},
};
const Album& AlbumOf(const std::string& scene) {
  return *std::ranges::find_if(kAlbums, [&](const Album& album) { return scene.starts_with(album.scenes); });
}

/// Pictures that are taken of each robot or part, and not of a scene.
struct Sitting {
  std::string_view scene;
  const char* picture;
  glm::ivec2 size;  // twice that of the picture, without a background; {0, 0} for one with the scene behind it
  bool staysInPlace = false;  // the scene's camera
};
constexpr Sitting kSittings[] = {{"portrait", "byor/legend_ingame_icons/{}_thumbnail.png", {0, 0}},
                                 {"figure", "byor/legend_thumbnails/{}.png", {640, 800}},
                                 {"built", "byor/robot_offer_thumbnails/{}.png", {640, 800}},
                                 {"stranger", "byor/robotcards/{}.png", {512, 512}, true},
                                 {"part", "byor/thumbnails/{}.png", {256, 256}}};

/// The game runs only once in a process, so each part has its own.
bool PhotographParts(const std::string& program, const std::string& robot) {
  for (const char look : {'0', '1', '2', '3'}) {
    for (const char* part : {"head", "torso", "r_hands", "l_hands", "r_legs", "l_legs"}) {
      const std::string command = fmt::format("'{}' part {}_{}_{}", program, look, robot, part);
      if (std::system(command.c_str()) != 0) return false;
    }
  }
  return true;
}

void Save(const std::string& path, const std::string& bytes) {
  const auto file = ContentFiles::Folder() / path;
  std::filesystem::create_directories(file.parent_path());
  WriteFile(file, bytes);
  fmt::print("{}\n", file.string());
}

}  // namespace

int main(int argc, char** argv) {
  const std::vector<std::string> words(argv + 1, argv + argc);
  const auto* sitting =
      words.size() == 2 ? std::ranges::find(kSittings, words[0], &Sitting::scene) : std::end(kSittings);
  if (sitting != std::end(kSittings)) {
    const std::string own = words[0] + "_" + words[1];
    const bool hasOwnScene = Scenes::Exists("posters/" + own);
    if (!hasOwnScene && words[0] != "built" && !LoadAsset<Template>(ModelOf(words[1]))) {
      fmt::print(stderr, "there is no {}\n", ModelOf(words[1]));
      return 1;
    }
    if (words[0] == "part" && !IsPart(words[1])) return PhotographParts(argv[0], words[1]) ? 0 : 1;
    if (!hasOwnScene) PutOnShow(words[1]);
    s_figureSize = sitting->size;
    if (s_figureSize.x == 0) {
      AddFrameStep(FrameStage::Layout, 0, &FollowHead);
    } else {
      if (!sitting->staysInPlace) AddFrameStep(FrameStage::Layout, 0, &FollowFigure);
      AddFrameStep(FrameStage::Draw, DrawOrder::kShow, &TakeFigure);
    }
    const auto portrait = Photograph(argv[0], hasOwnScene ? own : words[0], "256x256");
    const auto picture = s_figure ? s_figure : portrait;
    if (!picture) return 1;
    Save(fmt::format(fmt::runtime(sitting->picture), words[1]), Halved(*picture)->ToPng());
  } else if (words.size() == 1) {
    const Album& album = AlbumOf(words[0]);
    const auto picture = Photograph(argv[0], words[0], album.size);
    if (!picture) return 1;
    const std::string name = words[0].substr(std::string_view(album.scenes).size());
    Save(album.pictures + name + ".jpg", picture->ToJpeg(82));
    if (album.halved) Save(album.halved + name + ".jpg", Halved(*picture)->ToJpeg(82));
  } else {
    fmt::print("usage: {0} SCENE, or {0} portrait|figure|built|part NAME; see tools/make_poster.cpp\n", argv[0]);
    return 2;
  }
  return 0;
}
