#include "game/challenges/screens/challenge_reward_screen_ugui.h"
#include "game/menu/screen_calls.h"
#include "game/state/utility_tables.h"

/// The result of a challenge's fight in the earlier menu. Its layout brings the fighters on cards.
class Challenge_RewardScreen final : public ChallengeRewardScreen_UGUI {
 public:
  // ---- For layouts with buttons for recordings. No fight is recorded ----
  void CallbackShareRecordingBtnClicked() { ScreenCalls::PlayTap(); }
  void ClickedKCShareRepltButton() {
    if (!Utility::CheckInternetConnection()) ScreenCalls::Tell("warning_title", "no_internet_msg");
  }
};

static const auto s_class =
    RegisterComponent<Challenge_RewardScreen>()
        .Operation("CallbackShareRecordingBtnClicked", &Challenge_RewardScreen::CallbackShareRecordingBtnClicked)
        .Operation("ClickedKCShareRepltButton", &Challenge_RewardScreen::ClickedKCShareRepltButton);
