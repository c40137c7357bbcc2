#include "game/garage/upgrade/new_upgrade_screen_ugui.h"

#include "engine/scene/template.h"
#include "game/analytics/player_wallet_qva.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/assets/asset_bundles.h"
#include "game/career/career_notes.h"
#include "game/career/upper_offers.h"
#include "game/garage/garage_calls.h"
#include "game/garage/upgrade/upgrade_events.h"
#include "game/garage/upper_garage.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/new_achievements.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/robots/built_robots.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/player_robot_info.h"
#include "game/sound/sound_effect.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/screen_return.h"

namespace {

using namespace ScreenCalls;
using Screen = NewUpgradeScreen_UGUI;

const auto s_class = RegisterComponent<Screen>()
                         .Operation("HandleBackKey", &Screen::HandleBackKey)
                         .Operation("RefreshScreen", &Screen::RefreshScreen)
                         .Operation("AddFreeUpgradeReward", &Screen::AddFreeUpgradeReward);

std::string Star(int rank) { return Globals::GetTextMeshProFontSymbols(Globals::RANK_SYMBOL) + std::to_string(rank); }

}  // namespace

void NewUpgradeScreen_UGUI::Created() {
  for (Object* slot : m_transByorParts->Children()) {
    slot->Need<RadioButton>().changed.Add(this, &Screen::CallbackPartSelected);
  }
  m_btnInfo->changed.Add(this, &Screen::CallbackInfoBtnClicked);
  m_panel->chosen.Add([this](eUpgradeWay way) {
    if (way != eUpgradeWay::FULL) return Pay(way);
    PlayTap();
    UpgradeEvents::SendLook(Item()->IsPart() ? "Part_Full_Upgrade" : "Legend_Full_Upgrade", *Item());
    m_FullUpgradePanelActive = true;
    RefreshScreen();
  });
  m_panel->elementWanted.Add([this] { ChooseElement(*Item()); });
  m_panel->videoWanted.Add([this] { CallbackVideoPlayBtnClicked(); });
  m_fullPanel->bought.Add([this] { Pay(eUpgradeWay::FULL); });
  m_fullPanel->closed.Add([this] {
    PlayTap();
    m_FullUpgradePanelActive = false;
    RefreshScreen();
  });
  m_elements->chosen.Add([this](eElement element) {
    eSelElement = element;
    RefreshScreen();
  });
  m_btnAnnouncement->clicked.Add([](Control&) {
    Play(SoundEffect::Button_Tap_Positive);
    PopupHost::OpenStore(eInAppScreen::cash_selector);
  });
  m_transOverlayBg->clicked.Add([this](Control&) { CallbackTapToContinue(); });
}

void NewUpgradeScreen_UGUI::Start() { object->SetActive(false); }

std::optional<UpgradeItem> NewUpgradeScreen_UGUI::Item() const {
  return UpgradeRobot ? UpgradeItem::Find(*UpgradeRobot, selectedPart) : std::nullopt;
}

eElement NewUpgradeScreen_UGUI::Element() const {
  const bool isBuilt = UpgradeRobot && UpgradeRobot->m_bIsCustomRobot;
  const eElement element = isBuilt ? UpgradeRobot->CustomRobotData->IsAnyPartElement() : eElement::NONE;
  return element == eElement::NONE ? eSelElement : element;
}

// ---- As a screen ----

void NewUpgradeScreen_UGUI::ShowScreen(int, int) {
  using enum eUGUIScreenPanels;
  ShowPanels({BackgroundPanel, InnerWindowPanel, HomeScreen3DRobot, UserDataPanel});
  object->SetActive(true);
  BaseScreen::ChangSpriteTextObject(object);
  Menu().UpdateUpgradeTimers();
  m_FullUpgradePanelActive = false;
  eSelElement = eElement::NONE;
  m_btnAnnouncement->object->SetActive(UpperGarage::IsAnyOfferRunningInStore());
  UpdateScreen();
  In<&Screen::CheckInventoryForUpgrade>(1);
  if (CareerNotes::bisShowUpgradeWarningPopup) In<&Screen::ShowWarningPopup>(0.5);
  const bool isBuilt = UpgradeRobot && UpgradeRobot->m_bIsCustomRobot;
  if (UpperOffers::IsOfferAvailable(isBuilt ? ePlacement::UPGRADE_BYOR : ePlacement::UPGRADE_LEGEND,
                                    eConditionType::USER_SESSION)) {
    Menu().ShowCustomPopUp(ePopupType::CONTEXTUAL_OFFER_POPUP);
  }
}

