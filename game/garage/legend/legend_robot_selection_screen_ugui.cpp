#include "game/garage/legend/legend_robot_selection_screen_ugui.h"

#include "engine/scene/template.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/assets/asset_bundles.h"
#include "game/career/upper_offers.h"
#include "game/effects/showroom/dealer_camera_controller.h"
#include "game/garage/garage_calls.h"
#include "game/garage/upper_garage.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_host.h"
#include "game/menu/robot_on_show.h"
#include "game/menu/screen_calls.h"
#include "game/robots/legend_robot_records.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/sound/sound_effect.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/screen_return.h"

namespace {

using namespace ScreenCalls;
using Screen = LegendRobotSelectionScreen_UGUI;

const auto s_class = RegisterComponent<Screen>()
                         .Operation("HandleBackKey", &Screen::HandleBackKey)
                         .Operation("RefreshScreenElements", &Screen::RefreshScreenElements);

constexpr const char* kFirstRobot = "hexley";
constexpr const char* kEventRobot = "zozav";
/// It is equipped only for a while, and not sold.
constexpr const char* kRobotOnLoan = "zarozezeduz";

/// The player has been told of the robot for live events.
SavedValue<int> bIsLiveEventsFTUEOver("bIsLiveEventsFTUEOver");

/// Empty without one.
std::string RobotInRing() {
  const Object* model =
      MainController::m_objCustomRobot ? MainController::m_objCustomRobot->GetRobotTransform() : nullptr;
  return model ? model->Name() : "";
}

void PutInRing(const std::string& robotName) {
  if (Globals::Equals(RobotInRing(), robotName)) return;
  RemoveRobotOnShow();
  MainController::m_objCustomRobot = std::make_shared<CustomRobot>(robotName, Globals::BYORCubemapName);
}

bool IsOnlyTriedOut() {
  const std::shared_ptr<PlayerRobotInfo> equipped = UserData::Instance().m_objSelectedRobot;
  const std::string shown = RobotInRing();
  return equipped && !shown.empty() && !Globals::Equals(shown, equipped->m_strRobotName);
}

/// Offers for robots that the player keeps coming back to go by it.
void UpdateExploredCount(const std::string& robotName) {
  CustomPlayerPref::SetInt(robotName + PlayerPrefData::KeySuffix_ExploredCount,
                           LegendRobotRecords::GetExploredCount(robotName) + 1, true);
  if (UpperOffers::IsOfferAvailable(ePlacement::LEGEND, eConditionType::EXPLORE_LEGEND)) {
    Menu().ShowCustomPopUp(ePopupType::CONTEXTUAL_OFFER_POPUP);
  }
}

}  // namespace

void LegendRobotSelectionScreen_UGUI::Created() {
  for (Object* tab : m_arrLeagueBtn->Children()) {
    tab->Need<RadioButton>().changed.Add(this, &Screen::CallbackLeagueTypeSelected);
  }
  m_details->bought.Add([this](eLegendCurrency currency) { Buy(currency); });
  m_details->boughtForMoney.Add([this] { CallbackIAPBtnClicked(); });
  m_btnAnnouncement->clicked.Add([](Control&) {
    Play(SoundEffect::Button_Tap_Positive);
    PopupHost::OpenStore(eInAppScreen::cash_selector);
  });
}

void LegendRobotSelectionScreen_UGUI::Start() { object->SetActive(false); }

void LegendRobotSelectionScreen_UGUI::Enabled() {
  UpperGarage::LegendRobotPurchasedEvent.Add(this, &Screen::LegendRobotPurchased);
}
void LegendRobotSelectionScreen_UGUI::Disabled() {
  UpperGarage::LegendRobotPurchasedEvent.Remove(this, &Screen::LegendRobotPurchased);
}

// ---- As a screen ----

void LegendRobotSelectionScreen_UGUI::ShowScreen(int, int) {
  using enum eUGUIScreenPanels;
  ShowPanels({BackgroundPanel, InnerWindowPanel, UserDataPanel, HomeScreen3DRobot});
  object->SetActive(true);
  BaseScreen::ChangSpriteTextObject(object);
  for (Object* tab : m_arrLeagueBtn->Children()) {
    const int league = tab->SiblingIndex() + 1;
    tab->Need<RadioButton>().SetText(BaseScreen::GetValueText("stage_text") + " " + std::to_string(league));
  }
  m_btnAnnouncement->object->SetActive(UpperGarage::IsAnyOfferRunningInStore());
  UpdateScreen();
}

void LegendRobotSelectionScreen_UGUI::UpdateScreen() {
  ShowEventRobot();
  ChooseRobot();
  Menu().LoadRobot();  // now it can be turned
  m_details->CloseInfo();
  RefreshScreenElements();
}

/// Other screens show the equipped robot.
void LegendRobotSelectionScreen_UGUI::HideScreen() {
  if (IsActive() && IsOnlyTriedOut()) RemoveRobotOnShow();
  object->SetActive(false);
}

bool LegendRobotSelectionScreen_UGUI::OnBackButtonPressed() {
  if (!IsActive()) return false;
  HidePanel();
  return true;
}

std::string LegendRobotSelectionScreen_UGUI::GetBackScreenName() { return ScreenNames::NONE; }

void LegendRobotSelectionScreen_UGUI::HandleBackKey() {
  if (m_details->IsInfoOpen()) return m_details->CloseInfo();
  if (IsOnlyTriedOut()) {
    return Ask("", "previously_equiped_warning", &CallbackEquipRobotPopup);
  }
  if (const std::string from = Globals::LastScreenInfo::m_ScreenNameNavigateFrom; !from.empty()) return Open(from);
  if (!GarageCalls::LeaveThroughBackStack()) Open(ScreenNames::NEW_OWNED_ROBOT_SCREEN);
}

