// What the reward track tells the home screen and the purchases.
#include "game/daily/nodes/zoza_event_manager.h"
#include "game/home/upper_home.h"
#include "game/menu/upper_menu.h"
#include "game/store/purchases/upper_purchases.h"

namespace {

ZozaEventManager& Manager() { return ZozaEventManager::Instance(); }

const bool s_answers = [] {
  UpperMenu::OnStarted.Add([] { Manager().BeginNextEvent(); });
  UpperHome::GetZozaEvent = []() -> std::optional<UpperHome::RunningEvent> {
    if (!Manager().SelectedEvent()) return {};  // in a pause between tracks the next menu looks again, not each frame
    Manager().BeginNextEvent();
    if (!Manager().IsAnyZozaEventRunning()) return {};
    const ZozaEvent& event = *Manager().SelectedEvent();
    return UpperHome::RunningEvent{.isSpecial = event.eventType == TimedEventType::Special,
                                   .timeLeft = event.GetRemainingTime()};
  };
  UpperPurchases::FindNodePack = [](const std::string& productId) { return Manager().FindNodePack(productId); };
  UpperPurchases::GiveNodePack = [](const NodePack& node) { return Manager().GiveNodePack(node); };
  return true;
}();

}  // namespace
