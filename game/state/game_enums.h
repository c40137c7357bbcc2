#pragma once
#include "engine/core/enum_names.h"

// The enumerations that many parts of the game share. Saves and servers keep their numbers, tables and events their
// names: neither may change. `MAX` and the like are no values but counts.

// ---- Robots and their parts ----

NAMED_ENUM(eElement, NONE = -1, FIRE, DARKMATTER, ELECTRIC, ICE, MAX)
/// Elements stand in a circle, in which each beats the next one. So many steps on from this one.
constexpr eElement ElementAfter(eElement element, int steps) {
  constexpr int kCount = static_cast<int>(eElement::MAX);
  return static_cast<eElement>((static_cast<int>(element) + steps + kCount) % kCount);
}
NAMED_ENUM(eLeague, NONE = -1, BRONZE, SILVER, GOLD, PLATINUM, ELEMENTAL, MAX)
/// Steps within a league.
NAMED_ENUM(eUpgradeStage, Base, Stage1, Stage2, Stage3, Stage4, Stage5, Stage6, Stage7, MAX_STAGE)
inline constexpr int kLastStage = static_cast<int>(eUpgradeStage::Stage7);
NAMED_ENUM(eBodyPartType, HEAD, TORSO, R_HANDS, L_HANDS, R_LEGS, L_LEGS, MAX)
NAMED_ENUM(eRobotCategory, NONE = -1, CAT_1, CAT_2, CAT_3, CAT_4)
NAMED_ENUM(eRobotAbility, None = -1, CorrosiveFists, PowerDrain, ShowStopper, SteelBulwark, Reconstruction,
           SwiftStrikes, Custom_Increased_HP, Custom_Increased_Damage, Custom_Increased_SP_Damage, Invincible,
           ShatterShock, SystemScramble, SpectralBurn, EchoStrike, AtomicCollapse, SacredRage, ArmorRip, ThrowBack,
           Combust, RoyalShockWave, VenomousClaw, MaxAbilities)
/// The highest special move that a robot can do.
NAMED_ENUM(eSP_LEVEL, LEVEL_1, LEVEL_2, LEVEL_3)
/// The moves that the player chooses for a built robot.
NAMED_ENUM(eCustomRobotAnimTypes, INTRO, SPECIAL_MOVE_1, SPECIAL_MOVE_2, SPECIAL_MOVE_3, RIPOFF, HEAVY_MOVE_1,
           HEAVY_MOVE_2, HEAVY_MOVE_3, HEAVY_MOVE_4, HEAVY_MOVE_5, WIN, MAX)
NAMED_ENUM(eDamageLevel, Level_0, Level_1, Level_2, Level_3)
/// How a robot came that the player already had.
NAMED_ENUM(eRobotPurchaseType, NONE = -1, GOLD, IAP)

// ---- Fights ----

NAMED_ENUM(eGameModes, NONE, FREESPARRING, TOURNAMENT, LADDER, CHALLENGE, DAILYBATTLE, FBFIGHT, SURPRISE_MATCH,
           TAG_MODE, LIVE_EVENTS, PVP)
