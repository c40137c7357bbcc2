#include "engine/animation/clip_player.h"

#include <gtest/gtest.h>

#include "engine/core/angles.h"
#include "engine/core/clock.h"
#include "engine/core/world.h"

namespace {

/// Notes what a clip's events call.
class Listener : public Component {
 public:
  void Hear(std::string text) { heard += text; }
  std::string heard;
};
const auto s_listener = RegisterComponent<Listener>().Operation("Hear", &Listener::Hear);

/// Turns the node "arm" evenly from 0 to `degrees` and moves it 1 m forward, with an event at the start, at frame 3 and
/// at the very end.
std::shared_ptr<Clip> MakeClip(std::string name, int frames, bool loops, float degrees) {
  auto clip = std::make_shared<Clip>();
  clip->name = std::move(name);
  clip->frames = frames;
  clip->loops = loops;
  clip->nodes.push_back({"no such node", {glm::vec3(1)}, {}, {}});
  Clip::Node& arm = clip->nodes.emplace_back();
  arm.path = "arm";
  for (int i = 0; i <= frames; ++i) {
    const float part = static_cast<float>(i) / static_cast<float>(frames);
    arm.rotations.push_back(FromAngles({0, degrees * part, 0}));
    arm.positions.push_back({0, 0, part});
  }
  for (const auto& [frame, text] : {std::pair(0, "a"), {3, "b"}, {frames, "z"}}) {
    clip->AddEvent({static_cast<float>(frame) / 30, "Hear", std::string(text)});
  }
  return clip;
}

struct ClipPlayerTest : testing::Test {
  Object* robot = Object::Make("robot");
  Object* arm = Object::Make("arm", robot);
  Listener* listener = robot->Add<Listener>();
  ClipPlayer* player = robot->Add<ClipPlayer>();
  ClipState* punch = player->AddClip(MakeClip("punch", 10, false, 90));
  ClipState* walk = player->AddClip(MakeClip("walk", 10, true, 30));

