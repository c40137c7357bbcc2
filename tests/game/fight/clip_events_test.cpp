#include "engine/core/clock.h"
#include "engine/physics/rigid_body.h"
#include "engine/scene/template.h"
#include "game/effects/blows/destroy_this_timed.h"
#include "game/fight/clip_events/animation_events.h"
#include "game/fight/clip_events/event_rows.h"
#include "game/fight/clip_events/rip_off_events.h"
#include "game/fight/clip_events/slow_motion_events.h"
#include "tests/game/fight/ring_test.h"

namespace {

class ClipEventsTest : public RingTest {
 protected:
  ~ClipEventsTest() override { Time::SetScale(1); }
  static const std::vector<ClipEvent>& EventsOf(const Robot& robot, CharacterState state) {
    return robot.clips->State(NameOf(state))->GetClip()->Events();
  }
  AnimationEvents* events = player.object->Add<AnimationEvents>();
  SlowMotionEvents* slowMotion = player.object->Get<SlowMotionEvents>();
};

TEST_F(ClipEventsTest, LinesBelongToStatesByTheirNumber) {
  const std::vector<EventRow> rows = ReadEventRows("data/anim_events/animevents");
  ASSERT_EQ(rows.size(), static_cast<size_t>(Last));
  for (size_t i = 0; i < rows.size(); ++i) EXPECT_EQ(rows[i].name, NameOf(static_cast<CharacterState>(i)));

  player.clips->State("InfightTaunt")->GetClip()->AddEvent({0, "Own"});
  events->CreateAnimationEventCommonMoves();
  events->CreateAnimationEventCommonMoves();
  EXPECT_EQ(EventsOf(player, LeftPunchReaction), rows[static_cast<size_t>(LeftPunchReaction)].events) << "once";
  EXPECT_EQ(EventsOf(player, InfightTaunt).size(), 1u) << "keeps what it has";
}

TEST_F(ClipEventsTest, RobotsHaveTheEventsOfTheirOwnClips) {
  player.machine->Move(Win).animName = "hestor_win";
  player.clips->RenameClip("Win", "hestor_win");
  events->CreateAnimationEventsUniqueMoves();
  EXPECT_FALSE(player.clips->State("hestor_win")->GetClip()->Events().empty());
  EXPECT_TRUE(EventsOf(player, Intro).empty());
}

TEST_F(ClipEventsTest, TundrelsHeavyMovesHaveEventsOfTheirOwn) {
  const auto model = [](const char* name) {
    return RobotConfig::Make(std::make_shared<RobotInfo>(name), "byor_arena", eGameAnimationCategoryMode::NONE);
  };
  player.machine->robotConfiguration = model("pellor");
  events->CreateAnimationEventCommonMoves();
  const std::vector<ClipEvent> common = EventsOf(player, AggressiveRightPunch);
  player.machine->robotConfiguration = model("tundrel");
  events->CreateAnimationEventCommonMoves();
  EXPECT_NE(EventsOf(player, AggressiveRightPunch), common);
  EXPECT_EQ(EventsOf(player, AggressiveRightPunch).front().operation, "FallImpactDust") << "it lands on its knuckles";
}

/// What a table asks for is there, and every finisher tears something off.
TEST_F(ClipEventsTest, TablesAskForWhatThereIs) {
  std::set<std::string> torn;
  for (const char* table : {"animevents", "unique_animevents", "unique_heavy_moves_animevents"}) {
    for (const EventRow& row : ReadEventRows(std::string("data/anim_events/") + table)) {
      for (const ClipEvent& event : row.events) {
        if (event.operation.starts_with("RipOff")) torn.insert(row.name);
        if (event.operation.starts_with("RipOff") || event.operation.find("SlowMotion") != std::string::npos) continue;
        EXPECT_TRUE(player.object->Call(event.operation, event.argument)) << row.name << ": " << event.operation;
      }
    }
  }
  for (const EventRow& row : ReadEventRows("data/anim_frame/unique_framedata")) {
    if (row.name.ends_with("_ripoffreaction")) EXPECT_TRUE(torn.contains(row.name)) << row.name;
  }
}

TEST_F(ClipEventsTest, SlowMotionAlwaysEndsAtTheUsualSpeed) {
  slowMotion->FadeInToSlowMotion();
  Run(27);
  EXPECT_GT(Time::Scale(), 0.1f);
  Run(1);
  EXPECT_EQ(Time::Scale(), 0.1f);
  slowMotion->SlowMotionEffectFor(2);
  Run(59);
  EXPECT_EQ(Time::Scale(), 0.1f) << "two real seconds";
  Run(2);
  EXPECT_EQ(Time::Scale(), 1);

  slowMotion->FadeInToSlowMotion();
  Run(5);
  GameStateMachine::SetState(GameState::GamePaused);
  Run(40);
  EXPECT_EQ(Time::Scale(), 0) << "a pause stays a pause";
  GameStateMachine::SetState(GameState::Fight_With_AI);
  Run(5);
  EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(ClipEventsTest, ModsShowOnBothHandsAndAbilitiesOnTheBody) {
  MakeFromTemplate("robots_ab/razuvad/fbx/razuvad", player.object);
  player.object->Call("InitSparkingEffectPartsOfReactant");
  events->SpawnAbiltyVfx(SparkingPartReactant::RightHand, 7, eMods::INCREASE_LP_DMG);
  const auto timers = player.object->GetAllBelow<DestroyThisTimed>();
  ASSERT_EQ(timers.size(), 2u);
  for (const DestroyThisTimed* timer : timers) EXPECT_EQ(timer->destroyTime, 7);

  const Object* fire = events->SpawnAbiltyVfx(eRobotAbility::Combust, -1);
  ASSERT_TRUE(fire);
  EXPECT_EQ(fire->Parent()->Name(), "Robot Spine2");
  EXPECT_GT(fire->Get<DestroyThisTimed>()->destroyTime, 0) << "ends in its own time";
  EXPECT_FALSE(events->SpawnAbiltyVfx(eRobotAbility::ShatterShock, 3));
}

/// Such robots are still to come; razuvad is as all others.
TEST_F(ClipEventsTest, SomeRulesAreForSingleRobots) {
  const auto tearHeadOff = [this] { player.object->Get<RipOffEvents>()->TestRipOff(eRipOff::Head); };
  const std::tuple<const char*, const char*, std::function<bool(const Object& body)>> kRules[] = {
      {"sting", "keeps its head",
       [&](const Object& body) {
         tearHeadOff();
         return body.FindDescendant("Robot Neck")->IsActive();
       }},
      {"ostrel", "has a neck that nothing touches",
       [&](const Object&) {
         tearHeadOff();
         return !FindObject("Ripped Neck")->FindDescendant("Neck")->Get<BoxCollider>();
       }},
      {"crusher", "comes as near to its victim as it likes",
       [&](const Object&) {
         player.machine->PerformSpecialMove(SpecialMove1);
         const bool isThin = opponent.capsule->radius == 0;
         Run(80);
         return isThin;
       }},
  };
  for (const auto& [robot, rule, holds] : kRules) {
    for (const std::string name : {robot, "razuvad"}) {
      player.object->SetName("Player_" + name);
      player.machine->robotConfiguration->Robot_Name = name;
      Object* body = MakeFromTemplate("robots_ab/razuvad/fbx/razuvad", player.object);
      EXPECT_EQ(holds(*body), name == robot) << name << " " << rule;
      body->DestroyNow();
      if (Object* torn = FindObject("Ripped Neck")) torn->DestroyNow();
    }
  }
}

TEST_F(ClipEventsTest, RobotsOfTheLowestLeagueTauntWhomTheyKnockDown) {
  const auto answer = [this](eLeague league, CharacterState state, float health = 100) {
    opponent.machine->robotConfiguration->m_objRobotInfo->SetOverriddenAPS({100, 80, 0}, static_cast<int>(league));
    opponent.machine->SetState(state);
    opponent.health->SetCurrentHealth(health);
    player.object->Call("PlayTauntAnimOfOpp");
    return opponent.State();
  };
  EXPECT_EQ(answer(eLeague::SILVER, Stance), Stance);
  EXPECT_EQ(answer(eLeague::BRONZE, Stance), InfightTaunt);
  EXPECT_EQ(answer(eLeague::BRONZE, GetOut), GetOut) << "a team-mate takes over";
  EXPECT_EQ(answer(eLeague::BRONZE, WeakStance, 0), WeakStance) << "it is beaten itself";
}

TEST_F(ClipEventsTest, LampsBurnAgainAfterTheClip) {
  auto* lamps = player.object->ChildAt(0)->Add<ClipPlayer>();
  player.machine->robotConfiguration->LightAnimNames = {{"Light_On", "on"}, {"Light_Off", "off"}};
  for (const char* name : {"on", "off"}) lamps->AddClip(std::make_shared<Clip>(), name);
  player.machine->SetState(SpecialMove1);
  player.object->Call("SwitchOffLights");
  EXPECT_TRUE(lamps->IsPlaying("off"));
  player.machine->SetState(Stance);
  EXPECT_TRUE(lamps->IsPlaying("on"));
}

TEST_F(ClipEventsTest, LimbsFallInOnePiece) {
  Object* body = MakeFromTemplate("robots_ab/razuvad/fbx/razuvad", player.object);
  const auto tear = [this](eRipOff part, const char* name) {
    player.object->Get<RipOffEvents>()->TestRipOff(part);
    const Object* torn = FindObject(name);
    if (!torn) return std::pair<size_t, size_t>();
    return std::pair(torn->GetAllBelow<RigidBody>().size(), torn->GetAllBelow<CharacterJoint>().size());
  };
  player.machine->robotConfiguration->Robot_Name = "kordath";
  EXPECT_EQ(tear(eRipOff::LeftHand, "Ripped Left Arm"), std::pair(0ul, 0ul)) << "champions stay whole";
  player.machine->robotConfiguration->Robot_Name = "razuvad";
  EXPECT_EQ(tear(eRipOff::LeftHand, "Ripped Left Arm"), std::pair(4ul, 3ul));
  EXPECT_FALSE(body->FindDescendant("Robot L Clavicle")->IsActive());
  EXPECT_EQ(tear(eRipOff::RightLeg, "Ripped Right Leg"), std::pair(4ul, 2ul)) << "the toes come loose";
}

}  // namespace
