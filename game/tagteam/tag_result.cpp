#include "game/tagteam/tag_result.h"

#include "engine/storage/preferences.h"
#include "game/menu/upper_menu.h"
#include "game/reports/fight_reports.h"
#include "game/rewards/reward_system.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/purse/user_data.h"
#include "game/store/offers/roster_offers.h"
#include "game/tagteam/tag_events.h"
#include "game/tagteam/tag_opponents.h"
#include "game/tagteam/tag_progression_controller.h"

namespace {

TagProgressionController& Teams() { return TagProgressionController::Instance(); }
std::vector<RewardBox>& WaitingBoxes() { return RewardSystem::Instance().m_PlayerRewardBoxes; }

/// Answers whether there is one at the fight.
bool TakeBox(int fight) {
  const auto box = TagLadderInfo::Instance().isThisRewadFight(fight);
  if (box) WaitingBoxes().push_back(*box);
  return box.has_value();
}

UserLevel::eXPCategory Experience(const TagResult::Outcome& fight) {
  using enum UserLevel::eXPCategory;
  if (!fight.isWon) return TAG_FIGHT_LOSE;
  switch (fight.replay) {
    case eTagReplaybilityDifficulty::EASY:
      return TAG_FIGHT_WIN_EASY;
    case eTagReplaybilityDifficulty::MEDIUM:
      return TAG_FIGHT_WIN_MEDIUM;
    case eTagReplaybilityDifficulty::HARD:
      return TAG_FIGHT_WIN_HARD;
    default:
      return TAG_FIGHT_WIN;
  }
}

}  // namespace

TagResult& TagResult::Instance() {
  static TagResult instance;
  return instance;
}

// Early, so that the menu's first start finds what an earlier run of the game has left to do.
static const bool s_isThere = (TagResult::Instance(), true);

TagResult::TagResult() : m_dues("TagFightResult", [this] { GiveExperience(UserLevel::Award); }) {}

void TagResult::FightEnded() {
  const Preferences::Hold together(Preferences::Shared());
  // The map shows claimed boxes and takes them away, if the player has come by.
  if (m_last.areBoxesClaimed) WaitingBoxes().clear();
  const bool isWon = FightAnalysisData::Instance().m_ePlayerWon == ePlayerType::USER_ROBOT;
  m_last = {.fight = Teams().CurrentFight(), .isWon = isWon, .replay = Globals::eSelTagDifficulty};
  TagEvents::SendUsedBoosts();
  PlayerWalletQVA::SetFightModePlayed();
  m_dues.Owe({eGameModes::TAG_MODE, static_cast<int>(Teams().SelectedLadderType()), m_last.fight.m_iFightNo, isWon, {}},
             {{kExperience, static_cast<int>(Experience(m_last))}});
  if (isWon && !m_last.IsReplay()) {
    m_last.coins = m_last.fight.m_sFightReward;
    UserData::Instance().m_objBalance.AddCoins(m_last.coins);
  }
  TagEvents::SendTAGModeFightEndQVA(m_last.coins, true);  // boxes, which may follow, report their own coins
  Teams().rosterPtr = 0;
  Teams().ClearCarryForwardOpponent();
  Teams().UndoEqualizing();
  if (isWon) m_last.achievements = UpperMenu::SubmitAchievements(eAchievementCause::TEAM_VICTORY);
  isWon ? Win() : Lose();
  TagEvents::SendResult(m_last);
}

void TagResult::Lose() {
  m_last.areBoxesLost = !WaitingBoxes().empty() && !m_last.IsReplay();
  m_last.isHealthRestored = true;
  Teams().ReturnToCheckPoint();
}

void TagResult::Win() {
  m_last.isBoxWon = !m_last.IsReplay() && !m_last.fight.IsCheckpoint() && TakeBox(m_last.fight.m_iFightNo);
  const bool isLast = m_last.fight.m_iFightNo >= TagLadderInfo::Instance().GetTotalFights() - 1;
  m_last.isLadderWon = isLast;
  if (!isLast) ++Teams().ladderProgress;
  if (!isLast && Teams().CurrentFight().IsCheckpoint()) ReachCheckpoint();
  m_last.isHealthRestored = isLast || Teams().CurrentFight().IsCheckpoint();
  if (m_last.isHealthRestored) Teams().ResetRosterRobotstHelth();
}

void TagResult::ReachCheckpoint() {
  if (!m_last.IsReplay()) {
    TakeBox(Teams().ladderProgress);
    m_last.areBoxesClaimed = !WaitingBoxes().empty();
    if (m_last.areBoxesClaimed) RewardSystem::Instance().ClaimAllBoxes();
    Teams().SaveCheckPoint();
  }
  const eTagLadderType ladder = Teams().SelectedLadderType();
  RosterOffers::Instance().ReadRosterOffersData(static_cast<int>(ladder));  // a full roster has shown none
  RosterOffers::Instance().UpdatePointerOffer1();
  // The harder ladders keep their opponents for good.
  if (ladder < eTagLadderType::TAG_LADDER_2) TagOpponents::Forget(ladder);
  Teams().m_dictAttemptData.clear();
}

void TagResult::GiveExperience(const UserLevel::AwardXp& award) {
  m_dues.Pay(kExperience, [&](int category) { award(static_cast<UserLevel::eXPCategory>(category)); });
}
