#include "game/daily/nodes/zoza_event_manager.h"

#include "engine/core/object.h"
#include "engine/storage/preferences.h"
#include "game/reports/reward_reports.h"
#include "game/rewards/give_reward.h"
#include "game/state/clock/server_timer.h"
#include "game/state/globals_saved.h"
#include "game/store/purchases/upper_purchases.h"

namespace {

const auto s_class =
    RegisterComponent<ZozaEventManager>().Operation("OnWatchAdResult", &ZozaEventManager::OnWatchAdResult);

constexpr const char* kEvents = "Zoza_Event/zoza_event_v1.txt";

Ref<ZozaEventManager> s_instance;

/// Nothing when the track doesn't sell it.
std::vector<RewardItem> FindSold(const ZozaEvent& event, const std::string& productId) {
  const auto node = std::ranges::find(event.nodes, productId, &ZozaNodeData::ProdId);
  return node == event.nodes.end() ? std::vector<RewardItem>() : node->RewardItemList;
}

/// The money that the player has paid for a node, and what it has brought.
void SendZozaEvents(const ZozaEvent& event, int position, const std::vector<RewardItem>& received) {
  using namespace PlayerWalletQVA;
  const ZozaNodeData& node = event.NodeAt(position);
  const bool isPaid = node.GetNodeType() == ZozaNodeType::IAP;
  const char* way = isPaid ? "Paid" : node.GetNodeType() == ZozaNodeType::FREE ? "Free" : "WatchAd";
  const std::string number = std::to_string(static_cast<size_t>(position) % event.nodes.size());
  if (isPaid) {
    WalletEvent(PlayerWalletEvents::ZOZA)
        .SetParameters(1, {node.ProdId, way, number})
        .SetParameter(7, event.eventId)
        .SetParameters(15, {Sink, "20", "-1", "-1"})
        .SendEvent();
  }
  for (const RewardItem& item : received) {
    SendReward(PlayerWalletEvents::ZOZA, item, {{2, way}, {3, number}, {7, event.eventId}, {21, GetTierName()}});
  }
}

}  // namespace

ZozaEventManager& ZozaEventManager::Instance() {
  return s_instance ? *s_instance : *Object::Make("ZozaEventManager")->Add<ZozaEventManager>();
}

void ZozaEventManager::Created() {
  if (s_instance) return Remove();
  s_instance = this;
  object->MakePersistent();
}

void ZozaEventManager::Initialize() {
  if (!std::exchange(m_isInitialized, true)) StartRoutine(ReadZozaEvents());
}

void ZozaEventManager::BeginNextEvent() {
  if (m_isInitialized && (!SelectedEvent() || SelectedEvent()->GivesWay())) StartRoutine(ReadZozaEvents());
}

Routine ZozaEventManager::ReadZozaEvents() {
  co_await Until([] { return ServerTimer::Instance()->IsInitialized(); });
  ZozaEvents = ReadRunningEvents<ZozaEvent>(kEvents);
}

bool ZozaEventManager::IsAnyZozaEventRunning() const {
  return !Globals::BYORTutorialModeActive && std::ranges::any_of(ZozaEvents, &ZozaEvent::IsEventActive);
}

// ---- Claims ----

void ZozaEventManager::Claim(const ZozaEvent& event, int position) {
  GivenRewards given;
  {
    const Preferences::Hold together(Preferences::Shared());
    given = GiveRewards(event.NodeAt(position).RewardItemList);
    event.Save({.CurrentUnlockIndex = position + 1});
  }
  SendZozaEvents(event, position, given.items);
  OnCollectEvent(given.duplicatedRobots);
}

bool ZozaEventManager::ClaimFreeNode(int position) {
  const ZozaEvent* event = SelectedEvent();
  if (!event || event->Load().CurrentUnlockIndex != position) return false;
  if (event->NodeAt(position).GetNodeType() != ZozaNodeType::FREE) return false;
  Claim(*event, position);
  return true;
}

/// A video that began before the event's end still counts.
void ZozaEventManager::OnWatchAdResult() {
  const ZozaEvent* event = SelectedEvent();
  if (!event) return;
  ZozaHandler progress = event->Load();
  const ZozaNodeData& node = event->NodeAt(progress.CurrentUnlockIndex);
  if (node.GetNodeType() != ZozaNodeType::WATCH_AD) return;
  if (++progress.CurrentNodeWatchAdProgress >= node.WatchAdLimit) return Claim(*event, progress.CurrentUnlockIndex);
  event->Save(progress);
  UpdatePopupEvent();
}

// ---- Nodes that open with money ----

NodePack ZozaEventManager::FindNodePack(const std::string& productId) const {
  if (const ZozaEvent* event = SelectedEvent()) {
    const int position = event->Load().CurrentUnlockIndex;
    const ZozaNodeData& node = event->NodeAt(position);
    if (node.ProdId == productId) return {node.RewardItemList, event->eventId, position};
    // Bought by a player whose save is lost: most likely on this track, else some other one has sold it.
    if (auto rewards = FindSold(*event, productId); !rewards.empty()) return {.rewards = std::move(rewards)};
  }
  for (ZozaEvent& event : ReadRecords<ZozaEvent>(kEvents)) {
    event.ReadDailyRewardData();
    if (auto rewards = FindSold(event, productId); !rewards.empty()) return {.rewards = std::move(rewards)};
  }
  return {};
}

int ZozaEventManager::GiveNodePack(const NodePack& node) {
  const Preferences::Hold together(Preferences::Shared());
  const GivenRewards given = GiveRewards(node.rewards);
  const ZozaEvent* event = SelectedEvent();
  if (event && event->eventId == node.eventId) {
    SendZozaEvents(*event, node.position, given.items);
    if (event->Load().CurrentUnlockIndex == node.position) {
      event->Save({.CurrentUnlockIndex = node.position + 1});
      OnCollectEvent(0);
    }
  }
  return given.duplicatedRobots;
}
