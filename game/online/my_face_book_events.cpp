// What the social network hears of the game, for those who pay it for advertisements. Names and keys are the network's.
#include "device/social_network.h"
#include "game/online/my_face_book.h"
#include "game/state/upper_game.h"
#include "game/utils/device_info_manager.h"

namespace {

const bool s_answers = (UpperGame::LogAchievedLevelEvent = &MyFaceBook::LogAchievedLevelEvent, true);

void Tell(SocialNetwork::AppEvent event) {
  if (MyFaceBook::IsInitialized()) SocialNetwork::AppEvents().Ask(std::move(event), {});
}

}  // namespace

void MyFaceBook::LogAppLaunched() {
  if (IsSessionValid()) return Tell({.name = SocialNetwork::kAppLaunch});
  SocialNetwork::Starts().Ask({}, [](bool) { Tell({.name = SocialNetwork::kAppLaunch}); });
}

void MyFaceBook::LogIDFAEvent() {
  Tell({.name = "IDFA", .parameters = {{"ID", DeviceInfoManager::GetAdvertiserId()}}});
}
void MyFaceBook::LogDeviceIDEvent() {
  Tell({.name = "DeviceID", .parameters = {{"DID", DeviceInfoManager::GetDeviceUniqueIdentifier()}}});
}

void MyFaceBook::LogPurchase(int numItems, const std::string& contentType, const std::string& contentId,
                             const std::string& currency, double price) {
  Tell({.name = SocialNetwork::kPurchase,
        .valueToSum = static_cast<float>(price),
        .currency = currency,
        .parameters = {{"fb_num_items", numItems},
                       {"fb_content_type", contentType},
                       {"fb_content_id", contentId},
                       {"fb_currency", currency}}});
}

void MyFaceBook::LogInitiatedCheckoutEvent(const std::string& contentId, const std::string& contentType, int numItems,
                                           bool paymentInfoAvailable, const std::string& currency, double totalPrice) {
  Tell({.name = "fb_mobile_initiated_checkout",
        .valueToSum = static_cast<float>(totalPrice),
        .parameters = {{"fb_content_id", contentId},
                       {"fb_content_type", contentType},
                       {"fb_num_items", numItems},
                       {"fb_payment_info_available", paymentInfoAvailable ? 1 : 0},
                       {"fb_currency", currency.empty() ? "USD" : currency}}});
}

void MyFaceBook::LogAchievedLevelEvent(int level) {
  Tell({.name = "fb_mobile_level_achieved",
        .valueToSum = static_cast<float>(level),
        .parameters = {{"fb_level", level}}});
}

void MyFaceBook::LogSpentCreditsEvent(const std::string& contentId, const std::string& contentType, double totalValue) {
  Tell({.name = "fb_mobile_spent_credits",
        .valueToSum = static_cast<float>(totalValue),
        .parameters = {{"fb_content_id", contentId}, {"fb_content_type", contentType}}});
}

void MyFaceBook::LogCompletedTutorialEvent(const std::string& contentId, bool success) {
  Tell({.name = "fb_mobile_tutorial_completion",
        .parameters = {{"fb_content_id", contentId}, {"fb_success", success ? 1 : 0}}});
}

void MyFaceBook::LogCompletedRegistrationEvent(const std::string& registrationMethod) {
  Tell({.name = "fb_mobile_complete_registration", .parameters = {{"fb_registration_method", registrationMethod}}});
}
