// What happens when the player gets a stock robot that he has already.
#include "engine/core/random.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robots_info.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_robots.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/purse/user_data.h"

namespace {

/// The modules of all leagues up to this one, of which only the last may not count whole.
int Modules(std::string_view name, eLeague league, int stageInLast = kLastStage) {
  int modules = 0;
  for (int each = 0; each <= static_cast<int>(league); ++each) {
    const bool isLast = each == static_cast<int>(league);
    const CRobot* robot = CRobotsInfo::Instance().GetRobotInfo(name, static_cast<eLeague>(each));
    if (robot) modules += robot->GetModulesQuantity(isLast ? stageInLast : kLastStage);
  }
  return modules;
}

/// What a robot is worth that came as a reward in this league.
int RewardInModules(const COwnedRobot& owned, eLeague league) {
  if (league < owned.m_eCurrLeague) return Modules(owned.m_sRobotName, league);
  if (league > owned.m_eCurrLeague) return Modules(owned.m_sRobotName, owned.m_eCurrLeague);
  const bool isNew = league == eLeague::BRONZE && owned.m_iUpgradeStage == 0;
  const bool isComplete = league == eLeague::ELEMENTAL && owned.m_iUpgradeStage == kLastStage;
  return Modules(owned.m_sRobotName, league, isNew ? 1 : owned.m_iUpgradeStage) * (isComplete ? 2 : 1);
}

/// "BRONZE|GOLD|GOLD": what he has, what came, and the better one.
template <class Name>
std::string Comparison(Name name, auto current, auto next) {
  return fmt::format("{}|{}|{}", name(current), name(next), name(std::max(current, next)));
}

void Report(const Globals::DuplicateRobotInfo& info, eElement element) {
  const bool isInCoins = info.m_ePurchaseType == eRobotPurchaseType::IAP && info.m_iElementQuantity == 0;
  const UserData& user = UserData::Instance();
  const int amount = isInCoins ? info.m_iCoinsQty : info.m_iElementQuantity;
  const int balance = isInCoins ? user.m_objBalance.Coins() : user.m_objBalance.GetElementalCurrency(element);
  Globals::QVAParameters parameters;
  parameters[0] = Comparison([](eLeague league) { return NameOf(league); }, info.m_eCurrentLeague, info.m_eNextLeague);
  parameters[1] = Comparison([](int rank) { return rank; }, info.m_iCurrentRank, info.m_iNextRank);
  parameters[2] = fmt::format("{}|{}", isInCoins ? "Silver" : NameOf(element), amount);
  parameters[5] = std::to_string(user.m_objCurrentUserLevel.CurrentLevel());
  parameters[9] = "Source";
  Globals::SendQVA("Robot_Duplication", info.m_sRobotName, parameters,
                   isInCoins ? "1" : Globals::GetElementQVAId(element), std::to_string(amount),
                   std::to_string(balance));
}

}  // namespace

void COwnedRobotsInfo::UpgradeRobotDuplicationToStage(std::string_view name, eLeague league, eRobotPurchaseType type) {
  const auto robot = GetOwnedRobotInfo(name);
  const CRobotsInfo& catalogue = CRobotsInfo::Instance();
  // An upgrade that has just ended would be forgotten below, though it was paid.
  if (const CRobot* current = catalogue.GetRobotInfo(name, robot->m_eCurrLeague)) robot->FinishDelivery(*current);

  const CRobot* received = catalogue.GetRobotInfo(name, league);
  Globals::DuplicateRobotInfo info;
  info.m_sRobotName = robot->m_sRobotName;
  info.m_eCurrentLeague = robot->m_eCurrLeague;
  info.m_eNextLeague = league;
  info.m_iCurrentRank = robot->m_objCurrAPS.Rank();
  info.m_iNextRank = received ? received->GetUpgradeStageInfo(0).m_objStageAps.Rank() : info.m_iCurrentRank;
  info.m_ePurchaseType = type;
  const auto element = static_cast<eElement>(Random::Range(0, static_cast<int>(eElement::MAX)));
  Globals::bIsRobotDuplicated = true;

  if (received) {
    const bool isBetter = league > robot->m_eCurrLeague;
    if (type == eRobotPurchaseType::GOLD) {
      Globals::bIsRobotDuplicated = false;
    } else if (type == eRobotPurchaseType::NONE) {
      info.m_iElementQuantity = RewardInModules(*robot, league);
    } else if (!isBetter) {
      // Robots that are sold for cash or shards bring no coins, or buying them in packs would be a way to make some.
      // But who has paid for one gets all its modules.
      info.m_iCoinsQty = received->m_objCost.Coins();
      if (info.m_iCoinsQty == 0) info.m_iElementQuantity = Modules(name, league);
    }
    PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
    if (info.m_iCoinsQty > 0) purse.AddCoins(info.m_iCoinsQty);
    if (info.m_iElementQuantity > 0) purse.AddElementalCurrency(element, info.m_iElementQuantity);
    if (isBetter) UpgradeRobotToStage(name, 0, league);
    info.m_eElementType = element;
  }
  Globals::objDuplicateRoboInfo = info;
  if (Globals::gQVAEnable && type != eRobotPurchaseType::GOLD) Report(info, element);
  robot->UpdateDeliveryStatus();
  SaveDataToPrefs();
}
