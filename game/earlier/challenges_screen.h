#pragma once
#include "game/challenges/screens/challenge_screen_ugui.h"
#include "game/earlier/challenge_list.h"
#include "game/menu/fades/fade_sprite_object_in_out.h"
#include "game/menu/widgets/spark_burst.h"

/// The screen of a challenge in the earlier menu, over the list of its zone: a tap there shows another one. Which fight
/// it will be, the player chooses on the next screen.
class ChallengesScreen final : public ChallengeScreen_UGUI {
 public:
  void ShowScreen(int index, int subIndex) override;
  std::string GetBackScreenName() override;

  // ---- No screen asks for these so far ----
  /// Whether taps of the player count, after the tutorial.
  bool TakeInput() const;
  /// What a part would cost in cash for built robots of that tier; 0 when the player has it.
  static int CalculateBYORPartValue(eBodyPartType part, const std::string& robot, int tier);

  void Start() override;

 private:
  void ShowChosen();
  void UpdateChallengeInfoSection() override;
  void UpdateChallengeFightProgress() override;
  void ShowProgress() override {}
  void ShowHelp(const std::string& reason) override;
  std::string WayFromExpired() const override { return ScreenNames::CAREER_SCREEN; }
  bool SetupTutorial() override;

  Child<ChallengeList> m_list{this, "challenge_list"};
  Child<SparkBurst> m_transChallengeVFX{this, "challenges_reward_vfx"};
  Child<Label> sel_fight_text{this, "sel_fight_text"};
  Child<Object> selected_challege_progress{this, "selected_challege_progress"};
  Child<Object> challenge_progress_template{this, "challenge_progress_template"};
  Child<Object> m_moreConditions{this, "more_conditions"};
  Child<FadeSpriteObjectInOut> m_aboutFade{this, "ch_about_text"};
  Child<Object> m_HelpPanel{this, "help_info_section"};
  Child<Label> info_txt{this, "info_txt"};
  Child<Button> btn_close{this, "btn_close"};
};
