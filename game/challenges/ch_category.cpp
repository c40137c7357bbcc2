#include "game/challenges/ch_category.h"

#include "game/challenges/ch_fields.h"
#include "game/challenges/time_based_challenges.h"
#include "game/state/globals_player.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"

namespace {

constexpr const char* kChallenges = "challenges/challenges.txt";

/// "12-25-2019|10*30*00", as in a table that needs "-", ":" and blanks for itself.
std::string ReadDate(std::string text) {
  std::ranges::replace(text, '-', '/');
  std::ranges::replace(text, '|', ' ');
  std::ranges::replace(text, '*', ':');
  if (!Globals::Equals(text, "NA") && !DateTime::Parse(text)) throw std::runtime_error("that is no date");
  return text;
}

ChChallenge* Find(const ChCategory::Challenges& list, const std::function<bool(const ChChallenge&)>& fits) {
  const auto found = std::ranges::find_if(list, [&](const auto& challenge) { return fits(*challenge); });
  return found == list.end() ? nullptr : found->get();
}

}  // namespace

ChCategory::ChCategory(const std::string& table, const TableLine& line) : m_Key(line.Text(0)) {
  static const ChRule<ChCategory> kRules[] = {
      {"CN", [](ChCategory& zone, const ChField& field) { zone.m_CatNameKey = field.text; }},
      {"ST", [](ChCategory& zone, const ChField& field) { zone.m_StartTime = ReadDate(field.text); }},
      {"ET", [](ChCategory& zone, const ChField& field) { zone.m_EndTime = ReadDate(field.text); }},
      {"SC", [](ChCategory& zone, const ChField& field) { zone.m_HasSubCat = field.Flag(); }},
  };
  ReadChRecord<ChCategory>(table, line, *this, kRules);

  ReadTable(kChallenges, [this](const TableLine& challengeLine) {
    if (!Globals::EndsWith(challengeLine.Text(challengeLine.Count() - 1), m_Key)) return;
    auto challenge = std::make_shared<ChChallenge>(kChallenges, challengeLine);
    if (challenge->IsTimed()) {
      m_TimeBasedChallenges.push_back(std::move(challenge));
    } else if (challenge->m_CategoryNameKey.find("RC4") == std::string::npos) {  // that zone only keeps its place
      m_Challenges.push_back(std::move(challenge));
    }
  });
}

std::string ChCategory::GetCatName() const { return PlayerText::Text(m_CatNameKey); }

// ---- Challenges ----

ChChallenge* ChCategory::GetChallenge(std::string_view key) const {
  return Find(m_Challenges, [key](const ChChallenge& challenge) { return Globals::Equals(challenge.m_Key, key); });
}

ChChallenge* ChCategory::GiveTimeBasedChallenge(std::string_view id) const {
  return Find(m_TimeBasedChallenges,
              [id](const auto& challenge) { return challenge.m_Key.find(id) != std::string::npos; });
}

void ChCategory::RemoveUnactiveTimeBasedChallenge() {
  std::erase_if(m_Challenges, [](const auto& challenge) { return challenge->IsTimed(); });
}

void ChCategory::AddActiveTimeBasedChallenge() {
  RemoveUnactiveTimeBasedChallenge();
  const std::string id = TimeBasedChallenges::Instance().ProcessTimeBasedChallenges();
  if (id.empty()) return;
  for (const auto& challenge : m_TimeBasedChallenges) {
    const bool isPlaying = challenge->m_Key.find(id) != std::string::npos && challenge->m_CategoryNameKey == m_Key;
    if (isPlaying) m_Challenges.insert(m_Challenges.begin(), challenge);
  }
}

// ---- Time ----

bool ChCategory::IsCategoryTimeBased() const { return !Globals::Equals(m_StartTime, "NA"); }

TimeSpan ChCategory::RemainingTime() const { return Globals::ParseDateTime(m_EndTime) - Globals::GetDateTime(); }

bool ChCategory::IsTimeOver() const { return !IsCategoryTimeBased() || RemainingTime() <= TimeSpan(); }

bool ChCategory::IsCategoryTimeValid() const {
  return Globals::GetDateTime() >= Globals::ParseDateTime(m_StartTime) && RemainingTime() > TimeSpan();
}

std::string ChCategory::GetRemainingTimeInString() const {
  const TimeSpan left = std::max(RemainingTime(), TimeSpan());
  std::string text = fmt::format("{:02}M:{:02}S", left.Minutes(), left.Seconds());
  if (left.Days() != 0 || left.Hours() != 0) text = fmt::format("{:02}H:", left.Hours()) + text;
  return left.Days() != 0 ? fmt::format("{:02}D:", left.Days()) + text : text;
}

bool ChCategory::GetRemaingHoursofEndTime(int hours) const { return RemainingTime().TotalHours() > hours; }
