#include "game/challenges/challenges_info.h"

#include "game/challenges/ch_fields.h"
#include "game/challenges/ch_prefs.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"
#include "game/state/save/up_to_date.h"

static constexpr const char* kZones = "challenges/chCategories.txt";

ChallengesInfo& ChallengesInfo::Instance() {
  static ChallengesInfo instance;
  return UpToDate(instance, &ChallengesInfo::ReInit);
}

ChallengesInfo::ChallengesInfo() {
  ReadTable(kZones, [this](const TableLine& line) { m_ChCategories.emplace_back(kZones, line); });
}

void ChallengesInfo::ReInit() {
  for (const ChCategory& zone : m_ChCategories) {
    for (const auto* challenges : {&zone.m_Challenges, &zone.m_TimeBasedChallenges}) {
      for (const auto& challenge : *challenges) challenge->ReadWonRewards();
    }
  }
}

// ---- Finding ----

ChCategory* ChallengesInfo::GetChCategory(int index) {
  return index >= 0 && index < std::ssize(m_ChCategories) ? &m_ChCategories[static_cast<size_t>(index)] : nullptr;
}

ChCategory* ChallengesInfo::GetChCategory(std::string_view challengeKey) {
  const auto zone =
      std::ranges::find_if(m_ChCategories, [&](const ChCategory& each) { return each.GetChallenge(challengeKey); });
  return zone == m_ChCategories.end() ? nullptr : &*zone;
}

ChChallenge* ChallengesInfo::GetChallenge(std::string_view key) const {
  for (const ChCategory& zone : m_ChCategories) {
    if (ChChallenge* challenge = zone.GetChallenge(key)) return challenge;
    for (const auto& timed : zone.m_TimeBasedChallenges) {
      if (Globals::Equals(timed->m_Key, key)) return timed.get();
    }
  }
  return nullptr;
}

int ChallengesInfo::GetTotalFights(std::string_view challengeKey) const {
  ChChallenge* challenge = GetChallenge(challengeKey);
  return challenge ? static_cast<int>(challenge->GetAllFights().size()) : 0;
}

bool ChallengesInfo::IsChallengeZoneOver(std::string_view categoryKey) const {
  const auto zone = std::ranges::find_if(
      m_ChCategories, [&](const ChCategory& each) { return Globals::Equals(each.m_Key, categoryKey); });
  return zone == m_ChCategories.end() || zone->IsTimeOver();
}

// ---- How far the player is ----

bool ChallengesInfo::IsChallengeModeCompleted() {
  return std::ranges::all_of(m_ChCategories, [](ChCategory& zone) {
    zone.AddActiveTimeBasedChallenge();
    return std::ranges::all_of(zone.GetAllChallenges(), [](const auto& challenge) {
      return ChPrefs::HasPlayerWonAllRewardsFor(challenge->m_Key);
    });
  });
}

float ChallengesInfo::GetShareWon() {
  int won = 0, all = 0;
  for (const ChCategory& zone : m_ChCategories) {
    for (const auto& challenge : zone.GetAllChallenges()) {
      won += ChPrefs::TotalRewardsWonFor(challenge->m_Key);
      all += static_cast<int>(challenge->GetAllFights().size() * ChFight::MAX_REWARD_COUNT);
    }
  }
  return all > 0 ? static_cast<float>(won) / static_cast<float>(all) : 0;
}

// ---- Texts ----

std::string ChallengesInfo::FormatStringWithData(const std::string& textKey, const std::string& value) {
  std::vector<std::string> pieces = Globals::Split(value, '-');
  if (pieces.size() == 4) pieces.erase(pieces.begin() + 2);
  if (pieces.size() > 3) return PlayerText::Text(textKey);
  return PlayerText::Text(textKey, {pieces.begin(), pieces.end()});
}
