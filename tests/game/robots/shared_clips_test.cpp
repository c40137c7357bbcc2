#include <gtest/gtest.h>

#include "engine/animation/clip.h"
#include "game/fight/clip_events/event_rows.h"
#include "game/state/labels/globals_text.h"

namespace {

std::shared_ptr<Clip> Load(const std::string& path) {
  const auto holder = LoadAsset<ClipHolder>(path);
  return holder ? holder->clips.front() : nullptr;
}

TEST(SharedClips, FollowFromThoseOfTheSet) {
  const auto vantor = Load("robots_ab/vantor/animation/uniquereaction/robot@vantor_specialmove2reaction");
  const auto hexley = Load("robots_ab/Hexley/animation/uniquereaction/zozav@hexley_specialmove2reaction");
  ASSERT_TRUE(vantor && hexley);
  EXPECT_EQ(hexley->name, "hexley_specialmove2reaction");
  EXPECT_EQ(hexley->frames, std::lround(static_cast<float>(vantor->frames) / 1.12f)) << "it moves faster";
  EXPECT_FALSE(Load("robots_ab/hexley/animation/unique/robot@hexley_specialmove4"));
  EXPECT_FALSE(Load("robots_ab/nobody/animation/unique/robot@nobody_win"));
}

TEST(SharedClips, FilmTheOpponentFromTheOtherSide) {
  const std::string folder = "robots_ab/kordath/animation/specialcamera/";
  const auto own = Load(folder + "spcam@ripoff_1");
  const auto opponents = Load(folder + "spcam_opp@ripoff_1");
  ASSERT_TRUE(own && opponents);
  const glm::vec3 place = own->nodes[0].positions.front();
  EXPECT_EQ(opponents->nodes[0].positions.front(), place * glm::vec3(-1, 1, 1));
  // Both look at the robots.
  const auto side = [](const Clip& clip) { return (clip.nodes[0].rotations.front() * glm::vec3(0, 0, 1)).x; };
  EXPECT_LT(side(*own) * place.x, 0);
  EXPECT_NEAR(side(*own), -side(*opponents), 1e-5);
}

/// In a fight of teams both begin at once and at one place.
TEST(SharedClips, WhoLeavesTheRingIsGoneWhenTheNextOneLands) {
  const auto placeOf = [](const std::string& clip, size_t frame) {
    const auto loaded = Load("robots/animation/basic/robot@" + clip);
    return loaded->nodes[0].positions.at(frame);
  };
  constexpr size_t kLands = 9;
  for (const char* way : {"getout", "getoutback"}) {
    EXPECT_GT(placeOf("getin", kLands).z - placeOf(way, kLands).z, 1) << way;
  }
}

TEST(SharedClips, WhoLeavesTheRingRaisesDustAsHeLeapsUp) {
  for (const EventRow& row : ReadEventRows("data/anim_events/animevents")) {
    if (!row.name.starts_with("GetOut")) continue;
    const auto clip = Load("robots/animation/basic/robot@" + Globals::ToLower(row.name));
    for (const ClipEvent& event : row.events) {
      const auto frame = static_cast<size_t>(std::lround(event.time * Clip::kFrameRate));
      const auto& places = clip->nodes[0].positions;
      EXPECT_LT(places.at(frame).y, clip->hipHeight) << row.name;
      EXPECT_GT(places.at(frame + 2).y, clip->hipHeight) << row.name;
    }
  }
}

}  // namespace
