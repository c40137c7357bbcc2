#pragma once
#include "engine/core/enum_names.h"
#include "engine/core/members.h"
#include "engine/core/object.h"

/// How the audience feels.
NAMED_ENUM(CrowdState, cs_Idle, cs_Cheering, cs_HyperCheering, cs_Disappointed)

/// Base of the spectators of an arena; a CrowdGroup tells them how they feel.
class CrowdPerson : public Component {
 public:
  virtual void SetState(CrowdState state) = 0;

  void Describe(Members& m) override { m("intstate", intstate); }
  void Start() override { SetState(intstate); }

 private:
  CrowdState intstate = CrowdState::cs_Idle;
};

/// A whole stand of painted people, beside a Crowd. No two stands move quite alike.
class CrowdPerson2D final : public CrowdPerson {
 public:
  void SetState(CrowdState state) override;
};

/// A modelled spectator, with two clips for each feeling: "idle1", "idle2", "cheering1" ...
class CrowdPerson3D final : public CrowdPerson {
 public:
  void SetState(CrowdState state) override;
};
