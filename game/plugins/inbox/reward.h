#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class Members;
class Picture;

namespace QVPlugins::InboxSystem {

/// A gift or message in the inbox, from the maker's service or from the game itself (a local one). What the player has
/// done with it is not in the record but in the plugins' preferences, under its id, and for the service's gifts also in
/// their cloud copy: so it outlasts a new download. Rewards live in shared pointers. Main thread only.
class Reward : public std::enable_shared_from_this<Reward> {
 public:
  // Milliseconds since 1970; -1 is none.
  int64_t createdTimeStamp = -1;
  int64_t expiredTimeStamp = -1;

  // ---- What the player reads. "[br]" in the service's texts breaks a line ----
  std::string RewardName() const { return WithLineBreaks(rewardName); }
  void SetRewardName(std::string text) { rewardName = std::move(text); }
  std::string Description() const { return WithLineBreaks(description); }
  void SetDescription(std::string text) { description = std::move(text); }

  // ---- What the game makes of it ----
  int64_t RewardId() const { return rewardId; }
  std::string RewardData() const { return rewardData.value_or(""); }
  void SetRewardData(std::string data) { rewardData = std::move(data); }
  std::string UniqueIdForDev() const { return uniqueIdForDev.value_or(""); }
  void SetUniqueIdForDev(std::string id) { uniqueIdForDev = std::move(id); }
  int Priority() const { return priority; }
  bool IsLocal() const { return isLocal; }
  void SetIsLocal(bool value) { isLocal = value; }

  // ---- Its pictures, and who sends it ----
  std::string RewardImgUrl() const { return rwdUrl.value_or(""); }
  std::string RewardImgName() const { return rwdImgName.value_or(""); }
  std::string NpcName() const { return npc_name.value_or(""); }
  std::string NpcImgUrl() const { return npc_icon_url.value_or(""); }
  void SetNpcImgUrl(std::string url) { npc_icon_url = std::move(url); }
  std::string NpcImgName() const { return npc_icon.value_or(""); }
  /// Those that the last refresh was told to keep at hand.
  const std::shared_ptr<Picture>& TextureRewardImage() const { return textureReward; }
  const std::shared_ptr<Picture>& TextureNPCImage() const { return textureNPCImage; }
  /// From the image cache; nothing when they aren't downloaded.
  std::shared_ptr<Picture> GetRewardImage(bool highQuality = false, bool shouldCompress = true) const;
  std::shared_ptr<Picture> GetNPCIconImage(bool highQuality = false, bool shouldCompress = true) const;
  bool IsRewardImageDownloaded() const;
  bool IsNPCImageDownloaded() const;
  void DownloadImages(bool shouldAssignImages);
  void RemoveTextureFromLocalStorage() const;
  void DestroyTextures();

  // ---- What became of it ----
  bool IsRewardVisited() const { return IsSet("_isVisited"); }
  void SetIsRewardVisited(bool value) const;
  bool IsRewardCollected() const { return IsSet("_isCollected"); }
  /// Also with false the reward is visited or not as told, and gone from the inbox.
  void SetIsRewardCollected(bool value) const;
  bool IsDeleted() const { return IsSet("_isDeleted"); }
  void DeleteReward() const;
  bool GetRewardNewStatus() const;
  void SetNewReward(bool value) const;

  /// Milliseconds by the clock of the inbox.
  int64_t RemainingTime() const;
  /// Notes it and deletes the pictures once it is. A gift of the service expires at once without a time, a local one
  /// never.
  bool IsExpired() const;
  /// Whether `IsExpired` has ever said so of this id.
  static bool IsRewardExpired(const std::string& rewardId);
  /// It stands in the inbox: neither expired nor collected, and begun.
  bool IsActive() const;
  void RemoveRewardDataFromServerPref() const;

  /// The device's local time, or the next millisecond that is not taken: clocks go back, and two rewards with one id
  /// would be collected together.
  void GenerateRewardId(const std::function<bool(int64_t id)>& isTaken);
  /// Whether the preferences know this id.
  static bool HasFlags(int64_t id);

  /// Writing evaluates what the record works out, so it notes an expiry.
  void Describe(Members& m);
  std::string ToJsonString() const;

 private:
  using Text = std::optional<std::string>;

  static std::string WithLineBreaks(const Text& text);
  bool IsSet(const char* suffix) const;
  /// In the preferences and, for the service's gifts, in the cloud copy.
  void Set(const char* suffix, bool value) const;

  int64_t rewardId = 0;
  Text rewardName, rewardData, description;
  Text rwdUrl, rwdImgName;
  Text npc_name, npc_icon_url, npc_icon;
  int priority = 0;
  bool isLocal = false;
  Text uniqueIdForDev;
  std::shared_ptr<Picture> textureReward, textureNPCImage;
};

using RewardList = std::vector<std::shared_ptr<Reward>>;

}  // namespace QVPlugins::InboxSystem
