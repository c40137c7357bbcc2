// The player's attributes at the backend: what the game sends of him there.
#include "game/backend/player/fn_user.h"
#include "game/online/qv_player.h"
#include "game/state/labels/globals_text.h"
#include "game/utils/qv_json_helper.h"

using namespace QV_Async;

// Gathers the player's attributes into maps and hands them to SendUpdate, with flags that say
// which operation the reply belongs to. UpdateProfile sends the caller's values through
// ProfileWith or, if there are none, everything from WholeProfile; the other updates send only
// their own few attributes. Each of them makes sure of a login, a user and a player before it
// builds anything, because the helpers use CurrentPlayer unchecked. Game data travel as flat
// attributes with a prefix, so that the key "level" becomes "gameData_level".
static OrderedMap<std::string> GameDataOf(const QV_GameData& gameData) {
  OrderedMap<std::string> attributes;
  for (const auto& [key, value] : gameData.attribs) attributes["gameData_" + key] = value;
  return attributes;
}

// A key that isn't in the table comes back unchanged, as a view of the caller's text, so the
// result must not outlive it. Both picture keys lead to "picture_url": if a caller gives both, the
// one added later wins there.
std::string_view QV_AsyncMultiplayer::GetMappedKey(std::string_view key) {
  static constexpr std::pair<std::string_view, std::string_view> kNames[] = {
      {"firstName", "first_name"}, {"lastName", "last_name"},    {"FB_ID", "fbid"},
      {"GP_ID", "googleid"},       {"FB_PicUrl", "picture_url"}, {"GP_PicUrl", "picture_url"}};
  for (const auto& [ours, theirs] : kNames) {
    if (ours == key) return theirs;
  }
  return key;
}

void QV_AsyncMultiplayer::AddProfileValue(OrderedMap<std::string>& attributes, std::string_view key,
                                          const std::string& value) {
  attributes[GetMappedKey(key)] = value;
  // Other mapped keys are sent under both names: "GP_ID" fills "googleid" and "GP_ID". The first
  // and last name go out under the backend's name alone. For a key without a mapping both writes
  // hit the same entry.
  const bool isKnownByOneName = key == "firstName" || key == "lastName";
  if (!isKnownByOneName) attributes[key] = value;
}

OrderedMap<std::string> QV_AsyncMultiplayer::Identity() {
  const QV_ServerLayer& settings = QV_ServerLayer::Instance();
  OrderedMap<std::string> attributes;
  attributes["device_id"] = DeviceID();
  attributes["device"] = Device();
  attributes["qv_game_id"] = settings.QV_GameID;
  attributes["qv_device_id"] = settings.QV_DeviceID;
  attributes["qv_version"] = settings.QV_Version;
  return attributes;
}

/// These values, with a name and a type of account to go by.
OrderedMap<std::string> QV_AsyncMultiplayer::ProfileWith(const OrderedMap<std::string>& values) {
  constexpr std::string_view kGameData = "gameData:";
  const QV_Player& player = *CurrentPlayer;
  OrderedMap<std::string> attributes;
  for (const auto& [key, value] : values) {
    if (key.starts_with(kGameData)) {
      // The prefix has nine characters, so "gameData:level" is cut to "level" and sent as
      // "gameData_level".
      attributes["gameData_" + key.substr(kGameData.size())] = value;
    } else {
      AddProfileValue(attributes, key, value);
    }
  }
  for (const auto& [name, value] : Identity()) {
    // What the caller has given himself is kept, and the first value that he hasn't given is
    // added. If he has given them all, none is.
    if (values.Has(name)) continue;
    attributes[name] = value;
    break;  // one is enough to tell where he plays
  }
  // A name from the caller comes before the one worked out here, and so does a type of account on
  // the next lines.
  if (!values.Has("name")) attributes["name"] = NameOfPlayer();
  if (!values.Has("uType") && player.uType != QV_Username_Type::None) {
    // The type travels as the number of its enum value, so renumbering the enum would change what
    // stored profiles mean.
    attributes["uType"] = std::to_string(static_cast<int>(player.uType));
  }
  return attributes;
}

OrderedMap<std::string> QV_AsyncMultiplayer::WholeProfile() {
  const QV_Player& player = *CurrentPlayer;
  OrderedMap<std::string> attributes;
  const auto add = [&](const char* name, const std::string& value) {
    // Empty texts are left out, so a field that isn't filled here doesn't blank the one at the
    // backend.
    if (!value.empty()) attributes[name] = value;
  };
  // Zero stands for an unknown position and isn't sent. The two coordinates are judged separately.
  if (player.latitude != 0) attributes["latitude"] = fmt::format("{}", player.latitude);
  if (player.longitude != 0) attributes["longitude"] = fmt::format("{}", player.longitude);
  add("language", player.language);
  // Here the whole identity is sent, not a single value of it as in ProfileWith.
  for (const auto& [name, value] : Identity()) attributes[name] = value;
  if (player.gameData) {
    for (const auto& [name, value] : GameDataOf(*player.gameData)) attributes[name] = value;
  }
  if (player.uType != QV_Username_Type::None) attributes["uType"] = std::to_string(static_cast<int>(player.uType));
  add("customData", player.customData);
  add("roles", player.roles);
  add("extras", player.extras);
  // With no leagues the attribute is left out altogether, while UpdateExistingLeagues sends an
  // empty map as well.
  if (player.existingLeagues && !player.existingLeagues->IsEmpty()) {
    attributes["existingLeagues"] = QVJsonHelper::Serialize(*player.existingLeagues);
  }
  return attributes;
}

