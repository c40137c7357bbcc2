#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/members.h"

/// A place in the game where an ad is shown, as the configuration has it: what it pays, how often a day, and which
/// networks are asked in which order.
struct QVAdPlacement {
  std::string name;
  // What a video pays.
  std::string rewardCurrency;
  int rewardQuantity = 0;
  /// Ads a day by the country's name in lower case, "others" for the rest. 0 is no limit.
  std::map<std::string, int> frequencyPerDay;
  std::vector<std::string> sdkOrder;
  /// What a network calls this placement, by the network's name.
  std::map<std::string, std::string> sdkPlacementKeys;

  void Describe(Members& m);
  void ChangeFrequencyDictKeysToLower();

  std::string GetPlacementKeyForSDK(const std::string& sdkName) const;

  // ---- The day's count, by local time ----
  bool IsAdFrequencyReached(const std::string& userCountry) const;
  /// One more was served.
  void SetFrequencyValueForDays() const;

 private:
  /// Of today.
  int GetFrequencyValueForDays() const;
};
