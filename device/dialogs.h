#pragma once
#include <string>

#include "device/phone_service.h"
#include "engine/core/enum_names.h"

NAMED_ENUM(DialogButton, NONE, POSITIVE, NEGATIVE, NEUTRAL)

/// A question of the phone itself, in front of the game, with up to three buttons. An empty text leaves a button out.
struct PhoneDialog {
  std::string title = {};
  std::string message = {};
  std::string positive = {};
  std::string negative = {};
  std::string neutral = {};
  /// A tap beside it closes it, which answers NONE.
  bool isCancellable = false;

  bool operator==(const PhoneDialog&) const = default;
};

/// Shows dialogs, the newest one in front; only that one can be pressed. Without a window nobody could press anything:
/// then the first button answers.
PhoneService<PhoneDialog, DialogButton>& Dialogs();
