/*
 * Loads promotions from a payload, shows them and checks when each may come up again. Show() goes
 * the way a caller does: CheckForPromo picks a candidate, IsAvailable and GetPromotion read it,
 * and ShowPromotion counts the appearance. Those counts outlive a reload, so the steps of a test
 * build on each other.
 */
#include "game/store/offers/promotion_event_manager.h"

#include <gtest/gtest.h>

#include "engine/app/device_clock.h"
#include "engine/core/world.h"
#include "engine/storage/preferences.h"
#include "game/state/clock/server_timer.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/utility_text.h"
#include "game/state/upper_game.h"

namespace {

using enum ePromotionPopup;

// Read by the hook at each call, so Load() can swap it without setting the hook again.
std::string s_payload;

class PromotionsTest : public testing::Test {
 protected:
  PromotionsTest() {
    Globals::BYORTutorialModeActive = false;
    UpperGame::GetExperimentVariable = [](const std::string& name) {
      return name == "STORE_PROMO_PAYLOAD" || name == "WHATSNEW_PROMO_PAYLOAD" ? s_payload : std::string();
    };
  }
  /// The id of the one that comes up now, and counts it.
  static std::string Show(ePromotionPopup kind = OFFER_PROMOTION) {
    PromotionEventManager& promotions = PromotionEventManager::Instance();
    promotions.CheckForPromo();
    if (!promotions.IsAvailable(kind)) return "none";
    const std::string id = promotions.GetPromotion(kind)->PromoID;
    promotions.ShowPromotion(kind);
    return id;
  }
  static void Load(const std::string& payload) {
    s_payload = payload;
    PromotionEventManager::Instance().LoadAndInit();
  }
};

TEST_F(PromotionsTest, ComeAgainAfterTheirPause) {
  ServerTimer& server = *ServerTimer::Instance();
  const auto now = static_cast<int64_t>(DeviceClock::UtcNow().UnixSeconds());
  // Entries are split by ~ and fields by ;. Here a may appear twice with 24 hours between, broken
  // has too few fields and is dropped, and late is open from two to three days after now.
  Load(fmt::format("a;p;2;24;-1;-1;text;;NAV_GOLD~broken;p~late;p;1;0;{};{};text;;", now + 172'800, now + 259'200));
  EXPECT_EQ(Show(), "a");
  server.GetCurrentTimerDetails();  // from now on its clock counts, which runs with the frames
  while (!server.IsInitialized()) World::Get().RunFrame(0);
  EXPECT_EQ(Show(), "none");
  World::Get().RunFrame(24 * 3600 - 60);
  Load(s_payload);
  EXPECT_EQ(Show(), "none") << "the device remembers it";
  World::Get().RunFrame(60);
  EXPECT_EQ(Show(), "a");
  // This makes 48 hours and 10 seconds in all: a has used up its two appearances, and late has
  // been open for ten seconds.
  World::Get().RunFrame(24 * 3600 + 10);
  EXPECT_EQ(Show(), "late");
  EXPECT_EQ(Show(), "none");

  Load("-1");
  EXPECT_EQ(Show(), "none");
  Load("a;p;3;0;-1;-1;text;;");
  EXPECT_EQ(PromotionEventManager::Instance().Promotions(OFFER_PROMOTION)[0].AppearedCount, 2) << "it came back";
  // With a limit of 3, a count of 2 and no pause, a could come up once more, so the tutorial flag
  // alone holds it back.
  Globals::BYORTutorialModeActive = true;
  EXPECT_EQ(Show(), "none");
}

TEST_F(PromotionsTest, TellWhatIsNewInThisVersionOnly) {
  Load("old;1.0;1;0;-1;-1;text;~new;" + Utility::GetAPKVersion() + ";1;0;-1;-1;text;");
  EXPECT_EQ(Show(WHATS_NEW_UPDATE), "new");
  EXPECT_EQ(Show(WHATS_NEW_UPDATE), "none");
}

}  // namespace
