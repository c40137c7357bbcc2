#include "device/dialogs.h"

#include "engine/app/window.h"

namespace {

std::optional<DialogButton> PressFirstIfUnseen(const PhoneDialog& dialog) {
  if (Window::IsOpen()) return std::nullopt;
  if (!dialog.positive.empty()) return DialogButton::POSITIVE;
  if (!dialog.negative.empty()) return DialogButton::NEGATIVE;
  return dialog.neutral.empty() ? DialogButton::NONE : DialogButton::NEUTRAL;
}

}  // namespace

PhoneService<PhoneDialog, DialogButton>& Dialogs() {
  using Service = PhoneService<PhoneDialog, DialogButton>;
  static Service service(&PressFirstIfUnseen, Service::Turn::Newest);
  return service;
}
