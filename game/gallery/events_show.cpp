#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "engine/scene/scenes.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/clock/server_timer.h"
#include "game/state/screen_return.h"

namespace {

constexpr double kPatience = 10;  // seconds

/// Opens the live events straight away.
class EventsShow final : public Component {
 public:
  void Start() override { StartRoutine(OpenEvents()); }

 private:
  Routine OpenEvents() {
    ServerTimer::Instance()->GetCurrentTimerDetails();  // before it is known there are no events
    const double end = Time::Real() + kPatience;
    co_await Until([end] {
      const bool isReady = PricingPlugin::Instance()->IsInitialized() && ServerTimer::Instance()->IsDateKnown();
      return isReady || Time::Real() > end;  // without events it leads to the choice of modes
    });
    Globals::LastScreenInfo::m_CurrentScreen = "EventSelectionScreen";
    Globals::LastScreenInfo::m_Contoller = eController::LIVE_ENVENT_CONTROLLER;
    Scenes::Load("LiveEventsScene");
  }
};

const RegisterComponent<EventsShow> s_class;

}  // namespace
