#pragma once
#include "game/arena/crowd/crowd_person.h"

/// Whom a part of the audience supports: the player's robot or the opponent's.
NAMED_ENUM(CrowdSupportedTeams, cst_Team1, cst_Team2)

/// A part of the audience that feels alike: the spectators are its direct children.
class CrowdGroup final : public Component {
 public:
  CrowdSupportedTeams team = CrowdSupportedTeams::cst_Team1;
  void SetState(CrowdState state);
  void EnableDisableCrowd2D(bool isOn);
  void EnableDisableCrowd3D(bool isOn);

  void Describe(Members& m) override { m("team", team); }
};

/// The audience of an arena. Its groups are its direct children, and the object "Crowd_Bunch" stands for people who
/// never move.
class CrowdManager final : public Component {
 public:
  void SetState(CrowdSupportedTeams team, CrowdState state);
  void EnableDisable2DCrowd(bool isOn);
  void EnableDisable3DCrowd(bool isOn);
  void EnableDisableStaticCrowd(bool isOn);

  void Start() override;

 private:
  std::vector<CrowdGroup*> Groups() const;
  Ref<Object> CrowdBunchGO;
};
