/*
 * Turns a backend user into a score record and a score record into a QV_User that can be shown.
 * Both ways end in GetName, so the shown name follows from the same fields. The user holds the
 * scores strongly and the scores hold the user weakly, which avoids a cycle that would keep both
 * alive.
 */
#include "game/online/qv_profile_scores.h"

#include "game/online/attributes.h"
#include "game/online/qv_user.h"

namespace QV_Async {

std::shared_ptr<QV_ProfileScores> QV_ProfileScores::Create(const Fenwright::SharedUser& user) {
  if (!user) return nullptr;
  auto scores = std::make_shared<QV_ProfileScores>();
  scores->CopyFrom(user);
  scores->loggedInOn = QV_AsyncMultiplayer::playerLoggedInOn;
  return scores;
}

void QV_ProfileScores::CopyFrom(const Fenwright::SharedUser& user) {
  if (!user) return;
  const Attributes attributes(*user);
  attributes.Take("username", userName);
  // Reset first, so that a user without this attribute doesn't keep the type of the one copied
  // before; the names below are cleared for the same reason.
  uType = {};
  attributes.Take("uType", uType);
  ReadScores(attributes, user->profile_scores.scores);
  for (const auto& [attribute, member] :
       {std::pair("first_name", &firstName), {"last_name", &lastName}, {"email", &email}}) {
    member->clear();
    attributes.Take(attribute, *member);
  }
  name = QV_AsyncMultiplayer::GetName(userName, uType, firstName, lastName, email);
}

std::shared_ptr<QV_User> QV_ProfileScores::GetUser() {
  std::shared_ptr<QV_User> user = m_user.lock();
  if (userName.empty()) return user;
  // Only the weak pointer stays here, so the caller has to hold the result, or the next call makes
  // a new user.
  if (!user) m_user = user = std::make_shared<QV_User>();
  user->userName = userName;
  user->uType = uType;
  user->firstName = firstName;
  user->lastName = lastName;
  user->email = email;
  user->country = country;
  user->latitude = latitude;
  user->longitude = longitude;
  // Needs this object to be owned by a shared_ptr already; on a plain local one the call throws.
  user->profileScores = shared_from_this();
  user->name = QV_AsyncMultiplayer::GetName(userName, uType, firstName, lastName, email);
  return user;
}

void QV_ProfileScores::Describe(Members& m) {
  m("type", type)("userName", userName)("uType", uType)("loggedInOn", loggedInOn)("name", name);
  DescribeScores(m);
}

}  // namespace QV_Async
