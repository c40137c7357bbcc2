#include "device/permissions.h"

#include <fmt/format.h>

#include "device/dialogs.h"
#include "device/phone_memory.h"

namespace {

struct Declared {
  std::string_view permission;
  const char* name;
  const char* purpose;
};
constexpr Declared kDeclared[] = {
    {"android.permission.RECORD_AUDIO", "Microphone", "record audio"},
    {"android.permission.POST_NOTIFICATIONS", "Notifications", "send you notifications"},
    {"android.permission.WRITE_EXTERNAL_STORAGE", "Storage", "use files on your device"},
    {"android.permission.CAMERA", "Camera", "take pictures"},
    {"android.permission.ACCESS_FINE_LOCATION", "Precise location", "use your precise location"},
    {"android.permission.ACCESS_COARSE_LOCATION", "Location", "use your approximate location"},
};
constexpr int kMostQuestions = 2;

const Declared* Find(std::string_view permission) {
  const auto found = std::find_if(std::begin(kDeclared), std::end(kDeclared),
                                  [&](const Declared& declared) { return declared.permission == permission; });
  return found == std::end(kDeclared) ? nullptr : found;
}

// The phone's memory holds how often a permission was refused; kGranted stands for allowed.
constexpr int kGranted = -1;
int Refusals(const std::string& permission) { return PhoneMemory().GetInt(permission); }

}  // namespace

bool Permissions::IsDeclared(std::string_view permission) { return Find(permission); }
bool Permissions::IsGranted(const std::string& permission) { return Refusals(permission) == kGranted; }
bool Permissions::WasAsked(const std::string& permission) { return Refusals(permission) != 0; }
bool Permissions::CanAsk(const std::string& permission) {
  return IsDeclared(permission) && !IsGranted(permission) && Refusals(permission) < kMostQuestions;
}
bool Permissions::CanExplain(const std::string& permission) { return CanAsk(permission) && WasAsked(permission); }

std::string Permissions::DisplayName(const std::string& permission) {
  const Declared* declared = Find(permission);
  return declared ? declared->name : permission;
}

void Permissions::Ask(const std::string& permission, std::function<void(bool)> callback) {
  if (!CanAsk(permission)) {
    return InLaterFrame([=] { callback(IsGranted(permission)); });
  }
  const PhoneDialog question{
      .message = fmt::format("Allow this app to {}?", Find(permission)->purpose),
      .positive = "Allow",
      .negative = "Don't allow",
  };
  Dialogs().Ask(question, [=](DialogButton button) {
    const bool isGranted = button == DialogButton::POSITIVE;
    PhoneMemory().SetInt(permission, isGranted ? kGranted : Refusals(permission) + 1);
    callback(isGranted);
  });
}

void Permissions::OpenSettings(std::function<void()> closed) {
  std::vector<std::string> refused;
  PhoneDialog page{.message = "This app may not use:", .positive = "Allow", .negative = "Close"};
  for (const Declared& declared : kDeclared) {
    const std::string permission(declared.permission);
    if (IsGranted(permission) || !WasAsked(permission)) continue;
    refused.push_back(permission);
    page.message += fmt::format("\n{}", declared.name);
  }
  if (refused.empty()) page = {.message = "This app may use all that it asked for.", .negative = "Close"};
  Dialogs().Ask(page, [refused, closed](DialogButton button) {
    if (button == DialogButton::POSITIVE) {
      for (const std::string& permission : refused) Set(permission, true);
    }
    if (closed) closed();
  });
}

void Permissions::Set(const std::string& permission, bool isGranted) {
  PhoneMemory().SetInt(permission, isGranted ? kGranted : kMostQuestions);
}
