#include "game/gallery/gallery_result.h"

#include "engine/core/log.h"
#include "game/career/career_result.h"
#include "game/career/chosen_fight.h"
#include "game/career/report_stats.h"
#include "game/career/reward_stats.h"
#include "game/career/tournament.h"
#include "game/menu/screen_names.h"
#include "game/robots/robots_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"

static const RegisterComponent<GalleryResult> s_class;

void GalleryResult::Describe(Members& m) { m("mode", mode)("isWon", isWon); }

void GalleryResult::EndFight(bool isWon) {
  using enum ePlayerType;
  FightAnalysisData& fight = FightAnalysisData::Instance();
  fight.m_ePlayerWon = isWon ? USER_ROBOT : OPPONENT_ROBOT;
  fight.m_iFightTime = 34;
  fight.SetHealthStatus(USER_ROBOT, isWon ? 62 : 0, isWon ? 0 : 31, 100);
  for (int blow = 0; blow < 24; ++blow) {
    fight.HitEvent(USER_ROBOT, blow % 3 > 0, true, false);
    fight.HitEvent(OPPONENT_ROBOT, blow % 2 > 0, true, false);
  }
  fight.SuccessfulMaxCombosPerformed(USER_ROBOT, 5);
  fight.SuccessfulMaxCombosPerformed(OPPONENT_ROBOT, 3);
  if (isWon) fight.SuccessfulSpecialMovesPerformed(USER_ROBOT, CharacterState::SpecialMove1, 50);
  RewardStats::Instance().TakeFight(isWon);
  ReportStats::Instance().TakeFight();
  CareerResult::Instance().FightEnded();
  Globals::m_bPlayAnimation = true;
  Globals::LastScreenInfo::m_CurrentScreen = ScreenNames::REWARD;
}

void GalleryResult::Start() {
  CRobotsInfo::Instance().LoadNow();
  ChosenFight::SetSelectedMode(mode);
  ChosenFight::SetSelectedTier(Tournament::Instance().CurrentProgressedTier());
  if (!ChosenFight::Prepare()) return LogError("the player has no robot: tools/make_player writes a save with one");
  EndFight(isWon);
  ChangeScene(eLoadingType::LOADING3, "Menu3Dscene");
}
