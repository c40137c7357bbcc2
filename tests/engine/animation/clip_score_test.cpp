#include "engine/animation/clip_score.h"

#include <gtest/gtest.h>

#include "engine/animation/clip_player.h"
#include "engine/core/angles.h"
#include "engine/core/log.h"
#include "engine/core/object.h"

namespace {

std::shared_ptr<Clip> Read(std::string text) { return ClipScore({"test.clip", std::move(text)}).Perform("test"); }

TEST(ClipScore, NodesMoveAsWrittenAndBrokenLinesAreNamed) {
  std::string errors;
  AddLogReader([&](LogLevel level, std::string_view line) {
    if (level == LogLevel::Error) errors += std::string(line) + "\n";
  });
  const auto clip = Read(R"(
length 20 loop
node Arm/Camera   # the path of a camera below the object that plays
0 position 0 0 0 angles 0 350 0
10 lin position 4 0 0
12 lin position 4 zero 0
99 position 0 0 0
20 flow position 0 0 0 angles 0 370 0
event 5 Flash
event end Cut to black
)");
  ASSERT_EQ(clip->nodes.size(), 1u);
  EXPECT_EQ(clip->nodes[0].path, "Arm/Camera");
  EXPECT_TRUE(clip->loops);
  EXPECT_NEAR(clip->nodes[0].positions.At(2.5).x, 1, 1e-5);
  EXPECT_NEAR(clip->nodes[0].positions.At(15).x, 2, 1e-5);
  EXPECT_NEAR(ToAngles(clip->nodes[0].rotations.At(15)).y, 5, 0.01) << "a flowing loop keeps its speed, by way of 360";
  ASSERT_EQ(clip->Events().size(), 2u);
  EXPECT_EQ(clip->Events()[0], (ClipEvent{5 / 30.0f, "Flash", {}}));
  EXPECT_EQ(clip->Events()[1], (ClipEvent{20 / 30.0f, "Cut", std::string("to black")}));
  EXPECT_EQ(errors,
            "test.clip, line 6 is left out: \"zero\" is no number for one of three numbers\n"
            "test.clip, line 7 is left out: the frame lies outside of the clip\n");
}

struct RobotClips : testing::Test {
  std::shared_ptr<Skeleton> skeleton = LoadAsset<Skeleton>("robots/animation/robot");

