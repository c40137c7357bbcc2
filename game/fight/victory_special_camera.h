#pragma once
#include "engine/core/object.h"

class ClipPlayer;

/// Flies around the robot that celebrates a won tier, in four pictures. The desk with the trophy comes with the last
/// one, at the scene's mark "tropydesk".
class VictorySpecialCamera final : public Component {
 public:
  void PlaySpCamVictoryAnimation();

  void Created() override;
  void Update() override;

 private:
  void LoadVictorySpCamAnimation();

  Ref<ClipPlayer> m_clips;
  size_t SpCamAnimIndex = 0;
  bool bSPCamActive = false;
  Ref<Object> m_transTrophyDesk;
  Ref<Object> m_objTrophyDesk;
};
