/*
 * Turns JSON into a price list and back, picks the values of an item that apply to this player,
 * and merges a partial list into a whole one. GetItem changes the collection while it searches,
 * and nothing here locks, so callers on several threads have to hold a lock of their own.
 */
#include "game/plugins/pricing/pricing_item_collection.h"

#include <algorithm>

#include "game/utils/debug.h"
#include "game/utils/qv_json_helper.h"

void PricingItemCollection::Describe(Members& m) {
  m("userCohortIds", userCohortIds)("serverItemVersion", serverItemVersion)("error", isError);
  m("shouldMergeWithLocalData", shouldMergeWithLocalData)("items", items);
}

std::shared_ptr<PricingItemCollection> PricingItemCollection::ParseFromJsonString(std::string_view jsonString) {
  auto read = QVJsonHelper::Deserialize<PricingItemCollection>(jsonString);
  return read ? std::make_shared<PricingItemCollection>(std::move(*read)) : nullptr;
}

std::string PricingItemCollection::ToJsonString() const {
  return QVJsonHelper::Serialize(*this, QVJsonHelper::ignoreNullAndDefaultSettings);
}

std::shared_ptr<PricingItem> PricingItemCollection::GetItem(const std::string& itemName) {
  const char* const where = "PricingItemCollection->>GetItem->>";
  if (itemName.empty()) {
    QVPluginsLogs::LogFormat("{0}itemName is null or empty", where);
    return nullptr;
  }
  // The default group counts last, wherever the service has put it.
  const auto defaultCohort = std::find(userCohortIds.begin(), userCohortIds.end(), 0);
  // Removed from the member itself, so later calls find the list already without it.
  if (defaultCohort != userCohortIds.end()) userCohortIds.erase(defaultCohort);
  if (!items) {
    QVPluginsLogs::LogFormat("{0}items is null", where);
    return nullptr;
  }
  const auto cohorts = items->find(itemName);
  if (cohorts == items->end()) {
    QVPluginsLogs::LogFormat("{0}item not exist in pricing data list: {1}", where, itemName);
    return nullptr;
  }
  // The cohorts are keyed by text in the JSON, so 7 is looked up as "7". A null entry counts like
  // a missing one, and the search goes on.
  const auto valuesOf = [&](int cohort) {
    const auto found = cohorts->second.find(std::to_string(cohort));
    return found == cohorts->second.end() ? nullptr : found->second;
  };
  std::shared_ptr<PricingItem> item;
  // With userCohortIds {0, 7, 3} the loop sees 7 and 3. An item that has values for "3" and "0"
  // gives those of "3"; one that has only "0" gets them after the loop.
  for (const int cohort : userCohortIds) {
    if (!item) item = valuesOf(cohort);
  }
  if (!item) item = valuesOf(0);
  // The name is not part of PricingItem::Describe, so a parsed item has none until it is looked up
  // here.
  if (item && item->itemName != itemName) item->itemName = itemName;
  return item;
}

// shouldMergeWithLocalData is left alone on purpose of the format: the merged list is still a
// whole one, though the newer one held only changes.
void PricingItemCollection::Merge(const PricingItemCollection& newer) {
  userCohortIds = newer.userCohortIds;
  serverItemVersion = newer.serverItemVersion;
  isError = newer.isError;
  // An answer without items still brings the new version and cohorts.
  if (!newer.items) return;
  if (!items) items.emplace();
  // An item's cohorts are replaced together, so one that the newer list leaves out is gone. Items
  // it doesn't name stay. The PricingItem objects are shared with the newer list, not copied.
  for (const auto& [name, cohorts] : *newer.items) (*items)[name] = cohorts;
}
