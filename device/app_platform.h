#pragma once
#include <string>

#include "device/phone_service.h"
#include "engine/core/enum_names.h"

/// The company behind messages, remote configuration and analytics of its own: the part of it that runs in the app.
/// This stand-in finds all that it needs on every phone.
namespace AppPlatform {

NAMED_ENUM(Dependencies, AVAILABLE, DISABLED, INVALID, MISSING, NO_PERMISSION, OUTDATED, UPDATING, UNAVAILABLE)
struct Check {};
/// Looks whether the phone has what the company's part needs, and mends what it can. With AVAILABLE that part runs.
PhoneService<Check, Dependencies>& Checks();
/// Checks that answer for it set it themselves.
inline bool isRunning = false;

struct IdRequest {};
/// Names this installation of the app. It stays until the app is removed.
PhoneService<IdRequest, std::string>& InstallationIds();
/// Who sends messages to this app.
constexpr const char* kMessageSenderId = "262000149";

/// Whether the company collects by itself what the player does. The stand-in never does.
inline bool collectsAnalytics = false;

}  // namespace AppPlatform
