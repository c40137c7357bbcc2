#include "engine/ui/widget_tweens.h"
#include "game/career/screens/byor_pre_fight_screen_ugui.h"
#include "game/career/video_reward.h"
#include "game/earlier/preview_on_cards.h"
#include "game/menu/screen_calls.h"
#include "game/sound/sound_effect.h"

/// Before a fight of the career in the earlier menu: the fighters' cards run into each other when it opens.
class ByorPrefightScreen final : public ByorPreFightScreen_UGUI {
 public:
  void ShowScreen(int index, int subIndex) override;
  void UpdateScreen() override;

 private:
  double SecondsBeforeFight() const override { return 2; }
  void SetShown(bool isShown);
  Routine Animate();

  Child<Label> reward_txt{this, "reward_txt"};
  // What comes in one after the other.
  Child<Object> screen_header{this, "screen_header"};
  Child<Object> vs_img{this, "vs_img"};
  Child<Object> player_robot{this, "player_robot"};
  Child<Object> opponent_robot{this, "opponent_robot"};
  Child<Object> m_SpeedoMeter{this, "m_SpeedoMeter"};
  Child<Object> reward_section{this, "reward_section"};
  Child<Object> tappablebuff_section{this, "tappablebuff_section"};
  Child<Object> LB{this, "LB"};
  Child<Object> RB{this, "RB"};
};

static const RegisterComponent<ByorPrefightScreen> s_class;

void ByorPrefightScreen::ShowScreen(int index, int subIndex) {
  ByorPreFightScreen_UGUI::ShowScreen(index, subIndex);
  reward_txt->SetText(VideoReward::NameOfMoney());
  SetShown(true);  // the last entrance may have been left half-way
  if (!PreviewOnCards::IsShownAgain()) StartRoutine(Animate());
}

void ByorPrefightScreen::UpdateScreen() {
  ByorPreFightScreen_UGUI::UpdateScreen();
  object->Need<PreviewOnCards>().Show();
}

void ByorPrefightScreen::SetShown(bool isShown) {
  for (const Ref<Object> part : {screen_header.Get(), vs_img.Get(), player_robot.Get(), opponent_robot.Get(),
                                 m_SpeedoMeter.Get(), reward_section.Get(), tappablebuff_section.Get(),
                                 &player_robot->Need("Label"), &opponent_robot->Need("Label")}) {
    Tweens::Fade(part, isShown ? 1 : 0, {0});
  }
  player_robot->SetLocalPosition({});
  opponent_robot->SetLocalPosition({});
  vs_img->SetLocalScale({1, 1, 1});
  LB->SetActive(isShown);
  RB->SetActive(isShown);
}

Routine ByorPrefightScreen::Animate() {
  constexpr float kPast = 9, kApart = -6;  // units; from its own place the player's card moves to the right
  const auto move = [this](float x) {
    Tweens::Move(player_robot, {.x = x}, {0.1f});
    Tweens::Move(opponent_robot, {.x = -x}, {0.1f});
  };
  const TapBlock untouchable(this);
  SetShown(false);
  player_robot->SetLocalPosition({kPast, 0, 0});
  opponent_robot->SetLocalPosition({-kPast, 0, 0});
  vs_img->SetLocalScale({7, 7, 1});
  Tweens::Fade(screen_header, 1, {0.2f});
  Tweens::Fade(vs_img, 1, {0.2f});
  Tweens::Scale(vs_img, {0.3f, 0.3f}, {0.2f});
  for (const auto& robot : {player_robot.Get(), opponent_robot.Get()}) Tweens::Fade(robot, 1, {0.5f, 0.2f});
  ScreenCalls::Play(SoundEffect::BYOR_VS_sfx);
  co_await RealSeconds(0.3);

  Tweens::Scale(vs_img, {1, 1}, {0.3f});
  move(kApart);
  co_await RealSeconds(0.2);
  move(0);
  co_await RealSeconds(0.2);

  for (const auto& part : {reward_section.Get(), m_SpeedoMeter.Get()}) Tweens::Fade(part, 1, {0.3f});
  for (const auto& robot : {player_robot.Get(), opponent_robot.Get()}) Tweens::Fade(&robot->Need("Label"), 1, {0.5f});
  co_await RealSeconds(0.2);
  Tweens::Fade(tappablebuff_section, 1, {0.5f});
  co_await RealSeconds(0.15);
  LB->SetActive(true);
  RB->SetActive(true);
  co_await RealSeconds(0.05);
}
