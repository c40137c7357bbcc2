/*
 * Turns what the backend tells of a player into the game's record of him, and back into a user for
 * its client. `CopyFrom` reads in layers: first the attributes, then the user's own fields, whose
 * picture address wins over the attribute, then the scores, and at last it loads the picture. What
 * the source leaves out stays as it was, so a record can be filled from several partial answers.
 */
#include "game/online/qv_user.h"

#include "engine/render/picture.h"
#include "game/online/attributes.h"
#include "game/online/qv_extern_declarations.h"

namespace QV_Async {

std::shared_ptr<QV_User> QV_User::Create(const Fenwright::SharedUser& user) {
  return user ? MakeFrom<QV_User>(user) : nullptr;
}

void QV_User::CopyFrom(const Fenwright::SharedUser& user) {
  if (!user) return;
  if (!user->attribs().IsEmpty()) {
    const Attributes attributes(*user);
    attributes.Take("locked", bLocked);
    const std::pair<const char*, std::string*> texts[] = {
        {"first_name", &firstName},  {"last_name", &lastName}, {"email", &email}, {"username", &userName},
        {"customData", &customData}, {"roles", &roles},        {"group", &group}, {"country", &country},
        {"language", &language},     {"picture_url", &picUrl}};
    for (const auto& [attribute, member] : texts) attributes.Take(attribute, *member);
    // `extras` stays unset, rather than empty, until the attribute has come once.
    if (const std::string* text = user->attribs().Find("extras")) extras = *text;
    attributes.Take("uType", uType);
    attributes.TakeDegrees("latitude", latitude);
    attributes.TakeDegrees("longitude", longitude);
    QV_GameData::Read(user->attribs(), gameData);
    attributes.TakeIfEmpty("FB_ID", FB_ID);
    attributes.TakeIfEmpty("APPLE_ID", APPLE_ID);
    // Built from the members after all its parts are read, so that parts known from an earlier
    // answer count too.
    name = attributes.DisplayName(userName, uType, firstName, lastName, email);
  }
  if (const std::string url = user->picture_url(); !url.empty()) picUrl = url;
  SetPic(user->picture);
  // With no roles known, the flag keeps its value rather than turning false.
  if (!roles.empty()) bIsGuest = roles.find(NameOf(QV_AsyncMultiplayer::QV_Role_Type::Guest)) != roles.npos;
  if (profileScores) {
    profileScores->CopyFrom(user);
  } else {
    profileScores = QV_ProfileScores::Create(user);
  }
  // The backend may leave this open; then the old value holds.
  bIsBot = user->is_bot.value_or(bIsBot);
  // Has to follow the address and the user name, since `PictureUrl` and `PictureKey` return those.
  LoadPicture(false);
}

Fenwright::SharedUser QV_User::GetFNUser() const {
  if (userName.empty()) return nullptr;
  auto user = std::make_shared<Fenwright::FNUser>("username", userName);
  user->SetAttribute("uType", std::to_string(static_cast<int>(uType)));
  user->SetAttribute("first_name", firstName);
  user->SetAttribute("last_name", lastName);
  user->SetAttribute("email", email);
  user->SetAttribute("country", country);
  user->SetAttribute("language", language);
  // `{}` writes the shortest text that reads back as the same number, where `std::to_string` would
  // stop at six decimals.
  user->SetAttribute("longitude", fmt::format("{}", longitude));
  user->SetAttribute("latitude", fmt::format("{}", latitude));
  user->is_bot = bIsBot;
  return user;
}

void QV_User::LoadPicture(bool bForced) {
  QV_ExternDeclarations::NativeLog(QV_AsyncMultiplayer::log_prefix + ("LoadPicture " + userName + " " + picUrl));
  PictureRecord::LoadPicture(bForced);
}

void QV_User::Describe(Members& m) {
  m("bLocked", bLocked)("bIsGuest", bIsGuest)("bIsBot", bIsBot)("type", type)("userName", userName)("uType", uType);
  m("group", group)("roles", roles)("firstName", firstName)("lastName", lastName)("name", name)("email", email);
  m("country", country)("language", language)("APPLE_ID", APPLE_ID)("FB_ID", FB_ID)("picUrl", picUrl);
  m("latitude", latitude)("longitude", longitude)("gameData", gameData)("customData", customData)("extras", extras);
  m.ReadOnly("IsAPPLELinked", [&] { return IsAPPLELinked(); }).ReadOnly("IsFBLinked", [&] { return IsFBLinked(); });
  m("profileScores", profileScores);
}

}  // namespace QV_Async
