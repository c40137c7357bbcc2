#pragma once
#include "game/backend/shared_user.h"
#include "game/online/qv_async_multiplayer.h"
#include "game/online/record.h"
#include "game/online/score_record.h"

namespace QV_Async {

class QV_User;

/// A player's level, wins and other numbers, with what is needed to name him. Players send each other theirs with every
/// fight, in this form.
class QV_ProfileScores : public Record<QV_ProfileScores>,
                         public ScoreRecord,
                         public std::enable_shared_from_this<QV_ProfileScores> {
 public:
  std::string type = "QV_Async.QV_ProfileScores";
  std::string userName;
  QV_AsyncMultiplayer::QV_Username_Type uType{};
  std::string loggedInOn;  ///< when the player of this device logged in, in seconds since 1970
  std::string name;        ///< to show

  // Not for others.
  std::string firstName, lastName, email;

  using Record::Create;
  static std::shared_ptr<QV_ProfileScores> Create(const Fenwright::SharedUser& user);
  void CopyFrom(const Fenwright::SharedUser& user);

  /// Whose scores these are; the same record as long as somebody holds it. Null without a user name.
  std::shared_ptr<QV_User> GetUser();

  void Describe(Members& m);

 private:
  std::weak_ptr<QV_User> m_user;  // it holds these scores
};

}  // namespace QV_Async
