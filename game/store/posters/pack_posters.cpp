// Starter packs and custom packs.
#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/button.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/base_screen.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/utility_text.h"
#include "game/state/upper_game.h"
#include "game/store/packs/custom_pack_data.h"
#include "game/store/packs/starter_pack_data.h"
#include "game/store/posters/offer_timers.h"
#include "game/store/posters/poster_frame.h"
#include "game/store/posters/posters.h"
#include "game/store/product_price.h"
#include "game/store/screen/in_app_screen.h"

namespace {

constexpr const char* kStarterFrame = "starterpackbase_posterbg_store";
constexpr const char* kCustomFrame = "custompackbase_posterbg";

std::string PictureOf(const StarterPack& pack) {
  return fmt::format("byor/starterpacks_new/starter_pack_{}", Globals::ExtractNumber(pack.m_StarterPackId));
}

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* frame : {kStarterFrame, kCustomFrame}) {
    check.WantsAsset<Template>(std::string("menuprefabs/inapp/") + frame);
  }
  for (int tier = 0; tier < 5; ++tier) {
    for (const auto& pack : StarterPackData::Instance().GetStarterPacksForTier(tier)) {
      check.WantsAsset<Picture>(PictureOf(*pack));
      check.Wants("text", fmt::format("starter_pack_{}", Globals::ExtractNumber(pack->m_StarterPackId)));
    }
  }
});

void ShowDiscount(const PosterFrame& frame, bool isOn, const std::string& text) {
  frame.poster->Need("discount_section").SetActive(isOn);
  frame.SetText("discount_text", text);
}

}  // namespace

Object* Posters::Make(InAppScreen& screen, const std::shared_ptr<StarterPack>& pack) {
  PosterFrame frame(kStarterFrame);
  if (!frame) return nullptr;
  const int number = Globals::ExtractNumber(pack->m_StarterPackId);
  frame.poster->SetName(fmt::format("STARTER PACK {}", number));
  frame.SetPicture("robotcard", AssetBundles::LoadResource<Picture>(PictureOf(*pack)));
  frame.SetTitle(BaseScreen::GetValueText(fmt::format("starter_pack_{}", number)));

  const auto& packs = InAppData::Instance().m_StarterPackDataList;
  const int place = static_cast<int>(std::ranges::find(packs, pack) - packs.begin());
  frame.SetInformation(screen, ePopupType::INFO_POPUP_STARTERPACK_STORE, place);
  const int discount = pack->GenIAPPack().m_iDisc;
  ShowDiscount(frame, discount > 0 && !pack->IsPurchased(), fmt::format("{}% OFF", discount));
  frame.SetButton("BuyButton", place, PriceOfProduct(pack->GetProductId()),
                  [&screen, pack] { screen.Buy(pack->GetProductId()); });
  if (pack->IsPurchased()) frame.ShowAsBought();

  const StarterPackData& data = StarterPackData::Instance();
  if (data.IsStarterPackExpired(static_cast<int>(pack->Tier))) return frame.poster;
  OfferTimers::Of(screen).Add(
      *frame.poster,
      [&data, tier = static_cast<int>(pack->Tier)]() -> std::optional<std::string> {
        if (data.IsStarterPackExpired(tier)) return {};  // from now on it is sold as another product
        const double seconds = data.UpdateStarterPackTimer().TotalSeconds();
        return seconds < 0 ? "00:00" : Utility::GetTimeRemainingText(seconds);
      },
      [] {});
  return frame.poster;
}

Object* Posters::Make(InAppScreen& screen, const std::shared_ptr<CustomPack>& pack) {
  PosterFrame frame(kCustomFrame);
  if (!frame) return nullptr;
  frame.poster->SetName("CUSTOM " + pack->m_CustomPackId);
  frame.SetPicture("robotcard", pack->GetCardImage());
  const std::string title = BaseScreen::GetValueText(pack->m_KeyPackName);
  frame.SetTitle(title == "NULL" ? "" : title);

  const int place = CustomPackData::Instance().GetCustomPackIndexForPackId(pack->m_CustomPackId);
  frame.SetInformation(screen, ePopupType::INFO_POPUP_STARTERPACK_STORE, place);
  const bool isBought = pack->IsPurchased() && pack->IsNonConsumable();
  ShowDiscount(frame, pack->IsOnDiscount() && !isBought, pack->DiscntText());
  const std::string& id = pack->m_InappID;
  frame.SetButton("BuyButton", place, PriceOfProduct(id), [&screen, id] { screen.Buy(id); });
  if (isBought) frame.ShowAsBought();
  return frame.poster;
}
