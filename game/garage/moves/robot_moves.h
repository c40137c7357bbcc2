#pragma once
#include <memory>
#include <string>

#include "game/state/game_enums.h"

class CustomRobotData;

/// The moves of one of the player's built robots, and his copies of them: each copy serves one robot at a time. A
/// change is saved at once, and slots without a move get the common one, which everybody has. The moves screen changes
/// them.
class RobotMoves {
 public:
  using Type = eCustomRobotAnimTypes;

  explicit RobotMoves(std::shared_ptr<CustomRobotData> robot) : m_robot(std::move(robot)) {}

  /// Moves are named by the robots from which they come. Everybody has the common ones.
  static constexpr const char* kCommon = "ruvuzod";
  static bool IsCommon(const std::string& move);
  bool Has(Type type, const std::string& move) const;
  /// Nothing happens without a free copy.
  void Equip(Type type, const std::string& move);
  /// One more copy for the player, which the robot uses if it doesn't have that move yet.
  void AddBought(Type type, const std::string& move);
  /// Its copy is free for other robots.
  void Release(Type type);

 private:
  std::string& At(Type type) const;
  void Put(Type type, const std::string& move);
  void Save() const;

  std::shared_ptr<CustomRobotData> m_robot;
};
