#include "game/career/fight_end_page.h"

#include "game/career/upper_offers.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"

void ShowFightEndPage(const std::string& placement) {
  if (Globals::BYORTutorialModeActive || Globals::gIsPremiumUser || !Globals::CanShowAdTimeIntervalOver()) return;
  if (UpperOffers::IsInterstitialAvailable(placement)) UpperOffers::ShowInterstitialAd(placement);
}
