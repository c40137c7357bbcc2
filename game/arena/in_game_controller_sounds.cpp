// Which music, sounds and voices a fight has.
#include "game/arena/crowd/crowd_manager.h"
#include "game/arena/crowd/crowd_sfx_manager.h"
#include "game/arena/in_game_controller.h"
#include "game/arena/ingame_music_controller.h"
#include "game/assets/asset_bundles.h"
#include "game/robots/built_robots.h"
#include "game/robots/model/animate_parts.h"
#include "game/robots/robot_info.h"
#include "game/sound/sav_wav.h"
#include "game/sound/sound_manager.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/game_debug.h"
#include "game/state/globals.h"
#include "game/state/globals_robots.h"
#include "game/state/labels/globals_text.h"

using enum ePlayerType;

namespace {

/// The sounds of a fight that belong to one side.
struct Slots {
  SoundEffect leftHand, rightHand, leftFoot, rightFoot;
  SoundEffect buff, ability, taunt;
  std::array<SoundEffect, 4> moves;  // three special moves and the finisher
  const char* commonMoves;           // their clips for robots without sounds of their own
};
const Slots& SlotsOf(ePlayerType side) {
  using enum SoundEffect;
  static constexpr Slots kSlots[] = {
      {Player_Left_Hand_Movement,
       Player_Right_Hand_Movement,
       Player_Walk_left_foot,
       Player_Walk_right_foot,
       Player_Buff_sfx,
       Player_ability_sfx,
       Player_Taunt_Sfx,
       {Player_Special_Attack1, Player_Special_Attack2, Player_Special_Attack3, Player_RipOff},
       "sound/sfx/hlx_sfx_player"},
      {Opponent_Left_Hand_Movement,
       Opponent_Right_Hand_Movement,
       Opponent_Walk_left_foot,
       Opponent_Walk_right_foot,
       Opponent_Buff_sfx,
       Opponent_ability_sfx,
       Opponent_Taunt_Sfx,
       {Opponent_Special_Attack1, Opponent_Special_Attack2, Opponent_Special_Attack3, Opponent_RipOff},
       "sound/sfx/hlx_sfx_opponent"}};
  return kSlots[static_cast<size_t>(side)];
}

const std::string kVoices = "sound/vo/kdm_vo_";

/// What the robot's own sounds begin with.
std::string OwnSounds(const std::string& robot) { return "robots_ab/" + robot + "/sound/sfx/hlx_sfx_" + robot; }

std::string WithoutBlanks(std::string name) {
  std::erase(name, ' ');
  return Globals::ToLower(name);
}

}  // namespace

// ---- Music and the audience ----

void InGameController::PlayMusic(eIngameMusicType type) {
  if (MusicControlHandle) MusicControlHandle->Play(type);
}

void InGameController::Silence() {
  if (MusicControlHandle) MusicControlHandle->StopImmediately();
  if (SoundMangerHandle) SoundMangerHandle->StopAll();
  if (CrowdSFXManagerHandle) CrowdSFXManagerHandle->Stop(CrowdSoundEffect::Crowd_Intro);
}

void InGameController::SetFeelings(CrowdState friends, CrowdState rivals) {
  if (!m_audience) m_audience = FindComponent<CrowdManager>();
  if (!m_audience) return;
  m_audience->SetState(CrowdSupportedTeams::cst_Team1, friends);
  m_audience->SetState(CrowdSupportedTeams::cst_Team2, rivals);
}

// ---- The robots' own sounds ----

void InGameController::LoadRobotSpecificSFX(const std::string& player_robot, const std::string& opponent_robot) {
  if (!SoundMangerHandle) SoundMangerHandle = SoundManager::Find();
  if (!SoundMangerHandle) return;
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  if (Globals::playerRobot) LoadSoundsOf(USER_ROBOT, player_robot, *Globals::playerRobot, fight.m_PlayerBuff);
  if (Globals::opponentRobot)
    LoadSoundsOf(OPPONENT_ROBOT, opponent_robot, *Globals::opponentRobot, fight.m_OpponentBuff);
}

void InGameController::LoadSoundsOf(ePlayerType side, const std::string& robot, const RobotInfo& info,
                                    eTappableBuff buff) {
  SoundManager& sounds = *SoundMangerHandle;
  const Slots& slots = SlotsOf(side);
  const std::string own = OwnSounds(robot);
  const bool movesInItsOwnWay = AssetBundles::LoadResource<Sound>(own + "_movement_left") != nullptr;
  const std::string movements = movesInItsOwnWay ? own : "sound/sfx/hlx_sfx_common";
  sounds.LoadSFX(slots.leftHand, movements + "_movement_left");
  sounds.LoadSFX(slots.rightHand, movements + "_movement_right");
  sounds.LoadSFX(slots.leftFoot, movements + "_walk_left");
  sounds.LoadSFX(slots.rightFoot, movements + "_walk_right");
  LoadBuffSFX(slots.buff, buff);
  LoadAbilitySFX(slots.ability, info.m_eRobotAbility);
  // In fights of teams the robot before it may have had its own.
  const std::string moves = Globals::isHasUniqueMovesSound(robot) ? own : slots.commonMoves;
  constexpr std::array kMoves = {"_sp1", "_sp2", "_sp3", "_ripoff"};
  for (size_t i = 0; i < kMoves.size(); ++i) sounds.LoadSFX(slots.moves[i], moves + kMoves[i]);
  // Only robots of the lowest league taunt aloud.
  if (info.MyTier() == 0) {
    sounds.LoadSFX(slots.taunt, own + "_ingame_taunt");
  } else {
    sounds.Release(slots.taunt);
  }
}

