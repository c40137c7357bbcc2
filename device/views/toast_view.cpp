// Shows the phone's toasts at the lower edge of the screen.
#include "device/toasts.h"
#include "engine/app/window.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/scene/template.h"
#include "engine/ui/label.h"

namespace {

constexpr double kFade = 0.2;  // seconds

// One view serves the toasts in turn: only the front one is shown, and its text and fade are set
// anew each frame.
void Show() {
  static Ref<Object> view;
  if (Toasts().empty() || !Window::IsOpen()) {
    if (view) view->Destroy();
    return;
  }
  if (!view) {
    view = MakeFromTemplate("layouts/phone_toast");
    if (!view) return;
    view->MakePersistent();
  }
  const Toast& toast = Toasts().front();
  const double age = Time::Real() - toast.start;
  if (auto* message = view->FindDescendant<Label>("message")) message->SetText(toast.text);
  if (auto* plate = view->FindDescendant<Widget>("toast")) {
    // With 2 seconds to show, ages 0.1 and 1.9 both give 0.1 / 0.2 = 0.5. Age 1 gives 5, cut to 1;
    // past its end a toast stays at 0.
    plate->alpha = static_cast<float>(std::clamp(std::min(age, toast.seconds - age) / kFade, 0.0, 1.0));
  }
}

const bool s_step = (AddFrameStep(FrameStage::Layout, -99, &Show), true);

}  // namespace
