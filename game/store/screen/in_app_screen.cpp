#include "game/store/screen/in_app_screen.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/toggle.h"
#include "game/analytics/player_wallet_qva.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_panels.h"
#include "game/plugins/billing/iap_controller.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/utility_text.h"
#include "game/state/utility_tables.h"
#include "game/store/free_currency.h"
#include "game/store/ministore_info.h"
#include "game/store/offers/cohorted_info_handler.h"
#include "game/store/packs/custom_pack_data.h"
#include "game/store/posters/posters.h"
#include "game/store/purchases/unibill_iap_event_listener.h"
#include "game/store/purchases/upper_purchases.h"
#include "game/store/screen/spend_order.h"

namespace {

const RegisterComponent<InAppScreen> s_class;

constexpr const char* kTemplates = "menuprefabs/inapp/";

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(std::string(kTemplates) + "thumbnailbg");
  for (const auto& [name, section] : NamesOf(eInAppScreen()).All()) {
    check.WantsAsset<Template>(fmt::format("{}{}", kTemplates, name));
  }
});

template <class Pack>
std::vector<int> OrderOf(const std::vector<Pack>& packs) {
  std::vector<int> weightages;
  for (const Pack& pack : packs) {
    const auto& known = CMinistoreInfo::Instance().m_dictWeightage;
    const auto found = known.find(pack.m_InappID);
    weightages.push_back(found == known.end() ? 0 : found->second);
  }
  return GetSortedCashIapIndex(weightages, Globals::UserMaxIAP());
}

}  // namespace

// ---- The screen ----

void InAppScreen::Enabled() {
  PlayerWalletQVA::SetStoreQVA_ScreenName("Store_Screen");
  UpperPurchases::OnDelivered.Add(this, &InAppScreen::OnDelivered);
  IAPController::onInitializationFinish.Add(this, &InAppScreen::InAppDataReceived);
}

void InAppScreen::Disabled() {
  UpperPurchases::OnDelivered.Remove(this, &InAppScreen::OnDelivered);
  IAPController::onInitializationFinish.Remove(this, &InAppScreen::InAppDataReceived);
}

void InAppScreen::Show() {
  ScreenCalls::ShowPanels({eUGUIScreenPanels::GenericBGPanel, eUGUIScreenPanels::UserDataPanel});
  if (MainController* menu = GameController::Instance().MainControllerHandle()) menu->Set3DRobotCamera(false);
  ShowScreen(0, 0);
}

void InAppScreen::ShowScreen(int, int) {
  object->SetActive(true);
  InitScreen();
}

void InAppScreen::InitScreen() {
  CustomPackData::Instance().RefreshStoreCustomPacks();
  CohortedInfoHandler& cohorts = CohortedInfoHandler::Instance();
  cohorts.UpdateCohortedUserType();
  if (cohorts.CheckForBonusOfferTime()) {
    cohorts.CreateBonusOffers(cohorts.userType);
  } else {
    cohorts.ClearBounsOffer();
  }
  InAppData::Instance().LoadNonConsumbaleData();
  CreateSelector();
  SnapToSection(Globals::gInAppScreen);
  const bool isClosed = !Globals::IsBillingAvailable && Unibill_IAP_EventListener::hasBillerAnswered;
  if (!Utility::CheckInternetConnection() || isClosed) {
    ScreenCalls::Tell("", isClosed ? "purchase_not_supported" : "no_internet_msg");
  }
}

std::string InAppScreen::GetTimeRemainingText(double seconds) const { return Utility::GetTimeRemainingText(seconds); }

// ---- Sections ----

void InAppScreen::CreateSelector() {
  m_objInappSelectorScrollList->DestroyChildren();
  for (const eInAppScreen section : InAppData::Instance().m_InappSelectorList) {
    Object* tab = CreateFromResource(std::string(kTemplates) + "thumbnailbg", m_objInappSelectorScrollList);
    if (!tab) return;
    tab->SetName(std::string(NameOf(section)));
    CreateFromResource(kTemplates + tab->Name(), tab);
    ChangSpriteTextObject(tab);
    tab->Need<Toggle>().changed.Add([this, section](Control& tab) {
      if (!tab.IsOn()) return;
      ScreenCalls::PlayTap();
      SnapToSection(section);
    });
  }
}

void InAppScreen::SnapToSection(eInAppScreen section) {
  const auto& sections = InAppData::Instance().m_InappSelectorList;
  if (sections.empty()) return;
  currentSelction = std::ranges::count(sections, section) ? section : sections.front();
  const std::string name(NameOf(currentSelction));
  TolmarMobileAnalyticsManager::getInstance().SendEvent("Store_Explore_Tap", name);
  for (Toggle* tab : m_objInappSelectorScrollList->GetAllBelow<Toggle>()) {
    tab->SetOnSilently(tab->object->Name() == name);
  }
  m_objCoinPosterScrollList->Clear();
  CreatePosters();
  FitPosters();
}

// ---- Posters ----

void InAppScreen::CreatePosters() {
  const auto add = [this](const auto& product) {
    Object* poster = Posters::Make(*this, product);
    if (poster) m_objCoinPosterScrollList->Add(poster);
  };
  const auto addAll = [&](const auto& products) {
    for (const auto& product : products) add(product);
  };
  const auto addInOrder = [&](const auto& packs) {
    for (const int index : OrderOf(packs)) {
      const auto& pack = packs[static_cast<size_t>(index)];
      if (pack.m_bIsOnSale) add(pack);
    }
  };
  const InAppData& store = InAppData::Instance();
  CohortedInfoHandler& cohorts = CohortedInfoHandler::Instance();
  const MostPopulatPackInfo* popular = cohorts.IsMostPopularPackAvailable();
  switch (currentSelction) {
    case eInAppScreen::cash_selector:
      if (popular && popular->m_eCostType == eCostType::GOLD) add(*popular);
      return addInOrder(store.m_CashDataList);
    case eInAppScreen::coin_selector: {
      if (popular && popular->m_eCostType == eCostType::SILVER) add(*popular);
      const SilverBonusPackInfo* bonus = cohorts.IsSilverBonusPackAvailable(false);
      if (bonus && bonus->m_eOfferStatus == eOfferStatus::PENDING) add(*bonus);
      return addInOrder(store.m_CoinsDataList);
    }
    case eInAppScreen::boost_pack_selector:
      return addAll(store.m_BoostPackDataList);
    case eInAppScreen::battery_selector:
      return addAll(store.m_NonConsumbablesDataList);
    case eInAppScreen::starterpack_selector:
      return addAll(store.m_StarterPackDataList);
    case eInAppScreen::free_coins_cash_selector:
      return addAll(FreeCurrency::Sources());
    case eInAppScreen::robot_pack_selector: {
      CustomPackData& packs = CustomPackData::Instance();
      packs.ReplacePurchasedPacks();
      for (const auto& pack : packs.CustomPackList()) {
        if (pack->IsOnSale() && !pack->IsPurchased()) add(pack);
      }
      for (const auto& pack : packs.CustomPackDataList()) {
        if (pack->IsPurchased()) add(pack);
      }
      return;
    }
  }
}

/// A few of them stand in the middle.
void InAppScreen::FitPosters() {
  ScrollList& posters = *m_objCoinPosterScrollList;
  auto& own = object->Need<Widget>();
  own.LayoutNow();
  posters.widget.rules.width = std::min(posters.Holder()->Need<Widget>().Size().x, own.Size().x);
}
