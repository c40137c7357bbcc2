#pragma once
#include <functional>
#include <string>
#include <string_view>

/// The player's say in what the app may do: "android.permission.RECORD_AUDIO" and others that the app declares. The
/// phone asks with a dialog, at most twice; after that only its settings can allow the permission.
namespace Permissions {

bool IsDeclared(std::string_view permission);
bool IsGranted(const std::string& permission);
bool WasAsked(const std::string& permission);
/// The phone would still show its question.
bool CanAsk(const std::string& permission);
/// The player refused once, so the app may explain why it asks.
bool CanExplain(const std::string& permission);
/// What players read: "Microphone".
std::string DisplayName(const std::string& permission);

/// Answers in a later frame whether it is granted, also when there is nothing to ask.
void Ask(const std::string& permission, std::function<void(bool)> callback);
/// The phone's page of this app: shows what was refused and lets the player allow it.
void OpenSettings(std::function<void()> closed = {});
/// As the player would in the settings; for tests.
void Set(const std::string& permission, bool isGranted);

}  // namespace Permissions
