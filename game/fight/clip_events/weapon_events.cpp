#include "game/fight/clip_events/weapon_events.h"

#include "engine/core/log.h"
#include "game/fight/clip_events/animation_events.h"
#include "game/robots/model/robot_config.h"
#include "game/state/labels/globals_text.h"

namespace {

const auto s_class = RegisterComponent<WeaponEvents>()
                         .Operation("ShowWeapon", &WeaponEvents::ShowWeapon)
                         .Operation("HideWeapon", &WeaponEvents::HideWeapon)
                         .Operation("ShowSpike", &WeaponEvents::ShowSpike)
                         .Operation("HideSpike", &WeaponEvents::HideSpike);

void ForEachPlace(const AnimationEvents& events, const std::string& parts,
                  void (RobotConfig::*change)(eWeaponBodyPart)) {
  for (const std::string& name : Globals::Split(parts, '~')) {
    if (const auto part = EnumOf<eWeaponBodyPart>(name)) {
      (*events.Robot().robotConfiguration.*change)(*part);
    } else {
      LogError("An event in data/anim_events names \"{}\", where no robot has a weapon", name);
    }
  }
}

}  // namespace

void WeaponEvents::Created() { m_events = object->Get<AnimationEvents>(); }

void WeaponEvents::ShowWeapon(const std::string& parts) { ForEachPlace(*m_events, parts, &RobotConfig::ShowWeapons); }
void WeaponEvents::HideWeapon(const std::string& parts) { ForEachPlace(*m_events, parts, &RobotConfig::HideWeapons); }
void WeaponEvents::ShowSpike(const std::string& parts) {
  ForEachPlace(*m_events, parts, &RobotConfig::ShowSpike);
  m_events->WhenClipEnds([this] { m_events->Robot().robotConfiguration->HideAllSpike(); });
}
void WeaponEvents::HideSpike(const std::string& parts) { ForEachPlace(*m_events, parts, &RobotConfig::HideSpike); }
