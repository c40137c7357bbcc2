#include "device/permissions.h"

#include <fmt/format.h>

#include "device/dialogs.h"
#include "device/phone_memory.h"
#include "device/phone_text.h"
#include "engine/content/content_check.h"

namespace {

struct Declared {
  std::string_view permission;
  const char* name;  // of its texts
  std::string Text(const char* ending) const { return PhoneText(Key(ending)); }
  std::string Key(const char* ending) const { return fmt::format("phone_{}_{}", name, ending); }
};
constexpr Declared kDeclared[] = {
    {"android.permission.RECORD_AUDIO", "microphone"},
    {"android.permission.POST_NOTIFICATIONS", "notifications"},
    {"android.permission.WRITE_EXTERNAL_STORAGE", "storage"},
    {"android.permission.CAMERA", "camera"},
    {"android.permission.ACCESS_FINE_LOCATION", "precise_location"},
    {"android.permission.ACCESS_COARSE_LOCATION", "location"},
};
constexpr const char *kAllow = "phone_allow_text", *kDeny = "phone_deny_text", *kClose = "phone_close_text",
                     *kRefused = "phone_refused_text", *kNothingRefused = "phone_refused_nothing_text";
const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {kAllow, kDeny, kClose, kRefused, kNothingRefused}) check.Wants("text", text);
  for (const Declared& declared : kDeclared) {
    for (const char* ending : {"name", "ask"}) check.Wants("text", declared.Key(ending));
  }
});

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
  return declared ? declared->Text("name") : permission;
}

void Permissions::Ask(const std::string& permission, std::function<void(bool)> callback) {
  if (!CanAsk(permission)) {
    return InLaterFrame([=] { callback(IsGranted(permission)); });
  }
  const PhoneDialog question{
      .message = Find(permission)->Text("ask"),
      .positive = PhoneText(kAllow),
      .negative = PhoneText(kDeny),
  };
  Dialogs().Ask(question, [=](DialogButton button) {
    const bool isGranted = button == DialogButton::POSITIVE;
    PhoneMemory().SetInt(permission, isGranted ? kGranted : Refusals(permission) + 1);
    callback(isGranted);
  });
}

void Permissions::OpenSettings(std::function<void()> closed) {
  std::vector<std::string> refused;
  PhoneDialog page{.message = PhoneText(kRefused), .positive = PhoneText(kAllow), .negative = PhoneText(kClose)};
  for (const Declared& declared : kDeclared) {
    const std::string permission(declared.permission);
    if (IsGranted(permission) || !WasAsked(permission)) continue;
    refused.push_back(permission);
    page.message += "\n" + declared.Text("name");
  }
  if (refused.empty()) page = {.message = PhoneText(kNothingRefused), .negative = PhoneText(kClose)};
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
