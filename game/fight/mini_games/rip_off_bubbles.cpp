#include "game/fight/mini_games/rip_off_bubbles.h"

#include "engine/content/content_check.h"
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/tint.h"
#include "engine/ui/widget.h"
#include "game/fight/animation_controller.h"
#include "game/fight/console.h"
#include "game/fight/fight_screens.h"
#include "game/fight/game_camera.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/new_ai_controller.h"
#include "game/robots/model/robot_bones.h"
#include "game/sound/sound_manager.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"

namespace {

const RegisterComponent<RipOffBubbles> s_class;

constexpr int kBubbles = 4;
constexpr const char* kKey = "J";      // the bubble shows it
constexpr float kWayNear = 0.6f;       // seconds
constexpr float kNearView = 20;        // degrees
constexpr float kMissIsShown = 0.2f;   // seconds
constexpr float kLongestFrame = 0.1f;  // so that the time in the background doesn't count
/// From behind the player's robot, which is hidden.
constexpr GameCameraView kView{
    .Theta_Deg = 180, .Phi_Deg = 0, .yOffset = 1.75f, .bIsSpecificRadius = true, .m_fSpecificRadius = 5};

constexpr const char* kBubble = "ingame_menuprefabs/ripoff_bubble_buttons/ripoff_bubble";
constexpr const char* kPop = "effects/impacts/qte_bubble_pop";
constexpr const char* kSmoke = "effects/impacts/smoke";
/// Where bubbles appear.
constexpr const char* kBones[] = {"Head", "Neck", "Spine2", "L UpperArm", "L Forearm", "R UpperArm"};

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* made : {kBubble, kPop, kSmoke}) check.WantsAsset<Template>(made);
});

bool IsPaused() { return GameStateMachine::GetState() == GameState::GamePaused; }

/// Since the last frame, in real time.
float PlayedSeconds() { return IsPaused() ? 0 : std::min(Time::RealFrame(), kLongestFrame); }

}  // namespace

void RipOffBubbles::Created() {
  m_screens = object->GetInParents<FightScreens>();
  m_allowedTime = bubbleDisplayDurationBase * Random::Range(0.5f, 1.0f);
  CustomPlayerPref::SetInt(PlayerPrefData::Key_First_RipOff, 1, true);
}

void RipOffBubbles::Begin() {
  if (m_stage != Stage::Waiting) return;
  m_stage = Stage::ComingNear;
  StartRoutine(Play());
}

Routine RipOffBubbles::Wait(float seconds) {
  for (float waited = 0; waited < seconds; waited += PlayedSeconds()) co_await NextFrame();
}

Routine RipOffBubbles::Play() {
  co_await NextFrame();  // the opponent is only on its way to being dazed
  SetTheScene();
  co_await ComeNear();
  m_stage = Stage::Bubbles;
  for (int bubble = 1; bubble <= kBubbles; ++bubble) {
    ShowBubble();
    // Also when the pause comes in the moment of a hit or miss: nothing goes on behind its menu.
    for (float shown = 0; m_state == Bubble::Waiting || IsPaused(); shown += PlayedSeconds()) {
      if (shown > m_allowedTime) Colour(Bubble::Missed);
      if (Input::IsKeyPressed(kKey)) BubbleTapAction(*m_bubble);
      const float growth = std::min(shown / m_allowedTime, 1.0f);
      m_glow->SetLocalScale({growth, growth, 1});
      co_await NextFrame();
    }
    if (m_state == Bubble::Missed) {
      Time::SetScale(Console::TimeScaleValue);
      SoundManager::Play(SoundEffect::Button_Tap_Negative);
      co_await Wait(kMissIsShown);
      End(false);
      co_return;
    }
    if (bubble < kBubbles) co_await Wait(m_fInterBubbleWaitTime);
  }
  End(true);
}

// ---- Near the opponent ----

void RipOffBubbles::SetTheScene() {
  m_player = m_screens->RobotOf(ePlayerType::USER_ROBOT);
  m_opponent = m_screens->RobotOf(ePlayerType::OPPONENT_ROBOT);
  m_screens->HideScreen("HUD");
  m_prompt->SetActive(true);
  m_player->object->SetActive(false);
  if (m_opponent->m_objAIComponent) m_opponent->m_objAIComponent->SetEnabled(false);
  MakeFromTemplate(kSmoke, RobotBones::Find(*m_opponent->object, "Neck"));

  Object* bubble = MakeFromTemplate(kBubble, object);
  m_bubble = bubble->Get<Button>();
  m_glow = bubble->FindDescendant("ripoff_scale_bubble");
  m_bubble->pointerDown.Add(this, &RipOffBubbles::BubbleTapAction);  // a finger that is still down is in time too
  bubble->SetActive(false);

  GameCamera* camera = m_player->m_objGameCamera;
  if (!camera) return;
  m_player->BeforeRipOffQTE = *camera;
  static_cast<GameCameraView&>(*camera) = kView;
  camera->Init();
  camera->Snap();
  m_camera = camera->object->Get<Camera>();
  m_usualView = m_camera->fieldOfView;
}

Routine RipOffBubbles::ComeNear() {
  for (float way = 0; way <= kWayNear; way += PlayedSeconds()) {
    if (m_camera) m_camera->fieldOfView = glm::mix(m_usualView, kNearView, way / kWayNear);
    co_await NextFrame();
  }
  if (m_camera) m_camera->fieldOfView = kNearView;
}

// ---- Bubbles ----

void RipOffBubbles::ShowBubble() {
  if (m_pop) m_pop->Destroy();
  Object& bubble = *m_bubble->object;
  bubble.SetActive(true);
  Colour(Bubble::Waiting);
  const Object* bone = RobotBones::Find(*m_opponent->object, kBones[Random::Range(0, std::size(kBones))]);
  if (bone && m_camera) bubble.Need<Widget>().MoveToPixel(m_camera->WorldToScreen(bone->Position()));
}

void RipOffBubbles::Colour(Bubble state) {
  static constexpr Color kColours[] = {{0, 0.91f, 1, 1}, {0, 1, 0, 1}, {1, 0, 0, 1}};
  m_state = state;
  for (const Ref<Object> part : {m_bubble->object, m_glow.Get()}) SetTint(*part, kColours[static_cast<size_t>(state)]);
}

void RipOffBubbles::BubbleTapAction(Control&) {
  if (m_state != Bubble::Waiting || IsPaused()) return;
  SoundManager::Play(SoundEffect::Button_Tap_Positive);
  Colour(Bubble::Popped);
  m_screens->RipOffQTESuccess();
  m_pop = MakeFromTemplate(kPop, object);
  if (m_pop) m_pop->SetPosition(m_bubble->object->Position());
}

void RipOffBubbles::End(bool isWon) {
  m_stage = Stage::Over;
  m_bubble->object->SetActive(false);
  m_prompt->SetActive(false);
  m_player->object->SetActive(true);
  if (m_camera) m_camera->fieldOfView = m_usualView;
  if (isWon) {
    m_player->PerformRipOffOnQTESuccess();
  } else {
    m_player->PerformWinOnRipOffQTEFail();
  }
}
