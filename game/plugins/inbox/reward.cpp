/*
 * Turns a reward into its stored record and keeps track of what the player did with it. That state
 * lives outside the object, as preferences under keys made of the id and a suffix, so two objects
 * with one id share it. For the service's gifts the visited, collected and deleted flags also go
 * to the cloud copy, while the new and expired marks stay on the device. Expiry is worked out from
 * the inbox clock, and finding a reward expired writes its mark and removes pictures, so even
 * const queries can change storage.
 */
#include "game/plugins/inbox/reward.h"

#include <fmt/format.h>

#include "engine/app/device_clock.h"
#include "game/plugins/inbox/inbox.h"
#include "game/plugins/plugins_cloud_pref.h"
#include "game/utils/debug.h"
#include "game/utils/qv_image_util.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/util.h"

namespace QVPlugins::InboxSystem {

namespace {

constexpr const char* kYes = "yes";
constexpr const char* kNo = "no";
constexpr const char* kIsNew = "_isNew";
constexpr const char* kIsExpired = "_isExpired";

// Id 17 with "_isNew" gives "17_isNew". The suffixes are part of stored keys, so changing one
// loses the flags already saved under it.
std::string Key(int64_t id, const char* suffix) { return std::to_string(id) + suffix; }

}  // namespace

// The quoted names are the keys of the record, so renaming one cuts it off from records already
// stored. The player's flags are not among them.
void Reward::Describe(Members& m) {
  m("rwd_id", rewardId)("rwd_name", rewardName)("rwd_data", rewardData)("description", description);
  m("rwd_img_url", rwdUrl)("rwd_img", rwdImgName)("npc", npc_name)("npc_icon_url", npc_icon_url)("rwd_icon", npc_icon);
  m("create_ts", createdTimeStamp)("expire_ts", expiredTimeStamp)("priority", priority);
  m("isLocal", isLocal)("uniqueIdForDev", uniqueIdForDev);
  // The same once more as the game sees it, for those who read the stored files.
  m.ReadOnly("IsExpired", [this] { return IsExpired(); });
  m.ReadOnly("RewardId", [this] { return rewardId; });
  m.ReadOnly("RewardName", [this] { return RewardName(); });
  m.ReadOnly("RewardData", [this] { return RewardData(); });
  m.ReadOnly("Description", [this] { return Description(); });
  m.ReadOnly("RewardImgUrl", [this] { return RewardImgUrl(); });
  m.ReadOnly("RewardImgName", [this] { return RewardImgName(); });
  m.ReadOnly("NpcName", [this] { return NpcName(); });
  m.ReadOnly("NpcImgUrl", [this] { return npc_icon_url; });
  m.ReadOnly("NpcImgName", [this] { return NpcImgName(); });
  m.ReadOnly("Priority", [this] { return priority; });
  m.ReadOnly("RemainingTime", [this] { return RemainingTime(); });
  m.ReadOnly("IsLocal", [this] { return isLocal; });
  m.ReadOnly("UniqueIdForDev", [this] { return uniqueIdForDev; });
  m.ReadOnly("CreatedTimeStamp", [this] { return createdTimeStamp; });
  m.ReadOnly("ExpiredTimeStamp", [this] { return expiredTimeStamp; });
}

std::string Reward::ToJsonString() const { return QVJsonHelper::Serialize(*this); }

std::string Reward::WithLineBreaks(const Text& text) {
  constexpr std::string_view kBreak = "[br]";
  std::string lines = text.value_or("");
  // The search resumes at the line break just put in, which cannot match again: in "a[br]b" the
  // mark is found at 1 and four characters shrink to one.
  for (size_t at = 0; (at = lines.find(kBreak, at)) != lines.npos;) lines.replace(at, kBreak.size(), "\n");
  return lines;
}

void Reward::GenerateRewardId(const std::function<bool(int64_t id)>& isTaken) {
  // With the clock at 1000 and the ids 1000 and 1001 taken, the reward gets 1002. The loop ends
  // only when `isTaken` says no.
  rewardId = Util::GetMilliSeconds(DeviceClock::Now());
  while (isTaken(rewardId)) ++rewardId;
}

// ---- Flags ----

bool Reward::IsSet(const char* suffix) const {
  const std::string key = Key(rewardId, suffix);
  // A yes on the device settles it. Otherwise a yes in the cloud is enough for a gift of the
  // service, so a no on the device does not outweigh it; `Set` therefore writes both.
  return QVPlayerPref::GetString(key, kNo) == kYes || (!isLocal && PluginsCloudPref::GetStringFromCloud(key) == kYes);
}

void Reward::Set(const char* suffix, bool value) const {
  const std::string key = Key(rewardId, suffix);
  QVPlayerPref::SetString(key, value ? kYes : kNo);
  QVPluginsLogs::LogFormat("key: {0}, Setting value: {1}", key, value);
  if (!isLocal) PluginsCloudPref::SetStringInCloud(key, value ? kYes : kNo);
}

bool Reward::HasFlags(int64_t id) {
  for (const char* suffix : {"_isCollected", "_isVisited", "_isDeleted", kIsNew, kIsExpired}) {
    // The presence of a key counts, not its value, so an id with a flag stored as no is known too.
    if (QVPlayerPref::HasKey(Key(id, suffix))) return true;
  }
  return false;
}

// Visited and new are kept as opposites here: marking a reward unvisited makes it new again.
void Reward::SetIsRewardVisited(bool value) const {
  Set("_isVisited", value);
  SetNewReward(!value);
}

// Collecting also marks the reward visited and deleted, which is what lets the filter of the
// service's answer drop it later.
void Reward::SetIsRewardCollected(bool value) const {
  SetIsRewardVisited(value);
  Set("_isCollected", value);
  DeleteReward();
  RemoveTextureFromLocalStorage();
}

void Reward::DeleteReward() const { Set("_isDeleted", true); }

// An id without a stored mark counts as new, so a reward that has just arrived needs no write.
bool Reward::GetRewardNewStatus() const { return QVPlayerPref::GetString(Key(rewardId, kIsNew), kYes) == kYes; }
void Reward::SetNewReward(bool value) const { QVPlayerPref::SetString(Key(rewardId, kIsNew), value ? kYes : kNo); }

// Clears the cloud copy only. The flags on the device stay, so a deletion noted there still holds
// if the service sends the gift again.
void Reward::RemoveRewardDataFromServerPref() const {
  QVPluginsLogs::LogFormat("InboxSystem.RemoveRewardDataFromServerPref->> deleting data for id: {0}", rewardId);
  PluginsCloudPref::DeleteKeysOfReward(rewardId);
}

// ---- Time ----

int64_t Reward::RemainingTime() const { return expiredTimeStamp - Inbox::GetCurrentTimeMills(); }

bool Reward::IsExpired() const {
  // Must come before the subtraction: a local reward with -1 would otherwise have a negative
  // remaining time and count as expired.
  if (isLocal && expiredTimeStamp < 0) {
    QVPluginsLogs::LogFormat("InboxSystem.IsExpired->>RewardId:{0}, reward is local and expire time < 0 so not expired",
                             rewardId);
    return false;
  }
  const int64_t remaining = RemainingTime();
  // For the log only: 5,400,000 ms become 90 whole minutes, then 1.5 hours.
  QVPluginsLogs::LogFormat("InboxSystem.IsExpired->>RewardId:{0}, RemainingTime(Hours): {1}", rewardId,
                           static_cast<float>(remaining / 60'000) / 60);
  // With exactly 0 ms left the reward still stands; it is over from -1 on.
  if (remaining >= 0) return false;
  QVPlayerPref::SetBool(Key(rewardId, kIsExpired), true);
  RemoveTextureFromLocalStorage();
  return true;
}

// Reads the mark alone, without looking at the clock, so it stays false until `IsExpired` has
// found the reward over.
bool Reward::IsRewardExpired(const std::string& rewardId) {
  const bool isExpired = QVPlayerPref::GetBool(rewardId + kIsExpired);
  QVPluginsLogs::LogFormat("InboxSystem.IsRewardExpired->>RewardId: {0}, IsExpired: {1}", rewardId, isExpired);
  return isExpired;
}

bool Reward::IsActive() const {
  if (IsExpired()) return false;
  const int64_t now = Inbox::GetCurrentTimeMills();
  const bool isCollected = IsRewardCollected(), isStarted = createdTimeStamp < now;
  // A local reward counts even before its creation time. One of the service must have been created
  // strictly earlier than now, and its default of -1 passes as begun.
  const bool isActive = !isCollected && (isLocal || isStarted);
  QVPluginsLogs::LogFormat("InboxSystem.IsActive->>RewardId: {0}, CreatedTimeStamp: {1}, CurrentTime: {2}", rewardId,
                           createdTimeStamp, now);
  QVPluginsLogs::LogFormat("InboxSystem.IsActive->>RewardId: {0}, IsCollected: {1}, IsStarted: {2}", rewardId,
                           isCollected, isStarted);
  QVPluginsLogs::LogFormat("InboxSystem.IsActive->>RewardId: {0}, IsActive: {1}", rewardId, isActive);
  return isActive;
}

// ---- Pictures ----

std::shared_ptr<Picture> Reward::GetRewardImage(bool highQuality, bool shouldCompress) const {
  return QVImageUtil::LoadFromUrlIfExist(RewardImgUrl(), highQuality, shouldCompress);
}
std::shared_ptr<Picture> Reward::GetNPCIconImage(bool highQuality, bool shouldCompress) const {
  return QVImageUtil::LoadFromUrlIfExist(NpcImgUrl(), highQuality, shouldCompress);
}
bool Reward::IsRewardImageDownloaded() const { return QVImageUtil::IsExist(RewardImgUrl()); }
bool Reward::IsNPCImageDownloaded() const { return QVImageUtil::IsExist(NpcImgUrl()); }

void Reward::DownloadImages(bool shouldAssignImages) {
  // Pairs each address with the member that takes its picture, so that one loop serves both.
  for (const auto& [url, texture] :
       {std::pair(RewardImgUrl(), &Reward::textureReward), std::pair(NpcImgUrl(), &Reward::textureNPCImage)}) {
    if (url.empty()) continue;
    // The callback holds only a weak pointer, since the reward may be gone by the time the picture
    // arrives. Without `shouldAssignImages` the picture is still requested but not kept in the
    // reward.
    QVImageUtil::LoadFromUrl(url, [reward = weak_from_this(), texture, shouldAssignImages](const auto& picture) {
      const std::shared_ptr<Reward> self = reward.lock();
      if (self && picture && shouldAssignImages) (*self).*texture = picture;
    });
  }
}

void Reward::RemoveTextureFromLocalStorage() const {
  // Several rewards may show the same picture, often the same sender's icon, so a file goes only
  // when the inbox knows of no other gift that uses it.
  for (const std::string& url : {RewardImgUrl(), NpcImgUrl()}) {
    if (!Inbox::IsPictureOfOther(url, rewardId)) QVImageUtil::DeleteImage(url);
  }
}

// Lets go of this reward's share only; a picture lives on while someone else holds it.
void Reward::DestroyTextures() {
  textureReward.reset();
  textureNPCImage.reset();
}

}  // namespace QVPlugins::InboxSystem
