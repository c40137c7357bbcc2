// Shows the offerwall over the game, until the player leaves it.
#include "device/offerwall.h"
#include "engine/app/window.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/label.h"

namespace {

using namespace Offerwall;

struct Shown {
  Ref<Object> view;
  TapBlock backKey;  // the game's own screens don't hear it meanwhile
};

void Add(size_t number, Object* list) {
  Object* entry = MakeFromTemplate("layouts/phone_offer", list);
  if (!entry) return;
  const Offer& offer = Offers()[number];
  entry->Need<Label>("company").SetText(offer.company);
  entry->Need<Label>("task").SetText(offer.task);
  // The click handler keeps this lambda, so it holds the two controls as `Ref` and needs the
  // element of `Offers()` to stay in place while the entry lives.
  const auto showState = [&offer, number, button = Ref(&entry->Need<Button>("do")),
                          pay = Ref(&entry->Need<Label>("pay"))] {
    button->SetInteractable(!IsDone(number));
    pay->SetText(IsDone(number) ? "Done" : fmt::format("+{} {}", offer.pay, kCurrency));
  };
  showState();
  entry->Need<Button>("do").clicked.Add([number, showState](Control&) {
    Do(number);
    // Read anew after `Do`: the button goes dead and the pay becomes "Done" only if `IsDone` now
    // says so.
    showState();
  });
}

Shown Open() {
  Shown shown{MakeFromTemplate("layouts/phone_offerwall"), {}};
  if (!shown.view) return shown;
  shown.view->MakePersistent();
  shown.backKey = TapBlock(shown.view->Get<Widget>(), Kit::Sprites);
  for (size_t i = 0; i < Offers().size(); ++i) Add(i, shown.view->FindDescendant("offers"));
  if (Object* close = shown.view->FindDescendant("close")) {
    // Closing only answers the showing. `Show` takes the view away in a later step, once `Next`
    // has nothing more.
    close->GetOrAdd<Button>()->clicked.Add([](Control&) { Showings().AnswerNext({}); });
  }
  return shown;
}

void Show() {
  static Shown shown;
  if (!Window::IsOpen() || !Showings().Next()) {
    if (shown.view) shown.view->Destroy();
    return;
  }
  if (!shown.view) shown = Open();
  // Without its layout the wall can't be shown, so the showing is answered at once instead of
  // staying open and being tried again each frame.
  if (!shown.view) Showings().AnswerNext({});
}

const bool s_step = (AddFrameStep(FrameStage::Layout, -98, &Show), true);

}  // namespace
