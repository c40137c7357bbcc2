#include "game/store/pack_popups/information_popup_menu.h"

#include "game/career/tournament.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/store/packs/featured_offer_manager.h"
#include "game/store/packs/pack_face.h"
#include "game/store/packs/starter_pack_data.h"
#include "game/store/purchases/inapp_purchase.h"

using enum ePopupType;

namespace {

const auto s_class =
    RegisterComponent<InformationPopupMenu>().Operation("HandleBackKey", &InformationPopupMenu::HandleBackKey);

std::optional<PackFace> FindPack(int place) {
  if (!UpperMenu::OriginatedFromStarterPack) {
    return PackFace::Find(FeaturedOfferManager::Instance().ObjFeaturedOffer().product_id);
  }
  const auto packs = StarterPackData::Instance().GetStarterPacksForTier(Tournament::Instance().CurrentProgressedTier());
  return PackFace::OfDeal(*packs.at(static_cast<size_t>(place)));
}

}  // namespace

void InformationPopupMenu::Start() {
  PopUpBase::Start();
  m_objCloseButton->clicked.Add([this](Control&) { HandleBackKey(); });
  HideScreen();
}

void InformationPopupMenu::ShowScreen(int place, int) {
  const std::optional<PackFace> pack = FindPack(place);
  if (!pack) return HandleBackKey();
  object->SetActive(true);
  ChangSpriteTextObject();
  information->Show(*pack, [id = pack->productId] {
    ScreenCalls::Menu().HideCustomPopUp(INFO_POPUP_STARTERPACK_MENU);
    InappPurchase::BuyProduct(id);
  });
}

void InformationPopupMenu::HandleBackKey() {
  ScreenCalls::PlayTap();
  const ePopupType origin = UpperMenu::OriginatedFromStarterPack ? BYORSTARTERPACK_POPUP : FEATURED_OFFER_POPUP;
  ScreenCalls::Menu().ReplacePopup(INFO_POPUP_STARTERPACK_MENU, origin);
}
