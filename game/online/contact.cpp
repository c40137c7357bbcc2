#include "game/online/contact.h"

#include "game/online/attributes.h"

namespace QV_Async {

std::string Contact::GetKey() const {
  const bool isNameless = firstName.empty() && lastName.empty();
  return !userName.empty() || isNameless ? userName : firstName + "_" + lastName;
}

void Contact::ReadPerson(const Fenwright::FNUser::Attributes& told, const Fenwright::SharedUser& known) {
  const Attributes attributes(told);
  attributes.Take("src", source);
  attributes.Take("first_name", firstName);
  attributes.Take("last_name", lastName);
  attributes.Take("email", email);
  attributes.Take("picture_url", picUrl);
  attributes.Take("uType", uType);
  if (known) {
    if (user) {
      user->CopyFrom(known);
    } else {
      user = QV_User::Create(known);
    }
    userName = user->userName;
    uType = user->uType;
    if (firstName.empty()) firstName = user->firstName;
    if (lastName.empty()) lastName = user->lastName;
    if (email.empty()) email = user->email;
    if (user->picUrl.empty()) {
      user->picUrl = picUrl;
      user->LoadPicture(false);
    }
  }
  name = QV_AsyncMultiplayer::GetName(userName, uType, firstName, lastName, email);
}

void DatedRequest::Update() {
  const int64_t now = QV_AsyncMultiplayer::TimeInSeconds();
  if (IsPending()) bExpired = now > 0 && expiresAt < static_cast<double>(now);
}

void DatedRequest::ReadExpiry(const std::optional<DateTime>& date) {
  const DateTime last(9999, 12, 31, 23, 59, 59);
  const bool isDated = date && *date != DateTime();
  expiresAt = static_cast<double>(QV_AsyncMultiplayer::ConvertToUnixTimestamp(isDated ? *date : last));
  bExpired = false;
  Update();
}

}  // namespace QV_Async