/// The tiers of the career.
NAMED_ENUM(eTier, UW1, UW2, HLX1, HLX2, HLX3, MULTIPLAYER_LOCAL)
NAMED_ENUM(ePlayerType, NONE = -1, USER_ROBOT, OPPONENT_ROBOT)
/// What a robot in the ring is doing.
NAMED_ENUM(CharacterState, None, Stance, Forward, LeftForwardFar, RightForwardFar, Backward, DashForward, DashBackward,
           DodgeLeft, DodgeRight, ForwardBlock, BackwardBlock, GetUp, FallDown, Corpse, WeakStance, GetIn, GetOutChest,
           GetOutBack, GetOut, LeftPunch, RightPunch, LeftUppercut, RightHook, LowerLeftHook, RightLowercut,
           DoubleUppercut, AggressiveRightPunch, PowerfulRightHook, PowerfulTurbo, UpperBlock, LeftPunchBlockReaction,
           RightPunchBlockReaction, LeftUppercutBlockReaction, RightHookBlockReaction, LowerLeftHookBlockReaction,
           RightLowercutBlockReaction, DoubleUppercutBlockReaction, AggressiveRightPunchBlockReaction,
           PowerfulRightHookBlockReaction, LeftPunchReaction, RightPunchReaction, LeftUppercutReaction,
           RightHookReaction, LowerLeftHookReaction, RightLowercutReaction, DoubleUppercutReaction,
           AggressiveRightPunchReaction, PowerfulRightHookReaction, PowerfulTurboReaction, Knockdown, InfightTaunt,
           Intro, Win, SpecialMove1, SpecialMove1Fail, SpecialMove2, SpecialMove2Fail, SpecialMove3, SpecialMove3Fail,
           RipOff, RipOffFail, SpecialMove1Reaction, SpecialMove1BlockReaction, SpecialMove2Reaction,
           SpecialMove2BlockReaction, SpecialMove3Reaction, SpecialMove3BlockReaction, RipOffReaction, Last)
/// How hard the opponent's rip-off is to escape.
NAMED_ENUM(eRipOffLevel, VeryLow, Low, Medium, High, VeryHigh)
NAMED_ENUM(eFreeSparringDifficulty, EASY, MEDIUM, HARD, PRACTICE)
NAMED_ENUM(eTagReplaybilityDifficulty, NONE = -1, EASY, MEDIUM, HARD)
NAMED_ENUM(ePvPDifficulty, EASY, MEDIUM, HARD, INSANE)
/// Boosts that are tapped in the fight.
NAMED_ENUM(eTappableBuff, INVALID = -1, FULL_HEALTH, FULL_BATTLEGUAGE, DOUBLE_DAMAGE, FULL_DEFENSE, MAX)
/// Buffs of the tinker, which last for some fights.
NAMED_ENUM(eBuff, INVALID = -1, DAMAGE_PLUSPLUS, DAMAGE_PLUS, DEFENSE_PLUSPLUS, DEFENSE_PLUS, COINS_PLUSPLUS,
           COINS_PLUS, REPAIR_PLUSPLUS, REPAIR_PLUS, BOOST_PLUSPLUS, BOOST_PLUS)
NAMED_ENUM(ePotion, NONE = -1, POTION_DAMAGE, POTION_HEALTH, POTION_SP, POTION_SUPER, MAX)
NAMED_ENUM(eMods, NONE = -1, INCREASE_LP_DMG, REDUCE_OPP_HEALTH, FINAL_BREATH, CRIT_DMG_TO_HEALTH, INCREASE_LP_HP_DMG,
           PERFECT_BLOCK, MAX)
NAMED_ENUM(ePotency, POTENCY_1, POTENCY_2, POTENCY_3)
/// Where the buttons of the fight are.
NAMED_ENUM(eButtonConfig, CONFIG_1, CONFIG_2, CONFIG_3, CONFIG_4, CONFIG_5, CONFIG_6)

// ---- Screens ----

/// The picture during a change of scene.
NAMED_ENUM(eLoadingType, NONE = -1, LOADING1, LOADING2, LOADING3, LOADING4, LOADING5, LOADING6, LOADING7, LOADING8,
           LOADING9, LOADING10, LOADING11, LOADING12)
/// The tabs of the store.
NAMED_ENUM(eInAppScreen, robot_pack_selector, cash_selector, coin_selector, boost_pack_selector, battery_selector,
           free_coins_cash_selector, starterpack_selector)
/// The controller that a way back leads to; `Globals::GetGameControllers` gives the one that is registered.
NAMED_ENUM(eController, MENU_CONTROLLER, INAPP_CONTROLLER, PROFILE_CONTROLLER, MULTIPLAYER_CONTROLLER, BYOR_CONTROLLER,
           TAG_CONTROLLER, LIVE_ENVENT_CONTROLLER, PVP_CONTROLLER)
NAMED_ENUM(eGameControllers, MainController, LiveEventsController, InAppController, ProfileScreenController,
           TagController, PVPController)
