/*
 * Checks which title deals a player sees, by his level and by the week. The rewards table
 * describes the deals, the npu_offers table picks them with a row for a level and a column for a
 * week, and the priorities decide which may open by themselves. Time passes through World frames,
 * so days and hours go by at once.
 */
#include "game/store/offers/title_offers_handler.h"

#include "engine/core/world.h"
#include "game/state/purse/user_level.h"
#include "game/state/save/custom_player_pref.h"
#include "tests/game/robots/catalogue.h"

namespace {

class TitleOffersTest : public CatalogueTest {
 protected:
  TitleOffersTest() { Catalogue(); }
  // Puts the rewards and the indexes of the self-opening deals into one string. If it ends in a
  // space, there are no such indexes.
  static std::string Deals() {
    std::string result;
    for (const TitleOfferInfo& offer : TitleOffersHandler::Instance().GetOffersList())
      result += offer.m_sRewardVal + " ";
    return result + fmt::format("{}", fmt::join(TitleOffersHandler::Instance().listAutoShowIndexes(), " "));
  }
};

TEST_F(TitleOffersTest, ChangeByLevelAndWeek) {
  // The last row repeats the id a in another case and is ignored, so a stays the kordath deal.
  WriteTable(
      "title_offers/rewards.txt",
      "a,LEGEND,kordath-GOLD,30,20,15,10\nb,PART,hexley-HEAD-GOLD,30,20,15,10\nc,IAP_PACK,grindcurrency1,30,20,15,10\n"
      "A,PART,twice,1,1,1,1\n");
  WriteTable("title_offers/offer_priorities.txt", "NPU,LEGEND\nNPU,IAP_PACK,\n");
  // The row for level 2 has ten weeks: a-b-c in the first, b in the second, seven empty ones, then
  // a. It holds until level 5 has a row of its own.
  WriteTable("title_offers/npu_offers.txt",
             "2,a-b-c,b,,,,,,,,a\n"
             "5,c\n"
             "-1,a\n");
  EXPECT_EQ(Deals(), "") << "nothing for the first level";
  UserLevel& level = UserLevel::Instance();
  while (level.CurrentLevel() < 4) level.UpdateXP(UserLevel::eXPCategory::TIER_UNLOCK);
  EXPECT_EQ(Deals(), "kordath-GOLD hexley-HEAD-GOLD grindcurrency1 2");
  constexpr double kDay = 86'400;
  // Day 69 is the last day of the tenth week. From day 70 the first week's deals stay: day 77
  // would show b alone if the weeks started over. Only the IAP_PACK deal gets an index, since the
  // LEGEND alone on day 69 has none.
  const std::pair<int, const char*> kDays[] = {{6, "kordath-GOLD hexley-HEAD-GOLD grindcurrency1 2"},
                                               {7, "hexley-HEAD-GOLD "},
                                               {69, "kordath-GOLD "},
                                               {70, "kordath-GOLD hexley-HEAD-GOLD grindcurrency1 2"},
                                               {77, "kordath-GOLD hexley-HEAD-GOLD grindcurrency1 2"}};
  int today = 0;
  for (const auto& [day, deals] : kDays) {
    World::Get().RunFrame((day - today) * kDay);
    today = day;
    EXPECT_EQ(Deals(), deals) << "day " << day;
  }
  while (level.CurrentLevel() < 5) level.UpdateXP(UserLevel::eXPCategory::TIER_UNLOCK);
  EXPECT_EQ(Deals(), "grindcurrency1 0");
}

TEST_F(TitleOffersTest, OpenByThemselvesFromTimeToTime) {
  TitleOffersHandler& offers = TitleOffersHandler::Instance();
  EXPECT_TRUE(offers.IsValidToAutoShow());
  offers.UpdateTitleofferAutoOpenTime();
  World::Get().RunFrame(3.9 * 3600);
  EXPECT_FALSE(offers.IsValidToAutoShow());
  // The extra second carries the clock past the full four hours, so the check doesn't hang on
  // rounding.
  World::Get().RunFrame(0.1 * 3600 + 1);
  EXPECT_TRUE(offers.IsValidToAutoShow());
}

}  // namespace
