// Shows the phone's newest dialog in front of the game, as long as there is one and a window.
#include "device/dialogs.h"
#include "engine/app/window.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"

namespace {

struct Shown {
  PhoneDialog dialog;
  Ref<Object> view;
};

void SetText(const Object& view, const char* name, const std::string& text) {
  Object* object = view.FindDescendant(name);
  object->Get<Label>()->SetText(text);
  object->SetActive(!text.empty());
}

void SetButton(const Object& view, const char* name, const std::string& text, DialogButton button) {
  SetText(view, name, text);
  view.FindDescendant(name)->Get<Button>()->clicked.Add([button](Control&) { Dialogs().AnswerNext(button); });
}

Object* MakeView(const PhoneDialog& dialog) {
  Object* view = MakeFromTemplate("layouts/phone_dialog");
  view->MakePersistent();
  SetText(*view, "title", dialog.title);
  SetText(*view, "message", dialog.message);
  SetButton(*view, "positive", dialog.positive, DialogButton::POSITIVE);
  SetButton(*view, "negative", dialog.negative, DialogButton::NEGATIVE);
  SetButton(*view, "neutral", dialog.neutral, DialogButton::NEUTRAL);
  // Without buttons there is no other way out.
  const bool hasButtons = !(dialog.positive + dialog.negative + dialog.neutral).empty();
  if (dialog.isCancellable || !hasButtons) {
    Object* veil = view->FindDescendant("veil");
    veil->Add<Button>()->clicked.Add([](Control&) { Dialogs().AnswerNext(DialogButton::NONE); });
  }
  return view;
}

void Show() {
  static Shown shown;
  const PhoneDialog* dialog = Window::IsOpen() ? Dialogs().Next() : nullptr;
  if (shown.view && (!dialog || *dialog != shown.dialog)) shown.view->Destroy();
  if (dialog && (!shown.view || *dialog != shown.dialog)) shown = {*dialog, MakeView(*dialog)};
}

const bool s_step = (AddFrameStep(FrameStage::Layout, -100, &Show), true);

}  // namespace
