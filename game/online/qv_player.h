#pragma once
#include "game/online/qv_login.h"
#include "game/online/qv_rewards.h"
#include "game/online/qv_user.h"
#include "game/online/qv_wallet.h"

namespace QV_Async {

class QV_FriendRequests;
class QV_Friends;
class QV_GiftRequests;
class QV_Gifts;
class QV_League;
class QV_Leagues;
class QV_Sessions;

/// The player who is logged in. The facade holds him, fills him from the replies of the backend and lets his clocks
/// run; the game reads him there.
class QV_Player : public TaggedRecord<QV_Player>, public PictureRecord {
 public:
  static constexpr const char* kType = "QV_Async.QV_Player";
  std::string userName;
  QV_AsyncMultiplayer::QV_Username_Type uType{};
  std::string prevUserName;
  bool bIsLocked = false;
  bool bIsGuest = false;
  bool bIsBot = false;
  std::shared_ptr<QV_GameData> gameData;
  std::shared_ptr<QV_ProfileScores> profileScores;
  std::shared_ptr<QV_Sessions> sessions;
  std::shared_ptr<QV_Wallet> wallet;
  std::shared_ptr<QV_Login> login;
  std::shared_ptr<QV_Rewards> rewards;
  std::shared_ptr<QV_Gifts> gifts;
  std::string customData, extras;
  /// The league that he fights in, by the type of league: its id, with `CrossPlatformPostFix` if it is open to all.
  std::optional<OrderedMap<std::string>> existingLeagues;
  std::shared_ptr<QV_Friends> friends;
  std::shared_ptr<QV_Leagues> leagues;
  std::shared_ptr<QV_FriendRequests> friendRequests;
  std::shared_ptr<QV_GiftRequests> giftRequests;
  std::string type = kType;
  std::string fn_id;
  std::string group, roles;
  float latitude = 0, longitude = 0;
  std::string firstName, lastName, email;
  std::string name;          ///< to show
  std::string display_name;  ///< which name he has chosen to show, see `QV_ServerLayer::DisplayName`
  std::string country, language;
  std::string picUrl;

  static constexpr const char* CrossPlatformPostFix = "|||";

  /// Makes the records that are still missing, and writes his name into all.
  void Initialize();
  /// Him as others see him, always the same record.
  std::shared_ptr<QV_User> CreateUser();

  bool IsAPPLELinked() const { return login && !login->APPLE_ID.empty(); }
  bool IsFBLinked() const { return login && !login->FB_ID.empty(); }
  bool IsGPLinked() const { return login && !login->GP_ID.empty(); }
  bool IsAPPLELinkedWith(std::string_view id) const { return IsAPPLELinked() && login->APPLE_ID == id; }
  bool IsFBLinkedWith(std::string_view id) const { return IsFBLinked() && login->FB_ID == id; }
  bool IsGPLinkedWith(std::string_view id) const { return IsGPLinked() && login->GP_ID == id; }

  // Each keeps the map of his leagues, sends it when it has changed, and tells whether it has.
  bool AddExistingLeagues(const std::vector<std::shared_ptr<QV_League>>& entered);
  bool AddExistingLeague(const std::shared_ptr<QV_League>& league) { return AddExistingLeagues({league}); }
  bool RemoveExistingLeagues(const std::vector<std::string>& leagueIds);
  bool RemoveExistingLeague(const std::string& leagueId) { return RemoveExistingLeagues({leagueId}); }
  bool RemoveExistingLeagues(const std::vector<std::shared_ptr<QV_League>>& over);
  bool RemoveExistingLeague(const std::shared_ptr<QV_League>& league) { return RemoveExistingLeagues({league}); }

  /// So many seconds later: his leagues start and end, gifts expire.
  void Update(double delta);
  /// Logs him out here. His names stay.
  void Clear();

  using PictureRecord::LoadPicture;
  /// The picture that he has at that network.
  void LoadPicture(QV_AsyncMultiplayer::QV_Login_Type network);
  /// Downloads another one; without an address nothing changes.
  void LoadPicture(const std::string& address);
  void DeletePic() { DropPic(); }
  void OnPicSuccess(const QV_WWWRequest::Loaded& loaded) override;

  void Describe(Members& m);

 protected:
  std::string PictureKey() const override { return userName; }
  std::string PictureUrl() const override { return picUrl; }

 private:
  std::shared_ptr<QV_User> m_user;
};

}  // namespace QV_Async
