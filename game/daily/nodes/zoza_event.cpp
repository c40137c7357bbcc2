#include "game/daily/nodes/zoza_event.h"

#include "game/menu/base_screen.h"
#include "game/rewards/inbox/inbox_message.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/utils/qv_json_helper.h"

ZozaNodeData::ZozaNodeData(const TableLine& line) : WatchAdLimit(line.Int(1)), ProdId(line.Text(2)) {
  for (size_t column = 3; column < line.Count(); ++column) {
    if (!line.Has(column)) continue;
    if (auto item = InboxMessage::GetRewardItem(line.Text(column))) RewardItemList.push_back(std::move(*item));
  }
}

ZozaNodeType ZozaNodeData::GetNodeType() const {
  if (!Globals::IsNullorEmpty(ProdId)) return ZozaNodeType::IAP;
  return WatchAdLimit > 0 ? ZozaNodeType::WATCH_AD : ZozaNodeType::FREE;
}

void ZozaHandler::Describe(Members& m) {
  m("CurrentUnlockIndex", CurrentUnlockIndex)("CurrentNodeWatchAdProgress", CurrentNodeWatchAdProgress);
}

ZozaEvent::ZozaEvent(const TableLine& line)
    : TimedEvent(line, 2, 6), TitleImage(line.Text(4)), ArrowBgColor(line.Text(5)) {}

void ZozaEvent::ReadDailyRewardData() { nodes = ReadRecords<ZozaNodeData>("Zoza_Event/" + table + ".txt"); }

const ZozaNodeData& ZozaEvent::NodeAt(int position) const {
  return nodes[static_cast<size_t>(position) % nodes.size()];
}

// ---- The player's way ----

/// In the save, behind the event's id.
static constexpr const char* kProgress = "_ObjectiveProgress";

ZozaHandler ZozaEvent::Load() const {
  const std::string json = CustomPlayerPref::GetString(eventId + kProgress);
  const ZozaHandler saved =
      json.empty() ? ZozaHandler() : QVJsonHelper::Deserialize<ZozaHandler>(json).value_or(ZozaHandler());
  return saved.CurrentUnlockIndex < 0 ? ZozaHandler() : saved;
}

void ZozaEvent::Save(const ZozaHandler& progress) const {
  CustomPlayerPref::SetString(eventId + kProgress, QVJsonHelper::Serialize(progress), true);
}
