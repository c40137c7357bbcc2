/*
 * Makes simple posters for the things the store sells, from a frame and one shared layout with
 * title, quantity, price and button. Every overload of Make ends in MakePlain, some through
 * MakePack or MakeMoney, which add the price and the purchase. They differ in the frame, the texts
 * and what a tap calls on the screen. The screen is captured by reference, so it has to outlive
 * its posters.
 */
#include "game/store/posters/posters.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/menu_layouts.h"
#include "game/state/globals_saved.h"
#include "game/state/upper_game.h"
#include "game/store/offers/cohorted_info_handler.h"
#include "game/store/packs/custom_pack.h"
#include "game/store/packs/starter_pack_data.h"
#include "game/store/screen/in_app_screen.h"

namespace {

std::string PriceText(const std::string& productId) {
  const std::string price = InAppData::Instance().getPrice(productId);
  // A product without a known price shows the localized "buy_text" instead.
  return price.empty() ? BaseScreen::GetValueText("buy_text") : price;
}

Object* MakePlain(const char* frame, const std::string& title, const std::string& quantity, const std::string& price,
                  std::function<void()> onTap) {
  Object* poster = CreateFromResource(std::string("menuprefabs/inapp/") + frame);
  Object* face = poster ? CreateFromResource("menuprefabs/inapp/plain_poster", poster) : nullptr;
  // Covers two cases: without the frame the result is null, and without the inner layout it is the
  // bare frame, with no texts and no button.
  if (!face) return poster;
  BaseScreen::ChangSpriteTextObject(poster);
  face->Need<Label>("title_text").SetText(title);
  face->Need<Label>("Quantity").SetText(quantity);
  face->Need<Label>("Price").SetText(price);
  face->Need<Button>("BuyButton").clicked.Add([onTap](Control&) { onTap(); });
  return poster;
}

Object* MakePack(InAppScreen& screen, const char* frame, const std::string& title, const std::string& quantity,
                 const std::string& productId) {
  // The product id is copied into the callback, since the reference may be gone by the time of a
  // tap.
  return MakePlain(frame, title, quantity, PriceText(productId),
                   [&screen, productId] { screen.Buy(productId); });
}

Object* MakeMoney(InAppScreen& screen, const char* frame, const std::string& title, int quantity,
                  const std::string& productId) {
  // Found once and used twice: the quantity shown contains the extras, and the purchase passes the
  // same ones on. A pack of 500 whose extras total 100 reads "600".
  const PackExtras extras = PackExtras::Find(productId);
  return MakePlain(frame, title, std::to_string(quantity + extras.Total(quantity)),
                   PriceText(productId), [&screen, productId, extras] { screen.Buy(productId, extras); });
}

}  // namespace

Object* Posters::Make(InAppScreen& screen, const InAppData::CoinsData& pack) {
  // Coins are looked up by product id; the cash pack below brings its quantity along.
  const int quantity = InAppData::Instance().getCoin(pack.m_InappID);
  return MakeMoney(screen, "coinbase_posterbg", pack.m_PackageName, quantity, pack.m_InappID);
}
Object* Posters::Make(InAppScreen& screen, const InAppData::CashData& pack) {
  return MakeMoney(screen, "cashbase_posterbg", pack.m_PackageName, pack.m_iQuantity,
                   pack.m_InappID);
}
Object* Posters::Make(InAppScreen& screen, const MostPopulatPackInfo& pack) {
  const std::string& id = pack.m_sProductID;
  // `id` is a reference, but capturing it by value copies the string, so the callback doesn't
  // depend on `pack`. Featured packs are bought through BuyFeatured, not Buy.
  return MakePlain("coinbase_posterbg", pack.m_sOfferContents, "", PriceText(id),
                   [&screen, id] { screen.BuyFeatured(id); });
}
// Borrows the frame of the coin packs, as the featured pack above does.
Object* Posters::Make(InAppScreen& screen, const SilverBonusPackInfo& pack) {
  const std::string& id = pack.m_sProductID;
  return MakePlain("coinbase_posterbg", BaseScreen::GetValueText("silver_pack_text"),
                   std::to_string(pack.m_iQuantity), PriceText(id), [&screen, id] { screen.BuyFeatured(id); });
}
Object* Posters::Make(InAppScreen& screen, const InAppData::BoostPackData& pack) {
  return MakePack(screen, "boostpackbase_posterbg", pack.m_PackageName,
                  std::to_string(pack.m_iQuantity), pack.m_InappID);
}
// The quantity stays empty, because such an item is bought once and not by number.
Object* Posters::Make(InAppScreen& screen, const InAppData::NonConsumableData& item) {
  return MakePack(screen, "batterybase_posterbg", item.m_PackageName, "", item.m_InappID);
}
Object* Posters::Make(InAppScreen& screen, const std::shared_ptr<StarterPack>& pack) {
  // The product id is settled when the poster is made; a later change shows only after the section
  // has been made anew.
  return MakePack(screen, "starterpackbase_posterbg_store", pack->m_StarterPackId, "", pack->GetProductId());
}
Object* Posters::Make(InAppScreen& screen, const std::shared_ptr<CustomPack>& pack) {
  return MakePack(screen, "custompackbase_posterbg", BaseScreen::GetValueText(pack->m_KeyPackName), "", pack->m_InappID);
}
Object* Posters::Make(InAppScreen& screen, const InAppData::FreeCoinsCashData& source) {
  // The whole source is copied into the callback, because GetFreeCurrency needs it at the tap. The
  // button shows a fixed text instead of a price.
  return MakePlain("freecoinscashbase_posterbg", BaseScreen::GetValueText(source.m_ItemId),
                   std::to_string(source.m_iQuantity), BaseScreen::GetValueText("free_coins_text"),
                   [&screen, source] { screen.GetFreeCurrency(source); });
}
