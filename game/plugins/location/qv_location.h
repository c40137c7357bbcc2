#pragma once
#include <string>

class Members;

namespace QVPlugins::Location {

/// A place on earth, in degrees, and what is known of its address.
struct QVLocation {
  double longitude = 0, latitude = 0;
  std::string name, countryCode, country;
  std::string postalAddress, postalCode;
  std::string administrativeArea, subAdministrativeArea, locality, subLocality;
  std::string throughFare, subThroughFare;
  void Describe(Members& m);

  std::string ToString() const;
};

/// What the player reads when he is asked for his location. A phone may need only some of it.
struct LocationPopupParams {
  std::string permissionDisabledTitle, permissionDisabledMsg;
  std::string serviceDisabledTitle, serviceDisabledMsg;
  std::string appSettingsEducationalMsg, appSettingText;
  std::string settingsText, cancelText, okText;
};

}  // namespace QVPlugins::Location
