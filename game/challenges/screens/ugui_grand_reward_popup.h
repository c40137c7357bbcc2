#pragma once
#include "engine/core/event.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/rewards/reward_badge.h"

class ChChallenge;

/// What the player has won with a whole challenge, over the result of its last fight. It only shows the reward, which
/// `ChallengeResult` has given.
class UGUI_GrandRewardPopup final : public Component {
 public:
  /// By the player.
  Event<> closed;

  void EnableGrandReward(const ChChallenge& challenge);
  void DisableGrandRewardPopup() { object->SetActive(false); }
  void CallBackClose();

  void Created() override;

 private:
  Child<Label> headerTxt{this, "headerTxt"};
  Child<Label> grandrwddescTxt{this, "grandrwddescTxt"};
  Child<RewardBadge> rawImgReward{this, "rawImgReward"};
  Child<Label> grandrwddetails{this, "grandrwddetails"};
  Child<Button> closebtn{this, "closebtn"};
  Child<Button> okbtn{this, "okbtn"};
};
