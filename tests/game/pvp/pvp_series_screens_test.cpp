// The screens between the line-up and the arena.
#include <set>

#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/fight/perks/mod_system.h"
#include "game/fight/perks/potions_system.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/upper_menu.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/pvp/online/async_controller.h"
#include "game/pvp/pvp_controller.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/player_pref_data.h"
#include "game/state/scene_change.h"
#include "game/state/upper_game.h"
#include "tests/engine/ui/double_tap.h"
#include "tests/game/pvp/pvp_scene.h"
#include "tests/game/robots/received_upgrade.h"

namespace {

using namespace PVPScreenNames;

class PvPSeriesScreens : public PVPSceneTest {
 protected:
  PvPSeriesScreens() {
    for (const char* robot : {"hexley", "dunmere", "vantor"}) {
      COwnedRobotsInfo::Instance().AddRobotInOwnedList(robot, eLeague::BRONZE);
    }
    Globals::CurrTutorialState = eTutorialStates::MODESEL_ALLMODES_UNLOCK;  // before that, opponents look alike
    Purse().SetCash(0);
    Enter(ScreenNames::NONE);
  }
  /// In a league with series of three fights.
  void EnterLeague() {
    const auto& running = Facade::CurrentPlayer->leagues->RunningLeagues();
    const auto league = std::ranges::find(running, "3vs3", [](const auto& each) { return each->description; });
    ASSERT_NE(league, running.end());
    AsyncController::Instance()->SelectLeague(*league);
    RunUntil([] { return !UpperMenu::IsPleaseWaitOn(); });  // until then the back key does nothing
    Leagues().ShowScreen(PVP_PREFIGHT_SCREEN);
    ASSERT_EQ(Leagues().CurrentScreenName(), PVP_ROBOT_SELECTION_SCREEN) << "there are no opponents yet";
  }
  /// They cost nothing.
  void FindOpponents() {
    EnterLeague();
    ASSERT_EQ(OpponentSearch::Instance().Begin(OpponentSearch::Kind::OthersForVideo), OpponentSearch::Obstacle::None);
    RunUntil([] { return Leagues().CurrentScreenName() == PVP_OPPONENT_SELECTION_SCREEN; });
    Frame(2);
  }
  static void TapOn(const char* screen, const char* control) {
    Leagues().FindScreen(screen)->object->Need<Control>(control).Tap();
    Frame(2);
  }
  static PvPController& Rules() { return PvPController::Instance(); }
  static std::vector<std::shared_ptr<PlayerRobotInfo>>& LineUp() { return Rules().currentFightData.selectedRobots; }
  static PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }
};

TEST_F(PvPSeriesScreens, OthersAreFoundForMoneyAndTheChosenOneIsMet) {
  constexpr const char* kScreen = "PVPOpponentSelectionScreen";
  FindOpponents();
  std::set<std::shared_ptr<Texture>> faces;
  for (const char* place : {"robot_0", "robot_1", "robot_2"}) {
    for (const char* slot : {"diff_0", "diff_1", "diff_2"}) {
      const Object& opponent = Leagues().FindScreen(kScreen)->object->Need(slot).Need(place);
      faces.insert(opponent.Need<Image>("part_img").GetPicture());
    }
  }
  EXPECT_GT(faces.size(), 1u) << "they share a picture";
  TapOn(kScreen, "diff_2");
  EXPECT_EQ(Rules().selectedOppSlot, 2u);
  const auto before = Rules().oppSlots;
  TapOn(kScreen, "find_new_btn");
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive()) << "the player has no cash";
  PopupMessageScreen::ClosePopUpMessage();
  EXPECT_EQ(Rules().oppSlots, before);

  Purse().SetCash(5);
  for (int tap = 0; tap < 2; ++tap) Leagues().FindScreen(kScreen)->object->Need<Control>("find_new_btn").Tap();
  RunUntil([] { return !Facade::IsBusy(); });
  Frame(2);
  EXPECT_NE(Rules().oppSlots, before);
  EXPECT_EQ(Purse().Cash(), 5 - Rules().findNewOppCost.amount);
  EXPECT_EQ(Rules().selectedOppSlot, 0u);

  TapOn(kScreen, "diff_1");
  TapOn(kScreen, "continue_btn");
  ASSERT_EQ(Leagues().CurrentScreenName(), PVP_PREFIGHT_SCREEN);
  EXPECT_EQ(Rules().currentFightData.fights[2].opponent, Rules().oppSlots[1][2]);
}

