#pragma once
#include <array>
#include <memory>
#include <string>

#include "engine/core/object.h"
#include "game/state/game_enums.h"

class AnimationController;
class AnimationEvents;
class GameCamera;
class InGameController;
class NewAIController;
class RobotConfig;
struct TeamMember;

/// Builds the fight of an arena when its scene is made, and opens it: the robots' intros, the countdown, the start. The
/// menu leaves the robots in `Globals` and all else in `FightAnalysisData`; without a menu two test robots fight. Each
/// arena has one, on the object "InitGame".
class InitGame final : public Component {
 public:
  /// Of the robots in the ring; none before the fight is built.
  AnimationEvents* GetPlayerAnimEvent() const;
  AnimationEvents* GetOppAnimEvent() const;
  // They stay until the next fight is built.
  static inline std::shared_ptr<RobotConfig> m_objPlayerRobotConfig;
  static inline std::shared_ptr<RobotConfig> m_objOpponentRobotConfig;

  /// For robots that stand on another floor than the fight's.
  static void InitPawnShadows(const Object& root, float floorHeight);

  /// After the intros, and when a window that lay over the fight is closed.
  void StartCountDown();
  /// An arena that opens the first fight with a flight of its own calls it at the end.
  void ArenaAnimationOver();

  void Created() override;
  void Start() override;
  void Update() override;

 private:
  /// The robot with which a side begins.
  struct RobotData {
    Ref<AnimationController> m_acRobot;
    Ref<Object> m_transSpawnObject;  // where it begins the fight
    Ref<Object> m_transIntroSpawnObject;
  };
  RobotData& At(ePlayerType side) { return m_robots.at(static_cast<size_t>(side)); }
  const RobotData& At(ePlayerType side) const { return m_robots.at(static_cast<size_t>(side)); }
  AnimationController& Robot(ePlayerType side) const { return *Ref<AnimationController>(At(side).m_acRobot); }

  // init_game.cpp
  bool FindPlaces();

  // init_game_robots.cpp: the robots
  void InstantiateGame();
  void BuildRobots();
  void AddOpponentsMind();
  void LoadSFX();

  // init_game_teams.cpp: the same for teams
  void Tag_InstantiateGame();
  AnimationController* MakeTeamRobot(ePlayerType side, const TeamMember& member);

  // init_game_opening.cpp: from the intros to the start
  void PlayerIntro();
  void OpponentIntro();
  void BeginIntro(ePlayerType side);
  bool IsIntroOver(ePlayerType side) const;
  void EndPlayerIntro();
  void EndOpponentIntro();
  static void EndIntro(AnimationController& robot);
  static void Place(Object& robot, const Object& mark);
  void BeginGame(float fade);
  void CountDownFinish();
  void ShowMods();
  void TestRipOff();

  std::array<RobotData, 2> m_robots;  // by ePlayerType
  Ref<Object> m_transArenaShowCasePosition;
  Ref<GameCamera> m_objGameCamera;
  Ref<InGameController> m_objIGMenu;
  Ref<NewAIController> m_objAI;
  Ref<Object> m_objCountdown;
  bool bIsPlayerIntroInitiated = false;
  bool bIsOpponentIntroInitiated = false;
  bool m_isCarryForwardMatch = false;  // see FightTeams
};
