#pragma once
#include "device/ad_service.h"
#include "engine/net/network.h"
#include "game/plugins/ads/qv_ad_mediation_manager.h"
#include "game/plugins/qv_country_util.h"
#include "game/utils/qv_player_pref.h"
#include "tests/game/career/career_screens.h"

/// The game is ready to show videos. The tests say when one ends: `Viewings().AnswerNext(wasWatchedToTheEnd)`.
class Videos : public CareerScreens {
 protected:
  explicit Videos(const std::string& country = "US") {
    if (country.empty()) SetNetworkReachability(Reachability::None);
    QVPlayerPref::SetString(QVCountryUtil::PREF_KEY_COUNTRY_CODE, country);
    QVPlayerPref::SetString(QVCountryUtil::PREF_KEY_COUNTRY_NAME, "UNITED STATES");
    AdService::Viewings().AnswerByHand();
    Open(ScreenNames::TITLE);
    QVAdMediationManager::Initialize(16);
    Frame(5);
  }
  static void EndVideo(bool isToTheEnd) {
    Frame(3);
    AdService::Viewings().AnswerNext(isToTheEnd);
    Frame(3);
  }
  /// A button that closes its popup.
  template <class Popup>
  static void TapIn(const char* button) {
    const Object& popup = *Menu().Screen<Popup>()->object;
    ASSERT_TRUE(popup.IsActive());
    popup.Need<Control>(button).Tap();
    EXPECT_FALSE(popup.IsActive());
    Frame();  // perhaps into another scene
  }
};
