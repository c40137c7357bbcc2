#include "game/store/popups/robot_offer_tiles.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/state/labels/globals_symbols.h"
#include "game/store/popups/robot_offer_popup.h"

namespace {

const RegisterComponent<RobotOfferTiles> s_class;

constexpr size_t kMostForLegendOffer = 3, kMostForBuiltOffer = 4;  // robots of the player's

/// Hidden when it brings the player nothing.
void ShowOffer(Object& tile, const std::optional<CashSale>& sale) {
  tile.SetActive(sale && sale->IsOn());
  if (!tile.IsActive()) return;
  tile.Need<Image>("offer_img").SetPicture(AssetBundles::LoadResource<Picture>(sale->PicturePath()));
  tile.Need<Label>("offer_rank").SetText(fmt::format("{} {}", Globals::RANK_SYMBOL, sale->Rank()));
  tile.Need<Label>("offer_discount").SetText(fmt::format("-{}%", sale->percent));
}

}  // namespace

void RobotOfferTiles::Start() {
  for (const auto& [tile, type] :
       {std::pair(legend_offer.Get(), OFFER_TYPE::LEGEND), std::pair(byor_offer.Get(), OFFER_TYPE::BYOR)}) {
    tile->Need<Button>("offer_btn").clicked.Add([type = type](Control&) {
      ScreenCalls::PlayTap();
      RobotOfferPopup::m_eSelOfferType = type;
      PopupHost::Show(ePopupType::ROBOT_OFFER_POPUP);
    });
  }
}

void RobotOfferTiles::Show(eGameModes mode, size_t robots) {
  const RobotOffersHandler& offers = RobotOffersHandler::Instance();
  const LegendOfferInfo* legend = robots <= kMostForLegendOffer ? offers.GetLegendOffer(mode) : nullptr;
  const BYOROfferInfo* built = robots <= kMostForBuiltOffer ? offers.GetBYOROffer(mode) : nullptr;
  RobotOfferPopup::m_objLegendInfo = legend;
  RobotOfferPopup::m_objBYORInfo = built;
  ShowOffer(*legend_offer, legend ? CashSale::Find(*legend) : std::nullopt);
  ShowOffer(*byor_offer, built ? std::optional(CashSale(*built)) : std::nullopt);
}
