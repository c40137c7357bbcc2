#include "game/garage/parts/new_parts_selection_screen_ugui.h"

#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/garage/garage_calls.h"
#include "game/garage/parts/workbench.h"
#include "game/garage/upper_garage.h"
#include "game/menu/base_screen.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/robots/custom_robot_data.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/owned_parts_info.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/player_text.h"
#include "game/store/packs/starter_pack_data.h"

namespace {
const auto s_class = RegisterComponent<NewPartsSelectionScreen_UGUI>().Operation(
    "HandleBackKey", &NewPartsSelectionScreen_UGUI::HandleBackKey);

const bool s_badge =
    (COwnedPartsInfo::OnOwnedBadgeDue.Add([] { NewPartsSelectionScreen_UGUI::bShowOwnedBadge = true; }), true);

/// By eBodyPartType.
constexpr std::array kPartButtons = {"m_btnHead",     "m_btnTorso",    "m_btnRightHand",
                                     "m_btnLeftHand", "m_btnRightLeg", "m_btnLeftLeg"};

constexpr const char* kElementalNotice = "ElementalPartsUnlocked";

void TellOnceOfElementalParts() {
  if (CustomPlayerPref::HasKey(kElementalNotice) || !Workbench::IsElementalLeagueOpen()) return;
  CustomPlayerPref::SetInt(kElementalNotice, 1, true);
  ScreenCalls::Tell("elemental_unlocked_header", "elemental_unlocked_main");
}

void Send(const std::string& event, const std::string& details) {
  TolmarMobileAnalyticsManager::getInstance().SendEvent(event, details);
}

}  // namespace

void NewPartsSelectionScreen_UGUI::Created() {
  for (size_t i = 0; i < m_partButtons.size(); ++i) m_partButtons[i] = &object->Need<Toggle>(kPartButtons[i]);
}

void NewPartsSelectionScreen_UGUI::Start() {
  for (size_t i = 0; i < m_partButtons.size(); ++i) {
    m_partButtons[i]->changed.Add(
        [this, i](Control& button) { CallbackPartTypeSelected(static_cast<eBodyPartType>(i), button.IsOn()); });
  }
  m_btnStore->changed.Add([this](Control& tab) { CallbackSectionSelected(eScreenSection::STORE, tab.IsOn()); });
  m_btnOwned->changed.Add([this](Control& tab) { CallbackSectionSelected(eScreenSection::OWNED, tab.IsOn()); });
  m_filterButtons->chosen.Add(this, &NewPartsSelectionScreen_UGUI::OnFilterChosen);
  m_filterButtons->settled.Add(this, &NewPartsSelectionScreen_UGUI::ShowParts);
  m_btnSilverBuy->clicked.Add([this](Control&) { BuyPart(false); });
  m_btnGoldBuy->clicked.Add([this](Control&) { BuyPart(true); });
  m_btnEquip->clicked.Add([this](Control&) { CallbackEquipBtnClicked(); });
  m_btnConvert->clicked.Add([](Control&) { CallbackConvertBtnClicked(); });
  m_btnMoves->clicked.Add(
      [this](Control&) { CallbackNavBtnClicked("Moves", ScreenNames::ANIMATIONS_SELECTION_SCREEN); });
  m_btnPaint->clicked.Add([this](Control&) { CallbackNavBtnClicked("Paint", ScreenNames::PAINT_SHOP_SCREEN); });
  m_btnInfo->changed.Add([this](Control&) { CallbackInfoBtnClicked(); });
  m_btnOffInformation->clicked.Add([this](Control&) { SetInfoSection(false); });
  object->Need<PartsTutorial>().m_btnTutorial->clicked.Add([this](Control&) { CallbackOverlayBgClicked(); });
  HideScreen();
}

void NewPartsSelectionScreen_UGUI::Enabled() {
  StarterPackData::Instance().OnSuccessPurchase = [self = Ref(this)] {
    if (self && self->IsActive()) self->UpdateStarterPackDetails();
  };
  COwnedPartsInfo::OnOwnedBadgeDue.Add(this, &NewPartsSelectionScreen_UGUI::OnPartReceived);
}
void NewPartsSelectionScreen_UGUI::Disabled() {
  COwnedPartsInfo::OnOwnedBadgeDue.Remove(this, &NewPartsSelectionScreen_UGUI::OnPartReceived);
}

void NewPartsSelectionScreen_UGUI::UpdateStarterPackDetails() {
  StarterPackDealsButton->SetActive(UpperGarage::ShowStarterPacks(*StarterPackDealsButton, "Edit_Menu"));
}

// ---- Opening ----

void NewPartsSelectionScreen_UGUI::ShowScreen(int, int) {
  using enum eUGUIScreenPanels;
  ScreenCalls::ShowPanels({BackgroundPanel, InnerWindowPanel, UserDataPanel, HomeScreen3DRobot});
  object->SetActive(true);
  BaseScreen::ChangSpriteTextObject(object);
  UpdateScreen();
  if (!COwnedPartsInfo::IsPartsFTUEOn()) TellOnceOfElementalParts();
}

