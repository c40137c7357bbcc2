// Whether the game's inventory, the phone's price list and the tables of goods agree. Runs with the tests.
#include "device/app_store.h"
#include "engine/content/content_check.h"
#include "game/plugins/billing/iap_controller.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/store/ministore_info.h"
#include "game/store/packs/custom_pack_data.h"
#include "game/store/packs/starter_pack_data.h"

static const ContentQuestions s_questions([](ContentCheck& check) {
  const ContentCheck::Place inventory("unibillInventory.json", 0);
  const ProductTypes products = QVIAPManager::MergeWithUnibillJsonFile({});
  for (const auto& [id, type] : products) {
    const AppStore::Product* product = AppStore::FindProduct(id);
    const auto sold = product && product->isForGood ? QVPurchaseType::NON_CONSUMABLE : QVPurchaseType::CONSUMABLE;
    if (!product) {
      check.Complain("the store doesn't sell " + id, inventory);
    } else if (type != sold) {
      check.Complain(id + " is of another kind in the store", inventory);
    }
  }
  const auto wants = [&](const std::string& id) {
    if (!products.contains(id)) check.Complain(id + " is missing, so it can't be bought", inventory);
  };
  const InAppData& store = InAppData::Instance();
  for (const std::string& id : store.m_ProductIds) wants(id);
  for (const auto& pack : store.m_BoostPackDataList) wants(pack.m_InappID);
  for (const auto& [id, price] : CMinistoreInfo::Instance().m_dictWeightage) wants(id);
  for (const auto& pack : CustomPackData::Instance().CustomPackDataList()) wants(pack->m_InappID);
  for (int tier = 0; tier < 5; ++tier) {
    for (const auto& pack : StarterPackData::Instance().GetStarterPacksForTier(tier)) {
      for (const auto& price : pack->m_listIAPPacks) {
        wants(price.m_sProductIdMM);
        wants(price.m_sProductIdStore);
      }
    }
  }
});
