#include "engine/ui/layout.h"

#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/scene/object_builder.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/skins.h"

namespace {

/// The objects of a layout text, in the scene.
Object* Show(std::string_view layout) {
  auto objects = BuildObjects({ReadSceneFile({"test.xml", std::string(layout)})->root});
  Object* root = objects.front().get();
  root->EnterScene(std::move(objects.front()));
  World::Get().RunFrame(1.0 / 30);
  return root;
}

/// "left top width height" from the upper left corner of the screen of 1280 x 720.
std::string BoxOf(const Object* root, std::string_view name) {
  const Widget* widget = root->FindDescendant(name)->Get<Widget>();
  const glm::vec2 corner = widget->ToScreen(widget->Size() * glm::vec2(-0.5f, 0.5f));
  return fmt::format("{:.0f} {:.0f} {:.0f} {:.0f}", corner.x, 720 - corner.y, widget->Size().x, widget->Size().y);
}

TEST(Layout, RowsColumnsGridsAndAnchors) {
  const Object* root = Show(R"(
    <screen Canvas="">
      <row name="row" at="right top 10 20" w="400" h="100" gap="10" pad="5">
        <box name="fixed" w="50" h="20"/> <box name="hidden" w="50" active="0"/> <box name="grown" grow="1"/>
        <box name="over" at="right bottom 3 4" w="10" h="10"/>
      </row>
      <column name="column" at="left bottom" gap="10" align="end"> <box w="50" h="20"/> <box name="small" w="10" h="20"/> </column>
      <grid name="grid" at="center middle 0 100" columns="2" gap="10" w="210">
        <box h="20"/> <box name="cell" h="40"/> <box name="last" h="10"/>
      </grid>
      <box name="filled" at="fill bottom 100 7" h="10"/>
    </screen>)");
  EXPECT_EQ(BoxOf(root, "fixed"), "875 60 50 20") << "in the middle of the row's height";
  EXPECT_EQ(BoxOf(root, "grown"), "935 25 330 90") << "the hidden one takes no room";
  EXPECT_EQ(BoxOf(root, "over"), "1257 106 10 10");
  EXPECT_EQ(BoxOf(root, "column"), "0 670 50 50");
  EXPECT_EQ(BoxOf(root, "small"), "40 700 10 20");
  EXPECT_EQ(BoxOf(root, "grid"), "535 230 210 60");
  EXPECT_EQ(BoxOf(root, "cell"), "645 230 100 40");
  EXPECT_EQ(BoxOf(root, "last"), "535 280 100 10");
  EXPECT_EQ(BoxOf(root, "filled"), "100 703 1080 10");
}

TEST(Layout, AWrappedTextPushesWhatIsBelowIt) {
  const Object* root = Show(R"(
    <column Canvas="" w="200" h="600" at="left top">
      <row><text name="text" wrap="1" size="20">one two three four five six seven eight nine ten</text><box w="100" h="5"/></row>
      <box name="below" h="10"/>
    </column>)");
  EXPECT_EQ(root->FindDescendant("text")->Get<Widget>()->Size().x, 100) << "a wrapping text gives way";
  const float height = root->FindDescendant("text")->Get<Widget>()->Size().y;
  EXPECT_GT(height, 3 * 20);
  root->FindDescendant("text")->Get<Label>()->SetText("one");
  root->Get<Widget>()->LayoutNow();
  EXPECT_EQ(root->FindDescendant("text")->Get<Widget>()->Size().y, 24);
}

TEST(Layout, EvenLinesOfACentredTextKeepItsWordsWhole) {
  const Object* root = Show(R"(
    <column Canvas=""><text name="word">Schwerer</text>
      <text name="text" wrap="1" textalign="center">Schwerer Schlag</text></column>)");
  const float word = root->FindDescendant("word")->Need<Label>().Measure(0).x;
  EXPECT_EQ(root->FindDescendant("text")->Need<Label>().Measure(word + 5).x, word);
}

TEST(Layout, LongWordsStayOnTheirButton) {
  const Object* root = Show(R"(
    <column Canvas="" align="start">
      <button w="100"><text name="over" at="center middle">Herausforderungen</text></button>
      <button w="100" flow="row" pad="8 0"><icon shape="coin"/><text name="beside">Herausforderungen</text></button>
      <box w="20" h="20"><box name="tag" at="center middle"><text>Herausforderungen</text></box></box>
    </column>)");
  EXPECT_EQ(root->FindDescendant("over")->Get<Widget>()->Size().x, 84);
  EXPECT_EQ(root->FindDescendant("beside")->Get<Widget>()->Size().x, 58);
  EXPECT_GT(root->FindDescendant("tag")->Get<Widget>()->Size().x, 84) << "has a panel of its own";
}

TEST(Layout, KeepsWhatCodeMovedAndReplacesAnchorsAtOnce) {
  Object* root = Show(R"(<screen><LB><box name="button" w="72" h="72" position="2 3 0"/></LB></screen>)");
  Object* place = root->FindChild("LB");
  EXPECT_NEAR(place->Position().x, -640 / 36.0, 1e-3) << "the sprite kit counts world units";
  EXPECT_EQ(BoxOf(root, "button"), "36 576 72 72");
  place->SetPosition(place->Position() + glm::vec3(1, 0, 0));
  World::Get().RunFrame(1.0 / 30);
  EXPECT_EQ(BoxOf(root, "button"), "72 576 72 72");
  place->Get<Widget>()->SetAnchor({Align::End, Align::End, {}});
  EXPECT_NEAR(place->Position().x, 640 / 36.0, 1e-3);
  root->FindDescendant("button")->Get<Widget>()->MoveToPixel({136, 620});
  EXPECT_EQ(BoxOf(root, "button"), "100 64 72 72");
}

/// Names of the widgets at a pixel, in front first.
std::string At(float x, float y) {
  std::string names;
  for (const Widget* widget : WidgetsAt({x, 720 - y})) names += widget->object->Name() + " ";
  return names;
}

TEST(Layout, WhatIsDrawnLastIsTappedFirst) {
  Object* sprites = Show(R"(
    <screen name="sprites">
      <box name="near" fill="ink" w="100" h="100" position="0 0 -2"/> <box name="far" fill="ink" w="100" h="100"/>
      <box name="away" fill="ink" w="100" h="100" position="0 0 -50"/> <box name="clear" w="100" h="100" position="0 0 -9"/>
    </screen>)");
  EXPECT_EQ(At(640, 360), "near far ") << "smaller depths lie in front; -50 is out of reach";
  Object* canvas = Show(R"(
    <screen name="canvas" Canvas="">
      <box name="lifted" fill="ink" w="300" h="300" at="center middle"/> <box name="under" fill="ink" w="200" h="200" at="center middle"/>
      <box name="list" clip="1" w="50" h="50" at="left top"> <box name="item" fill="ink" h="300"/> </box>
      <box name="overlay" fill="ink" at="fill fill"/>
    </screen>)");
  EXPECT_EQ(At(640, 360), "near far overlay under lifted ");
  canvas->FindChild("lifted")->Add<Canvas>()->order = 1;
  canvas->FindChild("overlay")->Get<Widget>()->takesTaps = false;
  World::Get().RunFrame(1.0 / 30);
  EXPECT_EQ(At(640, 360), "lifted near far under ") << "its own canvas lifts it above the overlay";
  EXPECT_EQ(At(20, 20), "item ");
  EXPECT_EQ(At(20, 70), "") << "cut off";
  sprites->Destroy();
  canvas->Get<Canvas>()->takesTaps = false;
  World::Get().RunFrame(1.0 / 30);
  EXPECT_EQ(At(640, 360), "lifted ") << "it has a canvas of its own";
}

TEST(Skins, AddUpAndComeOff) {
  Object* root = Show(R"(<box skin="button small" w="100"><text skin="title dim" name="text">x</text></box>)");
  EXPECT_EQ(root->Get<Widget>()->rules.height, 46);
  EXPECT_EQ(root->FindChild("text")->Get<Label>()->FontSize(), 18) << "the later skin wins";
  const Paint fill = root->Get<Panel>()->shape.fill;
  WornSkin worn;
  worn.Wear(*root, "off");
  EXPECT_NE(root->Get<Panel>()->shape.fill, fill);
  worn.Wear(*root, "");
  EXPECT_EQ(root->Get<Panel>()->shape.fill, fill);
}

TEST(LayoutFiles, FaultsAreNamedAndTheRestShows) {
  std::string log;
  AddLogReader([&](LogLevel, std::string_view line) { log += std::string(line) + "\n"; });
  const Object* root =
      Show("<column skin=\"nope\">\n<text colour=\"ink\">a</text>\n<text color=\"no\" name=\"b\">b</text>\n</column>");
  EXPECT_NE(log.find("test.xml:1: there is no skin nope"), log.npos) << log;
  EXPECT_NE(log.find("test.xml:2: "), log.npos) << log;
  EXPECT_NE(log.find("test.xml:3: "), log.npos) << log;
  EXPECT_EQ(root->FindDescendant("b")->Get<Label>()->Text(), "b");
}

}  // namespace