void NewUpgradeScreen_UGUI::UpdateScreen() {
  UpgradeRobot = GarageCalls::TakeSelectedRobot();
  Menu().LoadRobot();
  if (MainController::m_objCustomRobot && MainController::bIsEditRobot) {
    MainController::m_objCustomRobot->ApplyEquippedColor();
  }
  if (Globals::bIsInUpgradeTutorial()) selectedPart = eBodyPartType::HEAD;
  prevPart = selectedPart;
  m_btnInfo->SetOnSilently(false);
  byor_info_section->SetActive(false);
  legend_info_section->SetActive(false);
  if (UpgradeRobot) m_objRobotName->SetText(PlayerText::InCapitals(Globals::GivenNameOf(*UpgradeRobot)));
  RefreshScreen();
  m_skills->ShowFirstTab();
}

void NewUpgradeScreen_UGUI::HideScreen() {
  PlayerWalletQVA::IsUpgradeFromGarage = false;
  if (IsActive()) OutlinePart(false);
  CancelAll();
  StopRoutines();
  m_untouchable = {};
  object->SetActive(false);
}

bool NewUpgradeScreen_UGUI::OnBackButtonPressed() {
  if (!IsActive()) return false;
  HidePanel();
  return true;
}

std::string NewUpgradeScreen_UGUI::GetBackScreenName() {
  const std::string from = Globals::LastScreenInfo::m_ScreenNameNavigateFrom;
  return Globals::bIsInUpgradeTutorial() || m_btnInfo->IsOn() || m_elements->IsOpen() || from.empty()
             ? ScreenNames::NONE
             : from;
}

void NewUpgradeScreen_UGUI::HandleBackKey() {
  if (Globals::bIsInUpgradeTutorial()) {
    if (Globals::CurrTutorialState != eTutorialStates::UPGRADE_MAP_PROGRESSION) return AskWhetherToQuit();
    Globals::CurrTutorialState = eTutorialStates::UPGRADE_FTUE_END;
    Globals::LastScreenInfo::m_ScreenNameNavigateFrom.clear();  // a lost fight led here; the garage is what comes next
  }
  if (m_btnInfo->IsOn()) return m_btnInfo->SetOn(false);
  if (m_elements->IsOpen()) return m_elements->Close();
  if (const std::string from = Globals::LastScreenInfo::m_ScreenNameNavigateFrom; !from.empty()) return Open(from);
  OutlinePart(false);
  if (!GarageCalls::LeaveThroughBackStack()) Open(ScreenNames::NEW_OWNED_ROBOT_SCREEN);
}

// ---- What it shows ----

void NewUpgradeScreen_UGUI::RefreshScreen() {
  const std::optional<UpgradeItem> item = Item();
  const bool isBuilt = UpgradeRobot && UpgradeRobot->m_bIsCustomRobot;
  m_transByorParts->SetActive(isBuilt);
  m_skills->object->SetActive(UpgradeRobot != nullptr);
  m_panel->object->SetActive(false);
  m_fullPanel->object->SetActive(false);
  if (!item) return;
  m_FullUpgradePanelActive &= item->PriceOf(eUpgradeWay::FULL).has_value();
  ShowRanks(*item);
  m_skills->Show(*UpgradeRobot);
  if (m_FullUpgradePanelActive) {
    m_fullPanel->Show(*item);
  } else {
    m_panel->Show(*item, Element());
    if (item->NeedsElement() && Element() == eElement::NONE) ChooseElement(*item);
  }
  if (isBuilt) ShowParts();
  OutlinePart(true);
  Menu().UserDataScreenObject()->UpdateUserDataRank();
  ShowNewUpgradeTutorial();
}

