// How the plugins ask for permissions: with an explanation before the phone's own question, and the way to the app's
// settings once the player has refused for good. Answers go back as messages with a JSON list.
#include <nlohmann/json.hpp>

#include "device/dialogs.h"
#include "device/java_class.h"
#include "device/permissions.h"
#include "device/phone_text.h"
#include "engine/content/content_check.h"

namespace {

using Done = std::function<void()>;

constexpr const char* kReceiver = "QVPermissionPluginObject";

constexpr const char *kSettings = "phone_settings_text", *kCancel = "cancel_text";
const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {kSettings, kCancel}) check.Wants("text", text);
});

nlohmann::json Record(const std::string& permission) {
  return {{"name", permission},
          {"displayableName", Permissions::DisplayName(permission)},
          {"hasAskedAlready", Permissions::WasAsked(permission)},
          {"isRequired", false},  // the game starts without any
          {"canShowRationalDialog", Permissions::CanExplain(permission)}};
}

void OfferSettings(const std::string& message, const Done& done) {
  Dialogs().Ask({.message = message, .positive = PhoneText(kSettings), .negative = PhoneText(kCancel)},
                [done](DialogButton button) {
                  if (button == DialogButton::POSITIVE) {
                    Permissions::OpenSettings(done);
                  } else {
                    done();
                  }
                });
}

void AskSelectively(JavaObject, std::string object, std::string operation, std::string explanation,
                    std::string settingsMessage, std::string permission) {
  const Done answer = [=] { SendEngineMessage(object, operation, nlohmann::json::array({Record(permission)}).dump()); };
  if (Permissions::IsGranted(permission) || !Permissions::IsDeclared(permission)) return answer();
  if (!Permissions::CanAsk(permission)) return OfferSettings(settingsMessage, answer);
  const Done ask = [=] { Permissions::Ask(permission, [answer](bool) { answer(); }); };
  if (explanation.empty()) return ask();
  Dialogs().Ask({.message = explanation, .positive = "OK"}, [ask](DialogButton) { ask(); });
}

void AllowStart() { SendEngineMessage(kReceiver, "OnAllRequiredPermissionGrantedCallback", "StartGameFromAndroid"); }

/// One after the other; the game may start whatever the player says.
void AskInTurn(std::vector<std::string> permissions) {
  if (permissions.empty()) return AllowStart();
  const std::string next = permissions.front();
  permissions.erase(permissions.begin());
  Permissions::Ask(next, [permissions](bool) { AskInTurn(permissions); });
}

void AskOptional(JavaObject, std::string list, bool) {
  const auto permissions = nlohmann::json::parse(list, nullptr, false);
  AskInTurn(permissions.is_array() ? permissions.get<std::vector<std::string>>() : std::vector<std::string>());
}

// ---- The older request, for one permission. Its answer goes to whom the game named before. ----

struct Receiver {
  std::string object, operation;
};
Receiver s_receiver;
std::string s_explanation;  // in the dialog of the last request

void AnswerSingle(const std::string& permission, bool wasExplained, bool exits = false) {
  const nlohmann::json answer = {{"permission", permission},
                                 {"isRationalAsked", wasExplained},
                                 {"canShowRationalDialog", Permissions::CanExplain(permission)},
                                 {"isExitClicked", exits}};
  SendEngineMessage(s_receiver.object, s_receiver.operation, answer.dump());
}

void AskSingle(JavaObject, std::string permission) {
  Permissions::Ask(permission, [permission](bool) { AnswerSingle(permission, false); });
}

void ExplainAndAsk(JavaObject, std::string permission, std::string explanation, std::string positive,
                   std::string negative, std::string neutral) {
  s_explanation = explanation;
  Dialogs().Ask({.message = explanation, .positive = positive, .negative = negative, .neutral = neutral},
                [permission](DialogButton button) {
                  if (button == DialogButton::POSITIVE) {
                    Permissions::Ask(permission, [permission](bool) { AnswerSingle(permission, true); });
                  } else {
                    AnswerSingle(permission, true, button == DialogButton::NEUTRAL);
                  }
                });
}

void CancelExplanation() {
  const PhoneDialog* dialog = Dialogs().Next();
  if (dialog && dialog->message == s_explanation) Dialogs().AnswerNext(DialogButton::NONE);
}

const JavaClass s_util =
    JavaClass("com.halvanegames.plugins.utilities.Util")
        .Method("isPermissionGranted",
                [](JavaObject, std::string permission) { return Permissions::IsGranted(permission); })
        .Method("setInfoForPermissionCallback",
                [](std::string object, std::string operation) {
                  s_receiver = {object, operation};
                })
        .Method("requestForPermission", &ExplainAndAsk)
        .Method("cancelPermissionDialog", &CancelExplanation)
        .Method("openAppSettings", [](JavaObject) { Permissions::OpenSettings(); });

const JavaClass s_permissionManager =
    JavaClass("com.halvanegames.plugins.permission.PermissionManager")
        .Method("isPermissionExistInManifest",
                [](JavaObject, std::string permission) { return Permissions::IsDeclared(permission); })
        .Method("canAskPermission", [](JavaObject, std::string permission) { return Permissions::CanAsk(permission); })
        .Method("isAllRequiredPermissionsGranted", [](JavaObject) { return true; })
        .Method("askPermissions", [](JavaObject) { AllowStart(); })
        .Method("askOnlyOptionalPermissions", &AskOptional)
        .Method("askSelectivePermission", &AskSelectively);

const JavaClass s_permissionUtil =
    JavaClass("com.halvanegames.plugins.utilities.PermissionUtil")
        .Method("canAskForPermission",
                [](JavaObject, std::string permission) { return Permissions::CanAsk(permission); })
        .Method("askForPermission", &AskSingle)
        .Method("canAskPermissionRational",
                [](JavaObject, std::string permission) { return Permissions::CanExplain(permission); });

}  // namespace
