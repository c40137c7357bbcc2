#include "game/store/pack_popups/featured_offer_popup.h"

#include "engine/render/picture.h"
#include "game/home/upper_home.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/plugins/billing/iap_controller.h"
#include "game/store/packs/custom_pack_data.h"
#include "game/store/packs/featured_offer_manager.h"
#include "game/store/packs/pack_face.h"
#include "game/store/product_price.h"
#include "game/store/purchases/inapp_purchase.h"

using enum ePopupType;

namespace {

const RegisterComponent<UiLayout> s_layout;
const auto s_class =
    RegisterComponent<FeaturedOfferPopup>().Operation("HandleBackKey", &FeaturedOfferPopup::HandleBackKey);

const bool s_answers = [] {
  UpperHome::GetFeaturedPack = []() -> std::optional<std::string> {
    FeaturedOfferManager& offers = FeaturedOfferManager::Instance();
    return offers.GetFeaturedPack() ? std::optional(offers.ObjFeaturedOffer().product_id) : std::nullopt;
  };
  UpperMenu::HasNextFeaturedOffer = [] {
    FeaturedOfferManager& offers = FeaturedOfferManager::Instance();
    if (!offers.ShowsMutiplePopups()) return false;
    if (offers.IsNextFeaturedPackAvail()) return true;
    offers.ResetMutiplePopup();
    return false;
  };
  return true;
}();

void Buy() {
  ScreenCalls::Menu().HideCustomPopUp(FEATURED_OFFER_POPUP);
  InappPurchase::BuyProduct(FeaturedOfferManager::Instance().ObjFeaturedOffer().product_id);
}

void ShowInfoPopupNew() {
  ScreenCalls::PlayTap();
  UpperMenu::OriginatedFromStarterPack = false;
  ScreenCalls::Menu().ReplacePopup(FEATURED_OFFER_POPUP, INFO_POPUP_STARTERPACK_MENU);
}

/// Custom packs have a larger one for this popup.
std::shared_ptr<Picture> PictureOf(const FeaturedOfferManager::FeaturedOfferPack& offer, const PackFace& pack) {
  if (offer.pack_type != eFeaturedOfferPackType::CUSTOM_PACK) return pack.picture;
  return CustomPackData::Instance().GetCustomPackForProductId(offer.product_id)->GetPopupImage();
}

}  // namespace

void UiLayout::Show(const PackFace& pack) {
  PackName->SetText(pack.title);
  PopupImg->object->SetActive(pack.picture != nullptr);
  if (pack.picture) PopupImg->SetPicture(pack.picture);
  transDiscSection->SetActive(!pack.discount.empty());
  txtDisc->SetText(pack.discount);
  txtIAPPrice->SetText(pack.isBought ? BaseScreen::GetValueText("items_purchased") : PriceOfProduct(pack.productId));
  GetNowButton->SetInteractable(!pack.isBought);
}

void FeaturedOfferPopup::Start() {
  PopUpBase::Start();
  m_LstLayout = object->GetAllBelow<UiLayout>(true);
  for (UiLayout* layout : m_LstLayout) {
    layout->CloseButton->clicked.Add([this](Control&) { HandleBackKey(); });
    layout->infoButton->clicked.Add([](Control&) { ShowInfoPopupNew(); });
    layout->GetNowButton->clicked.Add([](Control&) { Buy(); });
  }
  HideScreen();
}

void FeaturedOfferPopup::Enabled() {
  IAPController::onInitializationFinish.Add(this, &FeaturedOfferPopup::InAppDataReceived);
}
void FeaturedOfferPopup::Disabled() {
  IAPController::onInitializationFinish.Remove(this, &FeaturedOfferPopup::InAppDataReceived);
}

void FeaturedOfferPopup::ShowScreen(int, int) {
  const auto& offer = FeaturedOfferManager::Instance().ObjFeaturedOffer();
  std::optional<PackFace> pack = PackFace::Find(offer.product_id);
  if (!pack) return ScreenCalls::Menu().HandleFeatureOfferPopup(FEATURED_OFFER_POPUP);
  pack->picture = PictureOf(offer, *pack);
  object->SetActive(true);
  const auto wanted = static_cast<size_t>(offer.layoutId);
  UiLayout* chosen = m_LstLayout.at(wanted < m_LstLayout.size() ? wanted : 0);
  for (UiLayout* layout : m_LstLayout) layout->object->SetActive(layout == chosen);
  ChangSpriteTextObject();
  chosen->Show(*pack);
}

void FeaturedOfferPopup::HandleBackKey() {
  ScreenCalls::PlayTap();
  ScreenCalls::Menu().HandleFeatureOfferPopup(FEATURED_OFFER_POPUP);
}
