#include "game/liveevents/screens/event_timer.h"

#include "engine/content/content_check.h"
#include "game/liveevents/live_event.h"

namespace {

const RegisterComponent<EventTimer> s_class;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"ends_in_text", "starts_in_text", "event_expired"}) check.Wants("text", text);
});

}  // namespace

void EventTimer::SetEvent(std::shared_ptr<const LiveEvent> event) {
  m_event = std::move(event);
  LateUpdate();
}

void EventTimer::LateUpdate() {
  if (!m_event) return;
  if (m_event->IsEventExpired()) return Show({"eventover", "event_expired", ""});
  if (m_event->IsEventUpcomming()) return Show({"eventupcoming", "starts_in_text", m_event->UpcommingTicksFomated()});
  Show({m_event->IsAboutToExpire() ? "eventending" : "eventrunning", "ends_in_text", m_event->RemainingTicksFomated()});
}
