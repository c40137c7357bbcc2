#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/challenges/ch_category.h"

/// The catalogue of all challenges, from the tables in challenges/. It is read once; what the player has won there is
/// in the save, see ch_prefs.h. Main thread only.
class ChallengesInfo {
 public:
  static ChallengesInfo& Instance();
  /// Takes from the save what the player has won, as happens by itself when another one has come.
  void ReInit();

  std::vector<ChCategory>& GetChCategories() { return m_ChCategories; }

  // Null, or 0, when there is no such thing. Zones and fights count from 0.
  ChCategory* GetChCategory(int index);
  /// The zone in which that challenge can be played now.
  ChCategory* GetChCategory(std::string_view challengeKey);
  /// In any zone, also a timed one that does not run.
  ChChallenge* GetChallenge(std::string_view key) const;
  int GetTotalFights(std::string_view challengeKey) const;
  /// By its own key. One that doesn't exist is over, and so is one without a time.
  bool IsChallengeZoneOver(std::string_view categoryKey) const;

  /// Every challenge has all its objectives met.
  bool IsChallengeModeCompleted();
  /// How much of all objectives the player has met, from 0 to 1.
  float GetShareWon();

  /// The text of a key with the pieces of a value like "2-45" in its places. Of four pieces the third is not shown.
  static std::string FormatStringWithData(const std::string& textKey, const std::string& value);

 private:
  ChallengesInfo();

  std::vector<ChCategory> m_ChCategories;
};
