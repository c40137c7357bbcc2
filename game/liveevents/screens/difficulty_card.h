#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/state_button.h"
#include "engine/ui/label.h"

class DifficultyMode;
class LiveEvent;

/// A difficulty of a live event: what its fights are worth, for which robots it is, and the button to them, or the
/// milestone that opens it.
class DifficultyCard final : public Component {
 public:
  void Show(const LiveEvent& event, const DifficultyMode& mode);

  Child<Button> enter_btn{this, "enter_btn"};

 private:
  Child<Label> difficulty_text{this, "difficulty_text"};
  Child<StateButton> difficulty_icon{this, "difficulty_icon"};
  Child<Label> score_reward_text{this, "score_reward_text"};
  Child<Label> rec_rating_text{this, "rec_rating_text"};
  Child<Object> lock_section{this, "lock_section"};
  Child<Label> unlock_condition_txt{this, "unlock_condition_txt"};
};
