#pragma once
#include "engine/core/event.h"
#include "engine/core/object.h"
#include "game/tagteam/tag_ladder_info.h"

/// The strip of the teams' map: a node for each fight of the ladder, lines between them, and chests at those that hold
/// a reward. It is made of the templates among its children, in the units of the sprite kit.
class TagMap final : public Component {
 public:
  Event<int> nodeTapped;   ///< the player may begin there
  Event<int> chestTapped;  ///< of a milestone that he has not reached

  /// Anew, for the chosen ladder and the player's place on it. `width` is what the screen shows at once.
  void Create(float width);

  /// How far the strip can go to the left.
  float Hidden() const { return m_hidden; }
  // Their places on the strip.
  float FirstNode() const { return m_firstNode; }
  float CurrentNode() const { return m_currentNode; }

  void Created() override;

 private:
  /// Answers how far it is to the next one.
  float AddNode(const TagFightInfo& fight, float x);
  void AddChest(const TagFightInfo& fight, const RewardBox& box, float x);
  Object* AddCopy(const Ref<Object>& original, const std::string& name, const glm::vec2& place);

  std::vector<Ref<Object>> nodeGO;
  float m_hidden = 0, m_firstNode = 0, m_currentNode = 0;

  Child<Object> normalNodeTemplate{this, "normalNodeTemplate"};
  Child<Object> checkpointNodeTemplate{this, "checkpointNodeTemplate"};
  Child<Object> milestoneNodeTemplate{this, "milestoneNodeTemplate"};
  Child<Object> rewardTemplate{this, "rewardTemplate"};
};
