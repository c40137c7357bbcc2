#include "game/store/pack_popups/byor_starter_pack_pop_up.h"

#include "engine/core/random.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/tournament.h"
#include "game/home/upper_home.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/plugins/billing/iap_controller.h"
#include "game/sound/sound_effect.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_time.h"
#include "game/store/packs/pack_face.h"
#include "game/store/packs/starter_pack_data.h"
#include "game/store/posters/poster_frame.h"
#include "game/store/purchases/inapp_purchase.h"
#include "game/store/purchases/upper_purchases.h"

using enum ePopupType;

namespace {

const auto s_class =
    RegisterComponent<ByorStarterPackPopUp>().Operation("CallBackOnClickNo", &ByorStarterPackPopUp::CallBackOnClickNo);
const bool s_answers =
    (UpperHome::CheckForFeaturedStarterPackPopup = &ByorStarterPackPopUp::CheckForFeaturedStarterPackPopup, true);

constexpr size_t kPlaces = 3;

int Tier() { return Tournament::Instance().CurrentProgressedTier(); }

Object* MakeCard(const StarterPack& pack, int place) {
  PosterFrame frame("starterpackbase_posterbg_store");
  if (!frame) return nullptr;
  frame.poster->SetName(fmt::format("STARTER PACK {}", place + 1));
  const PackFace face = PackFace::OfDeal(pack);
  frame.ShowPack(face, place, [id = face.productId] {
    ScreenCalls::Menu().HideCustomPopUp(BYORSTARTERPACK_POPUP);
    InappPurchase::BuyProduct(id);
  });
  frame.SetInformation([place] {
    UpperMenu::OriginatedFromStarterPack = true;
    ScreenCalls::Menu().ReplacePopup(BYORSTARTERPACK_POPUP, INFO_POPUP_STARTERPACK_MENU, place);
  });
  return frame.poster;
}

}  // namespace

// ---- By itself ----

bool ByorStarterPackPopUp::CheckForFeaturedStarterPackPopup() {
  using PlayerPrefData::Key_StarterPackAutoShowTime;
  if (StarterPackData::Instance().IsStarterPackExpired(Tier()) || Globals::BYORTutorialModeActive) return false;
  if (Random::Range(0, 100) > Globals::STARTER_PACK_PROBABILITY) return false;
  const DateTime now = Globals::GetDateTime();
  const std::optional<DateTime> next = CustomPlayerPref::GetTime(Key_StarterPackAutoShowTime);
  if (next && *next > now) return false;
  CustomPlayerPref::SetTime(Key_StarterPackAutoShowTime, now.AddHours(Globals::STARTER_PACK_COOLING_TIME_IN_HOURS));
  return true;
}

// ---- The popup ----

void ByorStarterPackPopUp::Start() {
  PopUpBase::Start();
  m_transCloseBtn->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    CallBackOnClickNo();
  });
  object->SetActive(false);
}

void ByorStarterPackPopUp::Enabled() {
  UpperPurchases::OnDelivered.Add(this, &ByorStarterPackPopUp::OnDelivered);
  IAPController::onInitializationFinish.Add(this, &ByorStarterPackPopUp::InAppDataReceived);
}

void ByorStarterPackPopUp::Disabled() {
  UpperPurchases::OnDelivered.Remove(this, &ByorStarterPackPopUp::OnDelivered);
  IAPController::onInitializationFinish.Remove(this, &ByorStarterPackPopUp::InAppDataReceived);
}

void ByorStarterPackPopUp::ShowScreen(int, int) {
  ScreenCalls::Play(SoundEffect::Pop_up);
  object->SetActive(true);
  ChangSpriteTextObject();
  UpdatePopUpData();
}

void ByorStarterPackPopUp::UpdatePopUpData() {
  deals->DestroyChildren();
  const auto packs = StarterPackData::Instance().GetStarterPacksForTier(Tier());
  for (size_t i = 0; i < std::min(packs.size(), kPlaces); ++i) {
    if (Object* card = MakeCard(*packs[i], static_cast<int>(i))) card->SetParent(deals, false);
  }
}

void ByorStarterPackPopUp::Update() {
  const StarterPackData& packs = StarterPackData::Instance();
  if (packs.IsStarterPackExpired(Tier())) return;
  m_ObjTimerText->SetText(packs.TimeLeftText());
  if (packs.IsAllStarterPackPurchasedForMenu(Tier())) {
    packs.SetStarterPackExpired(Tier());
    Close();
  }
}

void ByorStarterPackPopUp::HideScreen() {
  deals->DestroyChildren();
  object->SetActive(false);
}

void ByorStarterPackPopUp::CallBackOnClickNo() {
  Close();
  TolmarMobileAnalyticsManager::getInstance().SendEvent("SpecialDeal", "Cancel");
}

void ByorStarterPackPopUp::Close() {
  ScreenCalls::Menu().HideCustomPopUp(BYORSTARTERPACK_POPUP);
  PopupManager::Instance().DeactivePopup(BYORSTARTERPACK_POPUP, 0);
}
