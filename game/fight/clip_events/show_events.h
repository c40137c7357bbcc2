#pragma once
#include <array>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/core/object.h"
#include "game/sound/sound_effect.h"

class AnimationEvents;
class ClipPlayer;
class ClipState;
class Template;
struct ClipEvent;

/// The shows of single robots: a stone throne that rises, a guitar that is thrown, fire and orbs on their limbs, what
/// bursts around them. A line of the table in the source file says what each event of a clip brings. Props and what
/// hangs on the robot go when the robot leaves that clip, sparks and dust in their own time.
class ShowEvents final : public Component {
 public:
  enum Placement {
    // At the part of the body that the event's text names:
    Spark,   // before it, as the camera sees it; turned like the robot
    Body,    // in it, upright
    Turned,  // in it, turned like the robot
    OnBone,  // moves with it
    // Without a text:
    AtRobot,  // where the robot stands
    Prop,     // the same, moved by the clip beside its template, which is always as far as the robot's own
    Remove,   // takes away what stands at `place`
    Nothing,  // a name that clips may use
  };
  /// Where a robot keeps what a later event must find.
  enum Place {
    Nowhere,
    Fire,
    Thruster,
    Core,
    Tomb,
    LavaRock,
    LavaStone,
    Spikes,
    Rock,
    Throne,
    Hammer,
    Guitar,
    Gong,
    Thrown,
    kPlaces
  };
  /// What an event does when something is at its place already.
  enum Again { Replace, Once, Add };
  /// Whether the event's text goes on with the seconds that the thing lasts: "Head~1.5".
  enum Timing { Untimed, MayBeTimed, Timed };

  struct Details {
    Place place = Nowhere;
    Again again = Replace;
    const char* parts = nullptr;  // where it always is, so that the event's text begins with the seconds
    Timing timing = Untimed;
    glm::vec3 offset{0};     // metres, as seen from the robot
    Place beside = Nowhere;  // only comes if there is something
    SoundEffect sound = SoundEffect::NoSound;
    SoundEffect secondSound = SoundEffect::NoSound;
    bool isLoop = false;          // the sound ends with the thing
    const char* swaps = nullptr;  // a part of the model that meanwhile is hidden, or shown if it is else hidden
    bool isOtherwise = false;     // weak devices show props and nothing else; with this one it is the other way round
    /// For what a line can't say. It is called in any case, with nothing if nothing came.
    void (ShowEvents::*then)(Object* thing, const std::string& text) = nullptr;
  };
  struct Item {
    const char* event;
    Placement placement;
    const char* folder = "";
    const char* name = "";
    Details more;
    std::string Path() const { return std::string(folder) + name; }
  };
  static std::span<const Item> Items();

  /// What it answers is the last thing that came, if any.
  Object* Bring(const Item& item, const std::string& text);
  template <size_t Line>
  void BringLine(const std::string& text);
  /// "grimbolt_win_bolt" is the template robots_ab/grimbolt/animation/unique/robot@grimbolt_win_bolt.
  void PlayProp(const std::string& name);
  /// Loads what these events will bring, so that no move has to wait for it.
  void Prepare(const std::vector<ClipEvent>& events);

  // ---- What no line can say ----
  // "Hammer" or "Boulder".
  void ShowTrail(const std::string& prop) { EnableTrails(prop, true); }
  void HideTrail(const std::string& prop) { EnableTrails(prop, false); }
  // The guitar at the robot's waist.
  void HideGuitar();
  void ShowGuiter();
  /// Where the opponent's next rocket goes, so this belongs into the clip of whom it hits.
  void RocketTargetPos(const std::string& part);
  /// "~3~14~Head": seconds of its flight, metres a second.
  void ShootRocket(const std::string& text);

  void Created() override;
  void LateUpdate() override;

 private:
  struct Table;
  template <size_t... Lines>
  static bool Register(std::index_sequence<Lines...>);
  static const bool s_isRegistered;

  struct Kept {
    std::vector<Ref<Object>> things;
    SoundEffect loop = SoundEffect::NoSound;
    Ref<Object> swapped;
  };
  struct InStep {
    Ref<ClipPlayer> player;
    Ref<ClipState> clip;
    Ref<ClipState> robots;
  };

  Object* MakeAtBody(const Item& item, const std::string& part);
  Object* MakeAtRobot(const Item& item);
  void Move(Object& prop, const Item& item);
  static Object* Make(const std::string& path, const glm::vec3& position, const glm::quat& rotation);
  void Keep(Place place, Object* thing);
  void Clear(Place place);
  Object* At(Place place) const;
  void EnableTrails(const std::string& prop, bool areOn);
  Object* OwnGuitar() const;

  // For `Details::then`.
  void HideShadow(Object*, const std::string&);
  void RaiseAtVictory(Object* hit, const std::string&);
  void StrikeFromAbove(Object* lightning, const std::string&);
  void HangOnBone(Object* dust, const std::string& text);
  void StandBeforeCamera(Object* tornado, const std::string&);

  Ref<AnimationEvents> m_events;
  std::array<Kept, kPlaces> m_places;
  std::vector<InStep> m_props;
  std::vector<std::shared_ptr<Template>> m_loaded;
  glm::vec3 m_rocketTarget{0};
};
