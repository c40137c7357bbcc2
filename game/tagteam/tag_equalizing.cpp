/*
 * Compares the first robots of the roster with the opponents in the same places of the current
 * fight, and sells the difference for cash. Gaps and prices are worked out anew at each call from
 * the shared `TagProgressionController`; nothing is kept here.
 */
#include "game/tagteam/tag_equalizing.h"

#include "game/robots/player_robot_info.h"
#include "game/state/purse/user_data.h"
#include "game/tagteam/tag_progression_controller.h"

namespace {

constexpr size_t kTeam = TagProgressionController::MAX_TEAM_SIZE;

TagProgressionController& Teams() { return TagProgressionController::Instance(); }
const APS& StrengthOfOpponent(size_t place) { return Teams().CurrentFight().m_lstOppRobots.at(place).m_objAPS; }

void TakeStrengthOfOpponent(size_t place) {
  RosterRobot& robot = Teams().m_lstRosterRobots.at(place);
  // Taken before the strength changes, as full health is asked anew afterwards: 50 of 200 is 25
  // percent, and of a new 400 that makes 100.
  const float percent = robot.health * 100 / robot.FullHealth();
  robot.r_playerRobotInfo->SetOverriddenAPS(StrengthOfOpponent(place), robot.r_playerRobotInfo->MyTier());
  robot.health = percent * robot.FullHealth() / 100;
}

}  // namespace

int TagEqualizing::GapOf(size_t place) {
  return StrengthOfOpponent(place).Rank() - Teams().m_lstRosterRobots.at(place).r_playerRobotInfo->MyAPS().Rank();
}

int TagEqualizing::WeakerRobots() {
  int weaker = 0;
  for (size_t i = 0; i < kTeam; ++i) weaker += GapOf(i) > 0 ? 1 : 0;
  return weaker;
}

int TagEqualizing::CostOfOne() { return Teams().m_iEqualizeCost; }

DiscountedPrice TagEqualizing::CostOfAll() {
  return DiscountedPrice::RoundedUp(WeakerRobots() * CostOfOne(), Teams().m_arrEqualizeDisc.ForPlayer());
}

// Ask `GapOf` first: this takes the opponent's strength and the cash whatever the gap is.
void TagEqualizing::Equalize(size_t place) {
  TakeStrengthOfOpponent(place);  // throws when the fight is gone: then nothing is paid
  UserData::Instance().m_objBalance.SubtractCash(CostOfOne());
}

void TagEqualizing::EqualizeAll() {
  const int cost = CostOfAll().cost;  // of the robots that are weaker now
  for (size_t i = 0; i < kTeam; ++i) {
    if (GapOf(i) > 0) TakeStrengthOfOpponent(i);
  }
  UserData::Instance().m_objBalance.SubtractCash(cost);
}
