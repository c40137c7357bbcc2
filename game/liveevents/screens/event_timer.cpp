#include "game/liveevents/screens/event_timer.h"

#include "engine/content/content_check.h"
#include "engine/ui/skins.h"
#include "game/liveevents/live_event.h"
#include "game/menu/base_screen.h"

namespace {

const RegisterComponent<EventTimer> s_class;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"ends_in_text", "starts_in_text", "event_expired"}) check.Wants("text", text);
});

struct Look {
  const char* skin;
  const char* header;
  std::string time;
};
Look LookOf(const LiveEvent& event) {
  if (event.IsEventExpired()) return {"eventover", "event_expired", ""};
  if (event.IsEventUpcomming()) return {"eventupcoming", "starts_in_text", event.UpcommingTicksFomated()};
  return {event.IsAboutToExpire() ? "eventending" : "eventrunning", "ends_in_text", event.RemainingTicksFomated()};
}

}  // namespace

void EventTimer::SetEvent(std::shared_ptr<const LiveEvent> event) {
  m_event = std::move(event);
  LateUpdate();
}

void EventTimer::LateUpdate() {
  if (!m_event) return;
  const Look look = LookOf(*m_event);
  if (std::exchange(m_skin, look.skin) != look.skin) Skins::Apply(*object, look.skin);
  header_text->SetText(BaseScreen::GetValueText(look.header));
  timer_text->SetText(look.time);
}
