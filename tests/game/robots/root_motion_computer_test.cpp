/*
 * Checks that the way a clip carries the body is taken out of the pose and handed to the robot.
 * Clips with evenly spaced keys are built by hand and played frame by frame at 30 frames a second.
 * The computer reports each frame's way in deltaPosition() and moves the robot only while
 * applyMotion is set. Run() adds up these ways and makes sure that the body itself stays put, so
 * each test can compare one sum or one final place with a value worked out by hand.
 */
#include "game/robots/model/root_motion_computer.h"

#include <gtest/gtest.h>

#include "engine/animation/clip_player.h"
#include "engine/core/world.h"
#include "game/state/globals.h"

namespace {

/// A robot at (5, 0, 5) whose clips carry its body forward, or to its right, at an even speed.
class RootMotionTest : public testing::Test {
 protected:
  RootMotionTest() {
    robot->SetPosition({5, 0, 5});
    robot->SetAngles({0, 90, 0});  // its own directions count
  }
  // One key more than there are frames, so the last key lies exactly at the full way. The height
  // of 1.3 is constant and must survive, since only the way along the ground is taken out.
  ClipState* AddClip(const char* name, int frames, bool loops, glm::vec3 way) {
    auto clip = std::make_shared<Clip>();
    clip->name = name;
    clip->frames = frames;
    clip->loops = loops;
    Clip::Node& node = clip->nodes.emplace_back();
    node.path = "Robot";
    for (int i = 0; i <= frames; ++i) {
      node.positions.push_back(way * (static_cast<float>(i) / static_cast<float>(frames)) + glm::vec3(0, 1.3f, 0));
    }
    return player->AddClip(clip);
  }
  /// The sum of all ways in so many frames, in which the body must stay over the robot.
  glm::vec3 Run(int frames) {
    glm::vec3 way{0};
    for (int i = 0; i < frames; ++i) {
      World::Get().RunFrame(1.0 / 30);
      way += computer->deltaPosition();
      EXPECT_LT(glm::distance(body->LocalPosition(), glm::vec3(0, 1.3f, 0)), 1e-5f) << "frame " << i;
    }
    return way;
  }

