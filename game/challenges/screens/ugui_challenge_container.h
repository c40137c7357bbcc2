#pragma once
#include "engine/core/event.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"
#include "game/menu/widgets/challenge_timer.h"
#include "game/rewards/reward_badge.h"

class ChChallenge;

/// A challenge with its grand reward and how much of it the player has won. The list of a zone's challenges is made of
/// these, and the screen of a challenge begins with one. `<challengetile/>` puts one into a layout, `Make` gives a new
/// one.
class Ugui_ChallengeContainer final : public Component {
 public:
  static Ugui_ChallengeContainer* Make(Object* parent);

  /// `index` is its place in the zone, from 0.
  void EnableChallenge(ChChallenge& challenge, int index);
  void DisableChallenge() { object->SetActive(false); }
  /// On the screen of the challenge itself there is nothing to choose.
  void SetChallengeBtnIntractable(bool isInteractable) { btnChallenge->SetInteractable(isInteractable); }
  /// The player can choose it while it is locked. Else a tap there tells what opens it.
  void LetLockedBeChosen() { btnLock->SetTouchArea(false); }
  void ShowArrow(bool isShown) { tut_arrow->SetActive(isShown); }

  /// `ChStaticData` has the challenge.
  Event<> OnChosen;

  void Start() override;

 private:
  void UpdateGrandReward();
  void CallBackChallengeClicked(Control& button);
  void CallBackLockClicked(Control& button);

  const ChChallenge* selectedChallenge = nullptr;

  Child<Button> btnChallenge{this, "btnChallenge"};
  Child<Label> labelHeader{this, "labelHeader"};
  Child<RewardBadge> m_badge{this, "grandReward"};
  Child<Label> labelReward{this, "labelReward"};
  Child<Label> labelStage{this, "labelStage"};
  Child<Label> labelProgress{this, "labelProgress"};
  Child<ProgressBar> imgProgressbar{this, "imgProgressbar"};
  Child<ChallengeTimer> transTimerSection{this, "transTimerSection"};
  Child<Object> translockSection{this, "translockSection"};
  Child<Button> btnLock{this, "btnLock"};
  Child<Object> tut_arrow{this, "tut_arrow"};
};
