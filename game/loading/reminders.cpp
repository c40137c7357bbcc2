#include "game/loading/reminders.h"

#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/push_reward_data.h"
#include "game/menu/base_screen.h"
#include "game/plugins/notifications/qv_push_notification.h"
#include "game/rewards/push_rewards.h"
#include "game/state/game_debug.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_player.h"
#include "game/state/globals_rewards.h"
#include "game/state/globals_saved.h"
#include "game/store/offers/contextual_offers_handler.h"

namespace Log = QV::Debug::Debug;

namespace {

// The numbers by which the phone knows them.
constexpr int kFirstGift = 901;
constexpr int kContextualOffer = 905;
constexpr int kFirstDailyChallenge = 951;

constexpr int kDays = 7;
constexpr double kEvening = 19.5;  // hours

SavedValue<bool>* const kIsGiftReceived[] = {&Globals::IsFirstPushRewardRecieved, &Globals::IsSecondPushRewardRecieved,
                                             &Globals::IsThirdPushRewardRecieved};

PushNotificationData Local(int id, std::string message) {
  return {.pnid = id, .pushData = "", .title = "", .message = std::move(message), .isLocalNotification = true};
}

std::string DeveloperData(const PushDeveloperRewardData& gift) {
  return fmt::format("{}|{}|{}|{}|{}|{}", gift.m_pushNumber, gift.m_Category, gift.m_Type, gift.m_Param1, gift.m_Param2,
                     gift.m_Qty);
}

/// "500 Coins for you"
std::string GiftMessage(int id, const std::string& developerData) {
  const std::optional<RewardItem> gift = Globals::ReadLocalPushReward(developerData);
  if (!gift) return fmt::format("Push Notification {}", id);
  return fmt::format("{} {} {}", gift->m_quantity, Globals::GetRewardItemName(*gift),
                     BaseScreen::GetValueText("readytoclaim"));
}

void Describe(const Reminders::Reminder& reminder) {
  Log::Log("Reminder {0}, {1}: {2}", reminder.notification.pnid,
           reminder.due ? reminder.due->Text("d/M/yyyy H:m:s") : "without a time",
           reminder.notification.message.value_or(""));
}

}  // namespace

std::vector<Reminders::Reminder> Reminders::OfDailyChallenges(DateTime now) {
  std::vector<Reminder> reminders;
  for (int day = 0; day < kDays; ++day) {
    const DateTime due = now.Date().AddHours(kEvening).AddDays(day);
    if (due <= now) continue;
    reminders.push_back({Local(kFirstDailyChallenge + day, BaseScreen::GetValueText("daily_challenge_pn_text")), due});
  }
  return reminders;
}

std::vector<Reminders::Reminder> Reminders::OfGifts() {
  std::vector<Reminder> reminders;
  const auto& gifts = PushRewardData::Instance().m_PushDeveloperRewardData;
  for (size_t i = 0; i < gifts.size(); ++i) {
    if (*kIsGiftReceived[i] || gifts[i].m_Active != 1) continue;
    const int id = kFirstGift + static_cast<int>(i);
    const std::string data = DeveloperData(gifts[i]);
    reminders.push_back({Local(id, GiftMessage(id, data)), {}});
    reminders.back().notification.pushData = data;
  }
  return reminders;
}

std::optional<Reminders::Reminder> Reminders::OfContextualOffer() {
  if (!ContextualOffersHandler::Instance().RegesterOfferInPushNotification()) return {};
  return Reminder{Local(kContextualOffer, BaseScreen::GetValueText("robotpopup_offer_text_header") + " " +
                                              BaseScreen::GetValueText("robotpopup_offer_gettext")),
                  {}};
}

void Reminders::OnStart() {
  for (int day = 0; day < kDays; ++day) QVPushNotification::CancelLocalNotification(kFirstDailyChallenge + day);
  if (Log::isDebugBuild()) std::ranges::for_each(OfDailyChallenges(Globals::GetDateTime()), &Describe);
}

void Reminders::OnLeaving() {
  if (bIsLocalPushNotifiRewardActive) {
    for (const Reminder& reminder : OfGifts()) {
      Describe(reminder);
      QVPushNotification::CancelLocalNotification(reminder.notification.pnid);
    }
  }
  if (const auto offer = OfContextualOffer()) {
    Describe(*offer);
    QVPushNotification::CancelLocalNotification(kContextualOffer);
  }
}

void Reminders::OnReturn() {
  for (size_t i = 0; i < std::size(kIsGiftReceived); ++i) {
    if (!*kIsGiftReceived[i]) QVPushNotification::CancelLocalNotification(kFirstGift + static_cast<int>(i));
  }
  QVPushNotification::CancelLocalNotification(kContextualOffer);
}

void Reminders::OnOpened(const std::vector<PushNotificationData>& notifications) {
  for (const PushNotificationData& notification : notifications) {
    const std::string payload = notification.pushData.value_or("");
    Log::Log("Notification Push Data: {0}", payload);
    Log::Log("Notification IsLocal: {0}", notification.isLocalNotification);
    if (!notification.isLocalNotification) {
      // The maker's other messages only bring the player back.
      if (payload.find("\"REWARD\"") != payload.npos) Globals::rewardDataPayload = payload;
      continue;
    }
    if (payload.empty()) continue;
    if (payload.find("TimBasedChallenge") != payload.npos) {
      Globals::localTimeBasedChallengePayload = payload;
    } else {
      Globals::localPushPayload = payload;
    }
    if (Globals::gQVAEnable) TolmarMobileAnalyticsManager::getInstance().SendEvent("Push_Note", "Local;" + payload);
  }
}
