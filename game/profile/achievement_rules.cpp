// When the player earns which achievement. Screens all over the game tell what he has just done, and each cause leads
// to the rules that may have come true by it.
#include "game/career/ladder.h"
#include "game/career/tournament.h"
#include "game/fight/boosts/boost_use.h"
#include "game/menu/upper_menu.h"
#include "game/profile/achievement.h"
#include "game/profile/game_center.h"
#include "game/profile/stats_data.h"
#include "game/profile/upper_profile.h"
#include "game/rewards/daraz_parts.h"
#include "game/robots/owned_parts_info.h"
#include "game/state/clock/custom_real_timer.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/fight_details.h"
#include "game/state/globals.h"
#include "game/state/purse/amounts.h"
#include "game/state/purse/user_data.h"

using enum eAchievement;

namespace {

/// What a rule finds earned goes here. The games service hears of it each time, the player only when it is new.
class Grants {
 public:
  void operator()(eAchievement achievement) {
    GameCenter::UnlockAchievement(achievement);
    if (Achievement::Instance().UnlockLocalAchievement(achievement)) m_new.push_back(achievement);
  }
  const std::vector<eAchievement>& New() const { return m_new; }

 private:
  std::vector<eAchievement> m_new;
};
using Rule = void (*)(Grants& grant);

template <eAchievement achievement>
void Always(Grants& grant) {
  grant(achievement);
}

struct Step {
  double from;
  eAchievement achievement;
};
void GrantReached(Grants& grant, double value, std::initializer_list<Step> steps) {
  for (const Step& step : steps) {
    if (value >= step.from) grant(step.achievement);
  }
}

const FightAnalysisData& Fight() { return FightAnalysisData::Instance(); }
bool IsWon() { return Fight().m_ePlayerWon == ePlayerType::USER_ROBOT; }
bool IsLocked(eAchievement achievement) { return !Achievement::Instance().isAchieved(achievement); }
double PlayTime() { return CustomRealTimer::getCustomRealTime(); }  // seconds

// ---- Fights ----

/// One at a time: the highest that is reached and still locked.
void SubmitDefeatOpponentsAchievements(Grants& grant) {
  const int won = StatsData::TotalNoOfFightsWon;
  constexpr std::pair<int, eAchievement> kSteps[] = {
      {1000, Achievement4}, {500, Achievement3}, {100, Achievement2}, {25, Achievement1}};
  for (const auto& [wins, achievement] : kSteps) {
    if (won == wins || (won > wins && IsLocked(achievement))) return grant(achievement);
  }
}

/// The highest first: that one's banner is shown.
void SubmitPlayerFightinRowAchievements(Grants& grant) {
  const int won = StatsData::TotalNoOfSuccessiveFightsWon;
  constexpr std::pair<int, eAchievement> kSteps[] = {
      {50, Achievement31}, {10, Achievement30}, {6, Achievement29}, {3, Achievement28}};
  for (const auto& [wins, achievement] : kSteps) {
    if (won >= wins && IsLocked(achievement)) grant(achievement);
  }
}

void SubmitPlayerFightsWonUsingBuffAchievements(Grants& grant) {
  GrantReached(grant, StatsData::TotalNoOfFightsWonWithBuff, {{25, Achievement22}, {100, Achievement23}});
}
void SubmitPlayerTinkerAchievements(Grants& grant) {
  if (CustomPlayerPref::GetInt(PlayerPrefData::Key_ACHIEVEMENT_TINKERER) == 1) grant(Achievement21);
}
void SubmitPlayerMovesAchievements(Grants& grant) {
  if (IsWon()) grant(Achievement37);
}
void Submit_ThirstForKnowledge(Grants& grant) {
  if (Globals::bIsCmdBtnClickedInPauseMenu) grant(Achievement62);
}
void Submit_SpecialTreatment(Grants& grant) {
  if (Fight().IsSPPerformed(0)) grant(Achievement65);
}
void Submit_Veteran(Grants& grant) { GrantReached(grant, StatsData::TotalNoOfFightsWon, {{4, Achievement69}}); }
void Submit_BoostStrapped(Grants& grant) {
  if (Globals::bIsBoostUsed) grant(Achievement72);
}

// ---- The career ----

void SubmitLadderAchievements(Grants& grant) {
  constexpr std::array kOfTiers = {Achievement5, Achievement6, Achievement7, Achievement8};
  for (size_t tier = 0; tier < kOfTiers.size(); ++tier) {
    if (Ladder::IsLadderCompleted(static_cast<int>(tier))) grant(kOfTiers[tier]);
  }
}
void SubmitPlayerChampionAchievements(Grants& grant) {
  GrantReached(grant, Tournament::Instance().CurrentProgressedTier(),
               {{1, Achievement20}, {2, Achievement19}, {3, Achievement18}, {4, Achievement17}});
}
void Submit_PlayerFirstThreeFightAchievements(Grants& grant) {
  const Tournament& career = Tournament::Instance();
  GrantReached(grant, career.CurrentProgressedTier() > 0 ? 3 : career.PlayerProgressionFightIndex(),
               {{1, Achievement59}, {2, Achievement60}, {3, Achievement61}});
}
void Submit_AnyQuestions(Grants& grant) {
  const bool isLadder = Fight().m_eFightModePlayed == eGameModes::LADDER;
  if (isLadder && IsWon() && Fight().m_iCurrentLadderFightNo >= 5) grant(Achievement68);
}
void Submit_NothingCanHoldYouDown(Grants& grant) {
  if (Tournament::Instance().CurrentProgressedTier() == 4) grant(Achievement76);
}
void SubmitGearfistChampion(Grants& grant) {
  if (Tournament::Instance().IsAllTournamentFightComplete()) grant(Achievement0);
}
void Submit_TheEmperor(Grants& grant) {
  if (Tournament::Instance().IsAllTournamentFightComplete()) grant(Achievement75);
}

// ---- The garage ----

/// Stages that the player has waited for. When he buys one of these, nothing has come yet.
void SubmitDeliveredStages(Grants& grant) {
  int highest = 0, highestOfBronze = 0;
  for (const auto& [id, part] : COwnedPartsInfo::Instance().m_dictOwnedParts) {
    for (const COwnedPartUpgrade& copy : part->m_lOwnedPartUpgradesInfo) {
      highest = std::max(highest, copy.m_iUpgradeStage);
      if (copy.m_eCurrLeague == eLeague::BRONZE) highestOfBronze = std::max(highestOfBronze, copy.m_iUpgradeStage);
    }
  }
  GrantReached(grant, highest, {{1, Achievement58}});
  GrantReached(grant, highestOfBronze, {{3, Achievement66}, {7, Achievement71}});
}

// ---- Teams ----

void Submit_SoloFinisher(Grants& grant) {
  if (!Globals::bIsPlayerSwappedRobot) grant(Achievement78);
}
/// Only the fight that reaches the number earns it, in the arena: the game may end before its result is shown.
void Submit_WinFightProgressiveAchievement(Grants& grant) {
  constexpr const char* kWon = PlayerPrefData::Key_TagFightWon;
  const int won = AddLimited(CustomPlayerPref::GetInt(kWon), 1);
  CustomPlayerPref::SetInt(kWon, won, true);
  constexpr std::pair<int, eAchievement> kSteps[] = {
      {20, Achievement87}, {40, Achievement88}, {60, Achievement89}, {100, Achievement90}};
  for (const auto& [wins, achievement] : kSteps) {
    if (won == wins) grant(achievement);
  }
}
void SubmitWonTeamFight(Grants& grant) {
  if (!IsWon()) return;
  SubmitPlayerFightinRowAchievements(grant);
  SubmitDefeatOpponentsAchievements(grant);
  SubmitPlayerFightsWonUsingBuffAchievements(grant);
}
void SubmitRosterAchievements(Grants& grant) {
  GrantReached(grant, UpperProfile::GetRosterSize(), {{6, Achievement80}, {9, Achievement81}});
}
void SubmitDarazPartAchievements(Grants& grant) {
  constexpr std::array kOfLeagues = {Achievement82, Achievement83, Achievement84, Achievement85, Achievement86};
  const int leagues = Globals::DarazPartsOwned;
  for (size_t league = 0; league < kOfLeagues.size(); ++league) {
    if (leagues >> league & 1) grant(kOfLeagues[league]);
  }
}

// ---- Money, level and time ----

void SubmitPlayerCoinsAchievements(Grants& grant) {
  GrantReached(grant, StatsData::TotalGrindCurrencyEarnedCoin, {{25000, Achievement26}, {500000, Achievement27}});
}
void SubmitPlayerCashAchievements(Grants& grant) {
  GrantReached(grant, UserData::Instance().m_objBalance.CashSpent(), {{50, Achievement24}, {250, Achievement25}});
}
void SubmitPlayerLevelsAchievements(Grants& grant) {
  GrantReached(grant, UserLevel::Instance().CurrentLevel(),
               {{5, Achievement33}, {20, Achievement34}, {50, Achievement35}});
}
void SubmitPlayerTimeAchievements(Grants& grant) {
  constexpr double kHour = 3600;
  GrantReached(grant, PlayTime(),
               {{2 * kHour, Achievement38},
                {5 * kHour, Achievement39},
                {20 * kHour, Achievement40},
                {100 * kHour, Achievement41}});
}
void Submit_APerfectTen(Grants& grant) { GrantReached(grant, PlayTime(), {{600, Achievement64}}); }
void SubmitNoOfFBClickOnResultScreen(Grants& grant) {
  StatsData::TotalNoOfFbShareResultScreen = AddLimited(StatsData::TotalNoOfFbShareResultScreen, 1);
  GrantReached(grant, StatsData::TotalNoOfFbShareResultScreen,
               {{1, Achievement46}, {20, Achievement47}, {50, Achievement48}, {100, Achievement49}});
}

/// Only counted.
void SubmitNoOfFBClickOnEnergyCore(Grants& /*grant*/) {
  StatsData::TotalNoOfbShareEnergyCore = AddLimited(StatsData::TotalNoOfbShareEnergyCore, 1);
}

// ---- Which rules belong to a cause ----

/// In the order in which their banners would come; only the first one is shown.
const std::map<eAchievementCause, std::vector<Rule>>& Rules() {
  using enum eAchievementCause;
  static const std::map<eAchievementCause, std::vector<Rule>> rules = {
      {CAREER_FIGHT,
       {SubmitDefeatOpponentsAchievements, SubmitLadderAchievements, SubmitPlayerTimeAchievements,
        SubmitPlayerFightsWonUsingBuffAchievements, SubmitPlayerFightinRowAchievements, SubmitPlayerTinkerAchievements,
        Submit_APerfectTen, Submit_Veteran, Submit_PlayerFirstThreeFightAchievements, Submit_AnyQuestions,
        Submit_SpecialTreatment, Submit_BoostStrapped, Submit_ThirstForKnowledge, SubmitPlayerMovesAchievements}},
      {CAREER_RESULT, {Submit_NothingCanHoldYouDown}},
      {TOURNAMENT, {SubmitPlayerChampionAchievements, SubmitGearfistChampion, Submit_TheEmperor}},
      {CHALLENGE_FIGHT,
       {SubmitDefeatOpponentsAchievements, SubmitPlayerFightsWonUsingBuffAchievements,
        SubmitPlayerFightinRowAchievements, SubmitPlayerTinkerAchievements, Submit_Veteran, Submit_SpecialTreatment,
        Submit_BoostStrapped, Submit_ThirstForKnowledge, SubmitPlayerMovesAchievements}},
      {LITTLE_LEAGUE, {Always<Achievement74>}},
      {EVENT_FIGHT,
       {SubmitDefeatOpponentsAchievements, SubmitPlayerFightsWonUsingBuffAchievements,
        SubmitPlayerFightinRowAchievements, Submit_APerfectTen, Submit_Veteran, Submit_SpecialTreatment,
        Submit_BoostStrapped, Submit_ThirstForKnowledge, SubmitPlayerMovesAchievements}},
      {TEAM_VICTORY, {Submit_WinFightProgressiveAchievement}},
      {TEAM_FIGHT, {Submit_SoloFinisher, SubmitWonTeamFight}},
      {TEAM_FIRST_STEP, {Always<Achievement79>}},
      {TEAM_ROSTER, {SubmitRosterAchievements, SubmitDarazPartAchievements}},

      {PART_STAGE_1, {Always<Achievement58>}},
      {BRONZE_PART_STAGE_3, {Always<Achievement66>}},
      {BRONZE_PART_STAGE_7, {Always<Achievement71>}},
      {PART_DELIVERED, {SubmitDeliveredStages}},
      {ELEMENTAL_PART, {Always<Achievement77>}},
      {FULLY_UPGRADED_ROBOT, {Always<Achievement9>}},
      {UPGRADE_INFO, {Always<Achievement63>}},
      {WELL_BUILT, {Always<Achievement73>}},

      {COINS, {SubmitPlayerCoinsAchievements}},
      {CASH, {SubmitPlayerCashAchievements}},
      {LEVEL, {SubmitPlayerLevelsAchievements}},
      // At home. The game may have ended between a fight and its result, and no other one brings these.
      {PLAY_TIME,
       {SubmitPlayerTimeAchievements, Submit_APerfectTen, SubmitGearfistChampion, Submit_TheEmperor,
        Submit_PlayerFirstThreeFightAchievements}},
      {TEN_MINUTES, {Submit_APerfectTen}},  // may come true while the player reads his profile
      {FREE_ENERGY, {Always<Achievement70>}},
      {INBOX_GIFT, {Always<Achievement67>}},
      {MOVES_READ, {Submit_ThirstForKnowledge}},
      {RATED, {Always<Achievement32>}},
      {RESULT_SHARED, {SubmitNoOfFBClickOnResultScreen}},
      {ENERGY_ASKED, {SubmitNoOfFBClickOnEnergyCore}},
  };
  return rules;
}

const bool s_answers = (
    UpperMenu::SubmitAchievements =
        [](eAchievementCause cause) {
          Grants grants;
          for (const Rule rule : Rules().at(cause)) rule(grants);
          return grants.New();
        },
    true);

}  // namespace
