#include "game/challenges/screens/time_expired.h"

#include "game/challenges/ch_category.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/time_based_challenges.h"
#include "game/menu/popup_manager_ugui.h"
#include "game/menu/screen_calls.h"
#include "game/menu/screen_names.h"

static void Tell(const char* title, const char* message, const std::string& wayOn) {
  PopupManager_UGUI::ShowPopupMessage(NotifyPopUp::NOTIFY_OK, title, message, [wayOn](Control&) {
    ScreenCalls::PlayTap();
    PopupManager_UGUI::ClosePopUpMessage();
    if (!wayOn.empty()) ScreenCalls::Open(wayOn);
  });
}

bool CheckTimeExpiredOnClickEvent() {
  const ChCategory* zone = ChStaticData::GetSelectedCat();
  if (zone && zone->IsOpen()) return false;
  Tell("time_zone_expired_text", "time_zone__expired_1_text", ScreenNames::CHALLENGE_MODE_SELECTION);
  return true;
}

bool CheckChallengeExpired(const std::string& wayOn) {
  if (!TimeBasedChallenges::Instance().IsTimeUp(ChStaticData::m_CHSelectedChKey)) return false;
  ChStaticData::m_CHFtSelected = 0;
  Tell("challenge_expired_text", "challenge_expired_1_text", wayOn);
  return true;
}