  void Frames(int count) {
    for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
  }
  float Turn() const { return arm->LocalAngles().y; }
  std::string TakeHeard() { return std::exchange(listener->heard, {}); }
};

TEST_F(ClipPlayerTest, TimeAndEvents) {
  struct Case {
    const char* what;
    const char* clip;
    float speed;
    int frames;  // after the first one, which shows the clip's beginning
    float time;
    bool plays;
    const char* heard;
  };
  const Case cases[] = {
      {"a clip begins at its first frame", "punch", 1, 0, 0, true, "a"},
      {"its times are exactly those of the tables", "punch", 1, 3, 3 / 30.0f, true, "ab"},
      {"the last event comes with the end", "punch", 1, 10, 10 / 30.0f, false, "abz"},
      {"a finished clip's time stays", "punch", 1, 25, 10 / 30.0f, false, "abz"},
      {"twice as fast", "punch", 2, 4, 8 / 30.0f, true, "ab"},
      {"a standing clip fires nothing", "punch", 0, 20, 0, true, "a"},
      {"a loop's time grows, and each round has all events", "walk", 1, 23, 23 / 30.0f, true, "abzabzab"},
      {"also when a frame is longer than a round", "walk", 25, 1, 25 / 30.0f, true, "abzabzab"},
  };
  for (const Case& test : cases) {
    SCOPED_TRACE(test.what);
    player->Stop();
    ClipState* state = player->Play(test.clip);
    state->speed = test.speed;
    Frames(1 + test.frames);
    EXPECT_EQ(state->Time(), test.time);
    EXPECT_EQ(player->IsPlaying(test.clip), test.plays);
    EXPECT_EQ(player->IsPlaying(), test.plays);
    EXPECT_EQ(TakeHeard(), test.heard);
  }
}

TEST_F(ClipPlayerTest, TimeStandsAndSkipsInSilence) {
  player->Play("punch");
  Frames(2);
  Time::SetScale(0);
  Frames(5);
  EXPECT_EQ(punch->Time(), 1 / 30.0f);
  Time::SetScale(1);
  punch->SetNormalizedTime(0.5f);
  Frames(1);
  EXPECT_EQ(TakeHeard(), "a") << "nobody passed frame 3";
  EXPECT_EQ(punch->Time(), 6 / 30.0f);
}

TEST_F(ClipPlayerTest, BeginsAfreshBesideItself) {
  player->Play("punch")->speed = 2;
  Frames(3);
  TakeHeard();
  EXPECT_EQ(player->CrossFade("punch", 0.1f)->Time(), 4 / 30.0f) << "what plays goes on";
  ClipState* again = player->CrossFadeAfresh("punch", 0.1f);
  EXPECT_EQ(again->Time(), 0);
  EXPECT_EQ(again->speed, 2);
  Frames(1);
  EXPECT_NEAR(Turn(), 54 * 2 / 3.0f, 1) << "two thirds are still the old movement, which is at frame 6";
  Frames(5);
  EXPECT_EQ(again->Time(), 10 / 30.0f);
  EXPECT_FALSE(player->IsPlaying("punch"));
  EXPECT_EQ(TakeHeard(), "abz") << "the old movement was broken off and says no more";
  again = player->CrossFade("punch", 0.1f);
  Frames(1);
  EXPECT_NEAR(Turn(), 60, 1) << "after its end too, from the last frame";
}

TEST_F(ClipPlayerTest, BlendsByWeightAndLayer) {
  walk->wrap = ClipWrap::Once;  // the end of a loop is its beginning
  for (ClipState* state : {punch, walk}) {
    state->enabled = true;
    state->SetNormalizedTime(1);  // 90 and 30 degrees
  }
  struct Case {
    float punchWeight, walkWeight;
    int walkLayer;
    ClipBlend walkBlend;
    float degrees, forward;
  };
  const Case cases[] = {
      {1, 0, 0, ClipBlend::Normal, 90, 1},       {0.5f, 0.5f, 0, ClipBlend::Normal, 60, 1},
      {0.7f, 0.7f, 0, ClipBlend::Normal, 60, 1}, {1, 0.5f, 1, ClipBlend::Normal, 60, 1},
      {1, 1, 1, ClipBlend::Normal, 30, 1},       {1, 0.5f, 0, ClipBlend::Additive, 105, 1.5f},
      {0, 1, 0, ClipBlend::Additive, 30, 1},     {0, 1, 0, ClipBlend::Additive, 30, 1},
  };
  for (const Case& test : cases) {
    punch->weight = test.punchWeight;
    walk->weight = test.walkWeight;
    walk->layer = test.walkLayer;
    walk->blend = test.walkBlend;
    player->Sample();
    EXPECT_NEAR(Turn(), test.degrees, 0.1) << test.punchWeight << " and " << test.walkWeight;
    EXPECT_NEAR(arm->LocalPosition().z, test.forward, 1e-3);
  }
  EXPECT_EQ(TakeHeard(), "");
}

TEST_F(ClipPlayerTest, ClipsAreSharedButNotWhatARobotDoesWithThem) {
  auto* other = Object::Make("other");
  Object* otherArm = Object::Make("arm", other);
  auto* otherPlayer = other->Add<ClipPlayer>();
  otherPlayer->SetDefaultClip(punch->GetClip());
  punch->RemovePositionKeys("arm");
  EXPECT_FALSE(punch->GetClip()->AddEvent({0, "Hear", std::string("a")}));
  punch->GetClip()->SetEvents({{0, "Hear", std::string("new")}});
  player->Play("punch");
  Frames(6);
  EXPECT_EQ(TakeHeard(), "new");
  EXPECT_EQ(arm->LocalPosition().z, 0);
  EXPECT_NEAR(otherArm->LocalPosition().z, 0.5, 1e-3) << "the default clip plays by itself";
  EXPECT_TRUE(player->RenameClip("punch", "blow"));
  EXPECT_TRUE(player->IsPlaying("blow"));
  player->RemoveClip("blow");
  EXPECT_EQ(player->Play("blow"), nullptr);
  EXPECT_TRUE(player->ShowPose("walk", 5 / 30.0f));
  EXPECT_NEAR(Turn(), 15, 0.1);
}

/// The travel of a walking robot as the fight measures it: every state is posed alone, at two moments, and put back.
TEST_F(ClipPlayerTest, StatesCanBePosedAndRestoredInsideAFrame) {
  player->Play("walk");
  float travel = 0;
  for (int i = 0; i < 26; ++i) {
    Frames(1);
    const float now = walk->NormalizedTime();
    walk->SetTime(walk->Time() - walk->Step());
    const float before = walk->NormalizedTime();
    player->Sample();
    const float from = arm->LocalPosition().z;
    walk->SetNormalizedTime(now);
    player->Sample();
    travel += arm->LocalPosition().z - from + std::floor(now) - std::floor(before);
  }
  EXPECT_NEAR(travel, 2.5, 1e-3);
  EXPECT_EQ(TakeHeard(), "abzabzab");
}

}  // namespace
