#include "game/backend/player/fn_user.h"

#include <strings.h>

#include "game/backend/matches/fn_session.h"
#include "game/backend/picture_download.h"

namespace Fenwright {

const char* FNUser::getModeForService(std::string_view alias) {
  static constexpr std::pair<std::string_view, const char*> kAttributes[] = {
      {"fb", "fbid"},     {"facebook", "fbid"},    {"google", "googleid"},   {"googleplus", "googleid"},
      {"g+", "googleid"}, {"google+", "googleid"}, {"tw", "twitterid"},      {"twitter", "twitterid"},
      {"email", "email"}, {"emailid", "email"},    {"username", "username"},
  };
  for (const auto& [name, attribute] : kAttributes) {
    if (name == alias) return attribute;
  }
  return "deviceid";
}

const char* FNUser::getServiceForMode(std::string_view attribute) {
  static constexpr std::pair<std::string_view, const char*> kServices[] = {
      {"fbid", "fb"}, {"googleid", "google"}, {"twitterid", "twitter"}, {"email", "email"}, {"username", "username"},
  };
  for (const auto& [name, service] : kServices) {
    if (name == attribute) return service;
  }
  return "guest";
}

FNUser::FNUser(std::string mode, std::string id) : mode(std::move(mode)), id(std::move(id)) {
  if (!this->mode.empty() && !this->id.empty()) m_attribs[getModeForService(this->mode)] = this->id;
}

void FNUser::SetAttribute(std::string_view attr_name, const std::string& attr_value) {
  m_attribs[attr_name] = attr_value;
  m_changedAttribs[attr_name] = attr_value;
}

std::string FNUser::picture_url() const {
  const std::string* url = m_attribs.Find("picture_url");
  return url ? *url : std::string();
}
void FNUser::set_picture_url(const std::string& url) {
  if (!url.empty()) m_attribs["picture_url"] = url;
}

std::string FNUser::uType() const {
  const std::string* type = m_attribs.Find("uType");
  return type ? *type : "0";
}

void FNUser::TakeIdentityFromAttributes() {
  for (const char* name : ID_ATTRS) {
    const std::string* value = m_attribs.Find(name);
    if (!value || value->empty()) continue;
    mode = getServiceForMode(name);
    id = *value;
  }
}

bool FNUser::Equals(const FNUser* other) const {
  if (!other) return false;
  const bool isShorter = m_attribs.Size() <= other->m_attribs.Size();
  const Attributes& names = isShorter ? m_attribs : other->m_attribs;
  const Attributes& values = isShorter ? other->m_attribs : m_attribs;
  return std::all_of(names.begin(), names.end(), [&](const auto& attribute) {
    const std::string* value = values.Find(attribute.first);
    return !value || *value == attribute.second;
  });
}

void FNUser::LoadPicture() {
  if (!picture) picture = Utils::LoadPicture(picture_url());
}

void FNUser::update(const Reply& profile) {
  FNUser().Take(profile);  // throws for what can't be read, before anything has changed here
  Take(profile);
}

void FNUser::Take(const Reply& profile) {
  if (const auto text = profile.Find("joined")) joined = text->Text();
  if (const auto text = profile.Find("login_status")) login_status = text->Text();
  update_is_bot(profile);
  update_attribs(profile["attribs"]);
  if (const auto url = profile.Find("picture_url")) set_picture_url(url->Text());
  profile_scores.set(profile["profile_scores"]);
  update_sessions(profile["active_sessions"]);
  if (const auto balances = profile.Find("wallet")) wallet.update(*balances);
}

void FNUser::update_attribs(const Reply& attribs) {
  for (const auto& [name, value] : attribs.Map()) m_attribs[name] = Reply(value, name).AnyText();
}

void FNUser::update_sessions(const Reply& sessions) {
  active_sessions.Clear();
  for (const Reply& element : sessions.List()) {
    // One odd session must not keep the player from logging in.
    try {
      const auto session = std::make_shared<FNSession>(element["sess_id"].Text(), weak_from_this().lock());
      session->update(element);
      if (active_sessions.Has(session->sess_id)) throw BadReply("its id is there twice");
      active_sessions[session->sess_id] = session;
    } catch (const BadReply& error) {
      LogWarning("A match of the player is left out: {}", error.what());
    }
  }
}

void FNUser::update_is_bot(const Reply& profile) {
  if (const auto mark = profile.Find("is_bot")) set_is_bot(*mark);
}
void FNUser::set_is_bot(const Reply& mark) {
  if (mark.IsNull()) return;
  const std::string* text = mark.Json().AsText();
  is_bot = text ? strcasecmp(text->c_str(), "true") == 0 : mark.Bool();
}

JsonValue IdentitiesOf(const std::vector<SharedUser>& users) {
  JsonValue::List list;
  for (const SharedUser& user : users) {
    JsonValue::Map identity;
    identity["mode"] = user->mode;
    identity["id"] = user->id;
    list.emplace_back(std::move(identity));
  }
  return list;
}

}  // namespace Fenwright
