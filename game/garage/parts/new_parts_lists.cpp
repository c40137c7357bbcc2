// The parts store's lists: which parts they show, and the one that the player tries on.
#include "game/garage/parts/new_parts_selection_screen_ugui.h"
#include "game/garage/parts/part_events.h"
#include "game/garage/parts/workbench.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/owned_parts_info.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_text.h"

namespace {
using enum eTutorialStates;

constexpr const char* kTile = "menu_scene_prefab/unity_ui/Ugui_PartContainer";
/// The list moves on by the width of a button for each that stands before it. Points.
constexpr float kListAtFirstButton = -381, kWidthOfButton = 127;
constexpr float kSecondsToChosen = 0.1f;

/// Parts that a new player can choose from: two are enough for the first ones.
size_t CountOfOpenParts() { return Globals::isFirstFTUECompleted() ? 7 : 2; }

std::string NameOfGrade(const PartFilters& filters) {
  const bool isElemental = filters.league == eLeague::ELEMENTAL;
  const std::string grade = isElemental ? NameOf(filters.element) : NameOf(filters.league);
  return BaseScreen::GetValueText(Globals::ToLower(grade) + "_text");
}

}  // namespace

// ---- Filters ----

void NewPartsSelectionScreen_UGUI::ShowFilters() {
  (filters.section == eScreenSection::STORE ? m_btnStore : m_btnOwned)->SetOnSilently(true);
  // The first thing that a new player does is to choose the head.
  const bool isAnyChosen = !COwnedPartsInfo::IsPartsFTUEOn() || Globals::CurrTutorialState > PARTSEL_SELECT_HEAD;
  for (size_t i = 0; i < m_partButtons.size(); ++i) {
    m_partButtons[i]->SetOnSilently(isAnyChosen && filters.part == static_cast<eBodyPartType>(i));
  }
  m_filterButtons->SetBronzeOnly(COwnedPartsInfo::IsPartsFTUEOn());
  m_filterButtons->Show(filters.league, filters.element);
  PlaceList();
  ShowParts();
}

void NewPartsSelectionScreen_UGUI::CallbackSectionSelected(eScreenSection section, bool isOn) {
  if (!isOn) return;
  ScreenCalls::PlayTap();
  filters.section = section;
  ShowParts();
}

void NewPartsSelectionScreen_UGUI::CallbackPartTypeSelected(eBodyPartType part, bool isOn) {
  if (!isOn) return;
  ScreenCalls::PlayTap();
  filters.part = part;
  ShowParts();
  if (!COwnedPartsInfo::IsPartsFTUEOn()) return;
  if (Globals::CurrTutorialState == PARTSEL_SELECT_HEAD) {
    AdvanceTutorial(PARTSEL_APPLY_ONE_OF_HEAD, "Tap_Select_Head");
  } else if (Globals::CurrTutorialState == PARTSEL_SELECT_TORSO && part == eBodyPartType::TORSO) {
    AdvanceTutorial(PARTSEL_APPLY_ONE_OF_TORSO, "Tap_Select_Torso");
  }
}

/// The list comes again when the buttons have made room for it.
void NewPartsSelectionScreen_UGUI::OnFilterChosen(eLeague league, eElement element) {
  filters.league = league;
  filters.element = element;
  HidePartInfo();
  PlaceList();
  m_transScrollSection->SetActive(false);
}

void NewPartsSelectionScreen_UGUI::PlaceList() {
  const int buttonsBefore =
      filters.league == eLeague::ELEMENTAL ? static_cast<int>(filters.element) : static_cast<int>(filters.league);
  glm::vec3 place = m_transScrollSection->LocalPosition();
  place.x = (kListAtFirstButton + kWidthOfButton * static_cast<float>(buttonsBefore)) *
            m_transScrollSection->Need<Widget>().UnitsPerPoint();
  m_transScrollSection->SetLocalPosition(place);
}

