/*
 * Sends the quest calls of FNManager to the backend and reads the replies into FNQuest and
 * FNUserQuestProgress records. Each call builds a BaseRequest, adds its fields and gives Execute
 * an event for success, one for failure and a function that reads the reply. A list or a new
 * status comes back in records made for that reply. New progress is written into the record that
 * the caller passed, so whoever else holds it sees the change.
 */
#include "game/backend/goals/quests.h"

#include "game/backend/fn_manager.h"
#include "game/backend/framework/base_request.h"
#include "game/backend/framework/guid.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright {

using Hub = Events::Quests;

namespace {

// The owner is set here because update doesn't read one from the reply. If update throws, the
// unfinished record is dropped and nobody sees it.
std::shared_ptr<FNUserQuestProgress> ReadProgress(const SharedUser& owner, const Reply& data) {
  auto progress = std::make_shared<FNUserQuestProgress>();
  progress->owner = owner;
  progress->update(data);
  return progress;
}

// Builds without sending, so that UpdateStatus can still refuse the request before SendStatus
// takes it. The owner must not be null: his mode and id are part of the path.
BaseRequest StatusRequest(const SharedUser& owner, const FNQuest& quest, const std::string& status,
                          const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "quests/{0}/{1}/{2}", {quest.id, owner->mode, owner->id}, TAG);
  request.AddField("status", status);
  return request;
}

void SendStatus(BaseRequest request, const SharedUser& owner) {
  request.Execute(Hub::OnUserQuestStatusUpdated, Hub::OnUserQuestStatusUpdateFailed,
                  [owner](const Reply& reply) { return ReadProgress(owner, reply["user_quest"]); });
}

}  // namespace

// Writes field after field into this object, so a BadReply halfway leaves the earlier fields
// changed. The callers here read into a new record or a copy for that reason.
void FNQuest::update(const Reply& quest_data) {
  const std::string& guid = quest_data["id"].Text();
  // Checked before any field is written, so a bad id leaves the quest untouched.
  const auto digits = GuidDigits(guid);
  if (!digits) throw BadReply(fmt::format("\"{}\" is no id of a quest", guid));
  id = *digits;
  name = quest_data["name"].TextOrNull();
  const std::pair<const char*, std::string*> texts[] = {{"description", &description},
                                                        {"image_url", &image_url},
                                                        {"eligibility", &eligibility},
                                                        {"rewards", &rewards},
                                                        {"quest_type", &quest_type}};
  for (const auto& [key, text] : texts) {
    if (const auto value = quest_data.Find(key)) *text = value->Text();
  }
  // The reply counts in UTC. On a device two hours ahead, a start at 12:00 is kept as 14:00, so
  // compare these fields with local time.
  if (const auto time = quest_data.Find("start_time")) start_time = time->UtcTime().UtcToLocal();
  if (const auto time = quest_data.Find("end_time")) end_time = time->UtcTime().UtcToLocal();
  if (const auto value = quest_data.Find("repeatable")) repeatable = value->Bool();
  if (const auto value = quest_data.Find("deleted")) deleted = value->Bool();
  if (const auto list = quest_data.Find("criteria")) {
    // The loop appends, so without this a second update would add the criteria to the old ones.
    criteria.clear();
    for (const Reply& element : list->List()) {
      OrderedMap<std::string>& criterion = criteria.emplace_back();
      for (const auto& [key, value] : element.Map()) criterion[key] = Reply(value, key).TextOrNull();
    }
  }
}

void FNUserQuestProgress::update(const Reply& quest_data) {
  status = quest_data["status"].TextOrNull();
  // A null progress keeps the old numbers, while an empty map clears them.
  if (const Reply values = quest_data["progress"]; !values.IsNull()) {
    progress.Clear();
    for (const auto& [name, value] : values.Map()) {
      const double* number = value.AsDouble();
      if (!number) throw BadReply(fmt::format("the progress \"{}\" is no number with a decimal point", name));
      progress[name] = *number;
    }
  }
  if (const auto count = quest_data.Find("completion_count")) completion_count = count->Int();
  // FNQuest::update keeps what the reply leaves out. Starting from a blank quest stops the old
  // description or times from living on in the new one.
  quest = {};
  quest.update(quest_data["quest"]);
}

