#include "game/earlier/report_on_cards.h"

#include "engine/ui/widget_tweens.h"
#include "game/earlier/fighter_card.h"
#include "game/menu/screen_calls.h"
#include "game/sound/sound_effect.h"

namespace {

const RegisterComponent<ReportOnCards> s_class;

// Seconds.
constexpr float kGrow = 0.1f, kFlight = 0.5f, kSlam = 0.1f, kRest = 0.2f;
constexpr float kInFront = -3;  // units

}  // namespace

void ReportOnCards::Show() {
  FightReport::Show();
  for (const auto& tile : Tiles())
    tile->object->SetLocalScale(glm::vec3(1));  // the last reveal may have ended half-way
  FighterCard::ShowPair(*object, IsWon());
  blast->object->SetParent(&object->Need(IsWon() ? "m_PlayerRobotInfo" : "m_OpponentRobotInfo"), false);
  blast->Play();
}

Routine ReportOnCards::RevealMatchResult() {
  for (const Ref<Object> part : {matchresult_section.Get(), m_Statssection.Get(), m_objTimeValueText->object}) {
    part->SetActive(true);
  }
  ScreenCalls::Play(IsWon() ? SoundEffect::You_Win_VO : SoundEffect::You_Lose_VO);
  Tweens::PunchScale(matchresult_section, glm::vec3(0.05f), kRest);
  co_await RealSeconds(kRest);
}

Routine ReportOnCards::RevealReward(size_t number) {
  const Ref<Ugui_ChFightReward> tile = Tiles().at(number);
  ScreenCalls::Play(SoundEffect::BYOR_Fight_Reward_Glow);
  tile->PlayVFX();
  Tweens::Scale(tile->object, {1.3f, 1.3f}, {kGrow});
  co_await RealSeconds(kGrow);
  co_await Fly(&tile->ShownPicture(), reward_goal->object);
  reward_goal->Play();
  Tweens::Scale(tile->object, {1, 1}, {kGrow});
  co_await RealSeconds(kRest);

  const Ref<Object> tick = &tile->object->Need("tickBg");
  tile->UpdateTick(true);
  Tweens::Scale(tick, {4, 4}, {0});
  Tweens::Scale(tick, {1, 1}, {kSlam});
  ScreenCalls::Play(SoundEffect::BYOR_Slam_Effect);
  co_await RealSeconds(kSlam);
}

Routine ReportOnCards::Fly(Ref<Object> picture, Ref<Object> goal) {
  Object* flying = Object::Copy(*picture, picture->Parent());
  flying->SetActive(true);
  if (const auto& shown = picture->Need<Image>().GetPicture()) flying->Need<Image>().SetPicture(shown);
  glm::vec3 from = picture->LocalPosition();
  from.z = kInFront;
  flying->SetLocalPosition(from);
  const glm::vec3 to = picture->Parent()->ToLocal(goal->Position());
  Tweens::Move(flying, {to.x, to.y}, {.seconds = kFlight, .ease = Ease::InQuad});
  Tweens::Fade(flying, 0, {.seconds = kFlight, .ease = Ease::InQuad});
  flying->Destroy(kFlight);
  co_await RealSeconds(kFlight);
}
