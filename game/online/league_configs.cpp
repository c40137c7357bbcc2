#include "game/online/league_configs.h"

#include <strings.h>

#include "engine/core/text.h"
#include "game/online/qv_extern_declarations.h"
#include "game/online/qv_player.h"

namespace QV_Async {

namespace {

void TakeText(const JsonValue::Map& map, std::string_view key, std::string& member) {
  const JsonValue* value = map.Find(key);
  if (const std::string* text = value ? value->AsText() : nullptr) member = *text;
}

}  // namespace

void QV_SkipProcessingConfig::CopyFrom(const JsonValue::Map& map) {
  for (const auto& [key, value] : map) data[Trimmed(key)] = value;
}

bool QV_SkipProcessingConfig::IsSkipped(eProcessing process) const { return Text(NameOf(process)) == "1"; }

void QV_PlatformConfig::CopyFrom(const JsonValue::Map& map) {
  LeagueConfig::CopyFrom(map);
  TakeText(map, "game_id", game_id);
  TakeText(map, "device", device);
}

bool QV_PlatformConfig::IsCrossPlatform() const {
  return !game_id.empty() && (device.empty() || strcasecmp(device.c_str(), "none") == 0);
}

void QV_PlatformConfig::Describe(Members& m) {
  m("game_id", game_id)("device", device)("data", data);
  m.ReadOnly("IsCrossPlatform", [&] { return IsCrossPlatform(); });
}

std::shared_ptr<QV_LeaderboardConfig> QV_LeaderboardConfig::Create(const JsonValue& json) {
  const JsonValue::Map* map = json.AsMap();
  return !map || map->IsEmpty() ? nullptr : MakeFrom<QV_LeaderboardConfig>(*map);
}

void QV_LeaderboardConfig::CopyFrom(const JsonValue::Map& map) {
  using Save = QV_AsyncMultiplayer::QV_Score_Save_Type;
  using Order = QV_AsyncMultiplayer::QV_Score_Order_Type;
  TakeText(map, "lb_id", id);
  TakeText(map, "lb_name", name);
  TakeText(map, "lb_description", description);
  TakeText(map, "lb_field", field);
  std::string save, order;
  TakeText(map, "lb_save_order", save);
  TakeText(map, "lb_ordering", order);
  if (save == "replace") scoreSaveType = Save::Replace;
  if (save == "add") scoreSaveType = Save::Add;
  if (order == "asc") scoreOredring = Order::Ascending;
  if (order == "desc") scoreOredring = Order::Descending;
  if (const JsonValue* row = map.Find("user_rank"); row && row->AsMap()) ReadOwnRow(*row);
  if (const JsonValue* total = map.Find("total_entries"); total && total->AsInt()) totalEntries = *total->AsInt();

  if (!you || totalEntries == -1) return;
  you->totalEntries = totalEntries;
  QV_ExternDeclarations::NativeLog(fmt::format("### {} {} {} {}", id, you->rank, you->score, you->totalEntries));
}

void QV_LeaderboardConfig::ReadOwnRow(const JsonValue& row) {
  if (!you) you = std::make_shared<QV_GameScore>();
  you->id = id;
  if (const std::shared_ptr<QV_Player>& player = QV_AsyncMultiplayer::CurrentPlayer) {
    you->userName = player->userName;
    you->firstName = player->firstName;
    you->lastName = player->lastName;
    you->name = player->firstName.empty() ? player->userName : player->firstName;
    you->picUrl = player->picUrl;
    you->SetPic(player->GetPic());
    you->LoadPicture(false);
  }
  if (const int64_t* rank = row["rank_global"].AsInt()) you->rank = *rank;
  if (const double* score = row["score"].AsDouble()) you->score = *score;
  if (const int64_t* score = row["score"].AsInt()) you->score = static_cast<double>(*score);
  if (const int64_t* delta = row["global_delta"].AsInt()) you->delta = *delta;
}

void QV_LeaderboardConfig::Describe(Members& m) {
  m("id", id)("name", name)("description", description)("field", field)("you", you)("totalEntries", totalEntries);
  m("scoreSaveType", scoreSaveType)("scoreOredring", scoreOredring);
}

}  // namespace QV_Async
