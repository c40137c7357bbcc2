// A robot on offer before a fight of a league, whose scene has no menu.
#include "game/store/popups/robot_offer_popup.h"

#include "device/native_library.h"
#include "engine/core/world.h"
#include "engine/scene/template.h"
#include "game/menu/game_controller.h"
#include "game/menu/popup_host.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/purse/user_data.h"
#include "game/state/table_lines.h"
#include "game/store/upper_store.h"
#include "tests/game/robots/catalogue.h"

namespace {

/// Stands for the controller of the leagues.
struct FakeController final : Component, IGameController {
  eGameControllers Name() const override { return eGameControllers::PVPController; }
  std::string PreviousScreenName() const override { return ""; }
  std::string CurrentScreenName() const override { return ""; }
  void SetCurrentScreenName(const std::string&) override {}
  eGameControllers PreviousController() const override { return eGameControllers::MainController; }
  void SetPreviousController(eGameControllers) override {}
  bool IsActive() const override { return true; }
  void SetActive(bool) override {}
  void Show(const std::string&) override {}
  bool OnBackButtonPressed() override { return false; }
  void ShowCustomPopUp(ePopupType, int, int) override { popup->Need<RobotOfferPopup>().ShowScreen(0, 0); }
  void HideCustomPopUp(ePopupType) override { popup->Need<RobotOfferPopup>().HideScreen(); }
  Ref<Object> popup;
};

class RobotOfferTest : public CatalogueTest {
 protected:
  RobotOfferTest() {
    Catalogue();
    m_controller = Object::Make("PVPUIController")->Add<FakeController>();
    m_controller->popup = MakeFromTemplate("menu_scene_prefab/RobotOfferPopup");
    GameController::Instance().GetController(eGameControllers::PVPController);  // so it is known
    Frame();
    UpperStore::GetPlaceOfRobotOffer = [] { return std::string("league_3"); };
    // The screen looks for the next offers, and there are none.
    UpperStore::OnRobotOfferBought.Add([] { RobotOfferPopup::m_objLegendInfo = nullptr; });
  }
  bool IsOpen() const { return m_controller->popup->IsActive(); }
  static void Frame() { World::Get().RunFrame(1.0 / 30); }
  static void Press(const char* button) {
    FindObject(button)->Get<Button>()->Tap();
    Frame();
  }
  FakeController* m_controller;
};

TEST_F(RobotOfferTest, ReportsTheRobotThatWasBought) {
  LegendOfferInfo offer;
  offer.m_sRobotName = "kordath";
  offer.m_eLeague = eLeague::GOLD;
  offer.m_iCost = 1500;
  offer.m_arrDisc = Discounts(TableLine("20", 1), 0);
  RobotOfferPopup::m_objLegendInfo = &offer;
  PopupHost::Show(ePopupType::ROBOT_OFFER_POPUP);
  ASSERT_TRUE(IsOpen());
  EXPECT_EQ(FindObject("offer_cost")->Get<Label>()->Text(), "$1200");
  UserData::Instance().m_objBalance.SetCash(1199);
  Press("get_now_btn");
  EXPECT_FALSE(COwnedRobotsInfo::Instance().IsRobotOwned("kordath"));
  UserData::Instance().m_objBalance.SetCash(1200);
  Press("get_now_btn");
  EXPECT_TRUE(COwnedRobotsInfo::Instance().IsRobotOwned("kordath"));
  EXPECT_FALSE(IsOpen());
  const auto& calls = NativeLibrary::Calls();
  const auto report = std::ranges::find_if(
      calls, [](const auto& call) { return call.operation == "_SendEvent" && call.arguments[0] == "Offer_Robot"; });
  ASSERT_NE(report, calls.end());
  EXPECT_EQ(report->arguments[1], "league_3;Get_Now;kordath;;;;;;;;Sink");
}

}  // namespace
