#include "game/pvp/pvp_data.h"

#include "engine/core/log.h"
#include "engine/ui/utf8.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/table_lines.h"

using namespace QV_Async;

namespace {

// The player's attributes at the backend.
constexpr const char *kLeagueData = "PlayerWinStreak", *kCompletedLeagues = "PlayerCompletedLeagues";

PvPLeague ReadLeague(const std::string& text, const std::vector<std::string>& fields) {
  PvPLeague league;
  if (fields.size() > 1) league.WinSteak = Globals::ConvertToInt(fields[1]);
  if (fields.size() < 3 || fields[2].empty()) return league;
  for (const std::string& day : Globals::Split(fields[2], ';')) {
    try {
      const TableLine pair(day);
      league.DailyScore[pair.Int(0)] = pair.Int(1);
    } catch (const std::exception& error) {
      LogWarning("The day \"{}\" of the league \"{}\" is left out: {}", day, text, error.what());
    }
  }
  return league;
}

/// It was made after the league had ended.
bool IsLastScore(const QV_GameScore& row, const QV_League& league) { return row.timestamp > league.endTimeStamp; }

/// Players call themselves what they like, and labels would obey a "<size=900>".
std::u32string WithoutSigns(std::string_view name) {
  std::u32string letters = FromUtf8(name);
  std::erase_if(letters, [](char32_t letter) {
    const bool isControl = letter < ' ' || (letter >= 0x7F && letter < 0xA0);
    const bool turnsTheLine = (letter >= 0x202A && letter <= 0x202E) || (letter >= 0x2066 && letter <= 0x2069);
    return isControl || turnsTheLine || letter == '<' || letter == '[';
  });
  return letters;
}

const QV_Leagues* KnownLeagues() {
  const auto& player = QV_AsyncMultiplayer::CurrentPlayer;
  return player ? player->leagues.get() : nullptr;
}

}  // namespace

PvPData& PvPData::Instance() {
  static PvPData data;
  return data;
}

// ---- The player ----

std::string PvPData::CleanName(std::string_view name) {
  constexpr std::string_view kAllowed = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_:#!-+";
  std::string clean;
  for (const char letter : name) {
    if (kAllowed.find(letter) != kAllowed.npos) clean += letter;
  }
  return clean;
}

std::string PvPData::GetDisplayName(const std::string& userName, const std::string& firstName,
                                    const std::string& email) {
  constexpr size_t kLongest = 12, kLeftOfLonger = 11;
  constexpr std::string_view kCut = "...";
  std::string name = userName;
  if (!firstName.empty() && CleanName(firstName) == firstName) {
    name = firstName;
  } else if (!email.empty()) {
    name = email.substr(0, email.find('@'));
  }
  const std::u32string letters = WithoutSigns(name);
  const bool isCut = name.ends_with(kCut) && letters.size() <= kLeftOfLonger + kCut.size();
  if (letters.size() <= kLongest || isCut) return ToUtf8(letters);
  return ToUtf8(letters.substr(0, kLeftOfLonger)) + std::string(kCut);
}

std::string PvPData::GetDisplayName(const QV_Async::QV_User& player) {
  return GetDisplayName(player.userName, player.firstName, player.email);
}

std::string PvPData::OwnDisplayName() {
  const auto player = QV_AsyncMultiplayer::CurrentPlayer;
  return player ? GetDisplayName(player->userName, player->name, player->email) : "";
}

// ---- His leagues ----

std::string PvPData::CurrentLeagueId() const {
  return CustomPlayerPref::GetString(PlayerPrefData::Key_PvP_CurrentLeagueId);
}

void PvPData::SetCurrentLeagueId(const std::string& id) {
  CustomPlayerPref::SetString(PlayerPrefData::Key_PvP_CurrentLeagueId, id, true);
}

PvPData::League PvPData::CurrentLeague() const {
  return KnownLeagues() ? KnownLeagues()->GetLeague(CurrentLeagueId()) : nullptr;
}

void PvPData::ParseLeagueData(std::string_view text) {
  LeagueData.Clear();
  if (Trimmed(text).empty()) return;
  for (const std::string& league : Globals::Split(text, '|')) {
    const std::vector<std::string> fields = Globals::Split(league, '_');
    if (!fields[0].empty()) LeagueData[fields[0]] = ReadLeague(league, fields);
  }
}

