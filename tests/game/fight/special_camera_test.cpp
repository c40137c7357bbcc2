#include "game/fight/special_camera.h"

#include <gtest/gtest.h>

#include "engine/animation/clip.h"
#include "engine/content/text_file.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/render/screen.h"
#include "game/fight/animation_controller.h"
#include "game/gallery/gallery_show.h"
#include "game/robots/model/robot_bones.h"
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

/// What must be seen of a robot: its head and the ends of its fists.
std::vector<glm::vec3> PointsOf(const Object& robot) {
  constexpr float kFist = 0.3f;  // metres below the wrist
  std::vector points{RobotBones::Find(robot, "Head")->Position()};
  for (const char* side : {"L ", "R "}) {
    const glm::vec3 wrist = RobotBones::Find(robot, std::string(side) + "Hand")->Position();
    const glm::vec3 elbow = RobotBones::Find(robot, std::string(side) + "Forearm")->Position();
    points.push_back(wrist + glm::normalize(wrist - elbow) * kFist);
  }
  return points;
}

/// Shows a robot's moves and hands over each frame that its own camera films.
void Film(const std::string& robot, const std::string& victim, const std::string& moves, int frames,
          const std::function<void(const AnimationController&, const Camera&)>& look) {
  Screen::SetSize(1280, 720);
  for (const char* mark : {"Player", "Opponent", "PlayerIntro", "OpponentIntro", "Game Camera"}) Object::Make(mark);
  auto* show = Object::Make("Show")->Add<GalleryShow>();
  show->robot = robot;
  show->victim = victim;
  show->moves = moves;
  for (int frame = 0; frame < frames; ++frame) {
    World::Get().RunFrame(1.0 / 30);
    for (const AnimationController* each : FindComponents<AnimationController>()) {
      const Object* camera = each->m_objSpecialCamera ? each->m_objSpecialCamera->Filming() : nullptr;
      if (camera) look(*each, camera->Need<Camera>());
    }
  }
  World::Get().EndScene(World::kCurrent);
}

// The camera may rise from the boots, but then must find the face, also of taller robots that share the flight.
TEST(SpecialCamera, FindsTheFaceInIntros) {
  constexpr float kToTop = 0.25f;    // metres from a head's joint
  constexpr float kHighest = 0.95f;  // some heads have a crest
  for (const char* robot : {"vantor", "ravelin", "dunmere", "marrowick", "harrowgate", "pulsewright", "chiller"}) {
    int filmed = 0, cut = 0;
    Film(robot, "quillon", "Intro", 100, [&](const AnimationController& shown, const Camera& camera) {
      const glm::vec3 top = RobotBones::Find(*shown.object, "Head")->Position() + glm::vec3(0, kToTop, 0);
      cut += ++filmed > 15 && camera.WorldToViewport(top).y > kHighest;
    });
    EXPECT_GT(filmed, 60) << robot;
    EXPECT_EQ(cut, 0) << robot;
  }
}

// Arms differ in length, and robots share flights: a raised fist could be cut off.
TEST(SpecialCamera, KeepsRaisedFistsInThePicture) {
  for (const char* robot : {"vantor", "kordath", "dunmere", "razuvad", "grimbolt", "marrowick", "hestor", "tundrel"}) {
    int filmed = 0, cut = 0;
    Film(robot, "quillon", "Win", 130, [&](const AnimationController& winner, const Camera& camera) {
      ++filmed;
      cut += std::ranges::any_of(PointsOf(*winner.object), [&](const glm::vec3& point) {
        const glm::vec3 seen = camera.WorldToViewport(point);
        return seen.x < 0 || seen.x > 1 || seen.y > 1;
      });
    });
    EXPECT_GT(filmed, 60) << robot;
    EXPECT_EQ(cut, 0) << robot;
  }
}

// The small and the tall share flights too: heads could be cut off, or lie behind the health bars.
TEST(SpecialCamera, ShowsTheHeadsOfBothInMoves) {
  constexpr float kHealthBars = 0.87f;
  for (const auto& [robot, victim] :
       {std::pair{"kordath", "quillon"}, {"hexley", "velkanor"}, {"razuvad", "kordath"}}) {
    int filmed = 0, lost = 0;
    Film(robot, victim, "SpecialMove2 SpecialMove3", 420, [&](const AnimationController&, const Camera& camera) {
      ++filmed;
      lost += std::ranges::any_of(FindComponents<AnimationController>(), [&](const AnimationController* each) {
        const glm::vec3 seen = camera.WorldToViewport(RobotBones::Find(*each->object, "Head")->Position());
        return seen.x < 0 || seen.x > 1 || seen.y > kHealthBars;
      });
    });
    EXPECT_GT(filmed, 180) << robot;
    EXPECT_EQ(lost, 0) << robot << " and " << victim;
  }
}

}  // namespace
