#pragma once
#include "game/online/qv_user.h"

namespace QV_Async {

/// Somebody who has to do with the player: a friend, or one who asks him for something.
class Contact : public PictureRecord {
 public:
  std::string id;  ///< of the friend, or of what he asks
  std::string userName;
  QV_AsyncMultiplayer::QV_Username_Type uType{};
  std::string name;    ///< to show
  std::string source;  ///< how the two know each other
  std::string picUrl;
  std::string firstName, lastName, email;
  std::shared_ptr<QV_User> user;  ///< when the backend tells more of him

  /// The name under which his picture is kept; empty for somebody without any name.
  std::string GetKey() const;

 protected:
  /// Takes over what is told of him; `known` may be missing. His picture comes with `LoadPicture` alone: the one that
  /// the backend's client may hold is blank until its download has ended, and stays so when that fails.
  void ReadPerson(const Fenwright::FNUser::Attributes& attributes, const Fenwright::SharedUser& known);

  std::string PictureKey() const override { return GetKey(); }
  std::string PictureUrl() const override { return picUrl; }
};

/// Somebody asks the player for something, who accepts or declines it.
class Request : public Contact {
 public:
  bool bAccepted = false;
  bool bExpired = false;
  bool bReplied = false;

  bool IsPending() const { return !bReplied && !bAccepted && !bExpired; }
};

/// One that is good until a certain time.
class DatedRequest : public Request {
 public:
  double expiresAt = 0;  ///< seconds since 1970

  /// Notes when its time is over.
  void Update();

 protected:
  /// Without a date it is good for ever.
  void ReadExpiry(const std::optional<DateTime>& date);
};

}  // namespace QV_Async
