#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "game/arena/fight_modifiers.h"
#include "game/robots/aps.h"
#include "game/robots/built_robots.h"
#include "game/robots/custom_robot_data.h"
#include "game/state/game_enums.h"

class TableLine;

/// What the player can be asked to do in a fight, by the numbers in the tables. X and Y are the numbers of the value.
NAMED_ENUM(Ch_FtRw_Const, RW_DEFEAT_OPPO_IN_TIME, RW_USE_SP_X_OPPO_HP_Y, RW_USE_SP_X_Y_TIMES, RW_USE_SP_X_TO_FINISH,
           RW_USE_SP_X_MISS_Y_TIMES, RW_SURVIVE, RW_TAKE_NO_DAMAGE, RW_BLOCK_X_TIMES, RW_BLOCK_X_SUCCESSFULLY_TIMES,
           RW_BLOCK_SPECIAL_X_TIMES, RW_DODGE_OPPO_SP_X_TIMES, RW_COUNTER_OPPO_X_TIMES, RW_HATK_TO_FINISH,
           RW_HATK_MAX_X_TIMES, RW_HATK_MIN_X_TIMES, RW_LATK_TO_FINISH, RW_LATK_MAX_X_TIMES, RW_LATK_MIN_X_TIMES,
           RW_MISS_HATK_X_TIMES, RW_MISS_LATK_X_TIMES, RW_DEFEAT_OPPO_X_HP_REMAIN, RW_NO_SPECIAL_USED, RW_WIN_FIGHT)

/// One fight of a challenge, as a line of its table describes it: the place, the opponent, what is different about the
/// fight, and what the player can win. Only what changes during the game is `m_Won` and the two factors.
class ChFight {
 public:
  static constexpr size_t MAX_FTMOD_COUNT = 3;
  static constexpr size_t MAX_REWARD_COUNT = 3;

  struct ModifierData {
    Ch_FtMod_Const m_Mod = Ch_FtMod_Const::FM_PL_HP_REDU;
    std::string m_Val;
    std::string m_TextKey;
    std::string GetText() const;
  };
  /// An objective, and what it brings.
  struct RewardData {
    Ch_FtRw_Const m_Cond = Ch_FtRw_Const::RW_DEFEAT_OPPO_IN_TIME;
    std::string m_Val;  ///< "2-3" for X and Y
    std::string m_TextKey;
    std::string m_Rw;    ///< see ch_rewards.h
    bool m_Won = false;  ///< ever; `ChPrefs` keeps it
    std::string GetText() const;
  };
  /// Each as `Globals::PaintOpponent` reads it.
  struct PaintData {
    std::string m_TextureType = "random";
    std::string m_MainColor = "random";
    std::string m_IIndColor = "random";
    std::string m_IIIrdColor = "random";
  };
  struct OppoData {
    std::string m_Name;    ///< of a stock robot its id, of a built one what players read
    bool isBuilt = false;  ///< from the parts and with the moves below
    int m_Tier = 0;
    eRipOffLevel m_RipOffLevel = eRipOffLevel::VeryLow;
    std::array<std::string, CustomRobotData::kParts> m_BodyPartsOf;  ///< "hexley-BRONZE", "random-random"
    std::array<std::string, CustomRobotData::kMoves> m_AnimOf;
    // Bounds for the strength that is drawn; none: there is none on that side.
    std::optional<APS> m_APS_MIN;
    std::optional<APS> m_APS_MAX;
    std::optional<APS> m_HardcodedAPS;  ///< in place of a drawn one
    // Parts of an element that depends on the player's, in a built robot.
    eRpsElementCond m_rpsCondition = eRpsElementCond::NONE;
    int m_noOfElemetalPart = 0;
    eRobotCategory m_partCatagory = eRobotCategory::NONE;
  };

  /// Throws when nobody fights there. `index` is the fight's place in the challenge.
  ChFight(const std::string& table, const TableLine& line, int index);

  /// "Fight 3"
  std::string GetFtName() const;
  /// The objectives are nothing but to win, three times: there the daily challenge sets the task.
  bool IsDaily() const;

  std::string m_Key;
  int m_index = 0;
  int m_EngConsumed = 1;  ///< energy
  std::string m_Arena;    ///< its name, "Random", or "Tier2" for one of that line in challenges/CH_Arena.txt
  std::string m_Difficulty;
  std::string m_CDmgFileName = "no";  ///< the table of critical hits; "no": there are none
  int m_FtReward = 0;                 ///< coins
  eTappableBuff m_Boost = eTappableBuff::INVALID;
  std::vector<ModifierData> m_Modifiers;
  std::vector<RewardData> m_Rewards;
  bool isPainted = false;  ///< else the opponent is in his own colours
  PaintData m_PaintData;
  OppoData m_OppoData;
  // Factors of the damage that each side takes, for a player who has lost here often; see ch_difficulty.h.
  float m_EaseoutDifficultyAI = 1;
  float m_EaseoutDifficultyPL = 1;
};
