#pragma once
#include "game/effects/motion/translate_and_fade.h"
#include "game/menu/base_screen.h"
#include "game/state/game_enums.h"

class FightScreens;
class RipOffBubbles;
class SpecialMoveQTEHandler;

/// The overlay that tells the player in a few words what has just happened, and hosts the two small games of a fight:
/// the duel of a special move and the bubbles before a finisher. The fight speaks to it through these operations. Its
/// layout has all messages, each under its name.
class GameEventsScreen : public BaseScreen {
 public:
  // ---- Messages, on the side of the robot that they praise ----
  virtual void ShowPlayerComboInfo(int iComboCount);
  virtual void ShowOpponentComboInfo(int iComboCount);
  virtual void ShowPlayerFirstAttack();
  virtual void ShowOpponentFirstAttack();
  virtual void ShowPlayerCriticalHit();
  virtual void ShowOpponentCriticalHit();
  virtual void ShowPlayerCounterHit();
  virtual void ShowOpponentCounterHit();
  virtual void ShowPlayerSpecialCounterHit();
  virtual void ShowOpponentSpecialCounterHit();
  virtual void ShowPlayerSpecialName(CharacterState value);
  virtual void ShowOpponentSpecialName(CharacterState value);
  virtual void ShowPlayerSpecialMissed();
  virtual void ShowOpponentSpecialMissed();
  virtual void ShowPlayerSpecialBlocked();
  virtual void ShowOpponentSpecialBlocked();
  virtual void ShowPlayerSpecialFinish();
  virtual void ShowOpponentSpecialFinish();
  /// On the side of the robot that went down; a team-mate follows it.
  virtual void ShowPlayerKO();
  virtual void ShowOpponentKO();
  /// What the duel has brought the player, from -0.5 to 0.5.
  virtual void ShowPlayerSpecialDamage(float damage);
  virtual void ShowPlayerSpecialDefence(float defence);

  // ---- Banners; they stay ----
  virtual void ShowYouWin();
  virtual void ShowYouLose();
  virtual void ShowTimeUp();
  /// The finisher's, and three seconds later the winner's: 0 is the player.
  void ShowRipOff(int type);
  void ShowKO(int type);

  // ---- The duel of a special move, see SpecialMoveQTEHandler ----
  virtual void StartSpecialMoveTapping(ePlayerType attacker);
  virtual void StopSpecialMoveTapping();
  /// From -0.5 to 0.5: how well the player did in the last one. 0 without a duel.
  virtual float SpecaialMoveHealthDamageFactor();
  /// The pause menu hides a duel that still runs, and shows it again.
  void ShowRunningDuel(bool isShown);
  /// The player has pulled as hard as he can, or not at all.
  void ShowQTEMsg(ePlayerType attacker);
  void Min_ShowQTEMsg(ePlayerType attacker);

  // ---- The finisher's, see RipOffBubbles ----
  /// The opponent is dazed, and the player may tear it apart.
  virtual void StartRipOffBubblePopQTEvents();
  /// The camera comes near, and then the bubbles are there. Special moves must wait for their end.
  bool RipOffBubbleQTEInfoON() const;
  bool RipOffBubblePopQTEventsON() const;

  void Start() override;

 private:
  /// At each side there are three rows; in each, a new message sends away those before it.
  enum Row { PlayerTop, PlayerMiddle, PlayerBottom, OpponentTop, OpponentMiddle, OpponentBottom, Rows };
  /// For how long it rests, see TranslateAndFade::SetTranslateEffect.
  static constexpr float kRest = 3;
  void Say(const char* message, Row row, float way, float rest = kRest, const std::string& text = "");
  void SayBonus(const char* message, float way, float factor, const char* text);
  void ShowBanner(const char* name);
  void ShowEndBanner(const char* name, ePlayerType winner);
  void ShowRipOffBanner() { ShowBanner("ripoff"); }
  void HideInGameMessagesBG();

  // game_events_screen_duel.cpp
  void ShowDuel(bool isShown);
  void ShowStatus(ePlayerType attacker, const char* damageText, const char* defenceText);

  std::array<std::shared_ptr<TranslateAndFade::Lane>, Rows> m_rows;
  Ref<FightScreens> m_objInGameControllerHandle;
  Ref<SpecialMoveQTEHandler> m_objSpecialMoveQTEhandle;
  Ref<RipOffBubbles> m_bubbles;
};
