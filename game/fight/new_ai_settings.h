#pragma once
#include <array>
#include <string>

#include "game/fight/ai_sheet_reader.h"

/// How one kind of computer opponent fights: its sheet from "AIConfig/". All tables hold percentages, and each of their
/// rows is one draw. content/HalvaneGamesData/game_variable_api_files/cdn_files/AIConfig explains the rows.
struct NewAISettings {
  // ---- Shape of the tables ----
  static constexpr int MAX_SMART_LEVEL = 5;
  static constexpr int MAX_MAJOR_PROBABLE_CHOICE = 150;  ///< situations
  static constexpr int MAX_MAJOR_CHOICE = 11;            ///< decisions
  static constexpr int MAX_ATTACT_MOVES = 10;
  static constexpr int MAX_COUNTER_MOVES = 11;
  template <size_t kRows, size_t kColumns>
  using Table = std::array<std::array<float, kColumns>, kRows>;
  using Decisions = Table<MAX_MAJOR_PROBABLE_CHOICE, MAX_MAJOR_CHOICE>;

  std::string name;  ///< of the sheet, for the log
  /// The whole text of the sheet. Without one all tables stay empty, and the robot does nothing.
  std::string aiDataFile;

  // ---- Distances in metres ----
  float MinRange = 1.5f;             ///< it comes no nearer
  float RangeMid = 2;                ///< up to here it is near; its reach comes on top
  float RangeFar = 2.5f;             ///< up to here it is far, beyond it out of range; its reach comes on top
  float MoveAwayRangePercent = 300;  ///< times the least distance: it walks no further away

  // ---- Seconds ----
  float AIUpdateStepSecs = 0.2f;  ///< between two decisions, at least
  MinMax ExecutionDelay{0.02f, 0.05f};
  MinMax BlockHoldMinMax{0.6f, 1};
  MinMax IdleHoldMinMax{0.5f, 3};
  MinMax MoveAwayHoldMinMax{0.5f, 0.7f};

  /// After so many decisions without an attack it grows impatient.
  MinMax ShowAggressivenessAfterMinMax{3, 5};

  Decisions AggressiveProbabilities{};
  Decisions DefensiveProbabilities{};
  Table<3, MAX_ATTACT_MOVES> AttackChoicesLP_HP_HPFar{};  ///< light, heavy and far attacks
  Table<MAX_COUNTER_MOVES * MAX_SMART_LEVEL, MAX_COUNTER_MOVES> AttackChoicesCounterMove{};
  Table<MAX_ATTACT_MOVES, MAX_ATTACT_MOVES> LPComboAttackChoices{};  ///< by the attack before
  Table<MAX_ATTACT_MOVES, MAX_ATTACT_MOVES> HPComboAttackChoices{};
  std::array<float, 5> RipOffProbabilities{};  ///< by eRipOffLevel
  Table<4, 3> SpMovePobabilities{};            ///< special moves by the robot's tier

  /// Takes everything from `aiDataFile`.
  void ReadSheet();
  /// The table of special moves, which all sheets share.
  void ReadSpecialMoves();
};
