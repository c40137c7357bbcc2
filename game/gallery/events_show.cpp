#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "engine/scene/scenes.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/clock/server_timer.h"
#include "game/state/screen_return.h"

namespace {

/// Opens the live events straight away.
class EventsShow final : public Component {
 public:
  void Start() override { StartRoutine(OpenEvents()); }

 private:
  Routine OpenEvents() {
    ServerTimer::Instance()->GetCurrentTimerDetails();  // before it is known there are no events
    co_await Until([] { return PricingPlugin::Instance()->IsInitialized() && ServerTimer::Instance()->IsDateKnown(); });
    Globals::LastScreenInfo::m_CurrentScreen = "EventSelectionScreen";
    Globals::LastScreenInfo::m_Contoller = eController::LIVE_ENVENT_CONTROLLER;
    Scenes::Load("LiveEventsScene");
  }
};

const RegisterComponent<EventsShow> s_class;

}  // namespace
