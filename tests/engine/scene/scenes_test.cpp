/*
 * Writes scene files into a content pack, loads them and checks the objects, fields, references
 * and errors that come out. Stop, Lift and Guard are sample types whose Describe ties names in the
 * file to fields; Guard also records what it finds when it is created. A load only takes effect in
 * the next frame, so the fixture's Load runs one, while the last test calls Scenes::Load and Frame
 * itself to look between them.
 */
#include "engine/scene/scenes.h"

#include <gtest/gtest.h>

#include "engine/core/layers.h"
#include "engine/core/log.h"
#include "engine/core/members.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/scene/template.h"
#include "tests/engine/content/content_pack.h"

namespace {

struct Stop {
  float time = 0;
  Ref<Object> place;
  void Describe(Members& m) { m("time", time)("place", place); }
};

class Lift : public Component {
 public:
  float speed = 1;
  glm::vec3 color{0};
  std::vector<Stop> stops;
  std::vector<Ref<Lift>> others;
  std::map<int, std::string> floors;
  void Describe(Members& m) override {
    m("speed", speed)("color", color)("stops", stops)("others", others)("floors", floors);
  }
};
const RegisterComponent<Lift> s_lift;

/// Looks around when it is created.
class Guard : public Component {
 public:
  // Static, so each Guard with a lift overwrites it and the test reads what the last one saw.
  static inline std::string seen;
  Ref<Lift> lift;
  std::string text;
  void Describe(Members& m) override { m("lift", lift)("text", text); }
  void Created() override {
    if (lift) seen = fmt::format("{} {} {}", lift->speed, FindObject("Last") != nullptr, Scenes::CurrentName());
  }
};
const RegisterComponent<Guard> s_guard;

class SceneFiles : public testing::Test {
 protected:
  SceneFiles() {
    AddLogReader([this](LogLevel level, std::string_view line) {
      // Only errors are gathered, in the order they are logged, which lets a test compare the
      // whole text at once.
      if (level == LogLevel::Error) errors += std::string(line) + "\n";
    });
  }
  void Load(const std::string& text) {
    pack.Write("scenes/" + std::to_string(++m_count) + ".xml", text);
    Scenes::Load(std::to_string(m_count));
    Frame();
  }
  static void Frame() { World::Get().RunFrame(1.0 / 30); }
  ContentPack pack;
  std::string errors;

