// The posters in front of coins and cash: the pack of most players, and the silver bonus.
#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/assets/asset_bundles.h"
#include "game/career/tournament.h"
#include "game/menu/base_screen.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/utility_pictures.h"
#include "game/store/offers/cohorted_info_handler.h"
#include "game/store/offers/pack_extras.h"
#include "game/store/posters/offer_timers.h"
#include "game/store/posters/poster_frame.h"
#include "game/store/posters/posters.h"
#include "game/store/product_price.h"
#include "game/store/screen/in_app_screen.h"

namespace {

constexpr const char* kContents = "cohortedoffer_poster/content_";
constexpr int kMostParts = 6;

const ContentQuestions s_questions([](ContentCheck& check) {
  const std::string folder = "menuprefabs/inapp/";
  for (const char* frame : {"mostpopular_posterbg", "silverbonus_posterbg"}) check.WantsAsset<Template>(folder + frame);
  for (int count = 1; count <= kMostParts; ++count) {
    check.WantsAsset<Template>(folder + kContents + std::to_string(count));
  }
});

// ---- The pack of most players ----

// What has a wrong name in the table is left out.

void ShowPart(const Object& contents, int place, const std::string& code) {
  const auto part = RewardCodes::ReadPart(code);  // "kordath-HEAD-GOLD"
  if (!part) return;
  const std::string number = std::to_string(place);
  contents.Need<Label>("league_icon_" + number).SetText(Globals::GetSymbol(part->league, part->element));
  contents.Need<Image>("part_" + number)
      .SetPicture(AssetBundles::LoadResource<Picture>(Utility::PartPicturePath(part->robot, part->part, part->league)));
}

void ShowRobot(const Object& contents, const std::string& code) {
  const auto robot = RewardCodes::ReadRobot(code);  // "kordath-GOLD"
  if (!robot) return;
  contents.Need<Label>("league_icon_0").SetText(Globals::GetLeagueSymbol(robot->league));
  contents.Need<Image>("part_0").SetPicture(
      AssetBundles::LoadResource<Picture>("byor/legend_thumbnails/" + robot->name));
}

void ShowContents(const PosterFrame& frame, const MostPopulatPackInfo& pack) {
  if (pack.m_eOfferType == eCOfferType::ROBOT) {
    if (const Object* contents = frame.Add(kContents + std::string("1"), "content_pos")) {
      ShowRobot(*contents, pack.m_sOfferContents);
    }
    return;
  }
  const std::vector<std::string> parts = Globals::Split(pack.m_sOfferContents, '|');
  const int count = std::min(static_cast<int>(parts.size()), kMostParts);
  const Object* contents = frame.Add(kContents + std::to_string(count), "content_pos");
  for (int i = 0; contents && i < count; ++i) ShowPart(*contents, i, parts[static_cast<size_t>(i)]);
}

/// What the product brings, in coins or cash. Empty for other ones: the layout's own text stays.
std::string QuantityOf(const MostPopulatPackInfo& pack) {
  const bool isCash = pack.m_eCostType == eCostType::GOLD;
  if (!isCash && pack.m_eCostType != eCostType::SILVER) return "";
  const auto item = PricingPlugin::Instance()->GetItem(pack.m_sProductID);
  if (!item) return "";
  return (isCash ? Globals::GOLD_SYMBOL : Globals::SILVER_SYMBOL) +
         std::to_string(item->GetPrice_Int(isCash ? CurrencyPricingTool::Cash : CurrencyPricingTool::Coins) +
                        PackExtras::OfTier(pack.m_sProductID));
}

void Impress(const Globals::QVAParameters& facts) {
  if (Globals::gQVAEnable) Globals::SendQVA("Cohorted_Store", "Impression", facts);
}

}  // namespace

Object* Posters::Make(InAppScreen& screen, const MostPopulatPackInfo& pack) {
  PosterFrame frame("mostpopular_posterbg");
  if (!frame) return nullptr;
  frame.SetTitle(BaseScreen::GetValueText("mostpopular_pack_header"));
  frame.SetText("more_bg", BaseScreen::GetValueText("mostpopular_pack_desc", pack.m_iQuantity));
  if (const std::string quantity = QuantityOf(pack); !quantity.empty()) frame.SetText("quantity", quantity);
  ShowContents(frame, pack);
  const std::string id = pack.m_sProductID;
  frame.SetButton("buy_btn", 0, PriceOfProduct(id, 1), [&screen, id] { screen.BuyFeatured(id); });
  Impress({"Most_Popular_Offer", NameOf(Globals::m_eUserType), NameOf(pack.m_eOfferType), pack.m_sOfferContents,
           NameOf(pack.m_eCostType), std::to_string(Tournament::Instance().CurrentProgressedTier()),
           std::to_string(int{Globals::UserSessions})});
  return frame.poster;
}

Object* Posters::Make(InAppScreen& screen, const SilverBonusPackInfo& pack) {
  PosterFrame frame("silverbonus_posterbg");
  if (!frame) return nullptr;
  frame.SetPicture("coin_poster1",
                   PosterFrame::LoadMasked("store_images/silver_bonus_pack", "store_images/silver_bonus_pack_mask"));
  frame.SetTitle(BaseScreen::GetValueText("silverbonus_pack_header"));
  const std::string id = pack.m_sProductID;
  const int quantity = pack.m_iQuantity + PackExtras::OfTier(id);
  frame.SetText("quantity", Globals::SILVER_SYMBOL + std::to_string(quantity));
  frame.SetButton("buy_btn", 0, PriceOfProduct(id, 1), [&screen, id] { screen.BuyFeatured(id); });
  OfferTimers::Of(screen).Add(
      *frame.poster, [end = pack.m_lTime] { return OfferTimers::ClockText(end - Globals::GetDateTime(), false); },
      [] {
        if (auto& bonus = CohortedInfoHandler::Instance().m_objSBPackInfo) bonus->m_eOfferStatus = eOfferStatus::OVER;
      });
  Impress({"Silver_Bonus_Pack", std::to_string(quantity), std::to_string(int{Globals::UserSessions}),
           std::to_string(static_cast<int>((pack.m_lTime - Globals::GetDateTime()).TotalMinutes()))});
  return frame.poster;
}
