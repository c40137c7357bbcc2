#include "engine/ui/controls/button.h"
#include "game/garage/parts/new_parts_selection_screen_ugui.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/store/packs/starter_pack_data.h"

/// The parts store of the earlier menu, with all filters in a row above the parts.
class NewPartsSelectionScreen final : public NewPartsSelectionScreen_UGUI {
 public:
  void Created() override;

 private:
  PartFilters FirstFilters() const override;
  void UpdateStarterPackDetails() override;
  /// The robot is photographed, and becomes the one that fights, only when the player leaves. Often it is that one
  /// already, and the top bar shows its rank.
  void FinishPutOn() override { ScreenCalls::Menu().UpdateUserDataOnScreen(); }
  void ReportAnswer(bool leaves) override;
  void GoOn() override;

  bool m_isAnswerDue = false;

  Child<Object> m_ObjStarterpackGlow{this, "m_ObjStarterpackGlow"};
};

static const RegisterComponent<NewPartsSelectionScreen> s_class;

void NewPartsSelectionScreen::Created() {
  NewPartsSelectionScreen_UGUI::Created();
  StarterPackDealsButton->Need<Button>().clicked.Add([this](Control&) { m_ObjStarterpackGlow->SetActive(false); });
}

/// After a look at cards or gifts the lists show the same place of the robot, but their first grade.
PartFilters NewPartsSelectionScreen::FirstFilters() const {
  const std::string from = ScreenCalls::Menu().PreviousScreenName();
  const bool isFromStore = GameController::Instance().BackFromDiffController;
  if (isFromStore || (from != ScreenNames::GACHA_INVENTORY_SCREEN && from != ScreenNames::INBOX_SCREEN)) return {};
  PartFilters first{.section = filters.section, .part = filters.part};
  if (filters.league == eLeague::ELEMENTAL) {
    first.league = eLeague::ELEMENTAL;
    first.element = eElement::FIRE;
  }
  return first;
}

/// The time of the packs begins with the first look at this screen, even if the tutorial hides them.
void NewPartsSelectionScreen::UpdateStarterPackDetails() {
  StarterPackData::Instance().UpdateStarterPackTimer();
  NewPartsSelectionScreen_UGUI::UpdateStarterPackDetails();
  m_ObjStarterpackGlow->SetActive(true);
}

/// Analytics hear where the player went.
void NewPartsSelectionScreen::ReportAnswer(bool leaves) {
  m_isAnswerDue = leaves;
  if (!leaves) NewPartsSelectionScreen_UGUI::ReportAnswer(false);
}

void NewPartsSelectionScreen::GoOn() {
  NewPartsSelectionScreen_UGUI::GoOn();
  if (std::exchange(m_isAnswerDue, false)) NewPartsSelectionScreen_UGUI::ReportAnswer(true);
}
