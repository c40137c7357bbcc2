#include "game/store/offers/promotion_event_manager.h"

#include "engine/app/device_clock.h"
#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/menu/upper_menu.h"
#include "game/state/clock/server_timer.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/utility_text.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

namespace {

using enum ePromotionPopup;

constexpr std::array kKinds = {WHATS_NEW_UPDATE, LIVE_EVENT_PROMOTION, VERSUS_PROMOTION, OFFER_PROMOTION};

/// The game variable with the promotions, and the device's preference that counts them.
struct Source {
  const char* variable;
  const char* shown;
};
constexpr Source kSources[] = {{"WHATSNEW_PROMO_PAYLOAD", "whatsnew_promo_data"},
                               {"LIVE_EVENT_PROMO_PAYLOAD", "live_event_promo_data"},
                               {"VERSUS_PROMO_PAYLOAD", "versus_promo_data"},
                               {"STORE_PROMO_PAYLOAD", "store_promo_data"}};
const Source& SourceOf(ePromotionPopup kind) { return kSources[static_cast<size_t>(kind)]; }

/// By the device while the server hasn't told the time: else the pause after a promotion would count from 1970.
int64_t Now() {
  const ServerTimer& server = *ServerTimer::Instance();
  return server.IsInitialized() ? server.GetEpochCurrentTime()
                                : static_cast<int64_t>(DeviceClock::UtcNow().UnixSeconds());
}

const bool s_isAtMenu = (UpperMenu::OnStarted.Add([] { PromotionEventManager::Instance().CheckForPromo(); }), true);

}  // namespace

Promotion::Promotion(const std::string& payload, ePromotionPopup kind) {
  const TableLine fields(payload, 0, ';');
  PromoID = fields.Text(0);
  Subject = fields.Text(1);
  AppearingCount = fields.IntOrZero(2);
  AppearingInterval = fields.IntOrZero(3);
  AppearingTimeRangeMin = fields.IntOrZero(4);
  AppearingTimeRangeMax = fields.IntOrZero(5);
  DescriptionStr = fields.Text(6);
  Image = OfferPicture(fields.Text(7));
  if (kind == OFFER_PROMOTION) NavigateToScr = fields.Text(8);
}

bool Promotion::IsDue() const {
  const int64_t now = Now();
  const bool isAlways = AppearingTimeRangeMin == -1 && AppearingTimeRangeMax == -1;
  return AppearedCount < AppearingCount && (isAlways || (AppearingTimeRangeMin < now && now < AppearingTimeRangeMax)) &&
         (AppearedCount == 0 || (now - AppearedLastTime) / 3600 >= AppearingInterval);
}

PromotionEventManager& PromotionEventManager::Instance() {
  static PromotionEventManager instance;
  return instance;
}

void PromotionEventManager::LoadAndInit() {
  for (const ePromotionPopup kind : kKinds) Load(kind);
}

void PromotionEventManager::Load(ePromotionPopup kind) {
  std::vector<Promotion>& promotions = m_promotions[static_cast<size_t>(kind)];
  promotions.clear();
  const std::string payload = Utility::GetVariableValue(SourceOf(kind).variable);
  if (payload.empty() || payload == "-1") return;  // what was shown stays known: it may come back

  std::map<std::string, std::vector<std::string>> shown;
  for (const std::string& entry : Globals::Split(Preferences::Shared().GetString(SourceOf(kind).shown), '~')) {
    const std::vector<std::string> fields = Globals::Split(entry, '_');
    if (fields.size() > 1) shown.emplace(fields[0], fields);
  }
  for (const std::string& text : Globals::Split(payload, '~')) {
    try {
      Promotion promotion(text, kind);
      if (const auto known = shown.find(promotion.PromoID); known != shown.end()) {
        promotion.AppearedCount = Globals::ConvertToInt(known->second[1]);
        if (known->second.size() > 2) promotion.AppearedLastTime = Globals::ConvertToLong(known->second[2]);
      }
      promotion.Image.Download();
      promotions.push_back(promotion);
    } catch (const std::exception& error) {
      LogError("{}: \"{}\" is left out: {}", SourceOf(kind).variable, text, error.what());
    }
  }
  Save(kind);
}

void PromotionEventManager::Save(ePromotionPopup kind) {
  std::vector<std::string> entries;
  for (const Promotion& promotion : Promotions(kind)) {
    entries.push_back(fmt::format("{}_{}_{}", promotion.PromoID, promotion.AppearedCount, promotion.AppearedLastTime));
  }
  Preferences::Shared().SetString(SourceOf(kind).shown, fmt::format("{}", fmt::join(entries, "~")));
}

void PromotionEventManager::CheckForPromo() {
  for (const ePromotionPopup kind : kKinds) {
    for (Promotion& promotion : m_promotions[static_cast<size_t>(kind)]) {
      const bool isOfThisVersion = kind != WHATS_NEW_UPDATE || promotion.Subject == Utility::GetAPKVersion();
      promotion.IsAvailableForPromo = isOfThisVersion && promotion.IsDue();
    }
  }
}

bool PromotionEventManager::IsAvailable(ePromotionPopup kind) const {
  const bool isModeOpen = kind == LIVE_EVENT_PROMOTION ? Globals::IsEventModeUnlocked()
                          : kind == VERSUS_PROMOTION   ? Globals::IsTagModeUnlocked >= 2
                                                       : !Globals::BYORTutorialModeActive;
  return isModeOpen && GetPromotion(kind);
}

const Promotion* PromotionEventManager::GetPromotion(ePromotionPopup kind) const {
  const auto found = std::ranges::find_if(Promotions(kind), &Promotion::IsAvailableForPromo);
  return found == Promotions(kind).end() ? nullptr : &*found;
}

void PromotionEventManager::ShowPromotion(ePromotionPopup kind) {
  std::vector<Promotion>& promotions = m_promotions[static_cast<size_t>(kind)];
  const auto promotion = std::ranges::find_if(promotions, &Promotion::IsAvailableForPromo);
  if (promotion == promotions.end()) return;
  promotion->IsAvailableForPromo = false;
  promotion->AppearedLastTime = Now();
  ++promotion->AppearedCount;
  Save(kind);
}