  Object* robot = Object::Make("robot");
  Object* body = Object::Make("Robot", robot);
  ClipPlayer* player = robot->Add<ClipPlayer>();
  RootMotionComputer* computer = robot->Add<RootMotionComputer>();
};

testing::AssertionResult IsAt(const glm::vec3& place, float x, float z) {
  if (glm::distance(place, {x, 0, z}) < 1e-4f) return testing::AssertionSuccess();
  return testing::AssertionFailure() << place.x << " " << place.y << " " << place.z;
}

TEST_F(RootMotionTest, LoopsGoOnAndWhatEndsStops) {
  ClipState* walk = AddClip("walk", 10, true, {0, 0, 1});
  AddClip("dash", 10, false, {0, 0, 2});
  player->Play("walk");
  // The first frame after Play() only sets the starting point and yields no way, so it is run
  // apart from the frames that count.
  Run(1);
  // 25 frames of a clip that covers 1 in 10 frames: two full rounds and a half, with no jump back
  // at the seams.
  EXPECT_TRUE(IsAt(Run(25), 0, 2.5f));
  walk->speed = 0.93f;  // the end lies between two frames
  EXPECT_TRUE(IsAt(Run(100), 0, 9.3f));
  walk->speed = -1;
  EXPECT_TRUE(IsAt(Run(25), 0, -2.5f));

  player->Play("dash");
  EXPECT_TRUE(IsAt(Run(1), 0, 0));
  // The clip ends after 10 frames, so the other 30 add nothing to its 2.
  EXPECT_TRUE(IsAt(Run(40), 0, 2));
  // The ways have been reported but not applied, so the robot has not moved yet.
  EXPECT_TRUE(IsAt(robot->Position(), 5, 5));
  computer->applyMotion = true;
  player->CrossFadeAfresh("dash", 0);
  Run(40);
  // The robot is turned by 90 degrees, so 2 forward takes it along x from 5 to 7.
  EXPECT_TRUE(IsAt(robot->Position(), 7, 5));
}

TEST_F(RootMotionTest, TurnsLeadAround) {
  ClipState* bend = AddClip("bend", 10, true, {0, 0, 1});
  auto& turns = std::const_pointer_cast<Clip>(bend->GetClip())->nodes.front().rotations;
  // Nine degrees a frame, which makes a quarter turn per round.
  for (int i = 0; i <= 10; ++i) turns.push_back(glm::angleAxis(glm::radians(9.0f * i), glm::vec3(0, 1, 0)));
  computer->computationMode = RootMotionComputationMode::TranslationAndRotation;
  computer->applyMotion = true;
  player->Play("bend");
  // The robot looks along x at first: one round leads it to (6, 5) and turns it, the next to (6,
  // 4). Two more rounds close the square.
  Run(1 + 20);
  EXPECT_TRUE(IsAt(robot->Position(), 6, 4)) << "after two corners";
  EXPECT_NEAR(robot->Angles().y, 270, 0.1f) << "it looks back";
  Run(20);
  EXPECT_TRUE(IsAt(robot->Position(), 5, 5));
}

TEST_F(RootMotionTest, ClipsShareTheWayAsTheyShareThePose) {
  ClipState* forward = AddClip("forward", 10, true, {0, 0, 1});
  ClipState* right = AddClip("right", 10, true, {1, 0, 0});
  player->Play("forward");
  Run(1);
  // Enabled by hand instead of played, so that forward keeps running beside it.
  right->enabled = true;
  struct {
    const char* what;
    float forwardWeight, rightWeight;
    int rightLayer;
    ClipBlend rightBlend;
    float x, z;
  } const cases[] = {
      {"half each", 0.7f, 0.7f, 0, ClipBlend::Normal, 0.5f, 0.5f},
      {"a higher layer hides the lower", 1, 1, 1, ClipBlend::Normal, 1, 0},
      {"and leaves it the rest", 1, 0.25f, 1, ClipBlend::Normal, 0.25f, 0.75f},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(test.what);
    forward->weight = test.forwardWeight;
    right->weight = test.rightWeight;
    right->layer = test.rightLayer;
    right->blend = test.rightBlend;
    // Ten frames are one full round, so the sum is the blend of the two ways itself. Equal weights
    // of 0.7 in one layer are scaled to a half each.
    EXPECT_TRUE(IsAt(Run(10), test.x, test.z));
  }

  // In the middle of a fade from a clip to itself.
  player->Stop("right");
  forward->weight = 1;
  player->CrossFadeAfresh("forward", 1);
  // The fade takes 30 frames, so these 10 lie within it. The two copies must share one way: adding
  // them would give more than 1, and losing one would give less than 0.9.
  const glm::vec3 way = Run(10);
  EXPECT_GT(way.z, 0.9f);
  EXPECT_LE(way.z, 1.0f);
}

TEST_F(RootMotionTest, FirstCatchesUpWithTheBodyAndWaitsForTeams) {
  AddClip("dash", 10, false, {0.5f, 0, 2})->speed = 1;
  player->Play("dash");
  computer->SetEnabled(false);
  // Run() cannot be used here, because the body does leave its place while the computer is
  // disabled.
  for (int i = 0; i < 6; ++i) World::Get().RunFrame(1.0 / 30);
  computer->SetEnabled(true);
  // The clip is six steps in by now, and the whole way so far comes at once: 6/10 of 0.5 and of 2.
  EXPECT_TRUE(IsAt(Run(1), 0.3f, 1.2f));

  Globals::isTagMode = true;
  const glm::vec3 last = computer->deltaPosition();
  World::Get().RunFrame(1.0 / 30);
  // In tag mode the computer pauses until the teams are loaded and leaves its last result
  // standing, while the clip runs on.
  EXPECT_EQ(computer->deltaPosition(), last);
  RootMotionComputer::IsTagTeamLoaded = [] { return true; };
  computer->computationMode = RootMotionComputationMode::ZTranslation;
  World::Get().RunFrame(1.0 / 30);
  // Only one frame's way is reported, not that of the paused frame as well. Sideways motion is not
  // taken in this mode, so x stays with the body.
  EXPECT_TRUE(IsAt(computer->deltaPosition(), 0, 0.2f));
  EXPECT_NEAR(body->LocalPosition().x, 0.4f, 1e-5f) << "the clip still moves it aside";
}

}  // namespace
