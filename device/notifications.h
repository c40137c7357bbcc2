#pragma once
#include <cstdint>
#include <string>
#include <vector>

/// What the phone shows of this app while the player does something else. A notification that the app schedules
/// outlives the app; once it is due, it waits in the phone's tray until the player opens it or the app clears it. It
/// doesn't appear while the app is in front, or when the player hasn't allowed it. A payload is a JSON object of the
/// app's own. Main thread only.
namespace Notifications {

/// Takes the place of one with the same number.
void Schedule(int id, std::string payload, int64_t delayMillis);
/// Also takes it out of the tray.
void Cancel(int id);
/// What is due between these hours of local time waits for the end of the night. Equal hours: there is no night.
void SetNight(int startHour, int endHour);

/// The payloads in the tray, the oldest one first.
std::vector<std::string> Tray();
void Clear();

/// The app's own switch, beside the phone's permission.
void SetOn(bool isOn);
bool IsOn();
/// Before the first call of a run the app counts as closed.
void SetAppInFront(bool isInFront);

/// What the player has opened since the last call: a JSON array of payloads, each marked "isOpenedFromPush".
std::string TakeOpened();

// ---- What the player and the maker's servers do ----
/// False when there is none at this place of the tray.
bool Open(size_t place);
void Receive(std::string payload);

}  // namespace Notifications
