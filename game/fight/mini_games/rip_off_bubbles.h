#pragma once
#include "engine/core/object.h"
#include "engine/core/routine.h"

class AnimationController;
class Button;
class Camera;
class Control;
class FightScreens;

/// How a beaten opponent goes down. The camera comes near, and four bubbles light up on its body, one after the other:
/// who taps each in time tears it apart, else it just falls. It stands beside GameEventsScreen, which starts it.
///
/// It runs in real time, but a pause stops it.
class RipOffBubbles final : public Component {
 public:
  // ---- For all fights, in seconds; developers can change them ----
  static inline float bubbleDisplayDurationBase = 1;  ///< a bubble waits half as long, up to as long
  static inline float m_fInterBubbleWaitTime = 0.35f;

  /// Once in a fight.
  void Begin();
  bool IsComingNear() const { return m_stage == Stage::ComingNear; }
  /// The bubbles are.
  bool AreShown() const { return m_stage == Stage::Bubbles; }

  void Created() override;

 private:
  enum class Stage { Waiting, ComingNear, Bubbles, Over };
  enum class Bubble { Waiting, Popped, Missed };
  Routine Play();
  Routine ComeNear();
  Routine Wait(float seconds);
  void SetTheScene();
  void ShowBubble();
  void Colour(Bubble state);
  void BubbleTapAction(Control&);
  void End(bool isWon);

  Stage m_stage = Stage::Waiting;
  Bubble m_state = Bubble::Waiting;
  float m_allowedTime = 1;  // for each bubble of this fight
  float m_usualView = 45;   // of the camera, degrees

  Ref<FightScreens> m_screens;
  Ref<AnimationController> m_player;
  Ref<AnimationController> m_opponent;
  Ref<Camera> m_camera;
  Ref<Button> m_bubble;
  Ref<Object> m_glow;  // the disc that grows in it
  Ref<Object> m_pop;
  Child<Object> m_prompt{this, "ripoff_qte_text_bg"};
};
