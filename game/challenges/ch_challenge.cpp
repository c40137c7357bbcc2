#include "game/challenges/ch_challenge.h"

#include "game/challenges/ch_fields.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/challenges_info.h"
#include "game/challenges/time_based_challenges.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"

std::string ChChallenge::CondData::GetText() const { return ChallengesInfo::FormatStringWithData(m_TextKey, m_Val); }

std::string ChChallenge::UnlockData::GetText() const {
  if (m_ValTxt.empty()) return ChallengesInfo::FormatStringWithData(m_TextKey, m_Val);
  const size_t dash = std::min(m_ValTxt.find('-'), m_ValTxt.size());
  return ChallengesInfo::FormatStringWithData(
      m_TextKey, PlayerText::Text(std::string(Trimmed(m_ValTxt.substr(0, dash)))) + m_ValTxt.substr(dash));
}

// ---- From the table ----

ChChallenge::CondData& ChChallenge::Cond(size_t index) {
  if (m_CondData.size() <= index) m_CondData.resize(index + 1);
  return m_CondData[index];
}

ChChallenge::ChChallenge(const std::string& table, const TableLine& line) : m_Key(line.Text(0)) {
  using Ch = ChChallenge;
  using Field = ChField;
  static const ChRule<Ch> kRules[] = {
      {"CN", [](Ch& ch, const Field& field) { ch.m_ChNameKey = field.text; }},
      {"CAT", [](Ch& ch, const Field& field) { ch.m_CategoryNameKey = field.text; }},
      {"SUB_CAT", [](Ch& ch, const Field& field) { ch.m_SubCategoryNameKey = field.text; }},
      {"C_C*",
       [](Ch& ch, const Field& field) { ch.Cond(field.Index(MAX_CHCOND_COUNT)).m_Cond = field.Enum<Ch_Cond_Const>(); }},
      {"C_V*", [](Ch& ch, const Field& field) { ch.Cond(field.Index(MAX_CHCOND_COUNT)).m_Val = field.text; }},
      {"C_T*", [](Ch& ch, const Field& field) { ch.Cond(field.Index(MAX_CHCOND_COUNT)).m_TextKey = field.text; }},
      {"C_UC*", [](Ch& ch, const Field& field) { ch.m_UnCondData.m_UCond = field.Enum<Ch_UCond_Const>(); }},
      {"GR*", [](Ch& ch, const Field& field) { ch.m_GrandReward = field.text; }},
      {"C_UV*", [](Ch& ch, const Field& field) { ch.m_UnCondData.m_Val = field.text; }},
      {"C_ABT*", [](Ch& ch, const Field& field) { ch.m_AboutKey = field.text; }},
      {"C_NEW*", [](Ch& ch, const Field& field) { ch.m_bShowNewTag = field.Flag(); }},
      {"C_BT*", [](Ch& ch, const Field& field) { ch.m_BoxType = field.Int(); }},
      {"C_INST_ABT*", [](Ch& ch, const Field& field) { ch.m_InstantAboutKey = field.text; }},
      {"C_UT*", [](Ch& ch, const Field& field) { ch.m_UnCondData.m_TextKey = field.text; }},
      {"C_UXV*", [](Ch& ch, const Field& field) { ch.m_UnCondData.m_ValTxt = field.text; }},
  };
  ReadChRecord<Ch>(table, line, *this, kRules);
}

/// The first timed one is named after the day on which it begins.
std::string ChChallenge::GetChName() const {
  const TimeBasedChallenges& times = TimeBasedChallenges::Instance();
  const bool hasDay = Globals::Contains(m_Key, "TIME_NPU_D3") || Globals::Contains(m_Key, "TIME_PU_D3");
  const auto start = hasDay ? times.GetChallengeStartTime(times.GetChallengeIndex(m_Key)) : std::nullopt;
  if (!start) return PlayerText::Text(m_ChNameKey);
  return PlayerText::Text(m_ChNameKey, {PlayerText::Text(start->Text("dddd"))});
}
std::string ChChallenge::GetChAboutText() const { return PlayerText::Text(m_AboutKey); }
std::string ChChallenge::GetChInsantAboutText() const { return PlayerText::Text(m_InstantAboutKey); }

int ChChallenge::GetChCatagoryIndex() const {
  const size_t letters = m_CategoryNameKey.find("RC");
  return Globals::ConvertToInt(letters == m_CategoryNameKey.npos ? "" : m_CategoryNameKey.substr(letters + 2)) - 1;
}

// ---- Fights ----

std::vector<ChFight>& ChChallenge::GetAllFights() {
  if (std::exchange(m_isRead, true)) return m_Fights;
  const std::string table = "challenges/" + m_Key + ".txt";
  ReadTable(table, [&](const TableLine& line) {
    if (m_Fights.size() == MAX_FIGHT_COUNT)
      throw std::runtime_error("a challenge has no more fights than those before");
    m_Fights.emplace_back(table, line, static_cast<int>(m_Fights.size()));
  });
  ReadWonRewards();
  return m_Fights;
}

ChFight* ChChallenge::GetFight(int index) {
  std::vector<ChFight>& fights = GetAllFights();
  return index >= 0 && index < std::ssize(fights) ? &fights[static_cast<size_t>(index)] : nullptr;
}

int ChChallenge::GetTotalRewardsCount() {
  size_t count = 0;
  for (const ChFight& fight : GetAllFights()) count += fight.m_Rewards.size();
  return static_cast<int>(count);
}

/// What is not read yet takes it when it is.
void ChChallenge::ReadWonRewards() {
  for (ChFight& fight : m_Fights) {
    for (size_t i = 0; i < fight.m_Rewards.size(); ++i) {
      fight.m_Rewards[i].m_Won = ChPrefs::HasPlayerWonRewardFor(m_Key, fight.m_index, static_cast<int>(i));
    }
  }
}
