/*
 * Carries a player's gift traffic to the backend and turns each reply into the values that the
 * events of `Events::Gifts` hand out. Every method of `FNUser` here follows one path: it builds a
 * request from the player's own mode and id, adds text fields, and gives `Execute` a success
 * event, a failure event and a function that makes the result. The helpers above the methods keep
 * the JSON shapes in one place, for items on the way out and for items and users on the way in.
 * Those functions capture owners or copies, so they don't lean on the caller's arguments.
 */
#include "game/backend/social/gifts.h"

#include "game/backend/framework/base_request.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright {

using Hub = Events::Gifts;

namespace {

// Absent items leave the field out altogether, while a list that is there but empty still sends
// "items", as an empty list.
void AddItems(BaseRequest& request, const FNUser::GiftItems& items) {
  if (!items) return;
  JsonValue::List list;
  for (const FNGiftItem& item : *items) list.emplace_back(item.ToDictionary());
  request.AddField("items", JsonValue(std::move(list)).ToJson());
}

std::vector<FNGiftItem> ReadItems(const Reply& list) {
  std::vector<FNGiftItem> items;
  for (const Reply& item : list.List()) items.push_back(FNGiftItem::Read(item));
  return items;
}

SharedUser ReadUser(const Reply& attribs) {
  const auto user = std::make_shared<FNUser>();
  user->update_attribs(attribs);
  return user;
}

// The expiry stands one level down: {"expiry_time": {"timestamp": 500}} gives 500. `dir` isn't
// set, so it keeps its default, GIFT_REQUEST.
FNGiftRequest ReadListed(const Reply& data) {
  return {.sender = ReadUser(data["user"]),
          .request_id = data["id"].Text(),
          .expiry_timestamp = data["expiry_time"]["timestamp"].Int(),
          .items = ReadItems(data["extra"])};
}

}  // namespace

// The two flags are picked out by name and whatever else stands beside them becomes an attribute.
// {"auto_process": true, "coins": 5} gives `auto_process` true, `processed` false for want of a
// key, and the single attribute "coins".
FNGiftItem FNGiftItem::Read(const Reply& item_data) {
  FNGiftItem item;
  for (const auto& [name, value] : item_data.Map()) {
    if (name == "auto_process") {
      item.auto_process = Reply(value, name).Bool();
    } else if (name == "processed") {
      item.processed = Reply(value, name).Bool();
    } else {
      item.attribs[name] = value;
    }
  }
  return item;
}

// The shape is not the one that `Read` takes: here the attributes stand under "item", there they
// stand beside the flags.
JsonValue::Map FNGiftItem::ToDictionary() const {
  JsonValue::Map map;
  map["processed"] = processed;
  map["auto_process"] = auto_process;
  map["item"] = attribs;
  return map;
}

void FNUser::ListGiftRequests(int64_t start, int64_t limit, SortOrder ordering, const std::string& TAG) {
  BaseRequest request("gifts/{0}/{1}/list", {mode, id}, TAG);
  request.AddField("start", std::to_string(start));
  request.AddField("limit", std::to_string(limit));
  request.AddField("sort", NameOf(ordering));
  request.Execute(Hub::OnListGiftsSuccess, Hub::OnListGiftsFailed, [](const Reply& reply) {
    std::vector<FNGiftRequest> requests;
    // An exception from one entry leaves the loop, so the result is the whole list or nothing.
    for (const Reply& data : reply["requests"].List()) requests.push_back(ReadListed(data));
    return requests;
  });
}

void FNUser::SendGiftRequest(const GiftItems& items, int64_t expiry, const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "gifts/{0}/{1}/request/new", {mode, id}, TAG);
  request.AddField("expiry", std::to_string(expiry));
  AddItems(request, items);
  // `shared_from_this` needs a user who is already held by a shared pointer; otherwise it throws.
  request.Execute(Hub::OnNewGiftRequestSuccess, Hub::OnNewGiftRequestFailed,
                  [user = shared_from_this(), items](const Reply& reply) {
                    FNGiftRequest made{.sender = user, .request_id = reply["request_id"].TextOrNull()};
                    if (const auto data = reply.Find("request")) {
                      if (const auto time = data->Find("expiry_time"))
                        made.expiry_timestamp = (*time)["timestamp"].Int();
                      const auto list = data->Find("extra");
                      // Items that the backend lists win. Without a list the ones that were sent
                      // stand in, and absent ones become an empty vector.
                      made.items = list ? ReadItems(*list) : items.value_or(std::vector<FNGiftItem>());
                    }
                    return made;
                  });
}

void FNUser::GiftRequestReply(const FNGiftRequest& request, const GiftItems& items, bool accept,
                              const std::string& TAG) {
  // Without items of its own the answer takes those of the request, for a denial too. The
  // reference avoids a copy and is good until the method returns; the function below captures a
  // copy.
  const std::vector<FNGiftItem>& given = items ? *items : request.items;
  BaseRequest answer(REQ_TYPE::HTTP_POST, "gifts/{0}/{1}/request/reply", {mode, id}, TAG);
  answer.AddField("request_id", request.request_id);
  answer.AddField("resp", accept ? "accept" : "deny");
  AddItems(answer, given);
  answer.Execute(Hub::OnGiftReplySuccess, Hub::OnGiftReplyFailed,
                 [request, accept, given](const Reply&) { return std::tuple(request, accept, given); });
}

void FNUser::SendGifts(const GiftItems& items, const std::vector<SharedUser>& users, const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "gifts/{0}/{1}/send", {mode, id}, TAG);
  AddItems(request, items);
  // Without receivers the field "to" is left out, not sent empty.
  if (!users.empty()) request.AddField("to", IdentitiesOf(users).ToJson());
  // `Refuse` doesn't leave the method: the loop goes on to the other receivers, and `Execute` is
  // called in any case. The pointers must not be null.
  for (const SharedUser& user : users) {
    if (user->mode.empty()) request.Refuse("SendGiftsRequest: receiver user mode should not be empty");
    if (user->id.empty()) request.Refuse("SendGiftsRequest: receiver user id should not be empty");
  }
  request.Execute(Hub::OnSendGiftsSuccess, Hub::OnSendGiftsFailed, [user = shared_from_this()](const Reply& reply) {
    std::vector<FNSentGift> sent;
    // Here "extra" is the map of a single item, whereas in a listed request it is a list of them.
    for (const Reply& gift : reply["gifts"].List()) {
      sent.push_back({.txn_id = gift["id"].Text(),
                      .item = FNGiftItem::Read(gift["extra"]),
                      .receiver = ReadUser(gift["receiver"]["attribs"])});
    }
    return std::tuple(user, std::move(sent));
  });
}

}  // namespace Fenwright
