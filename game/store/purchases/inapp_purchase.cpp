#include "game/store/purchases/inapp_purchase.h"

#include "engine/core/object.h"
#include "engine/scene/template.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/popup_message_screen.h"
#include "game/online/my_face_book.h"
#include "game/plugins/billing/billing_log.h"
#include "game/plugins/billing/iap_controller.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/globals.h"
#include "game/state/upper_game.h"
#include "game/state/utility_tables.h"
#include "game/store/purchases/inapp_purchase_listener.h"
#include "game/store/purchases/product_delivery.h"
#include "game/store/purchases/purchase_orders.h"
#include "game/store/purchases/unibill_iap_event_listener.h"
#include "game/store/purchases/upper_purchases.h"

namespace {

const auto s_class = RegisterComponent<InappPurchase>()
                         .Operation("BuyProduct", &InappPurchase::Buy)
                         .Operation("RestorePurchases", &InappPurchase::Restore);

/// What reports call it; the first word that fits counts. Empty: it isn't reported.
std::string ContentTypeOf(const std::string& productId) {
  static constexpr std::pair<const char*, const char*> kTypes[] = {{"cntxt_grind", "Coins"},
                                                                   {"cntxt_premium", "Cash"},
                                                                   {"grind", "Coins"},
                                                                   {"premium", "Cash"},
                                                                   {"lifetimeenergy", "UnlimitedEnergy"},
                                                                   {"fastrecharge", "Fastrecharge"},
                                                                   {"battery", "battery"},
                                                                   {"coindoubler", "coindoubler"},
                                                                   {"time", "time"},
                                                                   {"robotpack", "RobotPack"},
                                                                   {"robotspack", "RobotPack"},
                                                                   {"custompack", "CustomPack"},
                                                                   {"starterpack", "StarterPack"},
                                                                   {"boost", "Boost"},
                                                                   {"defensive", "Defensive"},
                                                                   {"offensive", "Offensive"},
                                                                   {"energy", "Energy"}};
  for (const auto& [word, type] : kTypes) {
    if (productId.find(word) != std::string::npos) return type;
  }
  return {};
}

/// Brings the billing client into the first scene that has it, and keeps it over all others.
class InappFrameWork final : public Component {
 public:
  void Created() override { object->MakePersistent(); }
  void Start() override {
    if (const auto billing = AssetBundles::LoadResource<Template>("menuprefabs/inapp/plugin/unibill_inapp")) {
      Object::Copy(billing->Root(), object);
    }
  }
};
const RegisterComponent<InappFrameWork> s_frameWork;

}  // namespace

void InappPurchase::BuyProduct(const std::string& productId) { Begin(PurchaseOrder::Make(productId)); }
void InappPurchase::BuyProduct(const std::string& productId, const PackExtras& extras) {
  Begin(PurchaseOrder::Make(productId, extras));
}

void InappPurchase::Begin(const PurchaseOrder& order) {
  const std::string& productId = order.productId;
  BillingLog::Log("ProductId:{0}, Globals.IsBillingAvailable:{1}", productId, Globals::IsBillingAvailable);
  if (!Utility::CheckInternetConnection()) return InappPurchaseListener::Tell("warning_title", "no_internet_msg");
  if (!Globals::IsBillingAvailable) return InappPurchaseListener::Tell("", "purchase_not_supported");
  if (const std::string type = ContentTypeOf(productId); !type.empty()) {
    MyFaceBook::LogInitiatedCheckoutEvent(productId, type, 1, true, "USD", ProductDelivery::PriceInDollars(productId));
  }
  InAppData::Instance().m_ProductAttemptedToBuy = productId;
  // Who pays must get his goods, also when the game is killed now.
  if (!PurchaseOrders::Instance().Begin(order)) return InappPurchaseListener::Tell("", "purchase_failed");
  PopupMessageScreen::ShowPopUpMessage(NotifyPopUp::NOTIFY_INPROGRESS, "",
                                       BaseScreen::GetValueText("purchase_in_progress"), 0.0f);
  // While he pays, the server tells whether another device has played on: then the goods wait for that newer save.
  UpperGame::UploadProgressionData();
  IAPController::PurchaseItem(productId, IAPController::GetQVPurchaseType(productId));
}

void InappPurchase::RestorePurchases() {
  BillingLog::Log("Restore Purchase Called");
  Unibill_IAP_EventListener::bRestorePressed = true;
  PopupMessageScreen::ShowPopUpMessage(NotifyPopUp::NOTIFY_INPROGRESS, "",
                                       BaseScreen::GetValueText("restore_in_progress"), 0.0f);
  IAPController::RequestAlreadyPurchasedItems();
}
