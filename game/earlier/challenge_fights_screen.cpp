#include "engine/ui/widget_tweens.h"
#include "game/challenges/ch_challenge.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/ch_tutorial.h"
#include "game/challenges/screens/challenge_fight_screen_ugui.h"
#include "game/earlier/preview_on_cards.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/sound/sound_effect.h"
#include "game/state/globals.h"

/// Before a fight of a challenge in the earlier menu. Here the player also chooses the fight, on a ladder up to the
/// first one that he hasn't won.
class Challenge_FightsScreen final : public ChallengeFightScreen_UGUI {
 public:
  void ShowScreen(int index, int subIndex) override;
  void UpdateScreen() override;
  /// Not while the tutorial speaks.
  bool TakeInput() const { return ChTutorial::IsPrefightOver; }
  void CallbackRecordingBtnClicked();

  void Start() override;

 protected:
  void HideTutorial() override;

 private:
  static void SetFightItemSelected(int fight);
  void SetupFightsLadder();
  void ShowModifiers();
  Object& Step(size_t fight) const { return Prog_challenge->Need(fmt::format("fight{}", fight)); }

  std::vector<Ref<Object>> Entering() const;
  Routine Animate();

  Child<Object> Prog_challenge{this, "Prog_challenge"};
  Child<Label> prog_status{this, "prog_status"};
  Child<Object> pointer{this, "pointer"};
  Child<Object> warning_section{this, "warning_section"};
  Child<Object> reward_heading{this, "reward_heading"};
  Child<Object> reward_section{this, "reward_section"};
  Child<Object> ft_rew_pos{this, "ft_rew_pos"};
  Child<Object> RB{this, "RB"};
  Child<Object> record_state{this, "record_state"};
};

static const auto s_class = RegisterComponent<Challenge_FightsScreen>().Operation(
    "CallbackRecordingBtnClicked", &Challenge_FightsScreen::CallbackRecordingBtnClicked);

void Challenge_FightsScreen::Start() {
  for (size_t fight = 0; fight < ChChallenge::MAX_FIGHT_COUNT; ++fight) {
    Step(fight).Need<Button>().clicked.Add([this, fight](Control&) {
      ScreenCalls::PlayTap();
      SetFightItemSelected(static_cast<int>(fight));
      ShowFight();
    });
  }
  ChallengeFightScreen_UGUI::Start();
}

void Challenge_FightsScreen::ShowScreen(int index, int subIndex) {
  const bool isAgain = PreviewOnCards::IsShownAgain();
  if (!isAgain) SetFightItemSelected(std::max(ChPrefs::FightIndexNeedToWin(ChStaticData::m_CHSelectedChKey), 0));
  ChallengeFightScreen_UGUI::ShowScreen(index, subIndex);
  // The last entrance may have been left half-way.
  for (const Ref<Object>& part : Entering()) Tweens::Fade(part, 1, {0});
  RB->SetActive(true);
  if (!TakeInput()) {
    ScreenCalls::Menu().UserDataScreenObject()->HideBackButton();
  } else if (!isAgain) {
    StartRoutine(Animate());
  }
}

void Challenge_FightsScreen::UpdateScreen() {
  ChallengeFightScreen_UGUI::UpdateScreen();
  const ChFight* fight = ChStaticData::GetSelectedFt();
  if (!fight) return;
  reward_heading->SetActive(!fight->IsDaily());
  object->Need<PreviewOnCards>().Show();
  SetupFightsLadder();
  ShowModifiers();
}

/// Without energy the player stays here. A rematch ends it too, from the result, which has no way back.
void Challenge_FightsScreen::HideTutorial() {
  ChallengeFightScreen_UGUI::HideTutorial();
  if (object->IsActive()) ScreenCalls::Menu().UserDataScreenObject()->ShowBackButton();
}

void Challenge_FightsScreen::CallbackRecordingBtnClicked() {
  ScreenCalls::PlayTap();
  record_state->SetActive(true);
}

// ---- The ladder ----

void Challenge_FightsScreen::SetFightItemSelected(int fight) {
  ChStaticData::m_CHFtSelected = fight;
  if (const ChFight* selected = ChStaticData::GetSelectedFt()) ChStaticData::m_CHSelectedFtKey = selected->m_Key;
  Globals::InstiatePrefight3dRobots = true;  // another opponent
}

void Challenge_FightsScreen::SetupFightsLadder() {
  const size_t count = ChStaticData::GetSelectedCh()->GetAllFights().size();
  const int open = ChPrefs::FightIndexNeedToWin(ChStaticData::m_CHSelectedChKey);
  const int selected = ChStaticData::m_CHFtSelected;
  prog_status->SetText(fmt::format("{} {} / {}", BaseScreen::GetValueText("fight_text"), selected + 1, count));
  for (size_t fight = 0; fight < ChChallenge::MAX_FIGHT_COUNT; ++fight) {
    Object& step = Step(fight);
    step.SetActive(fight < count);
    step.Need<Button>().SetText(std::to_string(fight + 1));
    step.Need<Button>().SetInteractable(open == -1 || static_cast<int>(fight) <= open);
  }
  pointer->SetParent(&Step(static_cast<size_t>(selected)), false);
}

void Challenge_FightsScreen::ShowModifiers() {
  const std::vector<ChFight::ModifierData>& modifiers = ChStaticData::GetSelectedFt()->m_Modifiers;
  for (size_t i = 0; i < ChFight::MAX_FTMOD_COUNT; ++i) {
    auto& text = warning_section->Need<Label>(fmt::format("modifier_{}", i));
    text.object->SetActive(i < modifiers.size());
    if (i < modifiers.size()) text.SetText(modifiers[i].GetText());
  }
}

// ---- Its entrance ----

std::vector<Ref<Object>> Challenge_FightsScreen::Entering() const {
  std::vector<Ref<Object>> parts{warning_section.Get(), reward_section.Get(), reward_heading.Get()};
  for (Object* place : ft_rew_pos->Children()) parts.emplace_back(place);
  parts.emplace_back(Prog_challenge.Get());
  return parts;
}

/// From what is different about the fight to what it brings, and last the ladder.
Routine Challenge_FightsScreen::Animate() {
  constexpr float kStep = 0.1f, kRest = 0.2f;
  const TapBlock untouchable(this);
  const std::vector<Ref<Object>> parts = Entering();
  for (const Ref<Object>& part : parts) Tweens::Fade(part, 0, {0});
  RB->SetActive(false);
  co_await RealSeconds(kRest);
  for (const Ref<Object>& part : parts) {
    const bool isReward = part->Parent() == ft_rew_pos.Get(), isLadder = part == Prog_challenge;
    if (isReward) ScreenCalls::Play(SoundEffect::BYOR_Fight_Reward_Appear);
    Tweens::Fade(part, 1, {isLadder ? 0.5f : kStep});
    co_await RealSeconds(isReward ? kStep : kRest);
  }
  RB->SetActive(true);
}
