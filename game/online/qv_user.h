#pragma once
#include <optional>

#include "game/online/picture_record.h"
#include "game/online/qv_game_data.h"
#include "game/online/qv_profile_scores.h"

namespace QV_Async {

/// Another player: an opponent, a friend, somebody on a leaderboard. Also the player himself as others see him.
class QV_User : public TaggedRecord<QV_User>, public PictureRecord {
 public:
  static constexpr const char* kType = "QV_Async.QV_User";
  bool bLocked = false;
  bool bIsGuest = false;
  bool bIsBot = false;
  std::string type = kType;
  std::string userName;
  QV_AsyncMultiplayer::QV_Username_Type uType{};
  std::string group, roles;
  std::string firstName, lastName;
  std::string name;  ///< to show
  std::string email, country, language;
  std::string APPLE_ID, FB_ID;
  std::string picUrl;
  double latitude = 0, longitude = 0;
  std::shared_ptr<QV_GameData> gameData;
  std::string customData;
  std::optional<std::string> extras;
  std::shared_ptr<QV_ProfileScores> profileScores;

  bool IsAPPLELinked() const { return !APPLE_ID.empty(); }
  bool IsFBLinked() const { return !FB_ID.empty(); }

  using TaggedRecord::Create;
  static std::shared_ptr<QV_User> Create(const Fenwright::SharedUser& user);
  void CopyFrom(const Fenwright::SharedUser& user);
  /// Makes `user` say the same as the record that holds him, a row or a side of a fight: one with the same members.
  /// Nothing changes without a user name.
  template <class Owner>
  static void KeepUpWith(const Owner& owner, std::shared_ptr<QV_User>& user);
  /// Him as the backend's client addresses him; null without a user name.
  Fenwright::SharedUser GetFNUser() const;
  void LoadPicture(bool bForced) override;

  void Describe(Members& m);

 protected:
  std::string PictureKey() const override { return userName; }
  std::string PictureUrl() const override { return picUrl; }
};

template <class Owner>
void QV_User::KeepUpWith(const Owner& owner, std::shared_ptr<QV_User>& user) {
  if (owner.userName.empty()) return;
  if (!user) user = std::make_shared<QV_User>();
  user->userName = owner.userName;
  user->picUrl = owner.picUrl;
  user->uType = owner.uType;
  user->firstName = owner.firstName;
  user->lastName = owner.lastName;
  user->email = owner.email;
  user->name = QV_AsyncMultiplayer::GetName(owner.userName, owner.uType, owner.firstName, owner.lastName, owner.email);
  if (owner.profileScores) {
    user->profileScores = owner.profileScores;
    user->country = owner.profileScores->country;
    user->latitude = owner.profileScores->latitude;
    user->longitude = owner.profileScores->longitude;
  } else if (!user->profileScores) {
    user->profileScores = std::make_shared<QV_ProfileScores>();
    user->profileScores->userName = owner.userName;
    user->profileScores->name = user->name;
    user->profileScores->uType = owner.uType;
  }
}

}  // namespace QV_Async
