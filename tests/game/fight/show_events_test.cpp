#include "game/fight/clip_events/show_events.h"

#include "engine/animation/clip_player.h"
#include "engine/scene/template.h"
#include "game/fight/clip_events/animation_events.h"
#include "game/sound/sound_manager.h"
#include "game/state/globals.h"
#include "tests/game/fight/ring_test.h"

namespace {

class ShowEventsTest : public RingTest {
 protected:
  using Item = ShowEvents::Item;
  ShowEventsTest() {
    for (Robot* robot : {&player, &opponent}) {
      MakeFromTemplate("robots_ab/razuvad/fbx/razuvad", robot->object);
      robot->object->Add<AnimationEvents>();
    }
  }
  ~ShowEventsTest() override { Globals::gIsLDBuild = false; }

  /// Brings all there is during one clip.
  std::vector<Ref<Object>> BringAll(const Robot& robot);
};

std::vector<Ref<Object>> ShowEventsTest::BringAll(const Robot& robot) {
  std::vector<Ref<Object>> all;
  auto& events = robot.object->Need<AnimationEvents>();
  auto& show = robot.object->Need<ShowEvents>();
  const glm::vec3 hand = events.GetTransformForSparkEffect(SparkingPartReactant::LeftHand)->Position();
  for (const Item& item : ShowEvents::Items()) {
    if (!*item.name || item.more.beside != ShowEvents::Nowhere) continue;
    if (item.more.again == ShowEvents::Once) show.Bring({"", ShowEvents::Remove, "", "", {item.more.place}}, "");
    Object* thing = show.Bring(item, item.more.parts ? "2" : "LeftHand~2");
    const bool isLeftOut = Globals::gIsLDBuild && (item.placement == ShowEvents::Prop) == item.more.isOtherwise;
    EXPECT_EQ(thing == nullptr, isLeftOut) << item.event << " brings " << item.Path();
    if (!thing) continue;
    all.emplace_back(thing);
    if (item.more.then || item.more.parts) continue;
    const bool isAtHand = item.placement < ShowEvents::AtRobot && item.placement != ShowEvents::Spark;
    const glm::vec3 place = isAtHand ? hand : robot.object->Position();
    const float off = glm::distance(thing->Position(), place + robot.object->Rotation() * item.more.offset);
    EXPECT_LT(off, item.placement == ShowEvents::Spark ? 3 : 0.01f) << item.event;
  }
  return all;
}

TEST_F(ShowEventsTest, EverythingStandsInItsPlaceAndGoes) {
  for (const bool isWeakDevice : {false, true}) {
    Globals::gIsLDBuild = isWeakDevice;
    for (Robot* robot : {&player, &opponent}) {
      robot->machine->SetState(SpecialMove1);
      Run(1);
      const auto all = BringAll(*robot);
      robot->machine->SetState(Stance);
      Run(2);
      EXPECT_FALSE(robot->object->FindDescendant("heart")) << "what hangs on a robot goes at once";
      Run(4 * 30);
      for (Object* thing : all) EXPECT_FALSE(thing) << (thing ? thing->Name() : "") << " never burns out";
    }
  }
}

TEST_F(ShowEventsTest, PropsAreAsFarAsTheirRobot) {
  player.machine->SetState(SpecialMove1);
  ClipState* move = player.clips->State("SpecialMove1");
  move->speed = 0.5f;
  move->SetTime(0.2f);
  player.object->Call("PlayProp", std::string("zozav_win_rings"));
  player.object->Call("PlayProp", std::string("grimbolt_win_bolt"));
  player.object->Call("PlayProp", std::string("grimbolt_win_bolt"));
  EXPECT_FALSE(FindObject("Circle")) << "replaced";
  const Object* bolt = FindObject("Bolt");
  ASSERT_TRUE(bolt);
  const ClipState* flight = bolt->Parent()->Get<ClipPlayer>()->State("grimbolt_win_bolt_org");
  EXPECT_EQ(flight->Time(), move->Time());
  Run(5);
  EXPECT_EQ(flight->Time(), move->Time());
  const auto hasBolt = [](const Object* prop) { return prop->FindChild("Bolt"); };
  EXPECT_EQ(std::ranges::count_if(RootObjects(), hasBolt), 1);
  player.machine->SetState(Stance);
  Run(1);
  EXPECT_FALSE(FindObject("Bolt"));
}

TEST_F(ShowEventsTest, ThrownPropsLeaveTheHandAndComeBack) {
  player.machine->SetState(Win);
  player.object->Call("PlayGuiterWinAnim");
  const Object* guitar = FindObject("Guitar");
  ASSERT_TRUE(guitar);
  const Object* hand = player.object->FindDescendant("Robot R Hand");
  for (const auto& [frame, isHeld] : {std::pair(25, true), {60, false}, {90, true}}) {
    player.clips->State("Win")->SetTime(static_cast<float>(frame) / Clip::kFrameRate);
    player.object->Get<ShowEvents>()->LateUpdate();
    EXPECT_EQ(glm::distance(guitar->Position(), hand->Position()) < 0.7f, isHeld) << "at frame " << frame;
  }
}

/// Nobody waits for the events that would end these.
TEST_F(ShowEventsTest, ABrokenOffClipTakesAllAlong) {
  Object* chest = player.object->FindDescendant("Robot Spine2");
  const Object* guitar = Object::Make("Guitar_Ctrl", chest);
  for (const CharacterState move : {Intro, SpecialMove2}) {
    player.machine->SetState(move);
    for (const char* event : {"EnableZeroGFireEffect", "HideGuitar", "EnableHandFireEffect", "HideBlobShadow"}) {
      player.object->Call(event);
    }
    Run(1);
    EXPECT_FALSE(guitar->IsActive());
    ASSERT_TRUE(player.object->FindDescendant("Thurster(Clone)"));
    player.machine->SetState(Stance);
    player.object->SetActive(false);  // as the opening does
    Run(1);
    player.object->SetActive(true);
    EXPECT_TRUE(guitar->IsActive());
    EXPECT_FALSE(player.object->FindDescendant("Thurster(Clone)"));
  }
}

TEST_F(ShowEventsTest, RocketsFlyToWhereTheVictimWas) {
  Object::Make("Weapon", player.object->FindDescendant("Robot L Clavicle"));
  player.machine->robotConfiguration->L_Arm = player.object->FindDescendant("Robot L Clavicle");
  opponent.object->Call("RocketTargetPos", std::string("Head"));
  player.object->Call("ShootRocket", std::string("~1~10~Head"));
  const Object* rocket = FindObject("Rocket");
  ASSERT_TRUE(rocket);
  const Object* head = opponent.object->FindDescendant("Robot Head");
  const float before = glm::distance(rocket->Position(), head->Position());
  Run(3);
  EXPECT_LT(glm::distance(rocket->Position(), head->Position()), before - 0.5f);
  Run(40);
  EXPECT_FALSE(FindObject("Rocket"));
}

TEST_F(ShowEventsTest, BadTextsBringNothing) {
  const size_t before = RootObjects().size();
  for (const char* text : {"", "Nose~2", "Head", "Head~soon", "Head~-1"}) {
    player.object->Call("ExplosionEffect", std::string(text));
  }
  for (const char* text : {"", "~3", "~3~x~Head"}) player.object->Call("ShootRocket", std::string(text));
  EXPECT_EQ(RootObjects().size(), before);
}

}  // namespace