// ---- Lists ----

void NewPartsSelectionScreen_UGUI::ShowParts() {
  m_transScrollSection->SetActive(true);
  if (!m_transScrollSection->IsActive()) return;  // the tutorial is not that far
  const bool isStore = filters.section == eScreenSection::STORE;
  if (!isStore) bShowOwnedBadge = false;
  const std::vector<PartKey> parts = isStore ? Workbench::PartsForSale(filters.part, filters.league, filters.element)
                                             : Workbench::OwnedParts(filters.part, filters.league, filters.element);
  const PartKey trial = Workbench::OnTrial(filters.part);
  const PartKey chosen = trial.robot.empty() && !isStore ? Workbench::Worn(filters.part) : trial;
  const size_t open = COwnedPartsInfo::IsPartsFTUEOn() ? CountOfOpenParts() : parts.size();

  HidePartInfo();
  const std::vector<Ugui_PartContainer*> tiles = MakeTiles(parts.size());
  for (size_t i = 0; i < parts.size(); ++i) {
    tiles[i]->EnablePartContainer(parts[i], [this](const PartKey& part) { OnPartSelected(part); });
    tiles[i]->UnHideLock(i >= open);
    tiles[i]->GetToggleBtn().SetOnSilently(parts[i] == chosen);
    if (parts[i] != chosen) continue;
    ShowPartInfo(chosen);
    m_scrollParts->ScrollToItem(static_cast<int>(i), kSecondsToChosen);
  }
  m_txtNoPartsOwned->SetText(parts.empty() ? BaseScreen::GetValueText("no_parts_owned_text",
                                                                      Globals::GetPartLocalization(filters.part),
                                                                      NameOfGrade(filters))
                                           : "");
}

/// A popup over this screen sells some too. Once for all that come together.
void NewPartsSelectionScreen_UGUI::OnPartReceived() {
  const bool isDue = filters.section == eScreenSection::OWNED && !IsWaiting<&NewPartsSelectionScreen_UGUI::ShowParts>();
  if (isDue) In<&NewPartsSelectionScreen_UGUI::ShowParts>(0);
}

/// Those that are there show other parts, unless there are too many or too few.
std::vector<Ugui_PartContainer*> NewPartsSelectionScreen_UGUI::MakeTiles(size_t count) {
  auto tiles = m_scrollParts->Holder()->GetAllBelow<Ugui_PartContainer>(true);
  if (tiles.size() == count) return tiles;
  m_scrollParts->Clear();
  tiles.clear();
  while (tiles.size() < count) {
    Object* tile = CreateFromResource(kTile, m_scrollParts->Holder());
    if (!tile) throw std::runtime_error(std::string("there is no layout ") + kTile);
    tiles.push_back(&tile->Need<Ugui_PartContainer>());
  }
  m_scrollParts->SetPosition(0);
  return tiles;
}

// ---- The chosen part ----

void NewPartsSelectionScreen_UGUI::OnPartSelected(const PartKey& part) {
  ScreenCalls::PlayTap();
  ShowPartInfo(part);
  if (const auto& robot = MainController::m_objCustomRobot) {
    robot->ChangeRobotPart(part.part, part.robot, part.league, part.element, false);
  }
  Workbench::TryOn(part);
  UpdateCustomRobotInfo();
  PartEvents::SendExplored(part);
}

void NewPartsSelectionScreen_UGUI::ShowPartInfo(const PartKey& part) {
  m_transPartInfoBg->Show(part);
  const bool isTutorial = COwnedPartsInfo::IsPartsFTUEOn();
  m_btnInfo->object->SetActive(!isTutorial);
  if (isTutorial) object->Need<PartsTutorial>().PointToPrice();
}

void NewPartsSelectionScreen_UGUI::HidePartInfo() {
  m_transPartInfoBg->object->SetActive(false);
  SetInfoSection(false);
  m_btnInfo->object->SetActive(false);
}
