#pragma once
#include "game/backend/groups/clan.h"
#include "game/online/qv_clan_join_requests.h"

namespace QV_Async {

/// A clan's numbers.
class QV_ClanProfileScores : public Record<QV_ClanProfileScores>, public ScoreRecord {
 public:
  std::string type = "QV_Async.QV_ClanProfileScores";
  std::string id;
  std::string name, shortName;
  double x6 = 0, x7 = 0, x8 = 0, x9 = 0, x10 = 0;

  using Record::Create;
  /// Null for a clan without scores.
  static std::shared_ptr<QV_ClanProfileScores> Create(const Fenwright::Groups::SharedClan& clan);
  void CopyFrom(const Fenwright::Groups::SharedClan& clan);

  void Describe(Members& m);
};

/// A group that players make and run themselves.
class QV_Clan : public Record<QV_Clan>, public PictureRecord {
 public:
  /// Who may join.
  NAMED_ENUM_IN_CLASS(ClanPrivacy, None, Open, Invite, Closed, Max)

  std::string type = "QV_Async.QV_Clan";
  std::string id;
  std::string country;
  double latitude = 0, longitude = 0;
  std::string name, shortName, description;
  std::string resources, joinCredits, joinTaxes, activityCredits, activityTaxes;
  std::string joinCriteria, leaveCriteria;
  std::string picUrl;
  ClanPrivacy privacy{};
  int memberMin = 0, memberMax = 0, memberCount = 0;
  std::shared_ptr<QV_ClanProfileScores> profileScores;
  std::shared_ptr<QV_User> owner;
  std::vector<std::shared_ptr<QV_User>> members;
  std::shared_ptr<QV_ClanJoinRequests> requests;

  bool IsValid() const { return !id.empty() && !name.empty() && privacy != ClanPrivacy::None; }

  using Record::Create;
  static std::shared_ptr<QV_Clan> Create(const Fenwright::Groups::SharedClan& clan);
  /// Null when one of them is missing.
  static std::shared_ptr<QV_Clan> Create(const std::string& clanId, const std::string& name, ClanPrivacy privacy);
  /// The clan as the backend's client addresses it; null without an id. Throws std::invalid_argument for a wrong one.
  static Fenwright::Groups::SharedClan Create(const std::shared_ptr<QV_Clan>& clan);
  void CopyFrom(const Fenwright::Groups::SharedClan& clan);
  /// An empty list changes nothing.
  void CopyMembersFrom(const std::vector<Fenwright::SharedUser>& users);
  void AddMember(const Fenwright::SharedUser& user);
  /// Names and rules stay.
  void Clear();

  void Describe(Members& m);

 protected:
  std::string PictureKey() const override { return id; }
  std::string PictureUrl() const override { return picUrl; }
};

}  // namespace QV_Async