  Object* MakeRobot(const Skeleton::Build& build) {
    Object* robot = Object::Make("robot");
    skeleton->MakeBones(*robot, build);
    robot->Add<ClipPlayer>();
    return robot;
  }
  static glm::vec3 Place(const Object* robot, const char* bone) { return robot->FindDescendant(bone)->Position(); }
};

TEST_F(RobotClips, FeetAndFistsStandWhereThePoseWantsThem) {
  const std::string head = "poses robots/animation/robot\nlength 10\n";
  const auto low = Read(head + "0 guard pelvis 0 -.4 0 fistR .2 .2 1 footL .22 0 .5 footR .26 0 -.4");
  const auto high = Read(head + "0 guard pelvis 0 -.1 0 turn 0 -40 0 fistR .2 .2 1 footL .22 0 .3 footR .26 0 -.2");
  for (const Skeleton::Build& build : {Skeleton::Build{1, 1}, {1.25f, 1.12f}, {0.9f, 0.9f}}) {
    Object* robot = MakeRobot(build);
    auto* player = robot->Get<ClipPlayer>();
    for (const auto& [name, clip] : {std::pair("low", low), std::pair("high", high)}) {
      ClipState* state = player->AddClip(clip, name);
      state->enabled = true;
      state->weight = 0.5f;
    }
    player->Sample();
    SCOPED_TRACE(build.bulk);
    const glm::vec3 foot = Place(robot, "Robot L Foot");
    EXPECT_NEAR(foot.y, 0.08, 2e-3) << "the sole is on the floor";
    EXPECT_NEAR(foot.z, 0.4, 2e-3);
    EXPECT_NEAR(foot.x, -0.22 * build.bulk, 2e-3) << "under the hip, at the left";
    EXPECT_NEAR(Place(robot, "Robot L Toe0").y, 0.04, 2e-3);
    const glm::vec3 fist = Place(robot, "Robot R Hand");
    EXPECT_NEAR(fist.x, 0.2 * build.bulk, 2e-3);
    EXPECT_NEAR(fist.z, 1, 2e-3) << "however the body turns";
    EXPECT_NEAR(fist.y, 1.3 * build.height + 0.72 + 0.2, 2e-3) << "before its own face";
  }
}

TEST_F(RobotClips, HandOnTheFloorStaysThereWhateverTheBuild) {
  const auto clip = Read("poses robots/animation/robot\nlength 10\n0 on_back");
  for (const float height : {0.6f, 1.0f, 1.1f}) {
    Object* robot = MakeRobot({1, height});
    auto* player = robot->Get<ClipPlayer>();
    player->AddClip(clip, "fallen");
    player->ShowPose("fallen", 0);
    EXPECT_NEAR(Place(robot, "Robot L Hand").y, 0.16, 0.05) << height;
  }
}

TEST_F(RobotClips, APoseDoesNotTakeTheRobotBack) {
  const auto clip = Read(R"(
poses robots/animation/robot
length 20
0 guard
5 struck out
20 guard
0 - travel 0 0 0
10 - lin travel 0 0 -1
)");
  EXPECT_FLOAT_EQ(clip->nodes[0].positions.At(5).z, -0.5f - 0.16f) << "on its way, and bent back by the blow";
  EXPECT_FLOAT_EQ(clip->nodes[0].positions.At(20).z, -1);
}

TEST_F(RobotClips, AVariantIsOneLine) {
  const auto cross = LoadAsset<ClipHolder>("robots/animation/action/robot@rightpunch")->Find("rightpunch");
  const auto other = Read("like robots/animation/action/robot@rightpunch mirrored 50%\nevent 3 Hum");
  ASSERT_TRUE(cross);
  EXPECT_EQ(other->frames, 2 * cross->frames);
  EXPECT_EQ(other->Events().front().time, 3 / 30.0f);
  Object* robot = MakeRobot({});
  auto* player = robot->Get<ClipPlayer>();
  player->AddClip(cross);
  player->AddClip(other);
  player->ShowPose("rightpunch", 10 / 30.0f);
  const glm::vec3 right = Place(robot, "Robot R Hand");
  const glm::vec3 head = Place(robot, "Robot Head");
  player->ShowPose("test", 20 / 30.0f);
  EXPECT_LT(glm::distance(Place(robot, "Robot L Hand"), right * glm::vec3(-1, 1, 1)), 2e-3);
  EXPECT_LT(glm::distance(Place(robot, "Robot Head"), head * glm::vec3(-1, 1, 1)), 2e-3);
}

/// The fight asks for these by name. What loops must come round without a jump, and a reaction lasts long enough for
/// the damage to drain.
TEST_F(RobotClips, AllCommonOnesAreThere) {
  struct Set {
    const char* folder;
    bool loop;
    const char* names;
  };
  const Set sets[] = {
      {"robots/animation/basic/robot@", true,
       "stance forward leftforwardfar rightforwardfar backward forwardblock backwardblock weakstance upperblock"},
      {"robots/animation/basic/robot@", false,
       "dashforward dashbackward dodgeleft dodgeright getup falldown corpse getin getoutchest getoutback getout "
       "leftpunchblockreaction rightpunchblockreaction leftuppercutblockreaction righthookblockreaction "
       "lowerlefthookblockreaction rightlowercutblockreaction doubleuppercutblockreaction "
       "aggressiverightpunchblockreaction powerfulrighthookblockreaction"},
      {"robots/animation/action/robot@", false,
       "leftpunch rightpunch leftuppercut righthook lowerlefthook rightlowercut doubleuppercut aggressiverightpunch "
       "powerfulrighthook powerfulturbo"},
      {"robots/animation/reaction/robot@", false,
       "leftpunchreaction rightpunchreaction leftuppercutreaction righthookreaction lowerlefthookreaction "
       "rightlowercutreaction doubleuppercutreaction aggressiverightpunchreaction powerfulrighthookreaction "
       "powerfulturboreaction knockdown"},
      {"robots_ab/vantor/animation/taunt/robot@", false, "infighttaunt"},
  };
  int count = 0;
  for (const Set& set : sets) {
    std::istringstream names(set.names);
    for (std::string name; names >> name; ++count) {
      SCOPED_TRACE(name);
      const auto holder = LoadAsset<ClipHolder>(set.folder + name);
      ASSERT_TRUE(holder);
      const auto clip = holder->Find(name);
      ASSERT_TRUE(clip);
      EXPECT_EQ(clip->loops, set.loop);
      EXPECT_GE(clip->Length(), name.ends_with("reaction") ? 0.4f : 0.5f);
      for (const Clip::Node& node : clip->nodes) {
        if (set.loop)
          EXPECT_GT(std::abs(glm::dot(node.rotations.front(), node.rotations.back())), 0.9999f) << node.path;
      }
    }
  }
  EXPECT_EQ(count, 51);
}

}  // namespace
