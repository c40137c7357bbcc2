#pragma once
#include "game/backend/matches/fn_session.h"
#include "game/backend/player/user_profile.h"
#include "game/online/qv_user.h"

namespace QV_Async {

/// One of the two players of a fight, with what he has sent along. His profile scores and game data may be the same
/// records that others hold of him.
class QV_SessionUserInfo : public Record<QV_SessionUserInfo>, public PictureRecord {
 public:
  std::string id;  ///< of the fight
  std::string userName;
  QV_AsyncMultiplayer::QV_Username_Type uType{};
  std::string firstName, lastName, email;
  std::string name;  ///< to show
  std::string leagueId;
  std::optional<std::string> customData;
  std::shared_ptr<QV_GameData> gameData;
  std::shared_ptr<QV_ProfileScores> profileScores;
  double score = 0;
  QV_AsyncMultiplayer::QV_Result_Type result{};
  std::string picUrl;
  bool bIsCreator = false;  ///< he has sent the fight
  /// Whether he may take revenge for it, or has.
  QV_AsyncMultiplayer::QV_Session_State state{};

  /// Him as others see him, always the same record. Null without a user name.
  std::shared_ptr<QV_User> GetUser();
  /// His level, wins and the like, made if need be: a fight tells those of both.
  QV_ProfileScores& NeedProfileScores();
  /// Who he is. Without a user nothing is known of him.
  void TakeNames(const Fenwright::SharedUser& user);
  void TakePicture(const Fenwright::SharedUser& user);
  /// Drops who he is; his score and his picture's address stay.
  void ClearNames();
  /// The id and the profile scores stay.
  void Clear();

  void Describe(Members& m);

 protected:
  std::string PictureKey() const override { return userName; }
  std::string PictureUrl() const override { return picUrl; }

 private:
  std::shared_ptr<QV_User> m_user;
};

/// A fight that one player has fought against the robots of another, and has sent. Both see it, each from his side.
class QV_Session : public TaggedRecord<QV_Session> {
 public:
  using QV_Session_State = QV_AsyncMultiplayer::QV_Session_State;
  static constexpr const char* kType = "QV_Async.QV_Session";
  std::string type = kType;
  std::string id;
  std::string userName;  ///< of the player here: by it the fight knows which side is his
  QV_AsyncMultiplayer::QV_Username_Type uType{};
  int64_t updatedOn = 0;  ///< when it began, in seconds since 1970
  std::string leagueName, leagueId;
  std::string group;
  bool bTempSession = false;
  QV_AsyncMultiplayer::QV_Result_Type result{};  ///< of the player here
  std::string winner, winnerName;                ///< empty for a tie
  std::string customData;
  std::string revengeSessionId;  ///< the earlier fight that this one avenges
  std::string creator, creator_name;

  /// Who has sent the fight, and who was fought.
  const std::shared_ptr<QV_SessionUserInfo> from = std::make_shared<QV_SessionUserInfo>();
  const std::shared_ptr<QV_SessionUserInfo> to = std::make_shared<QV_SessionUserInfo>();

  // The same from the player's side. Whoever was in neither side sees the one who has sent it.
  const std::shared_ptr<QV_SessionUserInfo>& UserInfo() const { return to->userName == userName ? to : from; }
  const std::shared_ptr<QV_SessionUserInfo>& OppnInfo() const { return from->userName == userName ? to : from; }
  QV_Session_State state() const { return from->userName == userName ? from->state : to->state; }
  bool CanTakeRevenge() const { return state() == QV_Session_State::CanTakeRevenge; }
  /// This fight was a revenge.
  bool IsRevengeTaken() const;

  using TaggedRecord::Create;
  static std::shared_ptr<QV_Session> Create(const Fenwright::SharedSession& session);
  static std::shared_ptr<QV_Session> Create(const Fenwright::FNHistoryRecord& record);
  void CopyFrom(const Fenwright::SharedSession& session);
  void CopyFrom(const Fenwright::FNHistoryRecord& record);
  /// Tells both sides what the fight as a whole says of them. For whoever has changed it member by member.
  void PopulateSessionUserInfo();
  void LoadOppnPicture();
  /// Drops who has fought; how it went stays.
  void Clear();

  void Describe(Members& m);

 private:
  void TakeCreator(const Fenwright::SharedUser& user);
  void TakeResult(std::string_view name);
  void TakeCustomData(const OrderedMap<std::string>& sent);
};

}  // namespace QV_Async