/// The new rank is the sum of two rounded ones: that of the robot, and that of what comes with the next stage or, when
/// that is on offer, with all of them.
void NewUpgradeScreen_UGUI::ShowRanks(const UpgradeItem& item) {
  const int rank = UpgradeRobot->MyAPS().Rank();
  const int stage = m_FullUpgradePanelActive ? kLastStage : item.Stage() + 1;
  const int gain = item.NextStage() ? item.GainOf(stage).Rank() : 0;
  m_objCurrentRank->SetText(Star(rank));
  m_objIncrementedArrow->SetActive(gain != 0);
  m_objProjRank->SetText(gain == 0 ? "" : std::to_string(rank + gain));
}

void NewUpgradeScreen_UGUI::ShowParts() {
  for (Object* slot : m_transByorParts->Children()) {
    const auto part = EnumOf<eBodyPartType>(Globals::ToUpper(slot->Name()));
    const std::optional<UpgradeItem> item = part ? UpgradeItem::Find(*UpgradeRobot, *part) : std::nullopt;
    slot->SetActive(item.has_value());
    if (!item) continue;
    slot->Need<PartCard>("card").Show(PartCard::LookOf(*item));
    slot->Need<RadioButton>().SetOnSilently(*part == selectedPart);
  }
}

void NewUpgradeScreen_UGUI::OutlinePart(bool isOutlined) const {
  if (!MainController::m_objCustomRobot || !UpgradeRobot || !UpgradeRobot->m_bIsCustomRobot) return;
  MainController::m_objCustomRobot->ChangeSelection(prevPart, selectedPart, !isOutlined);
}

void NewUpgradeScreen_UGUI::CallbackPartSelected(Control& button) {
  const auto part = EnumOf<eBodyPartType>(Globals::ToUpper(button.object->Name()));
  if (!button.IsOn() || !part || *part == selectedPart) return;
  PlayTap();
  prevPart = selectedPart;
  selectedPart = *part;
  m_FullUpgradePanelActive = false;
  if (const auto item = Item()) UpgradeEvents::SendLook(NameOf(selectedPart), *item);
  RefreshScreen();
}

void NewUpgradeScreen_UGUI::CallbackInfoBtnClicked(Control& toggle) {
  const bool isBuilt = UpgradeRobot && UpgradeRobot->m_bIsCustomRobot;
  byor_info_section->SetActive(toggle.IsOn() && isBuilt);
  legend_info_section->SetActive(toggle.IsOn() && !isBuilt);
  if (!toggle.IsOn()) return;
  if (isBuilt) ShowNewAchievements(eAchievementCause::UPGRADE_INFO);
  TolmarMobileAnalyticsManager::getInstance().SendEvent("Info_Button_Tapped", Menu().CurrentScreenName() + ";");
}

/// The player has lost several fights, and the next opponent is stronger than his robot.
void NewUpgradeScreen_UGUI::ShowWarningPopup() {
  CareerNotes::bisShowUpgradeWarningPopup = false;
  if (!UpgradeRobot || !Globals::opponentRobot || UpgradeRobot->CheckIfRobotFullyUpgraded()) return;
  const int rank = Globals::opponentRobot->MyAPS().Rank();
  if (UpgradeRobot->MyAPS().Rank() >= rank) return;
  std::string text = BaseScreen::GetValueText("fightloss_upgradepopup");
  if (const size_t place = text.find("%a"); place != text.npos) text.replace(place, 2, std::to_string(rank));
  const auto picture = AssetBundles::LoadResource<Template>("menuprefabs/photos/handler");
  Tell("warning_title", text, {}, picture ? Object::Copy(picture->Root()) : nullptr);
}

/// Upgrades of old versions lie among the cards of some players.
void NewUpgradeScreen_UGUI::CheckInventoryForUpgrade() {
  if (!UpgradeRobot) return;
  const std::string tier = std::to_string(UpgradeRobot->MyTier());
  for (const char* part : {"MainFrame", "PowerCore", "MotherBoard", "Hydraulics", "Coolent"}) {
    if (!GachaInventoryData::Instance().GetGachaCardInfo(eCardType::Upgrade, part, tier)) continue;
    return Menu().UserDataScreenObject()->ShowInventoryMessage(BaseScreen::GetValueText("upgrade_card_available"));
  }
}

void NewUpgradeScreen_UGUI::Update() {
  MoveArrow();
  GarageCalls::HoldCameraBehindPopups();
}