void NewPartsSelectionScreen_UGUI::UpdateScreen() {
  const bool isTutorial = COwnedPartsInfo::IsPartsFTUEOn();
  if (isTutorial) {
    CreateTutorialRobot();
    GiveCoinsForParts();
  } else if (!TakeRobot()) {
    m_nextScreen = ScreenNames::NEW_OWNED_ROBOT_SCREEN;
    In<&NewPartsSelectionScreen_UGUI::GoOn>(0);
    return;
  }
  if (!MainController::m_objTempCustomRobotData) {
    MainController::m_objTempCustomRobotData = std::make_shared<CustomRobotData>();
  }
  filters = isTutorial ? PartFilters() : FirstFilters();
  if (isTutorial && Globals::CurrTutorialState >= eTutorialStates::PARTSEL_APPLY_ONE_OF_TORSO) {
    filters.part = eBodyPartType::TORSO;
  }
  ShowRobot();
  ScreenCalls::Menu().LoadRobot();
  object->Need<PartsTutorial>().Show();
  HidePartInfo();
  ShowFilters();
  UpdateCustomRobotInfo();
  UpdateStarterPackDetails();
}

PartFilters NewPartsSelectionScreen_UGUI::FirstFilters() const {
  const std::string from = ScreenCalls::Menu().PreviousScreenName();
  const bool isBack = from == ScreenNames::GACHA_INVENTORY_SCREEN || from == ScreenNames::INBOX_SCREEN ||
                      GameController::Instance().BackFromDiffController;
  return isBack ? filters : PartFilters();
}

/// Whoever comes without a robot wants to rebuild the one that he fights with.
bool NewPartsSelectionScreen_UGUI::TakeRobot() {
  if (!MainController::m_objCustomRobotData) GarageCalls::TakeSelectedRobot();
  if (!MainController::m_objCustomRobotData) return false;
  MainController::m_objCustomRobotData->CalculateAPSnLeague();  // its parts may have been upgraded since
  return true;
}

/// Another one may still stand there.
void NewPartsSelectionScreen_UGUI::ShowRobot() {
  const std::shared_ptr<CustomRobotData> robot = Workbench::RobotOnTrial();
  std::shared_ptr<CustomRobot>& shown = MainController::m_objCustomRobot;
  const Object* model = shown ? shown->GetRobotTransform() : nullptr;
  if (model && model->Name() == robot->CustomRobotName()) return;
  if (shown) shown->DestroyRobot();
  const bool isComplete = MainController::m_objCustomRobotData->IsRobotCreationComplete();
  shown = std::make_shared<CustomRobot>(robot, Globals::BYORCubemapName, BuiltRobotOptions{.doNotPaint = !isComplete});
}

/// Name and rank, with the rank that the parts on trial would make of it; and what can be done with the robot.
void NewPartsSelectionScreen_UGUI::UpdateCustomRobotInfo() {
  const std::shared_ptr<CustomRobotData> robot = MainController::m_objCustomRobotData;
  if (!robot) return;
  const int rank = robot->CustomRobotHPS().Rank(), projected = Workbench::ProjectedStrength().Rank();
  m_txtRobotName->SetText(PlayerText::InCapitals(robot->m_custom_robot_display_name));
  m_txtRobotRank->SetText(fmt::format("{} {}", Globals::GetTextMeshProFontSymbols(Globals::RANK_SYMBOL), rank));
  m_incremented_arrow->SetActive(projected != rank);
  m_txtProjectedRank->object->SetActive(projected != rank);
  m_txtProjectedRank->SetText(fmt::format("<color={}>{}</color>", projected < rank ? "bad" : "good", projected));

  for (size_t i = 0; i < m_partButtons.size(); ++i) {
    const auto part = static_cast<eBodyPartType>(i);
    const bool isWorn = Workbench::OnTrial(part).robot.empty() && !Workbench::Worn(part).robot.empty();
    m_partButtons[i]->object->Need("selected_state").SetActive(isWorn);
  }
  for (Button* button : {&*m_btnConvert, &*m_btnMoves, &*m_btnPaint}) {
    button->SetInteractable(robot->IsRobotCreationComplete());
  }
  m_btnMoves->object->Need("moves_badge").SetActive(Globals::bIsMovesTutorialActive);
  m_btnPaint->object->Need("paint_badge").SetActive(Globals::bIsPaintShopTutorialActive);
}

/// Its parts may be in another league now, and then wear their new look instead of the parts on trial.
void NewPartsSelectionScreen_UGUI::OnDealBought() {
  UpdateCustomRobotInfo();
  ShowParts();
  ShowTrialsOnRobot();
}

void NewPartsSelectionScreen_UGUI::Update() {
  m_transOwnedBadge->SetActive(bShowOwnedBadge);
  GarageCalls::HoldCameraBehindPopups();
}

// ---- Information ----

void NewPartsSelectionScreen_UGUI::CallbackInfoBtnClicked() {
  SetInfoSection(!m_btnInfo->IsOn());
  if (!m_btnInfo->IsOn()) Send("Info_Button_Tapped", ScreenCalls::Menu().CurrentScreenName());
}

void NewPartsSelectionScreen_UGUI::SetInfoSection(bool isShown) {
  m_btnInfo->SetOnSilently(!isShown);
  m_btnOffInformation->object->SetActive(isShown);
  const bool isPartShown = m_transPartInfoBg->object->IsActive();
  for (const char* onPart : {"RM_info_section", "newpartsel_parts_tab_info_text"}) {
    object->Need(onPart).SetActive(isPartShown);
  }
}
