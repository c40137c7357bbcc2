#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/clip_mixer.h"
#include "engine/animation/clip_state.h"
#include "engine/core/component.h"

/// Plays clips on its object and the nodes below: a robot's movements, a camera's flight. Clips move on between the
/// updates and the late updates of a frame; their events are called when all players stand in their new pose.
class ClipPlayer : public Component {
 public:
  ClipPlayer();
  ~ClipPlayer() override;

  // ---- Clips ----
  /// Under its own name if no other is given. A clip of that name is replaced, unless it is the same.
  ClipState* AddClip(std::shared_ptr<Clip> clip, std::string_view name = {});
  void RemoveClip(std::string_view name);
  /// False: there is no such clip, or the new name is taken.
  bool RenameClip(std::string_view name, std::string_view newName);
  /// Of that name, or none.
  ClipState* State(std::string_view name) const;
  /// Also those that only fade out what was begun afresh.
  std::vector<ClipState*> States() const;
  /// Adds the clip, and plays it when the player starts and nothing else plays.
  void SetDefaultClip(std::shared_ptr<Clip> clip);
  bool playsAutomatically = true;

  // ---- Playing ----
  // These answer the state that plays from now on, or none if there is no such clip. A clip starts at time 0; one that
  // plays already goes on.

  /// The default clip.
  ClipState* Play();
  /// In place of all others of its layer.
  ClipState* Play(std::string_view name);
  /// The others of its layer fade out over so many seconds.
  ClipState* CrossFade(std::string_view name, float seconds = 0.3f);
  /// The same, but a clip that plays already begins again from time 0, and fades over from where it was.
  ClipState* CrossFadeAfresh(std::string_view name, float seconds = 0.3f);
  /// Everything, or the clip of that name with its copies. The pose stays.
  void Stop();
  void Stop(std::string_view name);
  /// A clip that has ended does not play, though it still holds its last frame.
  bool IsPlaying() const;
  bool IsPlaying(std::string_view name) const;

  // ---- Posing without playing ----
  /// Puts the object into the pose that the states describe now. No time passes, and no events are called.
  void Sample();
  /// Shows one moment of one clip, whatever plays; a looping one is not at its beginning again when it ends. False:
  /// there is no such clip.
  bool ShowPose(std::string_view name, float seconds);
  /// Puts only that node and those above it there.
  bool ShowPoseOf(const Object& node, std::string_view name, float seconds);

  void Describe(Members& m) override;
  void Created() override;
  void Start() override;
  /// Called by the frame loop alone.
  static void AdvanceAll();

 private:
  /// One clip of a layer takes over from the others.
  struct Fade {
    Ref<ClipState> to;
    float weightAtStart;
    float weight;
    float seconds;
    float passed = 0;
  };
  void Begin(ClipState& state);
  void LeaveEcho(ClipState& state);
  ClipState* FadeTo(ClipState& state, float seconds);
  bool FadesOut(const ClipState& state) const;
  void Advance(float seconds);
  void AdvanceFade(Fade& fade, float seconds);
  void CallEvents();

  std::vector<std::unique_ptr<ClipState>> m_states;
  std::vector<Fade> m_fades;
  std::vector<ClipEvent> m_dueEvents;  // of this frame
  std::shared_ptr<Clip> m_default;
  ClipMixer m_mixer{*object};
  std::vector<std::shared_ptr<ClipHolder>> m_authored;
  std::string m_authoredDefault;
};
