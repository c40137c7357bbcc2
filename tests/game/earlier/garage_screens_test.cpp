// Where the garage of the earlier menu differs from the current one.
#include <sstream>

#include "device/native_library.h"
#include "engine/app/input_events.h"
#include "game/career/tournament.h"
#include "game/garage/parts/new_parts_selection_screen_ugui.h"
#include "game/garage/parts/workbench.h"
#include "game/garage/upgrade/upgrade_item.h"
#include "game/garage/upper_garage.h"
#include "game/menu/earlier_menu.h"
#include "game/robots/catalogue_records.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/save_keys.h"
#include "tests/game/home/home_test.h"

namespace {

constexpr auto kHead = eBodyPartType::HEAD;

/// A player with much money and a robot built from hexley's parts, in both menus.
class GarageScreens : public HomeTest, public testing::WithParamInterface<bool> {
 protected:
  static bool IsEarlier() { return GetParam(); }
  void SetUp() override {
    EarlierMenu::isOn = IsEarlier();
    HomeTest::SetUp();
    auto robot = std::make_shared<CustomRobotData>();
    robot->m_custom_robot_part_info.fill("hexley");
    robot->m_custom_robot_part_index.fill(0);
    for (int part = 0; part < 6; ++part) {
      Parts().AddPartInOwnedList("hexley", static_cast<eBodyPartType>(part), eLeague::BRONZE, eElement::NONE);
    }
    CustomRobotHandler::Instance().SaveCustomRobot(robot);
    UserData::Instance().SetPlayerRobotName(robot->CustomRobotName());
    Purse().SetCoins(10000000);
    Purse().SetCash(100000);
    Purse().SetElementalCurrency(eElement::ICE, 10000);
    GachaInventoryData::Instance().AddGachaCard({.cardType = eCardType::Shards, .qty = 10000});
  }
  static COwnedPartsInfo& Parts() { return COwnedPartsInfo::Instance(); }
  static PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }
  static void Open(const std::string& screen) {
    Menu().ShowScreen(screen, true);
    Frame(2);
  }
  /// Of the last event of that name, or empty.
  static std::string Detail(const std::string& event, size_t place) {
    std::string details, detail;
    for (const auto& call : NativeLibrary::Calls()) {
      if (call.operation == "_SendEvent" && call.arguments[0] == event) details = call.arguments[1];
    }
    std::istringstream all(details);
    for (size_t i = 0; i <= place && std::getline(all, detail, ';'); ++i) {
    }
    return details.empty() ? "" : detail;
  }
};
INSTANTIATE_TEST_SUITE_P(BothMenus, GarageScreens, testing::Bool(),
                         [](const auto& info) { return info.param ? "Earlier" : "Current"; });

TEST_P(GarageScreens, ReportUpgrades) {
  struct Purchase {
    const char* button;
    eLeague league;
    int stage;
    const char* event;
    size_t place;
    const char* current;
    const char* earlier;
  };
  const Purchase purchases[] = {
      {"gold_upgrade", eLeague::BRONZE, 0, "Synergy_Achieved", 1, "", "None"},
      {"btnSilverCore", eLeague::BRONZE, 7, "Wallet", 4, "part_head", "part_HEAD"},
      {"btnUpgradeByModuleSilver", eLeague::ELEMENTAL, 0, "Upgrade", 4, "Stage_ELEMENTAL", "Stage_0"},
  };
  Globals::UNLOCK_ELEMENTAL_PART_TIER = 0;
  for (const Purchase& purchase : purchases) {
    while (Parts().GetCurrentLeague("hexley", kHead, 0) < purchase.league) {
      Parts().TransformPart("hexley", kHead, 0, eElement::ICE);
    }
    if (purchase.stage == 7) Parts().FullUpgradePart("hexley", kHead, 0);
    // The tables may take neither shards nor modules for it today.
    const auto item = UpgradeItem::Find(*UserData::Instance().m_objSelectedRobot, kHead);
    auto& record = const_cast<CatalogueRecord&>(item->Record());
    record.m_objTransformCost = {40, 0, 9};
    record.m_dictUpgrades[1].m_iReqModules = 4;
    Open(ScreenNames::UPGRADE_NEW);
    auto& button = Menu().FindScreen("NewUpgradeScreen_UGUI")->object->Need<Button>(purchase.button);
    ASSERT_TRUE(button.object->IsActive()) << purchase.button;
    button.Tap();
    Seconds(1);
    EXPECT_EQ(Detail(purchase.event, purchase.place), IsEarlier() ? purchase.earlier : purchase.current)
        << purchase.button;
  }
}

TEST_P(GarageScreens, TellWhoseTokensAreMissing) {
  UpperGarage::IsChallengeZoneOver = [](const std::string&) { return false; };
  Parts().FullUpgradePart("hexley", kHead, 0);
  const auto item = UpgradeItem::Find(*UserData::Instance().m_objSelectedRobot, kHead);
  const_cast<CPart&>(static_cast<const CPart&>(item->Record())).m_iTransformCards = 2;
  Open(ScreenNames::UPGRADE_NEW);
  Menu().FindScreen("NewUpgradeScreen_UGUI")->object->Need<Button>("btnTransCard").Tap();
  Frame(30);
  const auto isShown = [](std::string_view text) {
    return std::ranges::any_of(FindComponents<Label>(), [&](const Label* label) { return label->Text() == text; });
  };
  EXPECT_EQ(isShown("Not enough tokens: Head"), IsEarlier());
  EXPECT_EQ(isShown("Not enough tokens"), !IsEarlier()) << "a title";
}

