#pragma once
#include "engine/core/date_time.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/rewards/reward_badge.h"

/// Tells the player on the home screen of a challenge that can be played for a short time only, and leads him there.
class TimeBasedChallengePopup_UGUI : public PopupMessageScreen, public IScreen {
 public:
  /// What the next showing is about. With `showOkBtn` its button only closes the popup: there is no robot to go with.
  void SetChallengeID(const std::string& challengeID, bool showOkBtn);

  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;

  void Start() override;
  void Update() override;
  void Disabled() override;

 protected:
  /// The countdown.
  virtual std::string TextOf(const TimeSpan& left) const;

 private:
  void CallbackChallengeButton();

  std::string activeChallengeID;
  std::optional<DateTime> ChallengeEndTime;  ///< by the device's clock
  bool m_ShowOkBtn = false;

  Child<Label> m_HeaderText{this, "m_HeaderText"};
  Child<Label> m_Smalltext{this, "m_Smalltext"};
  Child<Label> m_TimerText{this, "m_TimerText"};
  Child<RewardBadge> rawImgReward{this, "rawImgReward"};
  Child<Label> grandrwddetails{this, "grandrwddetails"};
  Child<Button> closebtn{this, "closebtn"};
  Child<Button> m_ChallengeButton{this, "m_ChallengeButton"};
  Child<Label> challengeBtn_txt{this, "challengeBtn_txt"};
};