/// How far the first tutorial has come.
NAMED_ENUM(eTutorialStates, NONE = -1, TITLE_GAME_INTRODUCTION, PARTSEL_INTRODUCTION, PARTSEL_GET_STARTED,
           PARTSEL_SELECT_HEAD, PARTSEL_APPLY_ONE_OF_HEAD, PARTSEL_SELECT_TORSO, PARTSEL_APPLY_ONE_OF_TORSO,
           PARTSEL_CUSTOMIZATION_COMPLETE, MODESEL_FORCE_INTRO, PARTSEL_PERSONALIZE_ROBOT, MODESEL_TOURNAMENT_INTRO,
           MODESEL_TOURNAMENTINTRO_COMPLETE, UPGRADE_INTRO, UPGRADE_RANK_INFO, UPGRADE_CRITICAL,
           UPGRADE_CRITICAL_FREE_CASH, UPGRADE_SKIP_WAIT_TIME, UPGRADE_SPECIAL_MOVE_INFO, UPGRADE_MAP_PROGRESSION,
           UPGRADE_FTUE_END, MODESEL_ALLMODES_UNLOCK, NEWOWN_CREATE_ROBOT, NEWOWN_FIRST_FIGHT, NEWOWN_EDIT_ROBOT,
           NEWOWN_PERSONALIZE_NAV, NEWOWN_NAVIGATE_MAP, NEWOWN_UPGRADE_ROBOT, NEWOWN_INFO_INTRO, NEWOWN_INFO_END,
           NEWOWN_FIRST_CHAMP_FIGHT)
/// The hints of the tutorial fight.
NAMED_ENUM(eTutorialNotification, TN_1, TN_2, TN_3, TN_4, TN_5, TN_6, TN_7, TN_8, TN_9, TN_10, TN_11, TN_MAX)

// ---- Player and rewards ----

/// Players by the money they have spent.
NAMED_ENUM(eUserType, NPU, MINNOW, DOLPHIN, WHALE, MAX)
/// Players by their country; ROW is the rest of the world.
NAMED_ENUM(eMarketTier, TIER_1, TIER_2, TIER_3, ROW)
NAMED_ENUM(eRewardType, Legend, Parts, Boost, Currency, Energycore, Modules, Moves, Shards, PvPEnergycore, Steel, Mod,
           Core, Box, Byor)
/// The currencies of the price list; `Time` is energy in some items.
NAMED_ENUM(CurrencyPricingTool, Coins, Cash, Time)
NAMED_ENUM(eAchievement, Achievement0, Achievement1, Achievement2, Achievement3, Achievement4, Achievement5,
           Achievement6, Achievement7, Achievement8, Achievement9, Achievement10, Achievement11, Achievement12,
           Achievement13, Achievement14, Achievement15, Achievement16, Achievement17, Achievement18, Achievement19,
           Achievement20, Achievement21, Achievement22, Achievement23, Achievement24, Achievement25, Achievement26,
           Achievement27, Achievement28, Achievement29, Achievement30, Achievement31, Achievement32, Achievement33,
           Achievement34, Achievement35, Achievement36, Achievement37, Achievement38, Achievement39, Achievement40,
           Achievement41, Achievement42, Achievement43, Achievement44, Achievement45, Achievement46, Achievement47,
           Achievement48, Achievement49, Achievement50, Achievement51, Achievement52, Achievement53, Achievement54,
           Achievement55, Achievement56, Achievement57, Achievement58, Achievement59, Achievement60, Achievement61,
           Achievement62, Achievement63, Achievement64, Achievement65, Achievement66, Achievement67, Achievement68,
           Achievement69, Achievement70, Achievement71, Achievement72, Achievement73, Achievement74, Achievement75,
           Achievement76, Achievement77, Achievement78, Achievement79, Achievement80, Achievement81, Achievement82,
           Achievement83, Achievement84, Achievement85, Achievement86, Achievement87, Achievement88, Achievement89,
           Achievement90, NoOfAchievement)
