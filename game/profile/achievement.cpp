#include "game/profile/achievement.h"

#include "engine/content/content_check.h"
#include "engine/content/text_file.h"
#include "engine/storage/preferences.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/assets/asset_bundles.h"
#include "game/career/ladder.h"
#include "game/career/tournament.h"
#include "game/menu/upper_menu.h"
#include "game/profile/stats_data.h"
#include "game/profile/upper_profile.h"
#include "game/robots/player_robot_info.h"
#include "game/state/clock/custom_real_timer.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/player_pref_data.h"
#include "game/state/save/up_to_date.h"
#include "game/state/table_lines.h"

using enum eAchievement;

namespace {

constexpr const char* kTable = "profile_screen/achievement_data.txt";
constexpr const char* kSequence = "data/profile_screen/achievement_sequence";
constexpr int kFirstFights = 3;
constexpr int kWinsOfVeteran = 4;

const bool s_answers = (
    UpperMenu::NoOfUncollectedReward = [] { return Achievement::Instance().NoOfUncollectedReward(); }, true);

eAchievement Next(eAchievement achievement, int places) {
  return static_cast<eAchievement>(static_cast<int>(achievement) + places);
}

const ContentQuestions s_questions([](ContentCheck& check) {
  const Achievement& book = Achievement::Instance();
  for (const eAchievement achievement : Achievement::All()) {
    if (book.Of(achievement).max_progress <= 0) check.Complain(NameOf(achievement) + " has no target", {kTable, 1});
  }
  for (const Achievement::Chain& chain : book.Sequence()) {
    for (const eAchievement achievement : chain) {
      check.Wants("text", Achievement::NameKey(achievement));
      check.Wants("text", Achievement::NameKey(achievement) + "_Disc");
    }
  }
});

}  // namespace

Achievement& Achievement::Instance() {
  static Achievement instance;
  return UpToDate(instance, &Achievement::Init);
}

const std::vector<eAchievement>& Achievement::All() {
  static const std::vector<eAchievement> all = [] {
    std::vector<eAchievement> all;
    for (eAchievement each = Achievement0; each != NoOfAchievement; each = Next(each, 1)) all.push_back(each);
    return all;
  }();
  return all;
}

std::string Achievement::NameKey(eAchievement achievement) {
  return fmt::format("Achievement{}", static_cast<int>(achievement) + 1);
}

// ---- Tables and save ----

void Achievement::Init() {
  m_data = {};
  m_sequence.clear();
  LoadAchData();
  LoadAchSequence();
  LoadAchDataFormPrefs();
}

void Achievement::LoadAchData() {
  std::set<eAchievement> read;
  ReadTable(kTable, [&](const TableLine& line) {
    const auto achievement = line.Enum<eAchievement>(0);
    const AchivementData data{.max_progress = line.Int(1), .reward = line.Int(2), .reward_type = line.Text(3)};
    if (achievement == NoOfAchievement) throw std::runtime_error("there is no such achievement");
    if (!read.insert(achievement).second) throw std::runtime_error("the achievement stands there already");
    m_data[static_cast<size_t>(achievement)] = data;
  });
}

void Achievement::LoadAchSequence() {
  const auto table = AssetBundles::LoadResource<TextFile>(kSequence);
  const auto read = [this](const TableLine& line) {
    Chain chain;
    for (size_t i = 0; i < line.Count(); ++i) chain.push_back(line.Enum<eAchievement>(i));
    if (std::ranges::count(chain, NoOfAchievement) > 0) throw std::runtime_error("there is no such achievement");
    m_sequence.push_back(std::move(chain));
  };
  ReadTable(kSequence, table ? table->Text() : "", read, ';');
}

void Achievement::LoadAchDataFormPrefs() {
  for (const eAchievement achievement : All()) {
    AchivementData& data = m_data[static_cast<size_t>(achievement)];
    data.isAchieved = PlayerPrefData::LoadAchievementData(achievement);
    data.reward_collected = PlayerPrefData::IsAchRewardColleted(achievement);
  }
}

// ---- Earned and paid ----

int Achievement::NoOfAchievemntUnlocked() const {
  return static_cast<int>(std::ranges::count(m_data, true, &AchivementData::isAchieved));
}
int Achievement::NoOfUncollectedReward() const {
  return static_cast<int>(
      std::ranges::count_if(m_data, [](const auto& data) { return data.isAchieved && !data.reward_collected; }));
}

