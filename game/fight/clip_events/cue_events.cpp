/*
 * Carries out the clip events for sounds, lamps, the other robot and the spots on the ground.
 * Tables call the operations by the names registered here, so a changed string cuts off the events
 * that use it. What must not outlast the clip is changed at once, and a function that sets it back
 * goes to `WhenClipEnds`.
 */
#include "game/fight/clip_events/cue_events.h"

#include "engine/core/log.h"
#include "engine/render/ground_spot.h"
#include "game/fight/clip_events/animation_events.h"
#include "game/fight/robot_health_system.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/robot_info.h"
#include "game/state/game_debug.h"

namespace {

// Blinking and burning are values of one lamp state, so "StopBlinkLights" needs no method of its
// own: switching on ends the blinking.
const auto s_class = RegisterComponent<CueEvents>()
                         .Operation("PlaySoundEffect", &CueEvents::PlaySoundEffect)
                         .Operation("PlayRobotSpecificSound", &CueEvents::PlayRobotSpecificSound)
                         .Operation("StartBlinkLights", &CueEvents::StartBlinkLights)
                         .Operation("StopBlinkLights", &CueEvents::SwitchOnLights)
                         .Operation("SwitchOnLights", &CueEvents::SwitchOnLights)
                         .Operation("SwitchOffLights", &CueEvents::SwitchOffLights)
                         .Operation("PlayTauntAnimOfOpp", &CueEvents::PlayTauntAnimOfOpp)
                         .Operation("HideOpponetRobot", &CueEvents::HideOpponetRobot)
                         .Operation("HideBlobShadow", &CueEvents::HideBlobShadow);

const RobotInfo& InfoOf(const AnimationController& robot) { return *robot.robotConfiguration->m_objRobotInfo; }

// Goes back to `Light_On`, not to the state before. Several calls in one clip therefore end the
// same way, in whatever order their functions run. The reference to `events` is kept in that
// object's own list.
void LightForThisClip(AnimationEvents& events, Light_State state) {
  events.Robot().SetLightState(state);
  events.WhenClipEnds([&events] { events.Robot().SetLightState(Light_State::Light_On); });
}

}  // namespace

void CueEvents::Created() { m_events = object->Get<AnimationEvents>(); }

void CueEvents::PlaySoundEffect(const std::string& sound) {
  if (const auto effect = EnumOf<SoundEffect>(sound)) {
    m_events->PlaySound(*effect);
  } else {
    LogError("An event in data/anim_events names \"{}\", which is no sound effect", sound);
  }
}

void CueEvents::PlayRobotSpecificSound(const std::string& sound) {
  // "Taunt_Sfx" becomes "Player_Taunt_Sfx" on the player's robot and "Opponent_Taunt_Sfx" on the
  // other.
  PlaySoundEffect((m_events->IsPlayer() ? "Player_" : "Opponent_") + sound);
}

void CueEvents::StartBlinkLights() { LightForThisClip(*m_events, Light_State::Light_Glow); }
// Needs no function for the end of the clip, since on is how the others leave the lamps too.
void CueEvents::SwitchOnLights() { m_events->Robot().SetLightState(Light_State::Light_On); }
void CueEvents::SwitchOffLights() { LightForThisClip(*m_events, Light_State::Light_Off); }

void CueEvents::PlayTauntAnimOfOpp() {
  AnimationController& other = m_events->Opponent();
  QV::Debug::Debug::Log("PlayTauntAnimOfOpp : " + NameOf(other.m_ePlayerType));
  if (InfoOf(other).MyTier() != static_cast<int>(eTier::UW1)) return;
  // It may be on its way out meanwhile, or burn until it is beaten itself.
  if (other.IsInGetInGetOut() || other.m_objHealthSystem->CurrentHealth() <= 0) return;
  other.SetState(CharacterState::InfightTaunt);
  // The sound belongs to the robot that taunts, which is the other one. Hence the player's robot
  // asks for the opponent's sound.
  m_events->PlaySound(m_events->IsPlayer() ? SoundEffect::Opponent_Taunt_Sfx : SoundEffect::Player_Taunt_Sfx);
}

void CueEvents::HideOpponetRobot() {
  const AnimationController& other = m_events->Opponent();
  // In a clip of the opponent's robot the other one is the player's, and the event does nothing.
  if (other.m_ePlayerType != ePlayerType::OPPONENT_ROBOT) return;
  other.object->SetActive(false);
  // The function keeps the object itself. Asking `Opponent` again at the end could give another
  // robot, and the hidden one would stay hidden.
  m_events->WhenClipEnds([robot = other.object] { robot->SetActive(true); });
}

void CueEvents::HideBlobShadow() {
  // The lambda holds the robot by value and is copied into the function for the end, because this
  // local is gone by then.
  const auto enable = [robot = object](bool areOn) {
    for (GroundSpot* foot : robot->GetAllBelow<GroundSpot>(true)) foot->SetEnabled(areOn);
  };
  enable(false);
  m_events->WhenClipEnds([enable] { enable(true); });
}
