// Shows the advertisement that the player is watching, over everything else.
#include "device/ad_service.h"
#include "engine/app/window.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/label.h"

namespace {

using AdService::Ad, AdService::Format;

constexpr double kVideoSeconds = 5;  // real time

struct Shown {
  Ref<Object> view;
  Ref<Label> countdown;
  double end = 0;
  TapBlock backKey;  // the game's own screens don't hear it meanwhile
};

Shown Open(const Ad& ad) {
  Shown shown{MakeFromTemplate("layouts/phone_ad"), {}, Time::Real() + kVideoSeconds, {}};
  if (!shown.view) return shown;
  shown.view->MakePersistent();
  shown.backKey = TapBlock(shown.view->Get<Widget>(), Kit::Sprites);
  shown.countdown = shown.view->FindDescendant<Label>("countdown");
  if (shown.countdown) shown.countdown->object->SetActive(ad.format == Format::VIDEO);
  if (Object* close = shown.view->FindDescendant("close")) {
    close->GetOrAdd<Button>()->clicked.Add([](Control&) { AdService::Viewings().AnswerNext(false); });
  }
  return shown;
}

void Show() {
  static Shown shown;
  const Ad* ad = Window::IsOpen() ? AdService::Viewings().Next() : nullptr;
  if (!ad) {
    if (shown.view) shown.view->Destroy();
    return;
  }
  if (!shown.view) shown = Open(*ad);
  const double left = shown.end - Time::Real();
  if (shown.countdown) shown.countdown->SetText(fmt::format("Your reward in {:.0f}", std::ceil(std::max(left, 0.0))));
  const bool isOver = ad->format == Format::VIDEO && left <= 0;
  if (isOver || !shown.view) AdService::Viewings().AnswerNext(isOver);
}

const bool s_step = (AddFrameStep(FrameStage::Layout, -99, &Show), true);

}  // namespace
