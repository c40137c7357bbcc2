#pragma once
#include <optional>

#include "game/backend/shared_user.h"
#include "game/online/picture_record.h"
#include "game/online/qv_async_multiplayer.h"
#include "game/online/record.h"

namespace QV_Async {

/// Under which names an account is known: its user name, the device it was made on, the linked accounts of social
/// networks. By these the game finds out whether an account belongs to the player.
class QV_Login : public TaggedRecord<QV_Login>, public PictureRecord {
 public:
  static constexpr const char* kType = "QV_Async.QV_Login";
  std::string type = kType;
  std::string userName;
  QV_AsyncMultiplayer::QV_Username_Type uType{};
  std::optional<std::string> firstName, lastName;
  std::string name;  ///< to show
  std::string deviceID, device;
  std::string qv_game_id, qv_device_id, qv_version;  ///< of the installation that made the account
  std::string QV_ID;
  std::string APPLE_ID, APPLE_Email;
  std::string FB_ID, FB_Email, FB_PicUrl;
  std::string GP_ID, GP_Email, GP_PicUrl;
  std::string Email;

  std::string picUrl() const { return FB_PicUrl.empty() ? GP_PicUrl : FB_PicUrl; }

  using TaggedRecord::Create;
  /// Null for a player without attributes.
  static std::shared_ptr<QV_Login> Create(const Fenwright::SharedUser& user);
  void CopyFrom(const Fenwright::SharedUser& user);
  /// Takes over the attributes that link an account to a network; empty ones end the link.
  void TakeLinks(const OrderedMap<std::string>& attributes);

  void Describe(Members& m);

 protected:
  std::string PictureKey() const override { return userName; }
  std::string PictureUrl() const override { return picUrl(); }
};

}  // namespace QV_Async
