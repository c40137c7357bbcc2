#include "device/notifications.h"

#include <nlohmann/json.hpp>

#include "device/permissions.h"
#include "device/phone_memory.h"
#include "engine/app/device_clock.h"

using nlohmann::json;

namespace {

constexpr const char* kMemory = "notifications";
constexpr int kRemote = -1;

struct Notification {
  int id = 0;
  int64_t due = 0;  // milliseconds since 1970
  std::string payload;
};
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(Notification, id, due, payload)

/// What the phone remembers over restarts.
struct Memory {
  std::vector<Notification> scheduled, tray;
  std::vector<std::string> opened;
  bool isOn = true;
  int nightStart = 0, nightEnd = 0;  // hours
};
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Memory, scheduled, tray, opened, isOn, nightStart, nightEnd)

bool s_isAppInFront = false;

bool IsAllowed(const Memory& memory) {
  return memory.isOn && Permissions::IsGranted("android.permission.POST_NOTIFICATIONS");
}

/// The memory as it is now; changes are kept when this ends.
class Change {
 public:
  Change() {
    const json stored = json::parse(PhoneMemory().GetString(kMemory), nullptr, false);
    if (stored.is_object()) m_memory = stored.get<Memory>();
    const int64_t now = DeviceClock::UtcNow().UnixMilliseconds();
    std::erase_if(m_memory.scheduled, [&](const Notification& notification) {
      if (notification.due > now) return false;
      if (!s_isAppInFront && IsAllowed(m_memory)) m_memory.tray.push_back(notification);
      return true;
    });
  }
  ~Change() { PhoneMemory().SetString(kMemory, json(m_memory).dump()); }
  Change(const Change&) = delete;
  Change& operator=(const Change&) = delete;
  Memory& operator*() { return m_memory; }
  Memory* operator->() { return &m_memory; }

 private:
  Memory m_memory;
};

/// Nothing wakes the player.
DateTime AfterNight(DateTime local, int start, int end) {
  const int hour = local.Hour();
  const bool isNight = start <= end ? hour >= start && hour < end : hour >= start || hour < end;
  if (!isNight) return local;
  return local.Date().AddDays(hour < end ? 0 : 1).AddHours(end);
}

bool Remove(std::vector<Notification>& from, int id) {
  return std::erase_if(from, [id](const Notification& notification) { return notification.id == id; }) > 0;
}

}  // namespace

void Notifications::Schedule(int id, std::string payload, int64_t delayMillis) {
  Change memory;
  const DateTime due = DeviceClock::Now().AddSeconds(static_cast<double>(delayMillis) / 1000);
  const TimeSpan later = AfterNight(due, memory->nightStart, memory->nightEnd) - due;
  Remove(memory->scheduled, id);
  memory->scheduled.push_back(
      {id, DeviceClock::UtcNow().UnixMilliseconds() + delayMillis + static_cast<int64_t>(later.TotalSeconds() * 1000),
       std::move(payload)});
}

void Notifications::Cancel(int id) {
  Change memory;
  Remove(memory->scheduled, id);
  Remove(memory->tray, id);
}

void Notifications::SetNight(int startHour, int endHour) {
  Change memory;
  memory->nightStart = startHour;
  memory->nightEnd = endHour;
}

std::vector<std::string> Notifications::Tray() {
  Change memory;
  std::vector<std::string> payloads;
  for (const Notification& notification : memory->tray) payloads.push_back(notification.payload);
  return payloads;
}

void Notifications::Clear() { Change()->tray.clear(); }

void Notifications::SetOn(bool isOn) { Change()->isOn = isOn; }
bool Notifications::IsOn() { return Change()->isOn; }

void Notifications::SetAppInFront(bool isInFront) {
  Change memory;  // what fell due until now goes by the old state
  s_isAppInFront = isInFront;
}

std::string Notifications::TakeOpened() {
  Change memory;
  json payloads = json::array();
  for (const std::string& payload : std::exchange(memory->opened, {})) {
    json opened = json::parse(payload, nullptr, false);
    if (!opened.is_object()) continue;
    opened["isOpenedFromPush"] = true;
    payloads.push_back(std::move(opened));
  }
  return payloads.dump();
}

bool Notifications::Open(size_t place) {
  Change memory;
  if (place >= memory->tray.size()) return false;
  const auto opened = memory->tray.begin() + static_cast<std::ptrdiff_t>(place);
  memory->opened.push_back(opened->payload);
  memory->tray.erase(opened);
  return true;
}

void Notifications::Receive(std::string payload) {
  Change memory;
  if (IsAllowed(*memory)) memory->tray.push_back({kRemote, 0, std::move(payload)});
}
