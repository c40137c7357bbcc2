/*
 * Reads a model with good and broken lines mixed and checks that each broken one is reported with
 * its number and adds no piece, while the rest is built for both sides.
 */
#include "engine/shapes/shape_model.h"

#include <gtest/gtest.h>

#include "engine/core/log.h"

namespace {

TEST(ShapeModel, BrokenLinesCostOnlyThemselves) {
  std::string errors;
  AddLogReader([&](LogLevel, std::string_view line) { errors += std::string(line) + "\n"; });
  const ShapeModel model = ReadShapeModel("a.model", R"(
size k 2
size k 5            # the first one holds
size f 1 3
mirror
 mesh %_Hand hands Robot % Hand
 on %_Hand
  box .5k 1f 1 A at .25k 0 0
end
box 1 1 steel
box 1 1 1 gold
sphere 1q steel
wheel 3
on Tail
right
 sphere 1 glow row 3 0 1 0
end
)");
  EXPECT_EQ(errors,
            "a.model, line 10: \"steel\" is not a number\n"
            "a.model, line 11: \"gold\" is no material\n"
            "a.model, line 12: there is no size \"q\"\n"
            "a.model, line 13: \"wheel\" is not known\n"
            "a.model, line 14: there is no mesh \"Tail\"\n");
  ASSERT_EQ(model.meshes.size(), 2u);
  const ShapeModel::Mesh &left = model.meshes[0], &right = model.meshes[1];
  EXPECT_EQ(left.bone, "Robot L Hand");
  ASSERT_EQ(left.pieces.size(), 1u);
  // One box from the mirrored block and three spheres from the row; the gold box is left out.
  ASSERT_EQ(right.pieces.size(), 4u);
  // k stays 2, so .25k is 0.5, mirrored for the left. Likewise 1f is 1 on the left and 3 on the
  // right.
  EXPECT_EQ(left.pieces[0].place[3].x, -0.5f) << "the left side is at -x";
  EXPECT_EQ(right.pieces[0].place[3].x, 0.5f);
  EXPECT_EQ(left.pieces[0].solid.size[1], 1);
  EXPECT_EQ(right.pieces[0].solid.size[1], 3);
  EXPECT_EQ(right.pieces[1].place[3].y, -1) << "rows are centred";
}

}  // namespace
