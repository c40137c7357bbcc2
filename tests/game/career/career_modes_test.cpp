#include "game/arena/fight_mode.h"
#include "game/career/chosen_fight.h"
#include "game/career/tournament.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"
#include "tests/game/robots/catalogue.h"

using enum eGameModes;
using enum FightMode::Next;

namespace {

struct CareerModesTest : CatalogueTest {
  CareerModesTest() { Catalogue(); }
};

TEST_F(CareerModesTest, LeadOnAfterAFight) {
  struct Case {
    eGameModes mode;
    int fight;  // of a tier's tournament, from its end
    bool isWon;
    FightMode::Next next;
  };
  FightAnalysisData& fight = FightAnalysisData::Instance();
  for (const Case& expected :
       {Case{TOURNAMENT, 1, true, Result}, Case{TOURNAMENT, 0, true, Celebration}, Case{TOURNAMENT, 0, false, Retry},
        Case{LADDER, 0, true, Result}, Case{FREESPARRING, 0, false, Retry}, Case{SURPRISE_MATCH, 0, true, Result}}) {
    fight.m_eFightModePlayed = expected.mode;
    fight.m_iTournamentFightNo = Tournament::Instance().GetTotalFights(0) - expected.fight;
    EXPECT_EQ(FightMode::Current().FightEnded(expected.isWon), expected.next) << NameOf(expected.mode);
  }
  const auto loading = [] { return FightMode::Current().ResultScreen().loading; };
  UpperGame::GetProgress = [] { return UpperGame::Progress{2, 0}; };
  EXPECT_EQ(loading(), eLoadingType::LOADING3);
  UpperGame::GetProgress = [] { return UpperGame::Progress{3, 0}; };
  EXPECT_EQ(loading(), eLoadingType::LOADING10);
}

}  // namespace
