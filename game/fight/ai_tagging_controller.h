#pragma once
#include <optional>
#include <vector>

#include "game/robots/robot_enums.h"

class AnimationController;
class RobotInfo;
class TagTeamController;

/// Decides when the computer changes the robots of its team, and for which. Each of them plays a part: a `TANK` takes
/// many blows, a `DPS` comes with a full gauge, a `NORMAL` leaves when it is tired, a `NIGHT_WATCHMAN` stays until it
/// falls. The part changes as the robot comes in again. When which one leaves stands in "AITagging/tagging_params.txt".
/// Belongs to the TagTeamController.
class AITaggingController {
 public:
  explicit AITaggingController(TagTeamController& team) : m_team(team) {}

  /// The opponent of that number. One without both parts is only brought in when nobody else is left.
  void AddTagData(int robot, const RobotInfo& info);
  /// Whom to bring in, by its number; none: nobody with a part can fight.
  std::optional<int> GetNextPlayerToTagIn() const;
  /// These have left and entered the ring; -1: nobody.
  void PerformTagInTagOut(int leaving, int entering);
  /// Once a frame.
  void Update();

 private:
  /// When a part leaves and comes: shares of the robot's armor, for a `NORMAL` of the health with which it came in.
  struct Params {
    AI_Type type = AI_Type::NONE;
    float tagOutFac_1 = 0;     // leaves at so much health; a DPS only if it has a special move
    float tagOutFac_2 = 0;     // a DPS leaves without one, too
    float tagInForcedFac = 0;  // a TANK takes over from a robot with so much health
  };
  struct TagData {
    int robot;
    AI_Type typeInitial, typeAfter;
    Params params;
    int tagInCount = 0;
    float tagInHealth = 0;
    // Stay until the robot comes or leaves.
    bool bNeedsToTagIn = false;
    bool bNeedsToTagOut = false;
    AI_Type Type() const;
  };
  using Candidates = std::vector<const TagData*>;

  static std::vector<Params> ReadParams();
  AnimationController& Robot(const TagData& data) const;
  TagData* Find(int robot);
  void CheckNeeds(TagData& data, const TagData& playing) const;
  const TagData* ForcedTagIn(const TagData& playing) const;
  const TagData* Weakest(const Candidates& candidates) const;
  const TagData* Draw(const Candidates& candidates) const;

  TagTeamController& m_team;
  std::vector<TagData> TagDataList;
};