void InGameController::LoadBuffSFX(SoundEffect slot, eTappableBuff buff) {
  if (!SoundMangerHandle) return;
  constexpr std::array kBuffs = {"health", "battle_guage", "double_damage", "shield"};
  const auto place = static_cast<size_t>(buff);
  if (buff == eTappableBuff::INVALID) SoundMangerHandle->Release(slot);
  if (place < kBuffs.size()) SoundMangerHandle->LoadSFX(slot, std::string("sound/sfx/hlx_sfx_buff_") + kBuffs[place]);
}

void InGameController::LoadAbilitySFX(SoundEffect slot, eRobotAbility ability) {
  static const std::map<eRobotAbility, const char*> kAbilities = {{eRobotAbility::EchoStrike, "ability_echostrike_sfx"},
                                                                  {eRobotAbility::ThrowBack, "thorn_damage"},
                                                                  {eRobotAbility::Combust, "thorn_damage"},
                                                                  {eRobotAbility::RoyalShockWave, "stun"},
                                                                  {eRobotAbility::VenomousClaw, "venomous_claw"}};
  const auto found = kAbilities.find(ability);
  if (found != kAbilities.end()) {
    SoundMangerHandle->LoadSFX(slot, std::string("sound/sfx/ability/") + found->second);
  }
}

// ---- Intros and victories ----

void InGameController::LoadnPlayRobotThemeAndVO(ePlayerType side, const RobotInfo& info, Object* robot) {
  if (!SoundMangerHandle) return;
  Object* sound = PlaySoundOfMove(SoundEffect::Robot_Intro_sfx, info, eCustomRobotAnimTypes::INTRO, "_intro");
  if (auto* armour = robot ? robot->Get<AnimateParts>() : nullptr; armour && sound) {
    armour->introSFXgo = sound->Get<AudioSource>();
  }
  if (side == OPPONENT_ROBOT) {
    PlayOpponentsName(info);
  } else if (info.CustomRobotData) {
    StartRoutine(PlayIntroCustomizedRobot(info.CustomRobotData->m_custom_robot_slot));
  } else {
    SoundMangerHandle->PlaySound(SoundEffect::Robot_Intro_VO, kVoices + WithoutBlanks(info.RobotName()));
  }
  if (CrowdSFXManagerHandle) CrowdSFXManagerHandle->PlaySound(CrowdSoundEffect::Crowd_Intro);
  const bool isPlayer = side == USER_ROBOT;
  SetFeelings(isPlayer ? CrowdState::cs_Cheering : CrowdState::cs_Idle,
              isPlayer ? CrowdState::cs_Idle : CrowdState::cs_Cheering);
}

/// Built robots borrow the sound from the robot whose move they have.
Object* InGameController::PlaySoundOfMove(SoundEffect slot, const RobotInfo& info, eCustomRobotAnimTypes move,
                                          const char* ending) {
  return SoundMangerHandle->PlaySound(slot, OwnSounds(Globals::OwnerOfMove(info, move)) + ending);
}

/// In the career all of a boss's robots are announced by the boss's own name.
void InGameController::PlayOpponentsName(const RobotInfo& info) {
  std::string name = WithoutBlanks(Globals::GivenNameOf(info));
  if (FightAnalysisData::Instance().m_eFightModePlayed == eGameModes::TOURNAMENT) {
    for (const char* family : {"hanzo", "lothar", "vantorprime", "kordath"}) {
      if (name.find(family) == std::string::npos) continue;
      name = family;
      break;
    }
  }
  QV::Debug::Debug::Log("######   Intro robot_name :" + name);
  if (!SoundMangerHandle->PlaySound(SoundEffect::Robot_Intro_VO, kVoices + name)) {
    SoundMangerHandle->PlaySound(SoundEffect::Robot_Intro_VO, kVoices + "challenger");
  }
}

/// The player has recorded it.
Routine InGameController::PlayIntroCustomizedRobot(int slot) {
  const std::string name = fmt::format("Robot_IntroVO_{}", slot);
  const std::shared_ptr<Sound> voice = SavWav::Load(name);
  co_await NextFrame();
  if (!voice || !SoundMangerHandle) co_return;
  voice->name = name;
  SoundMangerHandle->PlaySound(SoundEffect::Robot_Intro_VO, voice);
}

void InGameController::LoadnPlayRobotWinVO(ePlayerType winner) {
  const bool isPlayer = winner == USER_ROBOT;
  SetFeelings(isPlayer ? CrowdState::cs_HyperCheering : CrowdState::cs_Disappointed,
              isPlayer ? CrowdState::cs_Disappointed : CrowdState::cs_HyperCheering);
  const auto& robot = winner == OPPONENT_ROBOT ? Globals::opponentRobot : Globals::playerRobot;
  if (robot && SoundMangerHandle)
    PlaySoundOfMove(SoundEffect::Robot_Win_sfx, *robot, eCustomRobotAnimTypes::WIN, "_win");
}
