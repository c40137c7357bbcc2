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

/// Some robots are not sold for coins. Who has paid for one must still get something.
int WorthInCoins(const GameCurrency& price) {
  return price.Coins() > 0 ? price.Coins() : Globals::GetSilverValue(price.Cash());
}

/// "BRONZE|GOLD|GOLD": what he has, what came, and the better one.
template <class Name>
std::string Comparison(Name name, auto current, auto next) {
  return fmt::format("{}|{}|{}", name(current), name(next), name(std::max(current, next)));
}

void Report(const Globals::DuplicateRobotInfo& info, eElement element) {
  const bool isBought = info.m_ePurchaseType == eRobotPurchaseType::IAP;
  const UserData& user = UserData::Instance();
  const int amount = isBought ? info.m_iCoinsQty : info.m_iElementQuantity;
  const int balance = isBought ? user.m_objBalance.Coins() : user.m_objBalance.GetElementalCurrency(element);
  Globals::QVAParameters parameters;
  parameters[0] = Comparison([](eLeague league) { return NameOf(league); }, info.m_eCurrentLeague, info.m_eNextLeague);
  parameters[1] = Comparison([](int rank) { return rank; }, info.m_iCurrentRank, info.m_iNextRank);
  parameters[2] = fmt::format("{}|{}", isBought ? "Silver" : NameOf(element), amount);
  parameters[5] = std::to_string(user.m_objCurrentUserLevel.CurrentLevel());
  parameters[9] = "Source";
  Globals::SendQVA("Robot_Duplication", info.m_sRobotName, parameters,
                   isBought ? "1" : Globals::GetElementQVAId(element), std::to_string(amount), std::to_string(balance));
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
      UserData::Instance().m_objBalance.AddElementalCurrency(element, info.m_iElementQuantity);
    } else if (!isBetter) {
      info.m_iCoinsQty = WorthInCoins(received->m_objCost);
      UserData::Instance().m_objBalance.AddCoins(info.m_iCoinsQty);
    }
    if (isBetter) UpgradeRobotToStage(name, 0, league);
    info.m_eElementType = element;
  }
  Globals::objDuplicateRoboInfo = info;
  if (Globals::gQVAEnable && type != eRobotPurchaseType::GOLD) Report(info, element);
  robot->UpdateDeliveryStatus();
  SaveDataToPrefs();
}