 private:
  int m_count = 0;
};

TEST_F(SceneFiles, ComeToLifeWhole) {
  Load(R"(<Scene>
    <Guard name="Door" lift="Hall/Lift" position="1 2 3" layer="Ring" tag="way" Lift.speed="4">Who goes there?</Guard>
    <Object name="Hall" rotation="0 90 0">
      <Lift name="Lift" speed="2.5" color="1 .5 0" others="Door, Last" Guard="" Guard.lift="Last" Guard.enabled="false">
        <stops time="1" place="Door"/>
        <stops time="2" place="Last"/>
      </Lift>
    </Object>
    <Lift name="Last" active="true"/>
  </Scene>)");
  EXPECT_EQ(errors, "");
  // The Guard on Lift wrote this last: its lift is Last, whose speed is the default 1, while
  // Door's Guard would have given 2.5. Last stands at the end of the file and is found already, so
  // all objects exist before Created runs, and it runs for a disabled component too.
  EXPECT_EQ(Guard::seen, "1 true 1");
  Object* door = FindObject("Door");
  ASSERT_TRUE(door);
  EXPECT_EQ(door->LocalPosition(), glm::vec3(1, 2, 3));
  EXPECT_EQ(door->Layer(), Layers::Of("Ring"));
  EXPECT_EQ(door->Tag(), "way");
  EXPECT_EQ(door->Get<Guard>()->text, "Who goes there?");
  EXPECT_EQ(door->Get<Lift>()->speed, 4);
  Lift* lift = FindObject("Lift")->Get<Lift>();
  EXPECT_EQ(door->Get<Guard>()->lift, lift);
  EXPECT_EQ(lift->color, glm::vec3(1, 0.5f, 0));
  ASSERT_EQ(lift->others.size(), 2u);
  // Door is written as a Guard, but its attribute Lift.speed gave it a Lift as well, and that is
  // what this reference holds.
  EXPECT_EQ(lift->others[0]->object, door);
  ASSERT_EQ(lift->stops.size(), 2u);
  EXPECT_EQ(lift->stops[1].time, 2);
  EXPECT_EQ(lift->stops[0].place, door);
  EXPECT_FALSE(lift->object->Get<Guard>()->IsEnabled());
}

TEST_F(SceneFiles, FaultsCostOnlyThemselves) {
  Load(
      "<Scene>\n<Lift speed='fast' sped='1'/>\n<Lfit name='Typo'>\n<Guard name='Below' lift='Nowhere'/></Lfit>\n"
      "<Include from='props/none'/><Lift name='Good' speed='3'><floors key='top' text='Roof'/>\n"
      "<floors key='2' text='Ring'/></Lift>\n<Lift></Scene>");
  EXPECT_EQ(errors,
            "scenes/1.xml:7: Start-end tags mismatch\n"
            "scenes/1.xml:3: there is no component Lfit\n"
            "scenes/1.xml:5: props/none: there is no such file\n"
            "scenes/1.xml:2: \"fast\" does not fit Lift.speed\n"
            "scenes/1.xml:2: Lift has no field sped\n"
            "scenes/1.xml:4: Guard.lift: the file has no object \"Nowhere\", or it lacks the component\n"
            "scenes/1.xml:5: floors can't have the key \"top\"\n");
  // The element around it has an unknown name, yet its child is still made.
  EXPECT_TRUE(FindObject("Below"));
  const auto* good = FindObject("Good")->Get<Lift>();
  EXPECT_EQ(good->speed, 3);
  EXPECT_EQ(good->floors, (std::map<int, std::string>{{2, "Ring"}}));
}

TEST_F(SceneFiles, TemplatesTakeArguments) {
  pack.Write("props/lamp.xml", "<Lift speed='{speed}' Guard.text='{0} of {size}'><Object name='Bulb'/></Lift>");
  pack.Write("props/loop.xml", "<Include from='props/loop'/>");
  Load(R"(<Scene>
    <Include from="props/lamp" name="A" speed="3" size="L"><Object name="Shade"/></Include>
    <Include from="props/lamp" name="B" color="1 1 1"/>
    <Include from="props/loop"/></Scene>)");
  EXPECT_EQ(errors, "props/loop.xml:1: props/loop: it includes itself\n");
  Object* a = FindObject("A");
  ASSERT_TRUE(a && FindObject("B"));
  EXPECT_EQ(a->Get<Lift>()->speed, 3);
  // {size} is an argument of the include and is filled in; {0} is none, so it stays as written.
  EXPECT_EQ(a->Get<Guard>()->text, "{0} of L");
  // Children written inside the include come after the template's own, so Bulb is child 0 and
  // Shade child 1.
  EXPECT_EQ(a->ChildAt(1)->Name(), "Shade");
  EXPECT_EQ(FindObject("B")->Get<Lift>()->speed, 1) << "the field's own default";

  Object* copy = MakeFromTemplate("Props/Lamp", a);
  ASSERT_TRUE(copy);
  // The template's root has no name, so it is called after its component. The path is found
  // although its case differs from the file's.
  EXPECT_EQ(copy->Name(), "Lift(Clone)");
  EXPECT_EQ(copy->Parent(), a);
  EXPECT_FALSE(MakeFromTemplate("props/none"));
}

TEST_F(SceneFiles, TakeEachOthersPlace) {
  pack.Write("scenes/Menu.xml", "<Scene><Object name='menu'/></Scene>");
  pack.Write("scenes/Fight.xml", "<Scene><Object name='fight'/></Scene>");
  pack.Write("scenes/Lights.xml", "<Scene><Object name='lights'/></Scene>");
  Object::Make("kept")->MakePersistent();
  Object::Make("old");
  Scenes::Load("fight");
  // Both plain loads wait for the frame and the later one wins: fight is nowhere to be seen
  // afterwards. The additive load joins menu instead of replacing it and leaves CurrentName alone.
  Scenes::Load("menu");
  Scenes::LoadAdditive("lights");
  EXPECT_TRUE(FindObject("old")) << "the caller's remaining lines run in the old scene";
  Frame();
  EXPECT_TRUE(FindObject("menu") && FindObject("lights") && FindObject("kept"));
  EXPECT_FALSE(FindObject("old") || FindObject("fight"));
  EXPECT_EQ(Scenes::CurrentName(), "Menu");

  // With true the scene is only prepared. Even a further frame after IsReady leaves menu standing,
  // and the change comes in the frame after Release.
  auto held = Scenes::Load("fight", true);
  while (!held->IsReady()) Frame();
  Frame();
  EXPECT_FALSE(held->IsDone());
  EXPECT_TRUE(FindObject("menu"));
  held->Release();
  Frame();
  EXPECT_TRUE(held->IsDone() && FindObject("fight") && !FindObject("menu"));

  auto missing = Scenes::Load("nowhere");
  Frame();
  EXPECT_TRUE(missing->IsDone()) << "nobody waits for ever";
  EXPECT_TRUE(FindObject("fight"));
  EXPECT_EQ(errors, "there is no scene nowhere\n");
}

}  // namespace
