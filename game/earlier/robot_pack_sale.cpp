#include "game/earlier/robot_pack_sale.h"

#include "engine/storage/preferences.h"
#include "game/menu/popup_host.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/globals.h"
#include "game/state/purse/user_data.h"
#include "game/store/purchases/product_delivery.h"
#include "game/store/purchases/upper_purchases.h"

bool RobotPackSale::IsAllRobotOwned(const std::vector<std::string>& robots) {
  return std::ranges::all_of(robots,
                             [](const std::string& name) { return COwnedRobotsInfo::Instance().IsRobotOwned(name); });
}

int RobotPackSale::Missing(const InAppData::RobotPackData& pack) {
  return std::max(pack.m_CashValue - UserData::Instance().m_objBalance.Cash(), 0);
}

std::optional<int> RobotPackSale::Buy(const InAppData::RobotPackData& pack) {
  if (pack.m_CashValue < 1 || Missing(pack) > 0 || IsAllRobotOwned(pack.m_robotpack)) return {};
  PurchaseOrder order;
  order.productId = pack.m_InappID;
  order.isStoreOpen = true;
  ProductDelivery delivery(order, false, {.cash = pack.m_CashValue});
  Globals::bIsRobotDuplicated = false;
  {
    const Preferences::Hold together(Preferences::Shared());
    if (!delivery.Give()) return {};
    UserData::Instance().m_objBalance.SubtractCash(pack.m_CashValue);
  }
  PopupHost::UpdateUserData();
  delivery.Report();
  UpperPurchases::OnDelivered(order.productId);
  return delivery.DuplicateCount();
}