TEST_F(PvPSeriesScreens, APotionWorksInTheSeriesThatThePlayerBeginsWithIt) {
  EnterLeague();
  const auto buy = [](const char* entry, const char* answer = nullptr) {
    TapOn("PVPRobotSelectionScreen", "potion_bg");
    ASSERT_EQ(Leagues().CurrentPopUpType(), ePopupType::POTIONS_STORE_POPUP);
    FindObject(entry)->Need<Control>("buy_btn").Tap();
    Frame(2);
    EXPECT_EQ(PopupMessageScreen::m_bIsPopUpActive(), answer != nullptr) << "another one may work";
    if (answer) Press(answer);
  };
  const auto potion = [] { return PotionsSystem::Instance().PlayerPotion(); };
  Purse().SetCash(16);
  buy("potion_1");
  EXPECT_EQ(potion(), ePotion::POTION_HEALTH);
  EXPECT_EQ(Purse().Cash(), 8);
  EXPECT_EQ(Leagues().CurrentPopUpType(), ePopupType::NONE);
  buy("potion_0", "no_button");
  EXPECT_EQ(Purse().Cash(), 8);
  buy("potion_0", "yes_button");
  EXPECT_EQ(Purse().Cash(), 0);
  buy("potion_3", "yes_button");
  EXPECT_EQ(potion(), ePotion::POTION_DAMAGE) << "there is no cash for another one";

  Purse().SetCoins(1000);
  ASSERT_EQ(OpponentSearch::Instance().Begin(OpponentSearch::Kind::First), OpponentSearch::Obstacle::None);
  EXPECT_EQ(UpperGame::PotionPercent(ePotion::POTION_DAMAGE), 15);
  RunUntil([] { return !Facade::IsBusy(); });
}

TEST_F(PvPSeriesScreens, AModIsFittedForTheFightWhosePlaceOpenedTheStore) {
  constexpr const char* kStore = "ModStorePopup";
  EnterLeague();
  const auto fitted = [] { return ModSystem::Instance().m_arrPlayerSelMods[1]; };
  const auto buy = [](const char* offer) {
    FindObject(offer)->Need<Control>("buy_btn").Tap();
    Frame(2);
  };
  Purse().SetSteel(60);
  TapOn("PVPRobotSelectionScreen", "mod_1");
  ASSERT_EQ(Leagues().CurrentPopUpType(), ePopupType::MOD_STORE_POPUP);
  TapOn(kStore, "potency2_btn");
  buy("offer_5");
  EXPECT_EQ(fitted().m_eMod, eMods::NONE) << "the player's level is too low for it";
  TapOn(kStore, "potency1_btn");
  buy("offer_5");
  EXPECT_EQ(fitted().m_eMod, eMods::PERFECT_BLOCK);
  EXPECT_EQ(Leagues().CurrentPopUpType(), ePopupType::NONE);
  EXPECT_EQ(FindObject("mod_1")->Need<Label>("mod_title").Text(), "Perfect block");
  EXPECT_FALSE(Taps::ArePassing(Kit::Sprites)) << "a second tap would open the store again";

  GachaInventoryData& cards = GachaInventoryData::Instance();
  for (const char* mod : {"99", "2"}) cards.AddGachaCard({eCardType::Mod, mod, "2", 1});
  TapOn("PVPRobotSelectionScreen", "mod_1");
  buy("offer_4");
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive()) << "the player has no steel";
  PopupMessageScreen::ClosePopUpMessage();
  TapOn(kStore, "owned_btn");
  EXPECT_EQ(FindObject("owned_mods_list")->Need<ScrollList>().Count(), 1) << "of one card nobody knows the mod";
  Press("equip_btn");
  EXPECT_EQ(fitted().m_eMod, eMods::FINAL_BREATH);
  EXPECT_EQ(fitted().m_ePotency, ePotency::POTENCY_3);
  EXPECT_TRUE(cards.GetGachaCardInfo(eCardType::Mod, "5", "0")) << "it has given way";

  TapOn("PVPRobotSelectionScreen", "mod_0");
  PressBack();
  EXPECT_EQ(Leagues().CurrentPopUpType(), ePopupType::NONE);
  EXPECT_EQ(Leagues().CurrentScreenName(), PVP_ROBOT_SELECTION_SCREEN);
}

