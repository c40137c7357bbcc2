/*
 * Decides by chance, by the career's progress and by the selected robot what could be suggested,
 * and leaves the answers in public flags and values. Each question has its own operation, which
 * can be called without the others. The lists of upgrades and decals are only kept free of
 * duplicates here.
 */
#include "game/robots/notification.h"

#include "engine/core/random.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_name_info_in_all_tiers.h"
#include "game/state/game_debug.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"

namespace {

constexpr int kLastFight = -1;        // of the tournament
constexpr float kFairDifference = 3;  // between two strengths

struct Candidate {
  int fight;
  bool mayBeChampion = false;  ///< then it is passed over if it is one: champions are not for sale
};
/// Which opponents are looked at, and in which order, when the draw is below `end`.
struct Order {
  int end;
  Candidate candidates[5];
};
// The first order has the draws 0 to 26, the second 27 to 50 and so on. The last end is 101, so
// that even a draw of 100 finds an order and the result of find_if can be read directly.
constexpr Order kOrders[] = {
    {27, {{kLastFight, true}, {3, true}, {2}, {1}, {0}}},  {51, {{3, true}, {kLastFight, true}, {2, true}, {1}, {0}}},
    {72, {{2}, {kLastFight, true}, {3, true}, {1}, {0}}},  {89, {{1}, {kLastFight, true}, {3, true}, {2}, {0}}},
    {101, {{0}, {kLastFight, true}, {3, true}, {2}, {1}}},
};

int Draw() { return static_cast<int>(Random::Range(0.0f, 100.0f)); }

}  // namespace

Notification& Notification::Instance() {
  static Notification instance;
  return instance;
}

// ---- A robot to buy ----

void Notification::NotificationOccuranceOfRobot() {
  const int draw = Draw(), tiers = RobotsNameInfoInAllTiers::Instance().GetTierCount();
  const int first = UpperGame::GetProgress().tier;
  // One draw serves all tiers, so they are searched in the same order. From tier 2 the search goes
  // on to 3, 4 and 5, until one has a robot to buy or the tiers end.
  bIsRobotDiscountNotifyEnabled = SetRobotToBuyForCatagoryA(draw, first);
  for (int tier = first + 1; !bIsRobotDiscountNotifyEnabled && tier <= first + 3 && tier < tiers; ++tier) {
    bIsRobotDiscountNotifyEnabled = SetRobotToBuyForCatagoryA(draw, tier);
  }
}

bool Notification::SetRobotToBuyForCatagoryA(int draw, int tier) {
  const Order& order =
      *std::find_if(std::begin(kOrders), std::end(kOrders), [draw](const Order& order) { return draw < order.end; });
  for (const Candidate& candidate : order.candidates) {
    const std::string robot = candidate.fight == kLastFight ? RobotsNameInfoInAllTiers::GetBossName(tier)
                                                            : UpperGame::GetOpponentRobot(tier, candidate.fight);
    if (robot.empty()) continue;
    // Written before the tests, so it can also hold a robot that was refused; only the answer
    // tells whether it counts.
    RobotToBuy = robot;
    const bool isChampion = candidate.mayBeChampion && RobotsNameInfoInAllTiers::IsChampionRobot(tier, robot);
    if (!isChampion && !COwnedRobotsInfo::Instance().IsRobotOwned(robot)) return true;
  }
  return false;
}

// ---- Earlier fights ----

void Notification::StartNotificationOccurance() {
  // Draws from 15 to 64 go on, 50 of 100; the others leave the flags and the type as they were.
  if (const int draw = Draw(); draw < 15 || draw > 64) return;
  bIsCustomizeNotifyEnabled = false;
  m_CurrNotificationType = NOTIFICATION_TYPE::UPGARDE;
  if (bIsUpgradeNotifyEnabled) return;
  m_CurrNotificationType = NOTIFICATION_TYPE::CUSTOM;
  // StartNotificationForGrind suggests nothing without this, and clears it again.
  FightPlayed = true;
  StartNotificationForGrind();
}

void Notification::StartNotificationForGrind() {
  const UpperGame::Progress progress = UpperGame::GetProgress();
  // Suggested only if the fight wasn't won, its index is at most 2 and the player doesn't already
  // use the boss robot of the tier.
  bIsGrindNotifyEnabled =
      FightPlayed && !UpperGame::GetFight().isWon && progress.fightIndex <= 2 &&
      !Globals::Equals(UserData::Instance().PlayerRobotName(), RobotsNameInfoInAllTiers::GetBossName(progress.tier));
  FightPlayed = false;
}

// ---- Upgrades and paint ----

template <class T>
static void AddOnce(std::vector<T>& list, T value) {
  if (std::ranges::find(list, value) == list.end()) list.push_back(value);
}
void Notification::AddUpdatedRobotPartList(eRobotInternalParts part) { AddOnce(UpgradeToBuyPartList, part); }
void Notification::AddCustomizationDecalList(eCustomizationDecal decal) { AddOnce(m_lstCustomizationDecal, decal); }

eRobotInternalParts Notification::GetPossibleUpgradeToBuy(const std::vector<eRobotInternalParts>& parts) {
  // The lowest enum value wins: of Hydraulics and PowerCore it is PowerCore.
  return parts.empty() ? eRobotInternalParts::INVALID : *std::ranges::min_element(parts);
}

// ---- Strengths ----

void Notification::UpgradeWarringNotification() {
  const auto& robot = UserData::Instance().m_objSelectedRobot;
  // Lowered first, so that each early return means no warning.
  IsUpgradeWarningNotificationEnabled = false;
  if (!robot) return;
  const float armor = robot->MyAPS().Armor(), power = robot->MyAPS().Power(), speed = robot->MyAPS().Speed();
  const float armorPower = std::abs(armor - power), powerSpeed = std::abs(power - speed),
              speedArmor = std::abs(speed - armor);
  // The widest gap picks the pair, and the higher of its two is the element: armor 10, power 5 and
  // speed 8 have gaps of 5, 3 and 2, so it is 0.
  if (armorPower >= powerSpeed && armorPower >= speedArmor) {
    if (armorPower <= kFairDifference) return;
    UpgradeWarningElement = armor < power ? 1 : 0;
  } else if (powerSpeed >= armorPower && powerSpeed >= speedArmor) {
    if (powerSpeed <= kFairDifference) return;
    UpgradeWarningElement = power < speed ? 2 : 1;
  } else {
    UpgradeWarningElement = speed >= armor ? 2 : 0;
  }
  IsUpgradeWarningNotificationEnabled = true;
}

bool Notification::bIsFirstBatteryExaust() {
  return CustomPlayerPref::GetInt(PlayerPrefData::Key_First_Battery_Exaust) == 0;
}
