#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/menu/widgets/challenge_timer.h"

class ChCategory;

/// The card of one zone of the challenges. Its front leads into the zone, its back tells what the zone is like.
/// `<zonecard/>` puts one into a layout; the screen of the zones makes copies of it.
class Ugui_ChallengeModeContainer final : public Component {
 public:
  /// Zones count from 0.
  void EnableChallengeMode(ChCategory& category, int index);
  void ShowInfoBtn(bool isShown) { info_btn->object->SetActive(isShown); }
  void ShowArrow(bool isShown) { tut_arrow->SetActive(isShown); }

  /// `ChStaticData` has the zone.
  Event<> OnChosen;

  void Start() override;

 private:
  int itemIndex = 0;

  Child<Object> NormalSide{this, "NormalSide"};
  Child<Button> mode_btn{this, "mode_btn"};
  Child<Image> art{this, "art"};
  Child<Label> mode_header_text{this, "mode_header_text"};
  Child<ProgressBar> ImgProgressbar{this, "ImgProgressbar"};
  Child<Label> challenges_progress_text{this, "challenges_progress_text"};
  Child<ChallengeTimer> timer_bg{this, "timer_bg"};  // of the timed challenge that runs there
  Child<Button> info_btn{this, "info_btn"};
  Child<Object> tut_arrow{this, "tut_arrow"};
  Child<Object> FlipSide{this, "FlipSide"};
  Child<Label> info_mode_header_text{this, "info_mode_header_text"};
  Child<Label> info_mode_desc_text{this, "info_mode_desc_text"};
  Child<Label> info_reward_desc_text{this, "info_reward_desc_text"};
  Child<Button> mode_close_btn{this, "mode_close_btn"};
};
