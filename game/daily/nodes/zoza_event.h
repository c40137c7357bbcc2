#pragma once
#include "game/daily/timed_event.h"
#include "game/state/purse/reward_box.h"

/// How the player opens a node: by videos, with money, or just so.
NAMED_ENUM(ZozaNodeType, WATCH_AD, IAP, FREE)

/// A node of the reward track: a line of the event's table, which explains itself.
struct ZozaNodeData {
  explicit ZozaNodeData(const TableLine& line);

  int WatchAdLimit;
  std::string ProdId;  ///< of the phone's store
  std::vector<RewardItem> RewardItemList;

  ZozaNodeType GetNodeType() const;
};

/// How far the player has come on the track.
struct ZozaHandler {
  int CurrentUnlockIndex = 0;          ///< the position of the node that he can claim next
  int CurrentNodeWatchAdProgress = 0;  ///< videos that he has watched for it

  void Describe(Members& m);
};

/// A reward track: nodes that the player claims one after the other. After the last one the first one comes again, so
/// positions count on for ever. His way stands in the save alone, so that another save counts at once. Main thread
/// only.
class ZozaEvent : public TimedEvent {
 public:
  /// Of a line of "Zoza_Event/zoza_event_v1.txt", which explains itself.
  explicit ZozaEvent(const TableLine& line);
  void ReadDailyRewardData();
  bool IsPlayable() const { return !nodes.empty(); }

  std::string TitleImage;  ///< a file online; of Generic events, as is the colour
  std::string ArrowBgColor;
  std::vector<ZozaNodeData> nodes;
  const ZozaNodeData& NodeAt(int position) const;

  ZozaHandler Load() const;
  void Save(const ZozaHandler& progress) const;
};
