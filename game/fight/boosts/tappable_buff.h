#pragma once
#include "engine/core/object.h"
#include "game/state/game_enums.h"

class AnimationController;
class Control;
class ProgressBar;
class TappableBuffSystem;

NAMED_ENUM(eBuffTapState, BUFF_TAPPABLE, BUFF_TAPPED, BUFF_DISABLED)

/// One boost that a robot has brought into a fight: a sign below its bars, on which the player has a button. It works
/// once, when the player taps it or the computer decides to. Its TappableBuffSystem makes it.
class TappableBuff : public Component {
 public:
  /// Right after it was made. The slot is the one of the robot's owner from which it comes; the key is that of a PC.
  void Fit(eTappableBuff kind, TappableBuffSystem& system, int slot, const std::string& key);
  eTappableBuff MyBuffID() const { return m_eTappableBuffID; }
  eBuffTapState MyTAPState() const { return m_eBuffTapState; }

  /// Uses it.
  void MyBuffButtonTapped();
  /// Its key on a PC does what its button does. Nothing happens without a button, as the computer has none.
  void ActivateMyBuffFromGameController();
  /// While it works, the robot in the ring has it: it moves on with each change of a team's robots.
  virtual void Begin(AnimationController& /*robot*/) {}
  virtual void End(AnimationController& /*robot*/) {}

 protected:
  virtual void Use() = 0;
  /// It is spent.
  void Finish();
  void ShowGlow(bool isShown);
  /// Its side's one in the ring.
  AnimationController& Robot() const;

  static constexpr float m_fBuffGlowDuration = 0.25f;  // seconds
  eTappableBuff m_eTappableBuffID = eTappableBuff::INVALID;
  eBuffTapState m_eBuffTapState = eBuffTapState::BUFF_TAPPABLE;

 private:
  void MakeButton(const std::string& key);
  void CallBack_BuffButtonClicked(Control&);
  bool IsPlayers() const;

  Ref<TappableBuffSystem> m_objMyTappableBuffSystem;
  Ref<Object> m_transTappableBuffButton;
  int m_BoostArrayIndexNo = 0;
};

/// Restores half of the health, or fills a level of the gauge.
class InstantaneousTappableBuff final : public TappableBuff {
  void Use() override;
};

/// Doubles the robot's damage, or keeps it from all, for some seconds.
class TimerBasedTappableBuff final : public TappableBuff {
 public:
  void Begin(AnimationController& robot) override;
  void End(AnimationController& robot) override;
  void Update() override;

 private:
  void Use() override;
  void SetEffect(AnimationController& robot, bool isOn) const;

  float m_fActiveDuration = 0;  // seconds
  float m_fActiveTimer = 0;     // that are left
};
