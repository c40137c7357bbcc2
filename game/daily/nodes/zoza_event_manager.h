#pragma once
#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/core/routine.h"
#include "game/daily/nodes/zoza_event.h"

struct NodePack;

/// Runs the reward track, an endless row of nodes. The player claims the one at his position: free, for videos or for
/// money. Each position is paid once, here, wherever he is by then; `ZozaEventPopup` only shows it.
///
/// It outlives the scenes. Main thread only.
class ZozaEventManager final : public Component {
 public:
  static ZozaEventManager& Instance();
  /// Reads the tables as soon as the time is known; once for each start of the game.
  void Initialize();
  /// For a menu that opens, and the home screen: a track that has ended while the game ran gives way to the next one.
  /// If none runs yet, a later menu finds it.
  void BeginNextEvent();

  /// The first one of the table that ran when it was read, also after its end. Null without one.
  const ZozaEvent* SelectedEvent() const { return ZozaEvents.empty() ? nullptr : ZozaEvents.data(); }
  /// The player can take part in one.
  bool IsAnyZozaEventRunning() const;

  /// Pays the node at that position. False, with nothing changed, if the player stands elsewhere or it isn't free.
  bool ClaimFreeNode(int position);
  /// He has watched a video for the node at his position. The last one opens it.
  void OnWatchAdResult();

  // ---- Nodes that open with money ----
  NodePack FindNodePack(const std::string& productId) const;
  /// Pays it also after the event's end, and leads the player on if he still stands there. Answers how many robots in
  /// it he had already.
  int GiveNodePack(const NodePack& node);

  // ---- For who shows it ----
  /// A video was counted, and the node needs more.
  Event<> UpdatePopupEvent;
  /// A node is paid, and the player stands at the next one. Robots in it that he had already are still to be told of.
  Event<int> OnCollectEvent;

  void Created() override;

 private:
  Routine ReadZozaEvents();
  void Claim(const ZozaEvent& event, int position);

  bool m_isInitialized = false;
  std::vector<ZozaEvent> ZozaEvents;
};
