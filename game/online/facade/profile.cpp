// The player's attributes at the backend: what the game sends of him there.
#include "game/backend/player/fn_user.h"
#include "game/online/qv_player.h"
#include "game/utils/qv_json_helper.h"

using namespace QV_Async;
using Fenwright::SharedUser;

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
      attributes["gameData_" + key.substr(kGameData.size())] = value;
    } else {
      AddProfileValue(attributes, key, value);
    }
  }
  for (const auto& [name, value] : Identity()) {
    if (values.Has(name)) continue;
    attributes[name] = value;
    break;  // one is enough to tell where he plays
  }
  if (!values.Has("name")) attributes["name"] = NameOfPlayer();
  if (!values.Has("uType") && player.uType != QV_Username_Type::None) {
    attributes["uType"] = std::to_string(static_cast<int>(player.uType));
  }
  return attributes;
}

OrderedMap<std::string> QV_AsyncMultiplayer::WholeProfile() {
  const QV_Player& player = *CurrentPlayer;
  OrderedMap<std::string> attributes;
  const auto add = [&](const char* name, const std::string& value) {
    if (!value.empty()) attributes[name] = value;
  };
  if (player.latitude != 0) attributes["latitude"] = fmt::format("{}", player.latitude);
  if (player.longitude != 0) attributes["longitude"] = fmt::format("{}", player.longitude);
  add("language", player.language);
  for (const auto& [name, value] : Identity()) attributes[name] = value;
  if (player.gameData) {
    for (const auto& [key, value] : player.gameData->attribs) attributes["gameData_" + key] = value;
  }
  if (player.uType != QV_Username_Type::None) attributes["uType"] = std::to_string(static_cast<int>(player.uType));
  add("customData", player.customData);
  add("roles", player.roles);
  add("extras", player.extras);
  if (player.existingLeagues && !player.existingLeagues->IsEmpty()) {
    attributes["existingLeagues"] = QVJsonHelper::Serialize(*player.existingLeagues);
  }
  return attributes;
}

void QV_AsyncMultiplayer::UpdateProfile(const OrderedMap<std::string>& values, const std::string& tag) {
  if (!IsLoginCreated() || !currentPlayerUser || !CurrentPlayer || !InitialCheck(tag)) return;
  for (const auto& [name, value] : values.IsEmpty() ? WholeProfile() : ProfileWith(values)) {
    currentPlayerUser->SetAttribute(name, value);
  }
  CurrentPlayer->name = NameOfPlayer();
  currentPlayerUser->UpdateProfile(tag);
}

std::string QV_AsyncMultiplayer::NameOfPlayer() {
  const QV_Player& player = *CurrentPlayer;
  return GetName(player.userName, player.uType, player.firstName, player.lastName, player.email);
}

void QV_AsyncMultiplayer::OnProfileUpdatedEvent(const SharedUser& user, const std::string& tag) {
  Log("OnProfileUpdatedEvent tag " + tag);
  if (isPlayerValid() && IsNamed(*user, CurrentPlayer->userName)) InitializePlayer(user);
  OnSuccess(tag);
  if (isPlayerValid()) OnUpdateProfileSuccessEvent(One<QV_Player>(CurrentPlayer), tag);
}
