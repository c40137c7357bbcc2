#include "game/home/tool_tip_ugui.h"
#include "tests/game/home/home_test.h"

namespace {

using ToolTipTest = HomeTest;

TEST_F(ToolTipTest, ChoosesTheSideOfItsTarget) {
  using enum ToolTip_UGUI::Side;
  using Direction = ToolTip_UGUI::Direction;
  const struct {
    Direction direction;
    float x;
    ToolTip_UGUI::Side side;
  } cases[] = {{Direction::NONE, -0.1f, Above},       {Direction::NONE, -14, Right},
               {Direction::NONE, 14, Left},           {Direction::UP, 14, Above},
               {Direction::LOWERCORNERS, -14, Below}, {Direction::LOWERCORNERS, 0, Above},
               {Direction::UPPERCORNERS, -14, Above}};
  for (const auto& item : cases) {
    EXPECT_EQ(ToolTip_UGUI::SideOf(item.direction, item.x, 17.7f), item.side) << NameOf(item.direction) << item.x;
  }
}

TEST_F(ToolTipTest, GoesWithItsTargetAndComesAgain) {
  for (int i = 0; i < 2; ++i) {
    Object* target = Object::Make("tile", FindObject("homescreen_panel_ugui"));
    ToolTip_UGUI::Instance()->ShowTooltip(target, "", "Locked");
    Frame(5);
    EXPECT_TRUE(FindObject("tooltip_box"));
    target->Destroy();
    Frame(2);
    EXPECT_FALSE(FindObject("tooltip_box"));
  }
  ToolTip_UGUI::Instance()->ShowTooltip(FindObject("GarageModeButton"), "", "Locked");
  Seconds(2.8f);
  EXPECT_TRUE(FindObject("tooltip_box"));
  Seconds(0.4f);
  EXPECT_FALSE(FindObject("tooltip_box"));
}

}  // namespace
