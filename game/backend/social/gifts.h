#pragma once
#include <optional>
#include <vector>

#include "game/backend/framework/fn_exception.h"
#include "game/backend/framework/hub_event.h"
#include "game/backend/framework/reply.h"
#include "game/backend/shared_user.h"

namespace Fenwright {

/// Something that players give each other. What it is stands in the attributes, which the backend only carries.
struct FNGiftItem {
  JsonValue::Map attribs;
  bool auto_process = false;
  bool processed = false;

  /// Throws BadReply.
  static FNGiftItem Read(const Reply& item_data);
  /// As it is sent.
  JsonValue::Map ToDictionary() const;
};

enum class FNGiftRequestDirection { GIFT_REQUEST, GIFT_REPLY };

/// A player asks another one for gifts, or answers him.
struct FNGiftRequest {
  SharedUser sender;
  std::string request_id;
  int64_t expiry_timestamp = 0;  ///< seconds since 1970, by the backend's clock
  FNGiftRequestDirection dir = FNGiftRequestDirection::GIFT_REQUEST;
  std::vector<FNGiftItem> items;
};

/// A gift on its way to one player.
struct FNSentGift {
  std::string txn_id;
  FNGiftItem item;
  SharedUser receiver;
};

namespace Events {
struct Gifts {
  static inline HubEvent<std::vector<FNGiftRequest>> OnListGiftsSuccess{"OnListGiftsSuccess", HubLog::WhileLoggerIsOn};
  static inline HubEvent<FNException> OnListGiftsFailed{"OnListGiftsFailed", HubLog::WhileLoggerIsOn};
  static inline HubEvent<FNGiftRequest> OnNewGiftRequestSuccess{"OnNewGiftRequestSuccess", HubLog::WhileLoggerIsOn};
  static inline HubEvent<FNException> OnNewGiftRequestFailed{"OnNewGiftRequestFailed", HubLog::WhileLoggerIsOn};
  /// The request that was answered, whether it was accepted, and what was sent along.
  static inline HubEvent<FNGiftRequest, bool, std::vector<FNGiftItem>> OnGiftReplySuccess{"OnGiftReplySuccess",
                                                                                          HubLog::WhileLoggerIsOn};
  static inline HubEvent<FNException> OnGiftReplyFailed{"OnGiftReplyFailed", HubLog::WhileLoggerIsOn};
  static inline HubEvent<SharedUser, std::vector<FNSentGift>> OnSendGiftsSuccess{"OnSendGiftsSuccess",
                                                                                 HubLog::WhileLoggerIsOn};
  static inline HubEvent<FNException> OnSendGiftsFailed{"OnSendGiftsFailed", HubLog::WhileLoggerIsOn};
};
}  // namespace Events

}  // namespace Fenwright
