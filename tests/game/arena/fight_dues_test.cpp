#include "game/arena/fight_dues.h"

#include <gtest/gtest.h>

#include "game/menu/upper_menu.h"
#include "game/state/save/custom_player_pref.h"

namespace {

/// A mode that pays into a text.
struct FightDuesTest : testing::Test {
  std::string paid;
  FightDues dues{"TestFightResult", [this] { PayAll(); }};

  void Pay(const char* name) {
    dues.Pay(name, [&](int amount) { paid += fmt::format("{}{}:{} ", dues.Of().id, name, amount); });
  }
  void PayAll() {
    for (const char* name : {"points", "prize"}) Pay(name);
  }
  void Owe(const char* id, bool isOver = true) {
    dues.Owe({eGameModes::CHALLENGE, 1, 3, true, id}, {{"prize", 120}, {"points", 1}, {"box", 0}}, isOver);
  }
  /// The game ends, and starts again with what is saved.
  void Restart() {
    CustomPlayerPref::OnSaveReplaced();
    UpperMenu::OnStarted();
  }
};

TEST_F(FightDuesTest, ArePaidOnce) {
  Owe("a");
  EXPECT_EQ(dues.Amount("prize"), 120);
  EXPECT_EQ(dues.Amount("box"), 0);
  Pay("prize");
  Pay("prize");
  UpperMenu::OnStarted();  // the way to the result leads through the menu's start
  EXPECT_EQ(paid, "aprize:120 ");
  Restart();
  Restart();
  EXPECT_EQ(paid, "aprize:120 apoints:1 ") << "the rest, after the game ended";
}

TEST_F(FightDuesTest, OfTheFightBeforeComeFirst) {
  Owe("a");
  Owe("b");
  EXPECT_EQ(paid, "apoints:1 aprize:120 ");
  EXPECT_EQ(dues.Amount("prize"), 120);
}

TEST_F(FightDuesTest, OfAFightInItsLastMovesAreOnlyForTheNextStart) {
  Owe("a", false);
  UpperMenu::OnStarted();
  EXPECT_EQ(dues.Amount("prize"), 0);
  Owe("b");
  FightDues::TakeBack();
  EXPECT_EQ(paid, "");
  Restart();
  EXPECT_EQ(paid, "bpoints:1 bprize:120 ");
  Owe("c", false);
  FightDues::TakeBack();
  Restart();
  EXPECT_EQ(paid, "bpoints:1 bprize:120 ") << "the player fights it once more";
  Owe("d", false);
  Restart();
  Restart();
  EXPECT_EQ(paid, "bpoints:1 bprize:120 dpoints:1 dprize:120 ");

  paid = "";
  Owe("e", false);
  CustomPlayerPref::OnSaveReplaced();  // another device's save comes, with dues of its own
  FightDues::TakeBack();
  Restart();
  EXPECT_EQ(paid, "epoints:1 eprize:120 ");
}

TEST_F(FightDuesTest, AreForgottenWhenTheirRecordCantBeRead) {
  for (const char* record : {"CHALLENGE,1,3,Y,,prize", "NO_MODE,1,3,Y,,prize,120", "CHALLENGE,1,3"}) {
    CustomPlayerPref::SetString("TestFightResult", record, true);
    Restart();
    EXPECT_EQ(paid, "") << record;
  }
}

}  // namespace
