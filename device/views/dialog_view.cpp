// Shows the phone's newest dialog in front of the game, as long as there is one and a window.
#include "device/dialogs.h"
#include "engine/app/window.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/input/input.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/label.h"

namespace {

struct Shown {
  PhoneDialog dialog;
  Ref<Object> view;
};

void AnswerWhenTapped(Object& object, DialogButton button) {
  object.GetOrAdd<Button>()->clicked.Add([button](Control&) { Dialogs().AnswerNext(button); });
}

/// What shows the text, if there is one.
Object* SetText(const Object& view, const char* name, const std::string& text) {
  auto* label = view.FindDescendant<Label>(name);
  if (!label) return nullptr;
  label->SetText(text);
  label->object->SetActive(!text.empty());
  return text.empty() ? nullptr : label->object;
}

/// False: the layout leaves the player no way to answer.
bool Fill(const Object& view, const PhoneDialog& dialog) {
  SetText(view, "title", dialog.title);
  SetText(view, "message", dialog.message);
  bool hasButtons = false;
  const auto setButton = [&](const char* name, const std::string& text, DialogButton button) {
    if (Object* shown = SetText(view, name, text)) {
      AnswerWhenTapped(*shown, button);
      hasButtons = true;
    }
  };
  setButton("positive", dialog.positive, DialogButton::POSITIVE);
  setButton("negative", dialog.negative, DialogButton::NEGATIVE);
  setButton("neutral", dialog.neutral, DialogButton::NEUTRAL);
  if (hasButtons && !dialog.isCancellable) return true;
  Object* veil = view.FindDescendant("veil");
  if (veil) AnswerWhenTapped(*veil, DialogButton::NONE);
  return veil || hasButtons;
}

Shown s_shown;

/// What lies behind the dialog must not hear of the back key. It closes the dialog, if that may be left unanswered.
void TakeBackKey() {
  if (!s_shown.view) return;
  const bool isReleased = Input::IsKeyReleased("Escape");
  Input::TakeKey("Escape");
  if (isReleased && s_shown.dialog.isCancellable) Dialogs().AnswerNext(DialogButton::NONE);
}

void Show() {
  const PhoneDialog* dialog = Window::IsOpen() ? Dialogs().Next() : nullptr;
  const bool isShown = s_shown.view;
  if (dialog ? isShown && *dialog == s_shown.dialog : !isShown) return;
  Taps::Pause();  // its second half would allow what the next dialog asks for
  if (isShown) s_shown.view->Destroy();
  if (!dialog) return;
  s_shown = {*dialog, MakeFromTemplate("layouts/phone_dialog")};
  if (s_shown.view) s_shown.view->MakePersistent();
  if (!s_shown.view || !Fill(*s_shown.view, *dialog)) Dialogs().AnswerNext(DialogButton::NONE);
}

const bool s_steps = [] {
  AddFrameStep(FrameStage::Input, 5, &TakeBackKey);
  AddFrameStep(FrameStage::Layout, -100, &Show);
  return true;
}();

}  // namespace
