/*
 * Invents the outcome of a fight. ChooseFight makes a fight of the wanted mode ready; EndFight
 * writes figures into the shared FightAnalysisData, lets rewards and reports take the fight,
 * settles the mode and notes the screen to show next. EndFight works on whichever FightMode is
 * current, so a fight must have been chosen before: Start does so itself, and GalleryEvent begins
 * its own.
 */
#include "game/gallery/gallery_result.h"

#include "engine/core/log.h"
#include "game/arena/fight_mode.h"
#include "game/career/chosen_fight.h"
#include "game/career/report_stats.h"
#include "game/career/reward_stats.h"
#include "game/career/tournament.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/challenge_fight.h"
#include "game/challenges/challenges_info.h"
#include "game/gallery/gallery_ladder.h"
#include "game/robots/robots_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"
#include "game/tagteam/tag_fight.h"
#include "game/tagteam/tag_progression_controller.h"

static const RegisterComponent<GalleryResult> s_class;

/// As if the arena were on its way, and had left its marks.
static bool PrepareLadder(int fight) {
  if (!GalleryLadder::PrepareFight(fight)) return false;
  TagFight::Begin();
  float share = 0.3f;
  // Gives each robot a different state of wear: 30 % of its full health for the first, 38 % for
  // the second, 46 % for the third.
  for (RosterRobot& robot : TagProgressionController::Instance().m_lstRosterRobots) {
    robot.health = robot.FullHealth() * share;
    share += 0.08f;
  }
  return true;
}

/// The next one of the first challenge that isn't done, or its first one.
static bool PrepareChallenge() {
  ChStaticData::m_CHCatSelected = 0;
  const ChCategory* zone = ChStaticData::GetSelectedCat();
  if (!zone || zone->GetAllChallenges().empty()) return false;
  const auto& challenges = zone->GetAllChallenges();
  // With all challenges done, find_if gives end(), which must not be dereferenced; the first
  // challenge is then played again.
  const auto next =
      std::ranges::find_if(challenges, [](const auto& each) { return !ChPrefs::IsChComplete(each->m_Key); });
  const std::string& key = (next == challenges.end() ? challenges.front() : *next)->m_Key;
  ChStaticData::m_CHSelectedChKey = key;
  // A negative index becomes 0, the first fight.
  ChStaticData::m_CHFtSelected = std::max(ChPrefs::FightIndexNeedToWin(key), 0);
  FightAnalysisData::Instance().ResetAnalysisData();
  // Set after the reset, so that the mode stands whatever the reset clears.
  FightAnalysisData::Instance().m_eFightModePlayed = eGameModes::CHALLENGE;
  return ChallengeFight::InitFightInfo();
}

void GalleryResult::Describe(Members& m) { m("mode", mode)("isWon", isWon)("fight", fight); }

void GalleryResult::EndFight(bool isWon) {
  using enum ePlayerType;
  FightAnalysisData& fight = FightAnalysisData::Instance();
  fight.m_ePlayerWon = isWon ? USER_ROBOT : OPPONENT_ROBOT;
  fight.m_iFightTime = 34;
  // One side always ends at 0: a win gives 62 against 0, a loss 0 against 31.
  fight.SetHealthStatus(USER_ROBOT, isWon ? 62 : 0, isWon ? 0 : 31, 100);
  // The remainders spread the hits evenly over 24 blows each: the flag is true for 16 of the
  // user's and for 12 of the opponent's.
  for (int blow = 0; blow < 24; ++blow) {
    fight.HitEvent(USER_ROBOT, blow % 3 > 0, true, false);
    fight.HitEvent(OPPONENT_ROBOT, blow % 2 > 0, true, false);
  }
  fight.SuccessfulMaxCombosPerformed(USER_ROBOT, 5);
  fight.SuccessfulMaxCombosPerformed(OPPONENT_ROBOT, 3);
  const auto changes = FightMode::Current().Changes().modifiers;
  const bool areSpecialsForbidden =
      std::ranges::any_of(changes, [](const auto& change) { return change.first == Ch_FtMod_Const::FM_PL_SP_DIS; });
  // A special move is noted only for a win, and only if the current mode's modifiers don't contain
  // FM_PL_SP_DIS.
  if (isWon && !areSpecialsForbidden) {
    fight.SuccessfulSpecialMovesPerformed(USER_ROBOT, CharacterState::SpecialMove1, 50);
  }
  // The figures above have to be complete by now: rewards and reports take the fight from here on,
  // and the screen is asked for only after the mode is settled.
  RewardStats::Instance().TakeFight(isWon);
  ReportStats::Instance().TakeFight();
  FightMode::Current().Settle();
  Globals::m_bPlayAnimation = ChStaticData::m_bPlayAnimation = true;
  const WayOut way = FightMode::Current().ResultScreen();
  Globals::LastScreenInfo::m_CurrentScreen = way.screen;
  // A way out without a controller leaves the one noted before in place.
  if (way.controller) Globals::LastScreenInfo::m_Contoller = *way.controller;
}

// The number of the fight counts only in TAG_MODE; the other modes pass over it. Any mode but
// CHALLENGE and TAG_MODE is left to ChosenFight.
bool GalleryResult::ChooseFight(eGameModes mode, int fight) {
  CRobotsInfo::Instance().LoadNow();
  ChosenFight::SetSelectedMode(mode);
  ChosenFight::SetSelectedTier(Tournament::Instance().CurrentProgressedTier());
  return mode == eGameModes::CHALLENGE  ? PrepareChallenge()
         : mode == eGameModes::TAG_MODE ? PrepareLadder(fight)
                                        : ChosenFight::Prepare();
}

void GalleryResult::Start() {
  if (!ChooseFight(mode, fight)) {
    return LogError("the player has no robot: tools/make_player writes a save with one");
  }
  EndFight(isWon);
  ChangeScene(eLoadingType::LOADING3, "Menu3Dscene");
}
