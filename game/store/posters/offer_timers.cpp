/*
 * Writes the time left onto the store's posters every frame and has the open section made anew
 * once an offer is over. Posters hand in two functions through Add: LateUpdate asks the first for
 * its text, and collects the second when no text comes back. The end functions run before the
 * refresh, so that the new posters are built from the updated offers.
 */
#include "game/store/posters/offer_timers.h"

#include "engine/ui/label.h"
#include "game/state/globals.h"
#include "game/store/offers/cohorted_info_handler.h"
#include "game/store/screen/in_app_screen.h"

namespace {

const RegisterComponent<OfferTimers> s_class;

/// Offers for some players end by the server's time, also those that show no countdown.
bool HasOfferExpired(eInAppScreen section) {
  const char* packs = section == eInAppScreen::cash_selector   ? "premium"
                      : section == eInAppScreen::coin_selector ? "grind"
                                                               : nullptr;
  // Only the cash and coin sections are checked against the active offers.
  if (!packs) return false;
  const auto active = CohortedInfoHandler::Instance().m_objCohortedIAPOffer.m_dictActiveCohortedOffer;
  return std::ranges::any_of(active, [packs](const auto& entry) {
    return entry.first.find(packs) != std::string::npos && entry.second->IsOfferTimeExpired();
  });
}

}  // namespace

// One instance per screen, made on first use. It has to sit on the screen's own object, where
// TextOf and LateUpdate look for InAppScreen.
OfferTimers& OfferTimers::Of(InAppScreen& screen) { return *screen.object->GetOrAdd<OfferTimers>(); }

std::optional<std::string> OfferTimers::ClockText(TimeSpan left, bool hasHours) {
  if (left.ticks <= -TimeSpan::kSecond) return {};
  const std::string hours = hasHours ? fmt::format("{:02}H:", left.Hours()) : "";
  return fmt::format("{}{:02}M:{:02}S", hours, left.Minutes(), left.Seconds());
}

std::string OfferTimers::TextOf(double seconds) const {
  return object->Need<InAppScreen>().GetTimeRemainingText(seconds);
}

void OfferTimers::Add(Object& poster, std::function<std::optional<std::string>()> timeLeft, std::function<void()> end) {
  poster.Need("timer_bg").SetActive(true);
  m_countdowns.push_back({&poster.Need<Label>("timer_txt"), std::move(timeLeft), std::move(end)});
}

void OfferTimers::LateUpdate() {
  // Posters can be destroyed before their offer ends, so countdowns without a label go before any
  // label is written to.
  std::erase_if(m_countdowns, [](const Countdown& countdown) { return !countdown.label; });
  std::vector<std::function<void()>> ended;
  for (const Countdown& countdown : m_countdowns) {
    const std::optional<std::string> text = countdown.timeLeft();
    countdown.label->SetText(text.value_or(""));
    if (!text) ended.push_back(countdown.end);
  }
  // Nothing is lost by leaving here: the countdowns stay in the list, and those that are over are
  // collected again next frame.
  if (Globals::isCustomPopUpActive) return;
  auto& screen = object->Need<InAppScreen>();
  if (!HasOfferExpired(screen.CurrentSection()) && ended.empty()) return;
  for (const auto& end : ended) end();
  // Has to come before the refresh, because the new posters add their countdowns during it and
  // would lose them.
  m_countdowns.clear();
  screen.RefreshSection();
}
