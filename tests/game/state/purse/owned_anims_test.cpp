#include "game/state/purse/owned_anims.h"

#include <gtest/gtest.h>

#include "game/state/save/custom_player_pref.h"

namespace {

using enum eCustomRobotAnimTypes;

std::string Saved() { return CustomPlayerPref::GetString("Key_Owned_Anims_Data"); }
OwnedAnims& Moves() { return OwnedAnims::Instance(); }

TEST(OwnedAnims, CountsCopies) {
  Moves().AddAnimInOwnedList(RIPOFF, "vantor", 1);
  Moves().AddAnimInOwnedList(RIPOFF, "Vantor", 1);
  for (int i = 0; i < 3; ++i) Moves().EquipAnim(RIPOFF, "VANTOR");
  Moves().UnequipAnim(INTRO, "vantor");
  EXPECT_EQ(Moves().GetOwnedAnim("vantor", RIPOFF)->m_iRemCnt, -1);
  EXPECT_FALSE(Moves().GetOwnedAnim("vantor", INTRO));
  EXPECT_EQ(Saved(), "") << "whoever changes them saves them";
  Moves().SaveAnimDataToPrefs();
  EXPECT_EQ(Saved(), "4,VANTOR,2,3,-1|||");
}

TEST(OwnedAnims, MovesOfAnotherSaveStay) {
  Moves().AddAnimInOwnedList(WIN, "hexley", 1);
  Moves().SaveAnimDataToPrefs();
  CustomPlayerPref::SetString("Key_Owned_Anims_Data", "RIPOFF,VANTOR,1,0,1|||77,VANTOR,1,0,1|||0,DAR", true);
  CustomPlayerPref::OnSaveReplaced();
  Moves().AddAnimInOwnedList(INTRO, "dunmere", 1);
  Moves().SaveAnimDataToPrefs();
  EXPECT_EQ(Saved(), "4,VANTOR,1,0,1|||0,DUNMERE,1,0,1|||77,VANTOR,1,0,1|||");
}

}  // namespace
