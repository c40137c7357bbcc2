#include "game/challenges/screens/time_expired.h"

#include "game/challenges/ch_category.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/time_based_challenges.h"
#include "game/menu/screen_calls.h"
#include "game/menu/screen_names.h"

bool CheckTimeExpiredOnClickEvent() {
  const ChCategory* zone = ChStaticData::GetSelectedCat();
  if (zone && zone->IsOpen()) return false;
  ScreenCalls::Tell("time_zone_expired_text", "time_zone__expired_1_text",
                    [] { ScreenCalls::Open(ScreenNames::CHALLENGE_MODE_SELECTION); });
  return true;
}

bool CheckChallengeExpired(const std::string& wayOn) {
  if (!TimeBasedChallenges::Instance().IsTimeUp(ChStaticData::m_CHSelectedChKey)) return false;
  ChStaticData::m_CHFtSelected = 0;
  ScreenCalls::Tell("challenge_expired_text", "challenge_expired_1_text", [wayOn] {
    if (!wayOn.empty()) ScreenCalls::Open(wayOn);
  });
  return true;
}
