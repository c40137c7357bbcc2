#include "game/challenges/challenge_offer.h"

#include <cmath>
#include <limits>

#include "engine/storage/preferences.h"
#include "game/challenges/ch_challenge.h"
#include "game/challenges/challenges_qva.h"
#include "game/garage/garage_calls.h"
#include "game/garage/parts/part_events.h"
#include "game/garage/parts/workbench.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/reports/spending_reports.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/purse/user_data.h"
#include "game/utils/util.h"

namespace {

using enum Ch_Cond_Const;
using Condition = ChChallenge::CondData;

// The discounts in the price list.
constexpr const char* KEY_GOLD_INSTANT_DISCOUNT = "gold_instant_buy";
constexpr const char* KEY_SILVER_INSTANT_DISCOUNT = "silver_instant_buy";

int PriceHere(int price, const char* discount) {
  const auto item = PricingPlugin::Instance()->GetItem(discount);
  return ChallengeOffer::Discounted(price, item ? item->discountAmount : "");
}

std::optional<PartKey> PartOf(const Condition& condition) {
  return condition.m_Cond == CC_REQ_PART ? PartKey::Read(condition.m_Val) : std::nullopt;
}

const CRobot* RobotOf(const Condition& condition) {
  if (condition.m_Cond != CC_REQ_ROBO) return nullptr;
  return CRobotsInfo::Instance().GetRobotInfo(Globals::ToLower(condition.m_Val), eLeague::BRONZE);
}

/// Answers whether the selected robot wears it now. A stock robot can't, but the player has it.
bool Give(PartKey part) {
  COwnedPartsInfo& parts = COwnedPartsInfo::Instance();
  part.copy = parts.AddPartInOwnedList(part.robot, part.part, part.league, part.element);
  parts.SaveDataToPrefs();
  return Workbench::PutOn(part);
}

void Give(const CRobot& robot) {
  COwnedRobotsInfo& robots = COwnedRobotsInfo::Instance();
  if (!robots.IsRobotOwned(robot.m_sRobotName)) {
    robots.AddRobotInOwnedList(robot.m_sRobotName, eLeague::BRONZE);
    ScreenCalls::Menu().UpdateXp(UserLevel::eXPCategory::BUY_ROBOT);
  }
  GarageCalls::SelectRobot(robot.m_sRobotName);
}

void Report(const ChChallenge& challenge, const Payment& payment) {
  for (const Condition& condition : challenge.m_CondData) {
    if (const auto part = PartOf(condition)) {
      const RewardCodes::Part bought{part->robot, part->part, part->league, part->element};
      PlayerWalletQVA::SendMaterialBuyQVA(payment, {eRewardType::Parts, RewardCodes::Write(bought), 1});
    } else if (const CRobot* robot = RobotOf(condition)) {
      PlayerWalletQVA::SendMaterialBuyQVA(
          payment, {eRewardType::Legend, robot->m_sRobotName + "-" + NameOf(eLeague::BRONZE), 1});
    }
  }
}

}  // namespace

int ChallengeOffer::Discounted(int price, const std::string& factor) {
  if (price < 1) return 0;
  const auto share = static_cast<float>(Util::ConvertStringToDouble(factor, 1));
  if (!std::isfinite(share) || share < 0) return price;
  const double discounted = static_cast<float>(price) * share;
  return static_cast<int>(std::clamp<double>(discounted, 1, std::numeric_limits<int>::max()));
}

std::optional<ChallengeOffer> ChallengeOffer::Find(const ChChallenge& challenge) {
  if (challenge.m_CondData.empty()) return {};
  const Condition& condition = challenge.m_CondData[0];
  ChallengeOffer offer{.robot = RobotOf(condition), .part = PartOf(condition).value_or(PartKey())};
  const CPart* part = offer.part.robot.empty() ? nullptr : offer.part.InCatalogue();
  if (!offer.robot && !part) return {};
  const GameCurrency& cost = offer.robot ? offer.robot->m_objCost : part->m_objCost;
  offer.cash = PriceHere(cost.Cash(), KEY_GOLD_INSTANT_DISCOUNT);
  offer.coins = PriceHere(cost.Coins(), KEY_SILVER_INSTANT_DISCOUNT);
  return offer;
}

bool ChallengeOffer::Buy(const ChChallenge& challenge, bool withCash) const {
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const int price = withCash ? cash : coins;
  if (price < 1 || (withCash ? purse.Cash() : purse.Coins()) < price) return false;

  bool areThereNewParts = false;
  {
    const Preferences::Hold together(Preferences::Shared());
    withCash ? purse.SubtractCash(price) : purse.SubtractCoins(price);
    GarageCalls::TakeSelectedRobot();
    for (const Condition& condition : challenge.m_CondData) {
      if (const auto wanted = PartOf(condition)) areThereNewParts |= Give(*wanted);
      if (const CRobot* wanted = RobotOf(condition)) Give(*wanted);
    }
  }
  MainController& menu = ScreenCalls::Menu();
  if (areThereNewParts) menu.SaveBYOR();
  if (const auto selected = UserData::Instance().m_objSelectedRobot) selected->UpdateAps();
  menu.UpdateUserDataOnScreen();

  const Payment payment = withCash ? Payment::Cash(price) : Payment::Coins(price);
  Report(challenge, payment);
  ChallengesQVA::SendQVA(ChallengesQVA::CH_SCREEN_ACTION_INSTANT,
                         fmt::format("{}-{}-{}-0", payment.currency, cash, coins));
  return true;
}
