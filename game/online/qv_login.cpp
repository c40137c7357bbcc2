/*
 * Fills the names, devices and network accounts of a login from a backend user's attributes, or
 * updates just the links and names from a map. In CopyFrom the order of reading decides which of
 * several attributes counts: some fill a member only while it is empty, so they have to follow
 * those that go first. The picture comes last, when its key and address are settled.
 */
#include "game/online/qv_login.h"

#include "engine/render/picture.h"
#include "game/online/attributes.h"

namespace QV_Async {

std::shared_ptr<QV_Login> QV_Login::Create(const Fenwright::SharedUser& user) {
  return !user || user->attribs().IsEmpty() ? nullptr : MakeFrom<QV_Login>(user);
}

void QV_Login::CopyFrom(const Fenwright::SharedUser& user) {
  // A user without attributes changes nothing, so what was known before stays.
  if (!user || user->attribs().IsEmpty()) return;
  const Attributes attributes(*user);
  attributes.Take("username", userName);
  attributes.Take("uType", uType);
  const std::pair<const char*, std::optional<std::string>*> names[] = {{"first_name", &firstName},
                                                                       {"last_name", &lastName}};
  for (const auto& [attribute, member] : names) {
    // Set only when the attribute is there: an absent name stays apart from one that is known to
    // be empty.
    if (const std::string* text = user->attribs().Find(attribute)) *member = *text;
  }

  attributes.Take("email", Email);
  // Needs the user name, type and both names from above. The address is the one known so far;
  // "Email" is read afterwards and doesn't go into this name.
  name = QV_AsyncMultiplayer::GetName(userName, uType, firstName.value_or(""), lastName.value_or(""), Email);
  attributes.TakeIfEmpty("Email", Email);
  // Ids of networks may stand under two names: the short one counts.
  attributes.Take("fbid", FB_ID);
  attributes.Take("googleid", GP_ID);
  // Two spellings lead to deviceID, and they are read in this order.
  const std::pair<const char*, std::string*> texts[] = {{"deviceid", &deviceID},
                                                        {"device_id", &deviceID},
                                                        {"device", &device},
                                                        {"qv_game_id", &qv_game_id},
                                                        {"qv_device_id", &qv_device_id},
                                                        {"qv_version", &qv_version},
                                                        {"FB_Email", &FB_Email},
                                                        {"QV_ID", &QV_ID},
                                                        {"GP_Email", &GP_Email}};
  for (const auto& [attribute, member] : texts) attributes.Take(attribute, *member);

  // The picture is that of a network which he is known to belong to by its own id.
  if (!GP_ID.empty()) GP_PicUrl = user->picture_url();
  if (!FB_ID.empty()) FB_PicUrl = user->picture_url();
  // Read after picture_url(), so that an address stored for the network can take its place.
  attributes.Take("GP_PicUrl", GP_PicUrl);
  attributes.Take("FB_PicUrl", FB_PicUrl);
  // These come after the pictures on purpose: an id found only under its long name doesn't bring
  // picture_url() with it in this call.
  attributes.TakeIfEmpty("FB_ID", FB_ID);
  attributes.TakeIfEmpty("GP_ID", GP_ID);
  attributes.TakeIfEmpty("APPLE_ID", APPLE_ID);
  attributes.TakeIfEmpty("APPLE_Email", APPLE_Email);

  // PictureKey and PictureUrl answer from userName and the addresses, so those have to be set
  // before the picture is exchanged.
  DropPic();
  SetPic(user->picture);
}

void QV_Login::TakeLinks(const OrderedMap<std::string>& attributes) {
  const std::pair<const char*, std::string*> texts[] = {
      {"FB_ID", &FB_ID}, {"FB_Email", &FB_Email}, {"FB_PicUrl", &FB_PicUrl}, {"APPLE_ID", &APPLE_ID},
      {"GP_ID", &GP_ID}, {"GP_Email", &GP_Email}, {"GP_PicUrl", &GP_PicUrl}, {"APPLE_Email", &APPLE_Email}};
  for (const auto& [attribute, member] : texts) {
    // A missing attribute leaves the member alone, while an empty one overwrites it. The name to
    // show and the loaded picture aren't renewed here.
    if (const std::string* text = attributes.Find(attribute)) *member = *text;
  }
  if (const std::string* text = attributes.Find("first_name")) firstName = *text;
  if (const std::string* text = attributes.Find("last_name")) lastName = *text;
}

void QV_Login::Describe(Members& m) {
  m("type", type)("userName", userName)("uType", uType)("firstName", firstName)("lastName", lastName)("name", name);
  m("deviceID", deviceID)("device", device)("qv_game_id", qv_game_id)("qv_device_id", qv_device_id);
  m("qv_version", qv_version)("QV_ID", QV_ID)("APPLE_ID", APPLE_ID)("APPLE_Email", APPLE_Email);
  m("FB_ID", FB_ID)("FB_Email", FB_Email)("FB_PicUrl", FB_PicUrl);
  m("GP_ID", GP_ID)("GP_Email", GP_Email)("GP_PicUrl", GP_PicUrl)("Email", Email);
  // Worked out from the two addresses above, FB_PicUrl before GP_PicUrl, so it has no member of
  // its own.
  m.ReadOnly("picUrl", [&] { return picUrl(); });
}

}  // namespace QV_Async
