#include "game/garage/home/owned_robot_screen_ugui.h"

#include "game/garage/garage_calls.h"
#include "game/garage/home/ugui_owned_robot_container.h"
#include "game/garage/upper_garage.h"
#include "game/home/old_user_modules.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/robots/built_robots.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/player_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/screen_return.h"
#include "game/state/upper_game.h"
#include "game/store/packs/starter_pack_data.h"

namespace {

using Screen = OwnedRobotScreen_UGUI;

const auto s_class = RegisterComponent<Screen>()
                         .Operation("HandleBackKey", &Screen::HandleBackKey)
                         .Operation("ShowExitConfirmation", &Screen::ShowExitConfirmation);

/// The list never looks emptier than this.
constexpr size_t kPlaces = 6;

std::vector<std::string> Roster() {
  std::vector<std::string> robots;
  for (const auto& [name, robot] : COwnedRobotsInfo::Instance().m_dictOwnedRobots)
    robots.push_back(robot->m_sRobotName);
  const CustomRobotHandler& built = CustomRobotHandler::Instance();
  for (int slot = 0; slot < Globals::MAX_BYOR_SLOTS(); ++slot) {
    if (built.IsBYORRobotExistInSlot(slot)) robots.push_back(Ugui_OwnedRobotContainer::EntryOfSlot(slot));
  }
  return robots;
}

}  // namespace

void OwnedRobotScreen_UGUI::Created() {
  MapButton->clicked.Add(this, &Screen::OnCareerModeButtonClicked);
  UpgradeButton->clicked.Add(this, &Screen::OnUgradeModeButtonClicked);
  EditRobotButton->clicked.Add(this, &Screen::OnEditModeButtonClicked);
  CraftRobotButton->clicked.Add(this, &Screen::OnCraftModeButtonClicked);
  m_RecordEditNameButton->clicked.Add(this, &Screen::OnRecordEditNameBtnPressed);
  m_LegendRobotButton->clicked.Add(this, &Screen::OnLegendRobotBtnPressed);
  m_CustomRobotButton->clicked.Add(this, &Screen::OnCustomRobotBtnPressed);
  AnnouncementButton->clicked.Add(this, &Screen::OnAnnouncementTagClicked);
  m_btnInfo_on->clicked.Add(this, &Screen::InfoOnOffClicked);
  m_btnInfo_off->clicked.Add(this, &Screen::InfoOnOffClicked);
  cm_InfoSection_overlay->clicked.Add(this, &Screen::CallbackOverlayBGClicked);
}

void OwnedRobotScreen_UGUI::Start() { HidePanel(); }
void OwnedRobotScreen_UGUI::Enabled() {
  StarterPackData::Instance().OnSuccessPurchase = [self = Ref(this)] {
    if (!self || !self->IsActive()) return;
    self->UpdateStarterPackDetails();
    self->CreateRobotOwnedScrollList();  // the pack may have a robot in it
  };
}

// ---- As a screen ----

void OwnedRobotScreen_UGUI::ShowPanel() {
  using enum eUGUIScreenPanels;
  object->SetActive(true);
  UpdateScreen();
  ScreenCalls::ShowPanels({BackgroundPanel, InnerWindowPanel, UserDataPanel, HomeScreen3DRobot});
  UpdateRobotInfo();
  UpdateStarterPackDetails();
  CreateRobotOwnedScrollList();
  ShowTutorial();
  if (Globals::RewardOldUserModules == 1) OldUserModules::OldUserModuleReward();
}

void OwnedRobotScreen_UGUI::UpdateScreen() {
  GarageCalls::TakeSelectedRobot();
  ScreenCalls::Menu().LoadRobot();
  SetInfoSection(false);
  BaseScreen::ChangSpriteTextObject(object);
}

bool OwnedRobotScreen_UGUI::OnBackButtonPressed() {
  const bool wasActive = IsActive();
  HidePanel();
  return wasActive;
}

std::string OwnedRobotScreen_UGUI::GetBackScreenName() {
  const std::string& from = Globals::LastScreenInfo::m_ScreenNameNavigateFrom;
  return from.empty() ? ScreenNames::TITLE : from;
}

void OwnedRobotScreen_UGUI::HandleBackKey() {
  UpperGame::UploadProgressionData();  // all that was bought and built here
  ScreenCalls::Open(GetBackScreenName());
}
void OwnedRobotScreen_UGUI::ShowExitConfirmation() { ScreenCalls::AskWhetherToQuit(); }

void OwnedRobotScreen_UGUI::LateUpdate() { GarageCalls::HoldCameraBehindPopups(); }

// ---- What it shows ----

void OwnedRobotScreen_UGUI::UpdateRobotInfo() {
  const std::shared_ptr<PlayerRobotInfo> robot = UserData::Instance().m_objSelectedRobot;
  if (!robot) return;
  const CustomRobotData* built = robot->CustomRobotData.get();
  m_RecordEditNameButton->object->SetActive(built != nullptr);
  m_RobotName->SetText(PlayerText::InCapitals(Globals::GivenNameOf(*robot)));
  m_RobotRank->SetText(Globals::GetTextMeshProFontSymbols(Globals::RANK_SYMBOL) +
                       std::to_string(robot->MyAPS().Rank()));
  ScreenCalls::Menu().UserDataScreenObject()->UpdateUserDataRank();
}

void OwnedRobotScreen_UGUI::UpdateStarterPackDetails() {
  const bool hasPacks = UpperGarage::ShowStarterPacks(*StarterPackDealsButton, "Robot_Menu");
  StarterPackDealsButton->SetActive(hasPacks);
  AnnouncementButton->object->SetActive(!hasPacks && UpperGarage::IsAnyOfferRunningInStore());
}

void OwnedRobotScreen_UGUI::CreateRobotOwnedScrollList() {
  OwnedRobotScrollView->Clear();
  std::vector<std::string> robots = Roster();
  robots.resize(std::max(robots.size(), kPlaces));
  const Object* chosen = nullptr;  // below those that are seen at first
  for (const std::string& robot : robots) {
    Object* tile = CreateFromResource(Ugui_OwnedRobotContainer::kLayout);
    if (!tile) return;
    tile->SetName(robot.empty() ? "EmptyOwnedRobotContainer" : "Container_" + robot);
    OwnedRobotScrollView->Add(tile);
    auto& container = tile->Need<Ugui_OwnedRobotContainer>();
    container.EnableOwnedRobotContainer(robot);
    const bool isBelowFirst = OwnedRobotScrollView->Count() > static_cast<int>(kPlaces);
    if (isBelowFirst && !robot.empty() && container.IsEquipped()) chosen = tile;
  }
  if (chosen) OwnedRobotScrollView->ScrollToItem(chosen);
}