bool Achievement::UnlockLocalAchievement(eAchievement eCurrAchim) {
  if (eCurrAchim == NoOfAchievement || isAchieved(eCurrAchim)) return false;
  const Preferences::Hold together(Preferences::Shared());
  m_data[static_cast<size_t>(eCurrAchim)].isAchieved = true;
  PlayerPrefData::SaveAchievementData(eCurrAchim);
  StatsData::TotalChampionshipBelts = NoOfAchievemntUnlocked();
  TolmarMobileAnalyticsManager::getInstance().SendEvent("AchievementUnlock", NameOf(eCurrAchim));
  return true;
}

bool Achievement::CollectReward(eAchievement achievement) {
  AchivementData& data = m_data.at(static_cast<size_t>(achievement));
  if (!data.isAchieved || data.reward_collected) return false;
  const Preferences::Hold together(Preferences::Shared());
  data.reward_collected = true;
  PlayerPrefData::SetAchRewardColleted(achievement);
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  if (data.reward_type == "Coins") purse.AddCoins(data.reward);
  if (data.reward_type == "Cash") purse.AddCash(data.reward);
  return true;
}

// ---- On the way ----

void Achievement::CalculateAchProgress() {
  const UserData& player = UserData::Instance();
  const int hours = static_cast<int>(CustomRealTimer::getCustomRealTime() / 3600);
  const struct {
    eAchievement first, last;
    int progress;
  } ways[] = {
      {Achievement0, Achievement0, Tournament::Instance().CurrentProgressedTier()},
      {Achievement1, Achievement4, StatsData::TotalNoOfFightsWon},
      {Achievement5, Achievement5, Ladder::GetLadderFightNoFinished(0)},
      {Achievement6, Achievement6, Ladder::GetLadderFightNoFinished(1)},
      {Achievement7, Achievement7, Ladder::GetLadderFightNoFinished(2)},
      {Achievement8, Achievement8, Ladder::GetLadderFightNoFinished(3)},
      {Achievement9, Achievement9, player.m_objSelectedRobot ? player.m_objSelectedRobot->GetUpgradeCount() : 0},
      {Achievement22, Achievement23, StatsData::TotalNoOfFightsWonWithBuff},
      {Achievement24, Achievement25, player.m_objBalance.CashSpent()},
      {Achievement26, Achievement27, StatsData::TotalGrindCurrencyEarnedCoin},
      {Achievement28, Achievement31, StatsData::TotalNoOfSuccessiveFightsWon},
      {Achievement33, Achievement35, player.m_objCurrentUserLevel.CurrentLevel()},
      {Achievement38, Achievement41, hours},
      {Achievement46, Achievement49, StatsData::TotalNoOfFbShareResultScreen},
      {Achievement59, Achievement61, Tournament::Instance().PlayerProgressionFightIndex()},
      {Achievement80, Achievement81, UpperProfile::GetRosterSize()},
      {Achievement87, Achievement90, CustomPlayerPref::GetInt(PlayerPrefData::Key_TagFightWon)},
  };
  for (const auto& [first, last, progress] : ways) {
    for (eAchievement each = first; each <= last; each = Next(each, 1)) {
      AchivementData& data = m_data[static_cast<size_t>(each)];
      if (!data.isAchieved) data.current_progress = progress;
    }
  }
  PassFirstFights();
}

/// Players of old versions are past some fights that they can't win for the first time any more. Their profile shows
/// these as done, without a reward.
void Achievement::PassFirstFights() {
  const auto pass = [this](eAchievement achievement) {
    AchivementData& data = m_data[static_cast<size_t>(achievement)];
    if (!data.isAchieved) data.isAchieved = data.reward_collected = true;
  };
  const Tournament& career = Tournament::Instance();
  const int won = career.CurrentProgressedTier() > 0 ? kFirstFights : career.PlayerProgressionFightIndex();
  for (int i = 0; i < std::min(won, kFirstFights); ++i) pass(Next(Achievement59, i));
  if (StatsData::TotalNoOfFightsWon >= kWinsOfVeteran) pass(Achievement69);
}