void LegendRobotSelectionScreen_UGUI::CallbackEquipRobotPopup(bool isYes) {
  if (!isYes) return;
  GarageCalls::TakeSelectedRobot();
  if (!GarageCalls::LeaveThroughBackStack()) Open(ScreenNames::NEW_OWNED_ROBOT_SCREEN);
}

void LegendRobotSelectionScreen_UGUI::Update() {
  DealerCameraController* camera = Menu().m_objCamController;
  if (!camera || !m_details->IsInfoOpen()) return GarageCalls::HoldCameraBehindPopups();
  camera->StopCameraController();
  camera->StopSwipeController();
}

// ---- The robot in the ring ----

/// Once, when live events are open.
void LegendRobotSelectionScreen_UGUI::ShowEventRobot() {
  if (bIsLiveEventsFTUEOver == 1 || !Globals::IsEventModeUnlocked()) return;
  bIsLiveEventsFTUEOver = 1;
  m_sSelectedRobotName = kEventRobot;
  Tell("", "zozav_ftue_text");
}

void LegendRobotSelectionScreen_UGUI::ChooseRobot() {
  UserData& player = UserData::Instance();
  const std::shared_ptr<PlayerRobotInfo> equipped = player.m_objSelectedRobot;
  if (equipped && Globals::Equals(equipped->m_strRobotName, kRobotOnLoan)) m_sSelectedRobotName = kFirstRobot;
  if (m_sSelectedRobotName.empty()) {
    const bool isBuilt = equipped && equipped->m_bIsCustomRobot;
    const std::string last = LegendRobotRecords::LastEquippedLegendRobot;
    if (const std::string shown = RobotInRing(); !shown.empty()) {
      if (isBuilt) return;
      m_sSelectedRobotName = shown;
    } else if (!isBuilt) {
      m_sSelectedRobotName = equipped ? equipped->m_strRobotName : kFirstRobot;
    } else if (!COwnedRobotsInfo::Instance().IsRobotOwned(last)) {
      m_sSelectedRobotName = kFirstRobot;
    } else {
      player.SetPlayerRobotName(last);
      Menu().UpdateUserDataOnScreen();
      m_sSelectedRobotName = last;
    }
  }
  PutInRing(m_sSelectedRobotName);
}

// ---- What the player chooses ----

void LegendRobotSelectionScreen_UGUI::RefreshScreenElements() {
  for (Object* tab : m_arrLeagueBtn->Children()) {
    tab->Need<RadioButton>().SetOnSilently(tab->SiblingIndex() == static_cast<int>(m_eSelectedLeague));
  }
  CreateLegendRobotsScrollList();
  UpdateRobotDetailsOnScreen();
}

void LegendRobotSelectionScreen_UGUI::CreateLegendRobotsScrollList() {
  m_tiles.clear();
  m_objLegendRobotsScrollRect->Clear();
  const auto layout = AssetBundles::LoadResource<Template>("menu_scene_prefab/unity_ui/Ugui_LegendRobotContainer");
  if (!layout) return;
  const Object* chosen = nullptr;
  for (const CRobot* robot : CRobotsInfo::Instance().GetRobotsList(m_eSelectedLeague)) {
    Object* item = Object::Copy(layout->Root(), m_objLegendRobotsScrollRect->Holder());
    item->SetName(robot->m_sRobotName);
    auto& tile = item->Need<Ugui_LegendRobotContainer>();
    tile.EnableRobotContainer(
        [this](Ugui_LegendRobotContainer& tapped) { CallbackLegendRobotSelected(tapped.object->Name()); }, *robot,
        m_eSelectedLeague, COwnedRobotsInfo::Instance().IsRobotOwned(robot->m_sRobotName));
    m_tiles.push_back(&tile);
    if (robot->m_sRobotName != m_sSelectedRobotName) continue;
    tile.GetToggleBtn().SetOnSilently(true);
    chosen = item;
  }
  m_objLegendRobotsScrollRect->ScrollToItem(chosen);
}

void LegendRobotSelectionScreen_UGUI::UpdateRobotDetailsOnScreen() {
  if (m_sSelectedRobotName.empty()) return m_details->ShowNothing();
  m_details->Show(m_sSelectedRobotName, m_eSelectedLeague);
  if (!COwnedRobotsInfo::Instance().IsRobotOwned(m_sSelectedRobotName)) UpdateExploredCount(m_sSelectedRobotName);
}

void LegendRobotSelectionScreen_UGUI::CallbackLeagueTypeSelected(Control& tab) {
  const auto league = static_cast<eLeague>(tab.object->SiblingIndex());
  if (!tab.IsOn() || league == m_eSelectedLeague) return;
  PlayTap();
  m_eSelectedLeague = league;
  for (Ugui_LegendRobotContainer* tile : m_tiles) tile->UpdateRobotContainer(league);
  UpdateRobotDetailsOnScreen();
}

void LegendRobotSelectionScreen_UGUI::CallbackLegendRobotSelected(const std::string& robotName) {
  PlayTap();
  m_sSelectedRobotName = robotName;
  PutInRing(robotName);
  UpdateRobotDetailsOnScreen();
  TolmarMobileAnalyticsManager::getInstance().SendEvent("Robot_Explore", robotName);
}
