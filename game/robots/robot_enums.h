#pragma once
#include "engine/core/enum_names.h"

// Enumerations of the robot tables that few others need; those that the whole game shares are in
// game/state/game_enums.h.

NAMED_ENUM(eRegion, US, NONE)
NAMED_ENUM(eVictory, PELLOR, NONE)
/// How far a robot's arms reach.
NAMED_ENUM(RobotHitReachType, Short, Medium, Long)
/// How the opponent fights: aggressively, defensively, or one more than the other.
NAMED_ENUM(eRobotBehavior, AGG, DEF, AGGDEF, DEFAGG)
/// Whose side a robot of a team is on.
NAMED_ENUM(RobotType, NONE = -1, PLAYER, OPPONENT)
/// The part that an opponent plays in a team. Several together make a mask.
NAMED_ENUM(AI_Type, NONE = 0, TANK = 2, DPS = 4, NIGHT_WATCHMAN = 8, NORMAL = 16)
NAMED_ENUM(eLegendRobotPurchaseType, GAME_CURRENCY, IAP)
/// What the ability `Invincible` is made of; each comes with a league.
NAMED_ENUM(eExclusiveRobotAbility, NONE, LAST_STAND, SECOND_WIND, ENCORE)
/// PENDING while an upgrade is being delivered.
NAMED_ENUM(eDeliveryStatus, DELIVERED, PENDING)

/// How far a stock robot's upgrades have come.
NAMED_ENUM(eRobotStage, STAGE_0, STAGE_1, STAGE_2, STAGE_3, STAGE_4, STAGE_5, STAGE_6, STAGE_7)

// ---- Paint ----

/// A set of three colours. DEFAULT_COLOR is no set, but the robot's own colours.
NAMED_ENUM(COLOR_PACK_ID, DEFAULT_COLOR = -1, COMMON_COLOR_PACK_1, COMMON_COLOR_PACK_2, COMMON_COLOR_PACK_3,
           COMMON_COLOR_PACK_4, COMMON_COLOR_PACK_5, COMMON_COLOR_PACK_6, COMMON_COLOR_PACK_7, COMMON_COLOR_PACK_8,
           COMMON_COLOR_PACK_9, COMMON_COLOR_PACK_10, COMMON_COLOR_PACK_11, COMMON_COLOR_PACK_12, COMMON_COLOR_PACK_13,
           COMMON_COLOR_PACK_14, COMMON_COLOR_PACK_15, PREMIUM_COLOR_PACK_1 = 100, PREMIUM_COLOR_PACK_2,
           PREMIUM_COLOR_PACK_3, PREMIUM_COLOR_PACK_4, PREMIUM_COLOR_PACK_5, PREMIUM_COLOR_PACK_6, PREMIUM_COLOR_PACK_7,
           PREMIUM_COLOR_PACK_8, PREMIUM_COLOR_PACK_9, PREMIUM_COLOR_PACK_10, PREMIUM_COLOR_PACK_11,
           PREMIUM_COLOR_PACK_12, PREMIUM_COLOR_PACK_13, PREMIUM_COLOR_PACK_14, PREMIUM_COLOR_PACK_15,
           PREMIUM_COLOR_PACK_16, PREMIUM_COLOR_PACK_17, PREMIUM_COLOR_PACK_18, PREMIUM_COLOR_PACK_19,
           PREMIUM_COLOR_PACK_20, PREMIUM_COLOR_PACK_21, PREMIUM_COLOR_PACK_22, PREMIUM_COLOR_PACK_23,
           PREMIUM_COLOR_PACK_24, PREMIUM_COLOR_PACK_25, PREMIUM_COLOR_PACK_26, PREMIUM_COLOR_PACK_27,
           PREMIUM_COLOR_PACK_28, PREMIUM_COLOR_PACK_29, PREMIUM_COLOR_PACK_30)
/// The finish of the paint.
NAMED_ENUM(eTextureType, METALLIC, GLOSSY, MATTE, NO_PAINT, MAX)
/// A robot's materials: the plain one, and those of meshes with "_1" and "_2" in their names.
NAMED_ENUM(eMaterialIndex, U0, U1, U2)
/// What a texture is for: the look of the paint, or decals and damage upon it.
NAMED_ENUM(eRobotMaterialType, SKIN, DAMAGE)