void QV_AsyncMultiplayer::UpdateProfile(const OrderedMap<std::string>& values, const std::string& tag) {
  if (!IsLoginCreated() || !currentPlayerUser || !CurrentPlayer || !InitialCheck(tag)) return;
  const OrderedMap<std::string> attributes = values.IsEmpty() ? WholeProfile() : ProfileWith(values);
  CurrentPlayer->name = NameOfPlayer();
  SendUpdate({.user = currentPlayerUser, .sent = attributes}, tag);
}

void QV_AsyncMultiplayer::UpdateGameData(const std::string& tag) {
  if (!IsLoginCreated() || !currentPlayerUser || !CurrentPlayer || !CurrentPlayer->gameData) return;
  // This comes after the other checks, so a call that has nothing to send never gets as far as a
  // request.
  if (!InitialCheck(tag)) return;
  SendUpdate({.user = currentPlayerUser,
              .sent = GameDataOf(*CurrentPlayer->gameData),
              .operations = {.bUpdateGameData = true}},
             tag);
}

void QV_AsyncMultiplayer::UpdateExistingLeagues(const std::string& tag) {
  if (!IsLoginCreated() || !currentPlayerUser || !CurrentPlayer || !CurrentPlayer->existingLeagues) return;
  OrderedMap<std::string> attributes;
  attributes["existingLeagues"] = QVJsonHelper::Serialize(*CurrentPlayer->existingLeagues);
  // Without a network it goes with the next update: a league whose reward is paid must not come back.
  currentPlayerUser->SetAttribute("existingLeagues", attributes["existingLeagues"]);
  if (!InitialCheck(tag)) return;
  SendUpdate({.user = currentPlayerUser, .sent = attributes, .operations = {.bUpdateExistingLeagues = true}}, tag);
}

void QV_AsyncMultiplayer::UpdateDisplayName(QV_ServerLayer::DisplayName setting, const std::string& tag) {
  // The suffix keeps this update apart from another one under the caller's plain tag. No
  // callersTag is given, so the events carry the longer tag.
  const std::string sentTag = tag + "<|<>|>";
  if (!IsLoginCreated() || !currentPlayerUser || !isPlayerValid() || !InitialCheck(sentTag)) return;
  CurrentPlayer->display_name = NameOf(setting);
  OrderedMap<std::string> attributes;
  attributes["uType"] = std::to_string(static_cast<int>(CurrentPlayer->uType));
  attributes["display_name"] = CurrentPlayer->display_name;
  SendUpdate({.user = currentPlayerUser, .sent = attributes}, sentTag);
}

void QV_AsyncMultiplayer::AddNewName(OrderedMap<std::string>& attributes, const std::string& newName) {
  const std::string& roles = CurrentPlayer->roles;
  const std::string guest = NameOf(QV_Role_Type::Guest);
  attributes["username"] = newName;
  // CurrentPlayer still has the old name here, because he takes the new one only when the backend
  // has agreed.
  attributes["prev_username"] = CurrentPlayer->userName;
  // Who is no guest keeps his roles, and they aren't sent.
  if (roles.find(guest) == roles.npos) return;
  std::string& others = attributes["roles"];  // he is no guest any more
  for (const std::string& role : Globals::Split(roles, ',')) {
    // The comma goes only before a second role and later ones: guest, "a" and "b" leave "a,b". If
    // guest was the only role, an empty text is sent, which removes it.
    if (role != guest) others += (others.empty() ? "" : ",") + role;
  }
}

void QV_AsyncMultiplayer::UpdateUserName(const std::string& newName, QV_Username_Type uType, const std::string& tag) {
  // The tag "t" and the name "bob" give "t|||bob". The plain "t" goes along as callersTag, so the
  // events for the new name can answer with the tag that the caller knows.
  const std::string sentTag = tag + "|||" + newName;
  if (!IsLoginCreated() || !currentPlayerUser || !isPlayerValid() || newName.empty() || newName == UserName()) return;
  // Only one change of name may be under way. A second one would start from a name that the
  // backend may be about to replace.
  if (IsPending(&ProfileOperations::bUpdateUserName) || !InitialCheck(sentTag)) return;
  const QV_Player& player = *CurrentPlayer;
  OrderedMap<std::string> attributes;
  AddNewName(attributes, newName);
  attributes["uType"] = std::to_string(static_cast<int>(uType));
  const std::string name = GetName(newName, uType, player.firstName, player.lastName, player.email);
  // The shown name is sent only if the new user name or type changes it.
  if (player.name != name) attributes["name"] = name;
  SendUpdate(
      {.user = currentPlayerUser, .sent = attributes, .operations = {.bUpdateUserName = true}, .callersTag = tag},
      sentTag);
}

// Needs CurrentPlayer, and reads his fields as they are now, so it has to be called after they
// have changed.
std::string QV_AsyncMultiplayer::NameOfPlayer() {
  const QV_Player& player = *CurrentPlayer;
  return GetName(player.userName, player.uType, player.firstName, player.lastName, player.email);
}
