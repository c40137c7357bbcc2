#pragma once
#include <array>

#include "engine/core/enum_names.h"

/// The game's sound effects. Events of clips and tables name them by these words, so the spelling stays as it is.
/// Those of robots, buffs and abilities (Player_..., Opponent_..., Robot_...) get the clips of each fight.
NAMED_ENUM(SoundEffect, NoSound = -1, Player_Walk_left_foot, Player_Walk_right_foot, Opponent_Walk_left_foot,
           Opponent_Walk_right_foot, Tiny_Attack, Small_Attack, Medium_Attack, Heavy_Attack, Super_Heavy_Attack,
           Extreme_Attack, Slice_Attack, Block, Charge, Fall_Impact_Dirt_Surface, Fall_Impact_Metal, Fall_Imapact_Chain,
           Player_Left_Hand_Movement, Player_Right_Hand_Movement, Opponent_Left_Hand_Movement,
           Opponent_Right_Hand_Movement, RipOff_One_shot, RipOff_Short_Circuit, Dash_Fwd_Bwd_Force, Move_Fwd_Bwd,
           Upgrade_Chip, Upgrade_Parts, Activate_Robot, Win_Statistics_Panel, Win_Statistics_Panel_Negative,
           Battery_Charge, Battery_Discharge, Coins_Reduced, Cash_Reduced, Pulse, Button_Tap, Button_Tap_Positive,
           Button_Tap_Negative, Achievement_unlocked, Pop_up, Menu_Scroll, Robot_Intro_VO, Robot_Win_VO,
           Robot_Intro_sfx, Robot_Win_sfx, Short_Transition, Long_Transition, Short_Bang, Long_Bang, Countdown_1,
           Countdown_2, Countdown_3, Countdown_Fight, Maximum_Damage_VO, Maximum_Defense_VO, Minimum_Damage_VO,
           Minimum_Defense_VO, Upgrade_Part_Selection, Tournament_Intro, Robot_Taunt, Sweep, Mode_Selection_Transition,
           Fight_button, SP_Move_Activate, SP_Move_Start, SP_Move_Missed, SP2_Move_Activate, SP3_Move_Activate,
           Button_Tap_Slider, Camera_Click, You_Win_VO, You_Lose_VO, Timeout, Dream_fight_transition, Buff_Button_Tap,
           Player_Buff_sfx, Opponent_Buff_sfx, Card_Flip_sfx, Menu_Transition, Right_Card_Pick, Wrong_Card_Pick,
           Robot_Upgrade_sfx, Player_Taunt_Sfx, Opponent_Taunt_Sfx, BYOR_part_selection, BYOR_owned_part_selection,
           BYOR_Robot_created, BYOR_Counter, BYOR_Daily_Reward_Appear, BYOR_Daily_Reward_Disappear,
           BYOR_Daily_Reward_Transition, BYOR_Fight_Reward_Appear, BYOR_Fight_Reward_Glow, BYOR_Fight_Coin_Transition,
           BYOR_Fight_Robot_Stats, BYOR_Slam_Effect, BYOR_VS_sfx, Get_In_sfx, INCREASE_LP_DMG, REDUCE_OPP_HEALTH,
           FINAL_BREATH, CRIT_DMG_TO_HEALTH, INCREASE_LP_HP_DMG, PERFECT_BLOCK, ZeroG_Fire_sfx, ZeroG_Rocket_sfx,
           ZeroG_Blast_sfx, Player_Special_Attack1, Player_Special_Attack2, Player_Special_Attack3, Player_RipOff,
           Opponent_Special_Attack1, Opponent_Special_Attack2, Opponent_Special_Attack3, Opponent_RipOff,
           Player_ability_sfx, Opponent_ability_sfx, chainsfx)

inline constexpr size_t kSoundCount = 117;
/// The name of each one's clip. A scene's settings belong to an effect by it, whatever its letter case.
extern const std::array<const char*, kSoundCount> strSounds;
