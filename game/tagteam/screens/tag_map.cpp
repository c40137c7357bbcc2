#include "game/tagteam/screens/tag_map.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/state_button.h"
#include "engine/ui/label.h"
#include "engine/ui/tint.h"
#include "game/state/labels/globals_text.h"
#include "game/tagteam/tag_progression_controller.h"

namespace {

const RegisterComponent<TagMap> s_class;

// Units of the sprite kit.
constexpr float DISTANCE_BETWEEN_NODE = 4, CHECKPOINT_DISTANCE = 3.04f;
constexpr float checkPoint_Y = 3.05f;
constexpr float kChestBelow = -1, kChestAbove = 3.6f;  // of a checkpoint, of an ordinary node
constexpr float Margin = 3;                            // between the outer nodes and the edge of the screen
constexpr float kRises = 45;                           // degrees, from and to a checkpoint
const Color kPassed{0.97f, 0.78f, 0.28f, 1}, kAhead{0.05f, 0.03f, 0.2f, 1};

TagProgressionController& Teams() { return TagProgressionController::Instance(); }
TagLadderInfo& Ladder() { return TagLadderInfo::Instance(); }

void ShowLine(const Object& node, float angle, bool isPassed) {
  Object& line = node.Need("progressLine");
  line.SetLocalAngles({0, 0, angle});
  SetTint(line.Need("line"), isPassed ? kPassed : kAhead);
}

/// The current fight, a checkpoint that was passed, or from a replay the way back to the last one.
bool CanBegin(const TagFightInfo& fight) {
  const int number = fight.m_iFightNo, last = Teams().currentCheckPoint, current = Teams().ladderProgress;
  return number == current || (fight.IsCheckpoint() && number < last) || (number == last && current < last);
}

bool IsMarked(const TagFightInfo& fight) {
  const int number = fight.m_iFightNo, last = Teams().currentCheckPoint, current = Teams().ladderProgress;
  return (number == current && !fight.IsCheckpoint()) || (number == last && last >= current);
}

}  // namespace

void TagMap::Created() {
  for (const Ref<Object> original :
       {normalNodeTemplate.Get(), checkpointNodeTemplate.Get(), milestoneNodeTemplate.Get(), rewardTemplate.Get()}) {
    original->SetActive(false);
  }
}

void TagMap::Create(float width) {
  for (const Ref<Object>& node : nodeGO) node->Destroy();
  nodeGO.clear();
  m_firstNode = Margin - width / 2;
  float x = m_firstNode, last = x;
  for (int fight = 0; fight < Ladder().GetTotalFights(); ++fight) {
    last = x;
    if (fight == Teams().ladderProgress) m_currentNode = x;
    x += AddNode(Ladder().GetLadderFightInfo(fight), x);
  }
  m_hidden = std::max(last + Margin - width / 2, 0.0f);
}

Object* TagMap::AddCopy(const Ref<Object>& original, const std::string& name, const glm::vec2& place) {
  Object* copy = Object::Copy(*original, object);
  copy->SetName(name);
  copy->SetLocalPosition({place, original->LocalPosition().z});
  copy->SetActive(true);
  nodeGO.emplace_back(copy);
  return copy;
}

float TagMap::AddNode(const TagFightInfo& fight, float x) {
  const int number = fight.m_iFightNo;
  const Ref<Object> original = fight.m_eCheckPointType == eCheckPointType::MILESTONE    ? milestoneNodeTemplate
                               : fight.m_eCheckPointType == eCheckPointType::CHECKPOINT ? checkpointNodeTemplate
                                                                                        : normalNodeTemplate;
  Object* node = AddCopy(original, std::to_string(number), {x, fight.IsCheckpoint() ? checkPoint_Y : 0});
  auto& button = node->Need<Button>();
  button.SetInteractable(CanBegin(fight));
  button.clicked.Add([this, number](Control&) { nodeTapped(number); });
  const bool isPassed = number < std::max(Teams().currentCheckPoint, Teams().ladderProgress);
  auto& label = node->Need<Label>("number");
  label.SetText(std::to_string(number + 1));
  if (isPassed) label.SetColor(kPassed);
  node->Need("green_circle").SetActive(fight.IsCheckpoint() && number < Teams().currentCheckPoint);
  node->Need("selection").SetActive(IsMarked(fight));

  const bool isNextCheckpoint = Ladder().IsThisCheckpoint(number + 1);
  ShowLine(*node, isNextCheckpoint ? kRises : fight.IsCheckpoint() ? -kRises : 0, isPassed);
  node->Need("progressLine").SetActive(number < Ladder().GetTotalFights() - 1);
  if (const auto box = Ladder().isThisRewadFight(number)) AddChest(fight, *box, x);
  return isNextCheckpoint || fight.IsCheckpoint() ? CHECKPOINT_DISTANCE : DISTANCE_BETWEEN_NODE;
}

void TagMap::AddChest(const TagFightInfo& fight, const RewardBox& box, float x) {
  const int number = fight.m_iFightNo;
  const bool isReached = number <= Teams().ladderProgress;
  Object* chest =
      AddCopy(rewardTemplate, fmt::format("{}_reward", number), {x, fight.IsCheckpoint() ? kChestBelow : kChestAbove});
  chest->Need<Button>().SetInteractable(isReached);
  chest->Need<StateButton>("rewardType").SetStateNumber(Globals::ConvertToInt(box.m_boxType));
  ShowLine(*chest, fight.IsCheckpoint() ? 90 : -90, isReached);
  auto& preview = chest->Need<Button>("milestoneReward");
  preview.object->SetActive(fight.m_eCheckPointType == eCheckPointType::MILESTONE && !isReached);
  preview.clicked.Add([this, number](Control&) { chestTapped(number); });
}
