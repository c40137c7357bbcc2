#include "game/store/pack_popups/ugui_starter_pack_deals.h"

#include "engine/ui/controls/button.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/tournament.h"
#include "game/garage/upper_garage.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/globals_saved.h"
#include "game/store/packs/starter_pack_data.h"

namespace {

const RegisterComponent<Ugui_StarterPackDeals> s_class;

const bool s_answers = (
    UpperGarage::ShowStarterPacks =
        [](Object& button, const std::string& place) {
          if (Globals::BYORTutorialModeActive || !StarterPackData::Instance().AreSoldInMenus()) return false;
          button.Need<Ugui_StarterPackDeals>().EnableStarterPackDeals(place);
          return true;
        },
    true);

int Tier() { return Tournament::Instance().CurrentProgressedTier(); }

}  // namespace

void Ugui_StarterPackDeals::Created() {
  object->Need<Button>().clicked.Add([this](Control&) { OnTapStarterPackDeal(); });
}

void Ugui_StarterPackDeals::EnableStarterPackDeals(const std::string& place) {
  qva_string = place;
  const auto prices = PricingPlugin::Instance()->GetItem(fmt::format("REGION{}_STARTERPACK", Tier()));
  SP_Deal_Discount_text->SetText(prices ? prices->discountAmount : BaseScreen::GetValueText("sale_text"));
}

void Ugui_StarterPackDeals::LateUpdate() {
  const StarterPackData& packs = StarterPackData::Instance();
  if (packs.IsStarterPackExpired(Tier())) return;
  SP_Deal_timer_text->SetText(packs.TimeLeftText());
  if (!packs.IsStarterPackExpired(Tier())) return;
  InAppData::Instance().LoadStarterPackData();
  if (packs.OnSuccessPurchase) packs.OnSuccessPurchase();
}

void Ugui_StarterPackDeals::OnTapStarterPackDeal() {
  TolmarMobileAnalyticsManager::getInstance().SendEvent(qva_string, "Starterpack");
  ScreenCalls::PlayTap();
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::BYORSTARTERPACK_POPUP);
}
