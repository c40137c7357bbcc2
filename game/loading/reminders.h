#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "game/plugins/notifications/push_notification_data.h"

/// What the phone could tell players who have left the game: of the daily challenge, of gifts, of an offer. None is
/// scheduled now; those of earlier versions are taken off the phone. A development build logs what it would say. Also
/// takes up what came with a notification that the player has opened.
namespace Reminders {

/// The gifts have reminders, as a game variable says.
inline bool bIsLocalPushNotifiRewardActive = false;

// ---- What they say ----

struct Reminder {
  PushNotificationData notification;
  std::optional<DateTime> due;
};
/// For seven evenings.
std::vector<Reminder> OfDailyChallenges(DateTime now);
/// Of the gifts that the player has not got yet. The menu gives one by the reminder's developer data.
std::vector<Reminder> OfGifts();
/// An offer that begins with the next start of the game.
std::optional<Reminder> OfContextualOffer();

// ---- When the game starts, leaves the screen and comes back ----

void OnStart();
void OnLeaving();
void OnReturn();

/// `QVPushNotification::onNotificationOpened`
void OnOpened(const std::vector<PushNotificationData>& notifications);

}  // namespace Reminders