TEST_P(GarageScreens, FindTheirListsAgain) {
  using enum eLeague;
  struct Way {
    std::variant<const char*, eGameControllers> from;  ///< a screen of the menu, or what opens over it
    eLeague league;
    eElement element;
    bool keepsPart;
    eLeague earlierLeague;
    eElement earlierElement;
  };
  const Way ways[] = {
      {ScreenNames::GACHA_INVENTORY_SCREEN, GOLD, eElement::NONE, true, BRONZE, eElement::NONE},
      {ScreenNames::INBOX_SCREEN, ELEMENTAL, eElement::ICE, true, ELEMENTAL, eElement::FIRE},
      {eGameControllers::InAppController, GOLD, eElement::NONE, false, BRONZE, eElement::NONE},
      {eGameControllers::ProfileScreenController, ELEMENTAL, eElement::ICE, false, BRONZE, eElement::NONE},
  };
  CustomPlayerPref::SetInt(PlayerPrefData::Key_INTRO_ACHIEVEMENT_POPUP, 1, true);  // else it takes the back key
  for (const Way& way : ways) {
    Open(ScreenNames::NEW_PARTS_SELECTION_SCREEN);
    PartFilters& filters = NewPartsSelectionScreen_UGUI::filters;
    filters = {eScreenSection::OWNED, eBodyPartType::TORSO, way.league, way.element};
    if (const auto* screen = std::get_if<const char*>(&way.from)) {
      Open(*screen);
      Open(ScreenNames::NEW_PARTS_SELECTION_SCREEN);
    } else {
      GameController::Instance().Show(std::get<eGameControllers>(way.from), ScreenNames::NONE);
      Frame(2);
      for (const auto kind : {InputEvent::Kind::KeyDown, InputEvent::Kind::KeyUp}) {
        QueueInputEvent({.kind = kind, .text = "Escape"});
      }
      Frame(3);
      ASSERT_EQ(GameController::Instance().CurrentActiveController(), &Menu());
    }
    const bool keepsPart = way.keepsPart || !IsEarlier();
    EXPECT_EQ(filters.section, keepsPart ? eScreenSection::OWNED : eScreenSection::STORE);
    EXPECT_EQ(filters.part, keepsPart ? eBodyPartType::TORSO : kHead);
    EXPECT_EQ(filters.league, IsEarlier() ? way.earlierLeague : way.league);
    EXPECT_EQ(filters.element, IsEarlier() ? way.earlierElement : way.element);
  }
}

TEST_P(GarageScreens, FinishARobotAtDifferentMoments) {
  const std::string selected = UserData::Instance().PlayerRobotName();
  const auto rebuilt = std::make_shared<CustomRobotData>();
  rebuilt->m_custom_robot_slot = 1;
  MainController::m_objCustomRobotData = rebuilt;
  MainController::bIsEditRobot = true;
  for (int i = 0; i < 6; ++i) {
    const auto part = static_cast<eBodyPartType>(i);
    const int copy = Parts().AddPartInOwnedList("hexley", part, eLeague::BRONZE, eElement::NONE);
    Workbench::PutOn({"hexley", part, eLeague::BRONZE, eElement::NONE, copy});
  }
  Parts().AddPartInOwnedList("kordath", kHead, eLeague::BRONZE, eElement::NONE);
  Open(ScreenNames::NEW_PARTS_SELECTION_SCREEN);
  Object& screen = *Menu().FindScreen("NewPartsSelectionScreen_UGUI")->object;
  const auto tapTile = [&screen](const std::string& name) {
    Frame(30);
    screen.Need("m_scrollParts").Need(name.c_str()).Need<Ugui_PartContainer>().GetToggleBtn().Tap();
    Frame();
  };
  screen.Need<Control>("m_btnOwned").Tap();
  tapTile("kordath-HEAD-BRONZE-NONE-0");
  screen.Need<Control>("m_btnEquip").Tap();
  EXPECT_EQ(rebuilt->m_custom_robot_part_info[0], "kordath");
  EXPECT_EQ(UserData::Instance().PlayerRobotName(), IsEarlier() ? selected : rebuilt->CustomRobotName());

  screen.Need<Control>("m_btnStore").Tap();
  tapTile("vantor-HEAD-BRONZE-NONE");
  Menu().HandleBackKey();
  Frame(30);
  Press("yes_button");
  Seconds(1);
  EXPECT_EQ(UserData::Instance().PlayerRobotName(), rebuilt->CustomRobotName());
  EXPECT_EQ(Detail("Save_Changes", 1),
            IsEarlier() ? ScreenNames::NEW_OWNED_ROBOT_SCREEN : ScreenNames::NEW_PARTS_SELECTION_SCREEN);
}

class EarlierGarageScreens : public GarageScreens {};
INSTANTIATE_TEST_SUITE_P(Menu, EarlierGarageScreens, testing::Values(true));

TEST_P(EarlierGarageScreens, GiveTheMoneyOfTheOldTutorialOnce) {
  Globals::TutorialScreenInfo::bIsUpgradeFTUEActive = true;
  Open(ScreenNames::UPGRADE_NEW);
  Object& screen = *Menu().FindScreen("NewUpgradeScreen_UGUI")->object;
  const int coins = Purse().Coins();
  for (int i = 0; i < 2; ++i) {
    screen.Call("IntroPopupCallBackOK");
    screen.Call("ShowUpgradeTutorial");
  }
  EXPECT_EQ(Purse().Coins(), coins + 1500);
}

}  // namespace