void FNUserQuestProgress::UpdateStatus(const std::string& new_status, const std::string& TAG) const {
  BaseRequest request = StatusRequest(owner, quest, new_status, TAG);
  // The comparison is exact, so "Active" is refused while "active" passes.
  if (std::ranges::find(VALID_STATUS_STRS, new_status) == VALID_STATUS_STRS.end()) {
    request.Refuse(fmt::format("status string '{}' not one of {}", new_status, fmt::join(VALID_STATUS_STRS, ", ")));
  }
  SendStatus(std::move(request), owner);
}

// The record must be held by a shared_ptr, otherwise shared_from_this throws std::bad_weak_ptr.
void FNUserQuestProgress::UpdateProgress(const OrderedMap<double>& new_progress, const std::string& TAG) {
  FNManager::UpdateUserQuestProgress(shared_from_this(), new_progress, TAG);
}

void FNManager::FetchAllQuests(std::optional<bool> deleted, const std::string& TAG) {
  BaseRequest request("quests", {}, TAG);
  // There are three cases: true asks with "1", false with "0", and without a value the field isn't
  // sent.
  if (deleted) request.AddField("deleted", *deleted ? "1" : "0");
  request.Execute(Hub::OnQuestsListRetrieved, Hub::OnQuestsListFailed, [](const Reply& reply) {
    std::vector<FNQuest> quests;
    for (const Reply& data : reply["quests"].List()) quests.emplace_back().update(data);
    return quests;
  });
}

void FNManager::FetchUserQuests(const SharedUser& owner, const std::string& quest_status, const std::string& TAG) {
  BaseRequest request("quests/{0}/{1}", {owner->mode, owner->id}, TAG);
  if (!quest_status.empty()) request.AddField("status", quest_status);
  request.Execute(Hub::OnUserQuestsListRetrieved, Hub::OnUserQuestsListFailed, [owner](const Reply& reply) {
    std::vector<Hub::Progress> quests;
    for (const Reply& data : reply["user_quests"].List()) quests.push_back(ReadProgress(owner, data));
    return quests;
  });
}

void FNManager::UpdateUserQuestStatus(const SharedUser& owner, const FNQuest& quest, const std::string& new_status,
                                      const std::string& TAG) {
  SendStatus(StatusRequest(owner, quest, new_status, TAG), owner);
}

void FNManager::UpdateUserQuestStatus(const FNUserQuestProgress& map, const std::string& new_status,
                                      const std::string& TAG) {
  UpdateUserQuestStatus(map.owner, map.quest, new_status, TAG);
}

void FNManager::UpdateUserQuestProgress(const std::shared_ptr<FNUserQuestProgress>& map,
                                        const OrderedMap<double>& new_progress, const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "quests/{0}/{1}/{2}/progress",
                      {map->quest.id, map->owner->mode, map->owner->id}, TAG);
  if (new_progress.IsEmpty()) request.Refuse("new progress map is empty");
  for (const auto& [name, value] : new_progress) request.AddField(name, fmt::to_string(value));
  request.Execute(Hub::OnUserQuestProgressUpdated, Hub::OnUserQuestProgressUpdateFailed, [map](const Reply& reply) {
    // Since update can throw halfway, it works on a copy, and the shared record changes only after
    // the whole reply is read. The assignment leaves the record's own shared ownership alone, so
    // shared_from_this still works on it.
    FNUserQuestProgress updated = *map;
    updated.update(reply["user_quest"]);
    *map = std::move(updated);
    return map;
  });
}

}  // namespace Fenwright
