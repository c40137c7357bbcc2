/*
 * Carries clan data between the backend's objects and the records that the game keeps. CopyFrom
 * refreshes a record in place: texts first, then limits and rules, then the nested owner and
 * scores, and last the picture, which depends on fields read before it. The member list comes
 * separately through CopyMembersFrom and AddMember, and both set memberCount anew from the records
 * held. In the other direction a clan is reduced to its id.
 */
#include "game/online/qv_clan.h"

#include "engine/core/text.h"
#include "game/online/attributes.h"

namespace QV_Async {

using Fenwright::SharedUser;
using Fenwright::Groups::SharedClan;

std::shared_ptr<QV_ClanProfileScores> QV_ClanProfileScores::Create(const SharedClan& clan) {
  // The null test has to come first, because the second test looks into the clan.
  return !clan || clan->scores.IsEmpty() ? nullptr : MakeFrom<QV_ClanProfileScores>(clan);
}

void QV_ClanProfileScores::CopyFrom(const SharedClan& clan) {
  if (!clan) return;
  id = clan->id;
  name = clan->name;
  const OrderedMap<std::string> texts = TextsIn(clan->attributes);
  const Attributes attributes(texts);
  attributes.Take("shortName", shortName);
  ReadScores(attributes, clan->scores);
  Take(clan->scores, {{"x6", &x6}, {"x7", &x7}, {"x8", &x8}, {"x9", &x9}, {"x10", &x10}});
}

void QV_ClanProfileScores::Describe(Members& m) {
  m("type", type)("id", id)("name", name)("shortName", shortName);
  DescribeScores(m);
  m("x6", x6)("x7", x7)("x8", x8)("x9", x9)("x10", x10);
}

std::shared_ptr<QV_Clan> QV_Clan::Create(const SharedClan& clan) { return clan ? MakeFrom<QV_Clan>(clan) : nullptr; }

std::shared_ptr<QV_Clan> QV_Clan::Create(const std::string& clanId, const std::string& name, ClanPrivacy privacy) {
  auto clan = std::make_shared<QV_Clan>();
  clan->id = clanId;
  clan->name = name;
  clan->privacy = privacy;
  // A record that IsValid refuses is dropped here, so a caller gets either a clan with id, name
  // and privacy or null. With id "7", an empty name and Open the answer is null.
  return clan->IsValid() ? clan : nullptr;
}

// Only the id goes into the new object. Changes made to the record's name, privacy or members
// don't travel with it.
SharedClan QV_Clan::Create(const std::shared_ptr<QV_Clan>& clan) {
  return clan && !clan->id.empty() ? std::make_shared<Fenwright::Groups::FNClan>(clan->id) : nullptr;
}

void QV_Clan::CopyFrom(const SharedClan& clan) {
  if (!clan) return;
  id = clan->id;
  // The backend sends some texts in quotation marks.
  OrderedMap<std::string> texts;
  // The keys are the names under which the texts are looked up again below, so both places must
  // agree.
  for (const auto& [key, text] : {std::pair("name", clan->name),
                                  {"description", clan->description},
                                  {"image_url", clan->image_url},
                                  {"membership", clan->membership}}) {
    // An empty text gets no entry in the map at all, which tells it apart from one that was sent
    // but holds nothing except quotation marks.
    if (text.empty()) continue;
    std::string bare = text;
    // This takes out every quotation mark, also those inside the text. Trimming comes second,
    // because blanks may have stood within the marks: a name sent as " Foxes " with its marks ends
    // up as Foxes.
    std::erase(bare, '"');
    texts[key] = Trimmed(bare);
  }
  const Attributes names(texts);
  names.Take("name", name);
  names.Take("description", description);
  names.Take("image_url", picUrl);
  // A membership of two bare quotation marks passes the empty check in the loop but is stored as
  // an empty text. This second check keeps such a text from being read as a privacy.
  if (const std::string* text = texts.Find("membership"); text && !text->empty()) names.Take("membership", privacy);
  memberMin = static_cast<int>(clan->min_member_count);
  memberMax = static_cast<int>(clan->max_member_count);
  memberCount = static_cast<int>(clan->member_count);
  resources = clan->resources;
  joinCredits = clan->join_credits;
  joinTaxes = clan->join_taxes;
  activityCredits = clan->activity_credits;
  activityTaxes = clan->activity_taxes;

  const OrderedMap<std::string> rules = TextsIn(clan->attributes);
  const Attributes attributes(rules);
  attributes.Take("shortName", shortName);
  attributes.Take("country", country);
  attributes.Take("joinCriteria", joinCriteria);
  attributes.Take("leaveCriteria", leaveCriteria);
  attributes.TakeDegrees("latitude", latitude);
  attributes.TakeDegrees("longitude", longitude);

  // An owner without attributes has nothing to read, so the one known before stays. An existing
  // record is refilled and not replaced, and whoever shares it sees the new values.
  if (clan->owner && !clan->owner->attribs().IsEmpty()) {
    if (!owner) owner = std::make_shared<QV_User>();
    owner->CopyFrom(clan->owner);
  }
  // While there are no scores yet, each call tries to make them, and the pointer stays null for a
  // clan that has none. Once they exist, a reply without scores leaves the old numbers alone.
  if (!profileScores) {
    profileScores = QV_ClanProfileScores::Create(clan);
  } else if (!clan->scores.IsEmpty()) {
    profileScores->CopyFrom(clan);
  }
  // The picture's key is the id and its address is picUrl, so this has to come after both are
  // filled.
  if (!picUrl.empty()) LoadPicture(false);
}

void QV_Clan::CopyMembersFrom(const std::vector<SharedUser>& users) {
  if (users.empty()) return;
  members.clear();
  for (const SharedUser& user : users) {
    if (user) members.push_back(QV_User::Create(user));
  }
  // Replaces the count that the backend gave by the number of records held. Null users were
  // skipped, so a list of three with one null gives 2.
  memberCount = static_cast<int>(members.size());
}

void QV_Clan::AddMember(const SharedUser& user) {
  if (!user) return;
  const std::string* userName = user->attribs().Find("username");
  // Members are told apart by user name. The pointer is tested first, as the lambda dereferences
  // it.
  const bool isKnown =
      userName && std::ranges::any_of(members, [&](const auto& member) { return member->userName == *userName; });
  if (isKnown) return;
  members.push_back(QV_User::Create(user));
  memberCount = static_cast<int>(members.size());
}

// Only the references are let go; a record that someone else still shares lives on.
void QV_Clan::Clear() {
  profileScores.reset();
  owner.reset();
  members.clear();
  requests.reset();
}

void QV_Clan::Describe(Members& m) {
  m("type", type)("id", id)("country", country)("latitude", latitude)("longitude", longitude)("name", name);
  m("shortName", shortName)("description", description)("resources", resources)("joinCredits", joinCredits);
  m("joinTaxes", joinTaxes)("activityCredits", activityCredits)("activityTaxes", activityTaxes);
  m("joinCriteria", joinCriteria)("leaveCriteria", leaveCriteria)("picUrl", picUrl)("privacy", privacy);
  m("memberMin", memberMin)("memberMax", memberMax)("memberCount", memberCount)("profileScores", profileScores);
  m("owner", owner)("members", members)("requests", requests);
  // Validity is worked out from id, name and privacy on demand. There is no field behind it, hence
  // read-only.
  m.ReadOnly("IsValid", [&] { return IsValid(); });
}

}  // namespace QV_Async
