#pragma once
#include <string>
#include <string_view>

/// Times, versions and labels as the screens write them.
namespace Utility {

// ---- Of a length of time in seconds; each shows its own share of it, as a clock does ----
/// "02:05" for 3725 seconds.
std::string getTimeMinAndSec(float timeinseconds);
std::string getTimeMin(float timeinseconds);
std::string getTimeSec(float timeinseconds);
/// Milliseconds: "007".
std::string getTimeMil(float timeinseconds);
/// All of it in seconds: "05", "124".
std::string getTimeInSecFormat(float timeinseconds);
/// What is left until something ends, in the two units that matter: "1d:6h", "5h:20m", "60m:0s", "2m:30s".
/// With two digits "01d:06h".
std::string GetTimeRemainingText(double seconds, bool isUpperCase = false, int digits = 1);

/// The build version; "null" while the device is not known.
std::string GetAPKVersion();
/// The version whose news the player has seen, "0.0.0" at first.
std::string GetPlayerPrefWhatsNewVersion();
/// -1, 0 or 1 as the first one is lower, equal or higher. A version has two to four numbers, and 1.2 is lower
/// than 1.2.0. What is no version counts as the lower one, on either side.
int CompareVersions(std::string_view strA, std::string_view strB);

/// "Robot Of STEEL" for "robot oF STEEL": words in capitals stay.
std::string ToTitleCase(std::string_view str);
/// Turns the colour signs of the sprite kit, [#ff8800] or [#ff8800cc], into <color=#ff8800>.
std::string ConvertUGUIColorTag(std::string_view inputText);

}  // namespace Utility
