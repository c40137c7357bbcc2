/*
 * Makes a plain shop out of the scene's objects: a button for each product, one that restores
 * purchases, and a label with figures. Start wires the buttons to InappPurchase. Update reads
 * purse, robots and orders anew in each frame, so the label needs no notice of a finished
 * purchase.
 */
#include "game/gallery/gallery_purchases.h"

#include "device/app_store.h"
#include "engine/core/object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/upper_menu.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/globals_player.h"
#include "game/state/purse/user_data.h"
#include "game/store/purchases/inapp_purchase.h"
#include "game/store/purchases/purchase_orders.h"

static const RegisterComponent<GalleryPurchases> s_class;

void GalleryPurchases::Start() {
  auto& first = object->Need<Button>("product");
  for (const AppStore::Product& product : AppStore::Products()) {
    auto& button = Object::Copy(*first.object, first.object->Parent())->Need<Button>();
    // Shows only what follows the last dot: "a.b.coins" becomes "coins". Without a dot, npos + 1
    // wraps to 0 and the whole id stays.
    button.SetText(fmt::format("{}  {}", product.id.substr(product.id.rfind('.') + 1), product.dollars));
    // The id is copied into the handler, since the loop's reference is gone by the time of a
    // click.
    button.clicked.Add([id = product.id](Control&) { InappPurchase::BuyProduct(id); });
  }
  // The pattern may go only now, after the last copy of it.
  first.object->Destroy();
  object->Need<Button>("restore").clicked.Add([](Control&) { InappPurchase::RestorePurchases(); });
  UpperMenu::OnMenuOpened();  // goods come only when there is a menu
}

void GalleryPurchases::Update() {
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  object->Need<Label>("facts").SetText(
      fmt::format("Coins {}\nCash {}\nRobots {}\n\nSpent {} dollars\nat most {}\n{}\n\nOpen orders {}\nNot consumed {}",
                  purse.Coins(), purse.Cash(), COwnedRobotsInfo::Instance().GetOwnedRobotsList().Size(),
                  Globals::UserSpentMoney(), Globals::UserMaxIAP(), NameOf(Globals::m_eUserType),
                  PurchaseOrders::Instance().All().size(), AppStore::Purchases().size()));
}
