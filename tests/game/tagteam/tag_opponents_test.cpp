#include "game/tagteam/tag_opponents.h"

#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/tagteam/tag_progression_controller.h"
#include "tests/game/robots/catalogue.h"

namespace {

class TagOpponentsTest : public CatalogueTest {
 protected:
  TagOpponentsTest() {
    Catalogue();
    SetRoster({300, 500, 400});
    fight.m_iFightNo = 12;
    fight.m_iDifficulty = 10;
    fight.m_iUpperCap = 10000;
  }
  void SetRoster(std::initializer_list<int> ranks) {
    teams.m_lstRosterRobots.clear();
    for (const int rank : ranks) {
      const auto robot = std::make_shared<PlayerRobotInfo>("hexley");
      robot->SetMyAPS({0, static_cast<float>(2 * rank), 0});
      teams.m_lstRosterRobots.push_back({robot});
    }
  }
  std::string Ranks(size_t opponents = 3) {
    fight.m_lstOppRobots.resize(opponents);
    TagOpponents::GenerateOppRobotAPS(fight);
    std::string ranks;
    for (const TagOpponetInfo& opponent : fight.m_lstOppRobots) ranks += fmt::format("{} ", opponent.m_objAPS.Rank());
    return ranks;
  }
  std::string NewRanks(size_t opponents = 3) {
    TagOpponents::Forget(eTagLadderType::TAG_LADDER_0);
    return Ranks(opponents);
  }

  TagProgressionController& teams = TagProgressionController::Instance();
  TagFightInfo fight;
};

TEST_F(TagOpponentsTest, MirrorTheStrongestRobots) {
  EXPECT_EQ(NewRanks(), "550 440 330 ");
  EXPECT_EQ(NewRanks(1), "550 ");
  fight.m_iLowerCap = 1500;
  EXPECT_EQ(NewRanks(), "625 500 375 ");
  fight.m_iLowerCap = 0;
  fight.m_iUpperCap = 1250;
  EXPECT_EQ(NewRanks(), "521 417 312 ");
  fight.m_iDifficulty = -90;
  EXPECT_EQ(NewRanks(), "50 40 30 ");
  fight.m_iDifficulty = 0;
  SetRoster({40, 30});
  EXPECT_EQ(NewRanks(), "40 30 30 ") << "the last one has two to face";
  SetRoster({});
  EXPECT_EQ(NewRanks(2), "25 25 ") << "nobody is weaker";
}

TEST_F(TagOpponentsTest, StayTheSameUntilTheNextCheckpoint) {
  const std::string first = Ranks();
  SetRoster({90, 80, 70});
  EXPECT_EQ(Ranks(), first);
  Globals::eSelTagDifficulty = eTagReplaybilityDifficulty::HARD;
  EXPECT_EQ(Ranks(), "99 88 77 ");
  Globals::eSelTagDifficulty = eTagReplaybilityDifficulty::NONE;
  EXPECT_EQ(Ranks(), first);
  for (const char* broken : {"12_50|9_1_2_3", "12_x_1_2|9_1_2_3"}) {
    CustomPlayerPref::SetString(PlayerPrefData::key_TagLadder0OppRobotAPS, broken, false);
    EXPECT_EQ(Ranks(), "99 88 77 ");
    EXPECT_EQ(CustomPlayerPref::GetString(PlayerPrefData::key_TagLadder0OppRobotAPS), "9_1_2_3|12_99_88_77");
  }
}

TEST_F(TagOpponentsTest, TellHowHardTheFightIs) {
  EXPECT_EQ(Ranks(), "550 440 330 ");
  EXPECT_EQ(fight.m_iRecommendedRating, 1386) << "five percent more";
  EXPECT_EQ(TagOpponents::PlayerRating(), 1200);
}

}  // namespace
