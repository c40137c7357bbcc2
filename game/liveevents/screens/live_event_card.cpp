#include "game/liveevents/screens/live_event_card.h"

#include "game/liveevents/live_event.h"
#include "game/menu/base_screen.h"

static const RegisterComponent<LiveEventCard> s_class;

void LiveEventCard::SetEvent(std::shared_ptr<LiveEvent> event) {
  m_event = std::move(event);
  BaseScreen::ChangSpriteTextObject(object);  // before the values, which stand in labels of the same kind
  header->SetEvent(m_event);
  if (auto image = m_event->GetEventImage()) picture->SetPicture(std::move(image));
  name_text->SetText(BaseScreen::GetValueText(m_event->eventDispKey));
  win_streak_count->SetText(std::to_string(m_event->winsteak));
  total_event_points->SetText(std::to_string(m_event->TotalScorePoints));
  const int next = m_event->GetCurrentAchivableMileStonePoints();
  next_milestone_score->SetText(next == -1 ? "-" : std::to_string(next));
  ShowLock();
}

void LiveEventCard::ShowLock() {
  const bool isUnlocked = m_event->IsEventUnlocked();
  lock_section->SetActive(!isUnlocked || !m_event->CanEnterEvent());
  unlock_condition_txt->SetText(isUnlocked ? m_event->GetEntryConditionText() : m_event->GetUnlockConditionText());
}