std::string PvPData::ConvertLeagueDataToStr() const {
  std::vector<std::string> leagues;
  for (const auto& [id, league] : LeagueData) {
    std::vector<std::string> days;
    for (const auto& [day, score] : league.DailyScore) days.push_back(fmt::format("{},{}", day, score));
    leagues.push_back(fmt::format("{}_{}_{}", id, league.WinSteak, fmt::join(days, ";")));
  }
  return fmt::format("{}", fmt::join(leagues, "|"));
}

std::string PvPData::ConvertCompletedLeagueListToStr() const {
  return fmt::format("{}", fmt::join(CompletedLeagueList, ","));
}

void PvPData::UpdatePlayerAttributes() const {
  const auto& player = QV_AsyncMultiplayer::CurrentPlayer;
  if (!player || !player->gameData) return;
  player->gameData->SetAttribute(kLeagueData, ConvertLeagueDataToStr());
  player->gameData->SetAttribute(kCompletedLeagues, ConvertCompletedLeagueListToStr());
  player->gameData->UpdateAttributes();
}

void PvPData::ReadPlayerAttributes() {
  const auto& player = QV_AsyncMultiplayer::CurrentPlayer;
  if (!player || !player->gameData) return;
  if (std::exchange(m_player, player->userName) != player->userName) {
    m_objLeagueGameScores.clear();
    CompletedLeagueInfo.clear();
  }
  ParseLeagueData(player->gameData->GetAttribute(kLeagueData).value_or(""));
  CompletedLeagueList.clear();
  for (const std::string& id : Globals::Split(player->gameData->GetAttribute(kCompletedLeagues).value_or(""), ',')) {
    if (!Trimmed(id).empty()) AddToCompletedLeagues(std::string(Trimmed(id)));
  }
}

void PvPData::CheckForNewLeague() {
  if (!KnownLeagues()) return;
  for (const League& league : KnownLeagues()->RunningLeagues()) LeagueData[league->id];
}

void PvPData::RemovePendingEntries() {
  if (!KnownLeagues()) return;
  const QV_Leagues::List& running = KnownLeagues()->RunningLeagues();
  LeagueData.EraseIf([&](const auto& known) {
    return std::ranges::find(running, known.first, [](const League& league) { return league->id; }) == running.end();
  });
  UpdatePlayerAttributes();
}

// ---- Those that are over ----

void PvPData::AddToCompletedLeagues(const std::string& leagueId) {
  if (std::ranges::find(CompletedLeagueList, leagueId) != CompletedLeagueList.end()) return;
  if (CompletedLeagueList.size() >= MAX_COMPLETED_LEAGUE) CompletedLeagueList.erase(CompletedLeagueList.begin());
  CompletedLeagueList.push_back(leagueId);
}

bool PvPData::HasCompletedLeagueInfo(const std::string& leagueId) const {
  return FindById(CompletedLeagueInfo, leagueId) != nullptr;
}

void PvPData::GetCompletedLeagueInfoFromQVAsyncMultipler() {
  if (!KnownLeagues()) return;
  for (const std::string& id : CompletedLeagueList) {
    const League league = HasCompletedLeagueInfo(id) ? nullptr : KnownLeagues()->GetLeague(id);
    if (league) CompletedLeagueInfo.push_back(league);
  }
}

int PvPData::GetNextCompletedLeagueInfoIndex(int start) const {
  for (size_t i = static_cast<size_t>(std::max(start, 0)); i < CompletedLeagueList.size(); ++i) {
    if (!HasCompletedLeagueInfo(CompletedLeagueList[i])) return static_cast<int>(i);
  }
  return -1;
}

int PvPData::GetNextCompletedLeagueGameScoreIndex(int start) {
  for (size_t i = static_cast<size_t>(std::max(start, 0)); i < CompletedLeagueInfo.size(); ++i) {
    const QV_League& league = *CompletedLeagueInfo[i];
    if (league.leaderboardConfigs.empty()) continue;  // there is nothing to ask for
    const Score& told = league.leaderboardConfigs.front()->you;
    if (told && IsLastScore(*told, league)) TakeNewerScore(league.id, told);
    const auto row = m_objLeagueGameScores.find(league.id);
    if (row == m_objLeagueGameScores.end() || !IsLastScore(*row->second, league)) return static_cast<int>(i);
  }
  return -1;
}

void PvPData::TakeNewerScore(const std::string& leagueId, const Score& row) {
  if (!row) return;
  Score& known = m_objLeagueGameScores[leagueId];
  if (!known || known->timestamp <= row->timestamp) known = row;
}

void PvPData::AddToScore(const std::string& leagueId, int points) {
  Score& row = m_objLeagueGameScores[leagueId];
  if (!row) row = std::make_shared<QV_GameScore>();
  row->score += points;
}
