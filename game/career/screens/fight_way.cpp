#include "game/career/screens/fight_way.h"

#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/widget_tweens.h"

namespace {

using Node = Ugui_CareerFightContainer;

// Seconds.
constexpr float kTick = 0.3f, kTickWithRest = 0.6f, kWay = 0.3f, kLock = 0.3f, kHand = 0.35f, kSparks = 1;

/// Comes from that size, out of nothing.
void Appear(Object* object, float size, float seconds, const Easing& growth, const Easing& fade) {
  object->SetActive(true);
  object->SetLocalScale(glm::vec3(size));
  Tweens::Fade(object, 0, {0});
  Tweens::Scale(object, {1, 1, 1}, {.seconds = seconds, .ease = growth});
  Tweens::Fade(object, 1, {.seconds = seconds, .ease = fade});
}

}  // namespace

Node* FightWay::At(int index) const {
  return index >= 0 && index < std::ssize(nodes) ? nodes[static_cast<size_t>(index)].Get() : nullptr;
}

void FightWay::Fill(ScrollList& list, const Node& original, int count) {
  if (count == std::ssize(nodes)) return;
  fightButton->object->SetParent(list.object->Parent(), false);
  list.Clear();
  nodes.clear();
  for (int i = 0; i < count; ++i) {
    nodes.push_back(Node::Make(original, i, list.Holder()));
    nodes.back()->InitLadder();
  }
}

void FightWay::Show(int next, bool endsWithBoss) const {
  const int count = static_cast<int>(nodes.size());
  for (int i = 0; i < count; ++i) {
    At(i)->PlaceInWay(i, count);
    const Node::State state = i < next    ? Node::State::Completed
                              : i == next ? Node::State::Current
                                          : Node::State::Locked;
    At(i)->Show(state, endsWithBoss && i == count - 1);
  }
  const Node* current = At(next);
  fightButton->object->SetActive(current != nullptr);
  if (!current) return;
  fightButton->object->SetParent(current->goPanel, false);
  fightButton->object->SetLocalPosition({});
  // The boss shows his face in place of the sign.
  const bool isBoss = endsWithBoss && next == count - 1;
  fightButton->SetTint({1, 1, 1, isBoss ? 0.0f : 1.0f});
}

Routine FightWay::GoOn(int wonFight, bool endsWithBoss) {
  const Ref<Node> won = At(wonFight), next = At(wonFight + 1);
  const bool leadsToBoss = endsWithBoss && next && next.Get() == nodes.back().Get();
  fightButton->object->SetActive(false);
  won->EnableAnimState(Node::eAnimState::Active, false);
  if (next) next->EnableAnimState(Node::eAnimState::Locked, leadsToBoss);
  Appear(won->imgCompleted_icon, 5, kTick, won->compicon_Scale_AC, won->compicon_Fade_AC);
  co_await RealSeconds(kTickWithRest);
  if (next) {
    Tweens::Fill(won->imgProgressFilled, 1, {kWay});
    co_await RealSeconds(kWay);
    co_await UnlockNode(wonFight + 1, leadsToBoss);
  } else {
    won->togEndborder->SetOn(true);
  }
}

Routine FightWay::UnlockNode(int index, bool isBossNode) {
  const Ref<Node> node = At(index);
  const Ref<Object> lock = isBossNode ? node->goBossLocked : node->goLocked;
  Tweens::Scale(lock, {1.1f, 1.1f}, {.seconds = kLock, .ease = node->Locked_Scale_AC});
  co_await RealSeconds(kLock);
  if (isBossNode) {
    node->goLocked->SetActive(false);
    lock->SetActive(false);
  } else {
    Appear(node->imgActivehand, 0.9f, kHand, node->HandIcon_Scale_AC, node->HandIcon_Fade_AC);
    co_await RealSeconds(kHand);
  }
  node->VFXObject->Play();
  co_await RealSeconds(kSparks);
  node->Show(Node::State::Current, isBossNode);
  fightButton->object->SetActive(true);
}
