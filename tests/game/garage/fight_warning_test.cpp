#include "game/garage/fight_warning/fight_warning.h"

#include "engine/ui/controls/button.h"
#include "game/career/chosen_fight.h"
#include "game/career/tournament.h"
#include "game/gallery/gallery_result.h"
#include "game/menu/popup_type.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/equal_terms.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robot_rules.h"
#include "game/state/globals.h"
#include "game/state/scene_change.h"
#include "tests/game/career/career_screens.h"

namespace {

using enum eFightWarningPopUpType;
using enum eElement;

TEST(FightWarningRules, WarnOfStrongerOpponents) {
  struct Case {
    FightWarning::Balance balance;
    eFightWarningPopUpType expected;
  };
  constexpr bool kBoost = true, kFull = true;
  const Case cases[] = {
      {{-9, kBoost}, INVALID},
      {{-8, kBoost}, BUFF_BTN_POPUP},
      {{3, kBoost}, BUFF_BTN_POPUP},
      {{3, kBoost, kBoost}, INVALID},
      {{3, !kBoost}, INVALID},
      {{4, kBoost}, UPGRADE_BTN_POPUP},
      {{4, !kBoost, !kBoost, kFull}, INVALID},
      {{9}, UPGRADE_BTN_POPUP},
      {{9, kBoost, !kBoost, kFull}, INVALID},
      {{10}, EQUALIZE_BTN_POPUP},
      {{10, kBoost, kBoost, kFull}, EQUALIZE_BTN_POPUP},
  };
  for (const auto& [balance, expected] : cases) {
    EXPECT_EQ(FightWarning::Find(balance), expected)
        << balance.gap << balance.hasOpponentBoost << balance.hasPlayerBoost << balance.isFullyUpgraded;
  }
}

class FightWarningPopup : public CareerScreens {
 protected:
  static std::shared_ptr<CustomRobotData> Build(eElement element) {
    auto robot = std::make_shared<CustomRobotData>();
    for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
      robot->m_custom_robot_part_info[i] = "hexley";
      robot->m_custom_robot_part_index[i] = COwnedPartsInfo::Instance().AddPartInOwnedList(
          "hexley", static_cast<eBodyPartType>(i), eLeague::ELEMENTAL, element);
    }
    robot->m_custom_robot_anim_info.fill("hexley");
    robot->CalculateAPSnLeague();
    return robot;
  }
  /// Before a fight of the tournament; the opponent is so much stronger.
  static void ComeToFight(int gap) {
    ChosenFight::SetSelectedMode(eGameModes::TOURNAMENT);
    ASSERT_TRUE(ChosenFight::Prepare());
    const int rank = Globals::playerRobot->MyAPS().Rank() + gap;
    Globals::opponentRobot->SetMyAPS(Globals::GetAPSFromRank(static_cast<float>(rank)));
    Open(ScreenNames::BYOR_PREFIGHT_SCREEN);
    Tap("m_objFightButton");
    ASSERT_TRUE(Popup().IsActive());
  }
  static const Object& Popup() { return *Menu().GetPopupObject(ePopupType::FIGHT_WARNING_POPPUP); }
  static void TapPopup(const char* button) {
    Popup().Need<Button>(button).Tap();
    Frame();
  }
  static void Answer(const char* button) {
    FindObject("popup_message_screen")->Need<Button>(button).Tap();
    Frame();
  }
  static int Cash() { return UserData::Instance().m_objBalance.Cash(); }
};

TEST_F(FightWarningPopup, SellsStrengthAndElementForOneFight) {
  const auto robot = Build(ELECTRIC);
  CustomRobotHandler::Instance().SaveCustomRobot(robot);
  UserData::Instance().SetPlayerRobotName(robot->CustomRobotName());
  ComeToFight(12);
  Menu().HideCustomPopUp(ePopupType::FIGHT_WARNING_POPPUP);
  Globals::opponentRobot->m_bIsCustomRobot = true;
  Globals::opponentRobot->CustomRobotData = Build(DARKMATTER);
  ASSERT_EQ(FightWarning::BetterElement(), FIRE);
  Tap("m_objFightButton");

  const std::shared_ptr<PlayerRobotInfo> player = UserData::Instance().m_objSelectedRobot;
  const int strength = player->MyAPS().Rank(), price = FightWarning::PriceOfEqualTerms();
  UserData::Instance().m_objBalance.SetCash(price);
  TapPopup("equalize_btn");
  Answer("no_button");
  ASSERT_TRUE(Popup().IsActive()) << "he can still choose something else";
  TapPopup("equalize_btn");
  Answer("yes_button");
  EXPECT_EQ(Cash(), 0);
  EXPECT_FALSE(Taps::ArePassing(Kit::Canvas)) << "on the way to the arena";
  EXPECT_EQ(player->MyAPS().Rank(), Globals::opponentRobot->MyAPS().Rank());
  EXPECT_TRUE(player->CustomRobotData->AllPartsElement(FIRE));
  EXPECT_TRUE(CustomRobotHandler::Instance().GetCustomRobotInfo(robot->m_custom_robot_slot)->AllPartsElement(ELECTRIC));

  EqualTerms::End();  // as when he gives up
  EXPECT_EQ(player->MyAPS().Rank(), strength);
  EXPECT_TRUE(player->CustomRobotData->AllPartsElement(ELECTRIC));
}

TEST_F(FightWarningPopup, BoughtStrengthEndsHoweverThePlayerLeavesTheResult) {
  ChosenFight::SetSelectedMode(eGameModes::TOURNAMENT);
  ASSERT_TRUE(ChosenFight::Prepare());
  const int strength = Globals::playerRobot->MyAPS().Rank();
  Globals::opponentRobot->SetMyAPS(Globals::GetAPSFromRank(static_cast<float>(strength + 12)));
  EqualTerms::Begin(NONE);
  GalleryResult::EndFight(false);
  LoadMenu();
  ASSERT_EQ(Menu().CurrentScreenName(), ScreenNames::REWARD);
  Open(ScreenNames::INBOX_SCREEN);
  EXPECT_FALSE(Globals::gIsEqualizeFromWarningPopup);
  EXPECT_EQ(UserData::Instance().m_objSelectedRobot->MyAPS().Rank(), strength);
}

TEST_F(FightWarningPopup, ALeftRematchDoesNotStartInPlaceOfTheNextFight) {
  Globals::gIsRewardRestartPress = true;  // its warning was closed by the back key
  ComeToFight(6);
  TapPopup("fightbutton");
  EXPECT_FALSE(Taps::ArePassing(Kit::Canvas));
  for (int frames = 0; frames < 10 && Scenes::CurrentName() == "Menu3Dscene"; ++frames) Frame();
  EXPECT_EQ(Globals::NextLeveltoLoad, Tournament::Instance().GetCurrentFightArenaName());
}

}  // namespace
