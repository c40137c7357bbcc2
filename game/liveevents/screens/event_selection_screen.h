#pragma once
#include "engine/core/routine.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/liveevents/screens/live_event_card.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

class DifficultyCard;
class DifficultyMode;

/// The live events that are on or come soon, as cards. A running one opens its difficulties beside its card, and from
/// there the player goes on to choose a robot.
class EventSelectionScreen final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;

  void Start() override;

 private:
  void CreateEventsScrollList();
  void CallbackEventSelected(const LiveEventCard& card);
  void CallbackViewRewardsClicked(const LiveEventCard& card);

  // ---- The difficulties of the selected event ----
  void OpenDifficultySection(const LiveEventCard& card);
  void ShowDifficulty(DifficultyCard& card, const std::shared_ptr<LiveEvent>& event, const DifficultyMode& mode);
  Routine CloseDifficultySection();
  void UpdateText(bool isSectionOpen);

  Child<ScrollList> m_scrollEvents{this, "events_scroll"};
  Child<Label> m_txtSelect{this, "select_events_text"};
  Child<Label> m_txtSelUnlockCondtion{this, "unlock_conditon"};
  Ref<Object> m_section;  // while it is open
  RoutineHandle m_closing;
};
