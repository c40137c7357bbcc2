#pragma once
#include <optional>
#include <string>
#include <string_view>

/// What this phone and this app call themselves. The ids are random, made at the first start, and stay.
namespace Phone {

/// 16 hexadecimal digits: the game's device id for all online services.
std::string AndroidId();
/// A random UUID for the advertisers.
std::string AdvertisingId();

constexpr const char* kModel = "Desktop";
constexpr const char* kManufacturer = "Generic";
constexpr const char* kAndroidVersion = "13";
constexpr int kApiLevel = 33;

constexpr const char* kAppName = "Gearfist Arena";
constexpr const char* kPackageName = "com.halvanegames.kdmarena";
/// "1.0.262" is 1000262.
int AppVersionCode();
/// A value that the app's package names, from content/data/app_meta_data.txt.
std::optional<std::string> AppMetaData(std::string_view name);

/// "English" is "en"; what is no language of the game is "en" too.
std::string_view LanguageCode(std::string_view language);

/// Ends the app as when the player leaves it, and starts it again with the same options.
void RestartApp();

}  // namespace Phone
