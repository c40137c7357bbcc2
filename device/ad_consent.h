#pragma once
#include <string>
#include <vector>

#include "device/phone_service.h"
#include "engine/core/enum_names.h"

/// The service that asks the player whether advertisers may know him, where the law wants that. The stand-in has no
/// form of its own: by default nobody has to be asked.
namespace AdConsent {

NAMED_ENUM(Status, UNKNOWN, NOT_REQUIRED, REQUIRED, OBTAINED)
/// Whether the player must be able to change his mind later.
NAMED_ENUM(PrivacyOptions, UNKNOWN, NOT_REQUIRED, REQUIRED)
/// Where the service is to believe that a test device is.
NAMED_ENUM(DebugGeography, DISABLED, EEA, NOT_EEA, REGULATED_US_STATE, OTHER)

struct Player {
  bool isUnderAgeOfConsent = false;
  DebugGeography debugGeography = DebugGeography::DISABLED;
  std::vector<std::string> testDeviceIds;
};
struct Outcome {
  int errorCode = 0;  ///< 0: it went well
  std::string error;
};
/// Finds out what the law wants for this player.
PhoneService<Player, Outcome>& Updates();
struct FormRequest {};
/// Shows the form, if he has to be asked.
PhoneService<FormRequest, Outcome>& Forms();

/// What the two have found out. Tests set it.
struct Answers {
  Status status = Status::NOT_REQUIRED;
  PrivacyOptions privacyOptions = PrivacyOptions::NOT_REQUIRED;
  /// "2~2878.70~dv.89": a version, the providers who may know him, and those who were only named to him.
  std::string providers;
};
inline Answers answers;

}  // namespace AdConsent