TEST_F(PvPSeriesScreens, AnUpgradeThatComesThereCountsInTheSeries) {
  const auto rank = [] { return Rules().currentFightData.playerTotalRank; };
  EnterLeague();
  int before = rank();
  ReceiveUpgrade("hexley");
  Leagues().ShowScreen(PVP_ROBOT_SELECTION_SCREEN);
  EXPECT_GT(rank(), before) << "on another screen";
  before = rank();
  ReceiveUpgrade("hexley");
  ASSERT_EQ(OpponentSearch::Instance().Begin(OpponentSearch::Kind::OthersForVideo), OpponentSearch::Obstacle::None);
  RunUntil([] { return !Facade::IsBusy(); });
  EXPECT_GT(rank(), before) << "before he looks for opponents";
  ReceiveUpgrade("hexley");
  ASSERT_EQ(OpponentSearch::Instance().Begin(OpponentSearch::Kind::OthersForVideo), OpponentSearch::Obstacle::None);
  RunUntil([] { return !Facade::IsBusy(); });
  Frame(2);
  const Object& own = Leagues().FindScreen("PVPOpponentSelectionScreen")->object->Need("player_section");
  EXPECT_EQ(own.Need<Label>("total_rating").Text(), Globals::RANK_SYMBOL + std::to_string(rank()));
}

TEST_F(PvPSeriesScreens, RobotsChangePlacesBeforeTheSeriesBeginsOnce) {
  constexpr const char* kScreen = "PVPPrefightScreen";
  const auto& mods = ModSystem::Instance().m_arrPlayerSelMods;
  ModSystem::Instance().m_arrPlayerSelMods[0] = {eMods::PERFECT_BLOCK, ePotency::POTENCY_2};
  FindOpponents();
  Leagues().ShowScreen(PVP_PREFIGHT_SCREEN);
  Frame(2);
  const auto before = LineUp();
  auto& mod = Leagues().FindScreen(kScreen)->object->Need("series").Need("robot_0").Need<Button>("mod");
  EXPECT_TRUE(mod.widget.takesTaps);
  mod.Tap();
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive()) << "it is explained";
  PopupMessageScreen::ClosePopUpMessage();
  TapOn(kScreen, "selection_1");
  Leagues().ShowScreen(PVP_PREFIGHT_SCREEN);
  TapOn(kScreen, "selection_0");
  EXPECT_EQ(LineUp(), before) << "the one from the last visit is forgotten";
  TapOn(kScreen, "selection_2");
  EXPECT_EQ(LineUp(), (std::vector{before[2], before[1], before[0]}));
  EXPECT_EQ(Rules().currentFightData.fights[0].own, before[2]);

  Globals::NextLeveltoLoad.clear();
  Frame(10);
  TapTwice("continue_btn");
  EXPECT_EQ(Globals::NextLeveltoLoad, "") << "first the player sees what the fights bring";
  auto& fight = Leagues().FindScreen(kScreen)->object->Need<Control>("continue_btn");
  fight.Tap();
  fight.Tap();
  EXPECT_NE(Globals::NextLeveltoLoad, "");
  EXPECT_EQ(mods[0].m_eMod, eMods::NONE);
  EXPECT_EQ(mods[2].m_eMod, eMods::PERFECT_BLOCK) << "its robot fights last, and each fight uses up its own";
  EXPECT_EQ(PlayerPrefData::GetPVPFightNo(PvPData::Instance().CurrentLeagueId()), 1);
  Leagues().BackButtonPress();
  EXPECT_FALSE(PopupMessageScreen::m_bIsPopUpActive());
}

}  // namespace
