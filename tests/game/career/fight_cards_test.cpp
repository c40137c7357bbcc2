// The card of a robot and the tile of a reward, which all screens around fights share.
#include "engine/core/world.h"
#include "engine/scene/template.h"
#include "game/career/screens/ugui_ch_fight_reward.h"
#include "game/career/screens/ugui_robot_info.h"
#include "game/menu/base_screen.h"
#include "game/robots/robot_info.h"
#include "tests/game/robots/catalogue.h"

namespace {

std::string TextOf(const Component& tile, const char* name) {
  const Object* label = tile.object->FindDescendant(name);
  return label->IsActive() ? label->Get<Label>()->PlainText() : "";
}

TEST(FightCards, ATileShowsARewardByItsCode) {
  Ugui_ChFightReward& tile = *Ugui_ChFightReward::Make(nullptr);
  const auto isShown = [&](const char* name) { return tile.object->FindDescendant(name)->IsActive(); };
  tile.EnableReward("b_fh-2", "Win without a block", true);
  EXPECT_EQ(TextOf(tile, "LabelRewardValue"), "x\u00a02");
  EXPECT_TRUE(isShown("tickBg"));
  EXPECT_FALSE(isShown("byor_img"));
  const auto boost = tile.object->FindDescendant("reward_img")->Get<Image>()->GetPicture();
  ASSERT_TRUE(boost);
  tile.EnableReward("P-HEAD-vantor-2", "Win", false);
  EXPECT_TRUE(isShown("byor_img"));
  EXPECT_FALSE(isShown("tickBg"));
  tile.EnableCareerReward({eRewardType::Currency, "coin", 150}, "For each special move");
  EXPECT_EQ(TextOf(tile, "LabelRewardValue"), "150");
  EXPECT_NE(tile.object->FindDescendant("reward_img")->Get<Image>()->GetPicture(), boost);
}

TEST_F(CatalogueTest, ARobotsCardComparesElements) {
  Catalogue();
  BaseScreen::SelectDefaultLangauge();
  m_pack.Write("card.xml", "<robotcard/>");
  auto& card = *MakeFromTemplate("card")->Get<Ugui_RobotInfo>();
  World::Get().RunFrame(1.0 / 30);
  card.EnableRobotInfo(std::make_shared<RobotInfo>("vantor"));
  EXPECT_EQ(TextOf(card, "LabelRobotName"), "VANTOR");
  EXPECT_EQ(TextOf(card, "LabelElement"), "");
  EXPECT_FALSE(card.object->FindDescendant("ElementBtn")->IsActive());
  card.SetRPSinfo(12.5f, false, true);
  EXPECT_EQ(TextOf(card, "rps_desc_text"), "+12.50% damage by element");
  card.SetRPSinfo(-12.5f, false, true);
  EXPECT_EQ(TextOf(card, "rps_desc_text"), "-12.50% damage by element");
  card.SetRPSinfo(0, true, false);
  EXPECT_EQ(TextOf(card, "rps_desc_text"), "");
}

}  // namespace
