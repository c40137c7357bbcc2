// What the tables of the challenges must keep, beyond what their readers notice. Runs with the tests.
#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "game/challenges/ch_conditions.h"
#include "game/challenges/ch_difficulty.h"
#include "game/challenges/ch_objectives.h"
#include "game/challenges/ch_rewards.h"
#include "game/challenges/challenge_fight.h"
#include "game/challenges/challenges_info.h"
#include "game/challenges/time_based_challenges.h"
#include "game/robots/robots_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

namespace {

constexpr const char* kChallenges = "challenges/challenges.txt";

class ChallengeCheck {
 public:
  explicit ChallengeCheck(ContentCheck& check) : m_check(check) {}

  void CheckZone(const ChCategory& zone) {
    LookAt("challenges/chCategories.txt", zone.m_Key);
    if (zone.GetAllChallenges().empty()) return;  // it has no card
    for (const char* ending : {"", "_i_1_text", "_i_2_text"}) WantsText(zone.m_CatNameKey + ending);
    for (const auto& challenge : zone.GetAllChallenges()) CheckChallenge(*challenge);
    for (const auto& challenge : zone.m_TimeBasedChallenges) {
      CheckChallenge(*challenge);
      if (TimeBasedChallenges::Instance().GetChallengeIndex(challenge->m_Key) >= 0) continue;
      LookAt(kChallenges, challenge->m_Key);
      Complain("it is never open");
    }
  }

  void CheckDifficulties() {
    LookAt("challenges/Difficulty.txt");
    std::vector<std::string> rows;
    ReadTable(m_place.file, ChDifficulty::Table(), [&](const TableLine& row) { rows.push_back(row.Text(0)); });
    for (const std::string& difficulty : m_difficulties) {
      const bool isFirst = std::ranges::find_if(rows, [&](const std::string& row) {
                             return Globals::Contains(row, difficulty);
                           }) == std::ranges::find(rows, difficulty);
      if (!isFirst || std::ranges::count(rows, difficulty) != 1) Complain("it needs one row " + difficulty);
    }
  }

 private:
  /// At the line with that key, or at the whole table.
  void LookAt(const std::string& table, const std::string& key = "") {
    m_place = {table, 0};
    ReadTable(table, [&](const TableLine& line) {
      if (line.Text(0) == key) m_place.line = line.Number();
    });
  }

  void CheckChallenge(ChChallenge& challenge) {
    LookAt(kChallenges, challenge.m_Key);
    WantsText(challenge.m_ChNameKey);
    WantsText(challenge.m_AboutKey);
    WantsReward(challenge.m_GrandReward);
    m_check.WantsAsset<Picture>(ChRewards::GrandReward(challenge).picture, m_place);
    ChConditions::CheckChallengeLockCondition(challenge);
    if (challenge.m_UnCondData.m_UCond != Ch_UCond_Const::NONE) WantsText(challenge.m_UnCondData.m_TextKey);
    for (const ChChallenge::CondData& condition : challenge.m_CondData) {
      WantsText(condition.m_TextKey);
      if (condition.m_Cond == Ch_Cond_Const::CC_REQ_ROBO) WantsRobot(condition.m_Val);
      if (condition.m_Cond == Ch_Cond_Const::CC_REQ_PART) WantsPart(RewardCodes::ReadPart(condition.m_Val));
    }
    const std::string fights = "challenges/" + challenge.m_Key + ".txt";
    LookAt(fights);
    if (challenge.GetAllFights().empty()) Complain("a challenge needs a fight");
    for (const ChFight& fight : challenge.GetAllFights()) {
      LookAt(fights, fight.m_Key);
      CheckFight(fight);
    }
  }

  void CheckFight(const ChFight& fight) {
    m_difficulties.insert(fight.m_Difficulty);
    if (!Utility::GetFileData(fight.m_CDmgFileName)) Complain("there is no " + fight.m_CDmgFileName);
    const std::string arena = ChallengeFight::GetArenaName(fight.m_Arena);
    if (std::ranges::find(Globals::arenaNames, arena) == Globals::arenaNames.end()) {
      Complain("there is no arena " + arena);
    }
    const ChFight::OppoData& opponent = fight.m_OppoData;
    if (!opponent.isBuilt) WantsRobot(opponent.m_Name);
    try {
      ChallengeFight::MakeOpponent(fight, {});
    } catch (const std::exception& error) {
      Complain(fmt::format("the opponent can't be built: {}", error.what()));
    }
    for (const ChFight::ModifierData& modifier : fight.m_Modifiers) WantsText(modifier.m_TextKey);
    if (fight.m_Rewards.size() != ChFight::MAX_REWARD_COUNT) Complain("it needs three objectives");
    if (std::ranges::find(fight.m_Rewards, Ch_FtRw_Const::RW_WIN_FIGHT, &ChFight::RewardData::m_Cond) ==
        fight.m_Rewards.end()) {
      Complain("a victory must be an objective, or it may not open the next fight");
    }
    for (const ChFight::RewardData& reward : fight.m_Rewards) {
      WantsText(reward.m_TextKey);
      WantsReward(reward.m_Rw);
      ChObjectives::DoesPlayerFulfillRewardCond(reward.m_Cond, reward.m_Val, {});  // complains of the value
    }
  }

  void WantsReward(const std::string& reward) {
    for (const std::string& code : Globals::Split(reward, '|')) {
      if (Globals::StartsWith(code, "T-")) continue;
      const auto item = Globals::GetRewardItemFromChallengeReward(code);
      if (!item || item->m_quantity < 1) {
        Complain(fmt::format("\"{}\" is no reward", code));
      } else if (item->m_type == eRewardType::Parts) {
        WantsPart(RewardCodes::ReadPart(item->m_name));
      } else if (item->m_type == eRewardType::Legend) {
        WantsRobot(Globals::Split(item->m_name, '-')[0]);
      }
    }
  }
  void WantsPart(const std::optional<RewardCodes::Part>& part) {
    const auto& parts = CRobotsInfo::Instance().m_dictParts;
    if (!part || !parts.Find(CPart::Key(part->robot, part->part, part->league))) Complain("there is no such part");
  }
  void WantsRobot(const std::string& name) { m_check.Wants("robot", Globals::ToLower(name), m_place); }
  void WantsText(const std::string& key) { m_check.Wants("text", key, m_place); }
  void Complain(const std::string& what) { m_check.Complain(what, m_place); }

  ContentCheck& m_check;
  ContentCheck::Place m_place{"", 0};  // that is looked at
  std::set<std::string> m_difficulties;
};

const ContentQuestions s_questions([](ContentCheck& check) {
  CRobotsInfo::Instance().LoadNow();
  ChallengeCheck challenges(check);
  for (const ChCategory& zone : ChallengesInfo::Instance().GetChCategories()) challenges.CheckZone(zone);
  challenges.CheckDifficulties();
  check.Wants("text", "fight_text");
});

}  // namespace
