#include "game/career/replaybility_info.h"

#include "engine/content/text_file.h"
#include "game/assets/asset_bundles.h"
#include "game/career/tournament.h"
#include "game/robots/robots_name_info_in_all_tiers.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/amounts.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/table_lines.h"

namespace {

/// As the save has it: the tier, how often each fight was won, and whether the reward was collected.
struct Record {
  int tier = 0;
  std::array<int, ReplaybilityInfo::kFights> wins{};
  bool isCollected = false;

  /// Nothing for a robot that has won no fight.
  static std::optional<Record> Of(const std::string& robot) {
    const std::string saved = CustomPlayerPref::GetString("RP_" + robot);
    if (saved.empty()) return {};
    std::vector<std::string> fields = Globals::Split(saved, ',');
    fields.resize(ReplaybilityInfo::kFights + 2);
    Record record{.tier = Globals::ConvertToInt(fields.front()), .isCollected = Globals::Equals(fields.back(), "Y")};
    for (size_t i = 0; i < record.wins.size(); ++i) record.wins[i] = Globals::ConvertToInt(fields[i + 1]);
    return record;
  }
  void SaveFor(const std::string& robot) const {
    CustomPlayerPref::SetString("RP_" + robot,
                                fmt::format("{},{},{}", tier, fmt::join(wins, ","), isCollected ? "Y" : "N"), true);
  }
  int FightsWon() const {
    return static_cast<int>(std::ranges::count_if(wins, [](int times) { return times > 0; }));
  }
  int Wins(int fight) const {
    return fight >= 0 && fight < ReplaybilityInfo::kFights ? wins[static_cast<size_t>(fight)] : 0;
  }
};

std::string CompletionKey(int tier) { return fmt::format("Tier{}_completion", tier); }

/// Of the robots that wait in a tier's tournament; without a record they have won nothing.
std::vector<Record> RecordsOfOpponents(int tier) {
  std::vector<Record> records;
  for (int fight = 0; fight < Tournament::Instance().GetTotalFights(tier); ++fight) {
    records.push_back(Record::Of(Tournament::Instance().GetRobotName(tier, fight)).value_or(Record()));
  }
  return records;
}

/// The columns of the first line that begins with the key.
std::optional<std::vector<std::string>> FindAward(const std::string& key) {
  const auto table = AssetBundles::LoadResource<TextFile>("data/replayability/replayabilityAward");
  for (const std::string& line : Globals::Split(table ? table->Text() : "", '\n')) {
    if (Globals::StartsWith(line, key)) return Globals::Split(line, ',');
  }
  return {};
}

}  // namespace

void ReplaybilityInfo::AddNewRecord(const std::string& aRobotName, int aTier) {
  if (!Record::Of(aRobotName)) Record{.tier = aTier}.SaveFor(aRobotName);
  if (CustomPlayerPref::GetString(CompletionKey(aTier)).empty())
    CustomPlayerPref::SetString(CompletionKey(aTier), "N", true);
}

void ReplaybilityInfo::ModifyRobotRecord(const std::string& aRobotName, int aTier, int aWonFIndex) {
  AddNewRecord(aRobotName, aTier);
  if (aWonFIndex < 0 || aWonFIndex >= kFights) return;
  Record record = *Record::Of(aRobotName);
  int& wins = record.wins[static_cast<size_t>(aWonFIndex)];
  wins = AddLimited(wins, 1);
  record.SaveFor(aRobotName);
}

int ReplaybilityInfo::FightIndexNeedToWin(const std::string& aRobotName, int aTier) {
  AddNewRecord(aRobotName, aTier);
  const Record record = *Record::Of(aRobotName);
  const auto next = std::ranges::find(record.wins, 0);
  return next == record.wins.end() ? -1 : static_cast<int>(next - record.wins.begin());
}

int ReplaybilityInfo::NoOfRobotsWon(const std::string& aRobotName, int aTier) {
  AddNewRecord(aRobotName, aTier);
  return Record::Of(aRobotName)->FightsWon();
}

int ReplaybilityInfo::TimesRobotWonThisFight(const std::string& aRobotName, int aTier, int aRobotIndex) {
  AddNewRecord(aRobotName, aTier);
  const Record record = *Record::Of(aRobotName);
  return record.tier == aTier ? record.Wins(aRobotIndex) : 0;
}

bool ReplaybilityInfo::HasAnybodyDefeated(int aRobotIndex, int aTier) {
  return std::ranges::any_of(RobotsNameInfoInAllTiers::Instance().GetRobotsList(aTier), [=](const std::string& robot) {
    return Record::Of(robot).value_or(Record()).Wins(aRobotIndex) > 0;
  });
}

int ReplaybilityInfo::NoOfFightsWonInTier(int aT) {
  int won = 0;
  for (const Record& record : RecordsOfOpponents(aT)) won += record.FightsWon();
  return won;
}

bool ReplaybilityInfo::HasPlayerWonAllFightsInTier(int aTIndex) {
  return std::ranges::all_of(RecordsOfOpponents(aTIndex),
                             [](const Record& record) { return record.FightsWon() == kFights; });
}

int ReplaybilityInfo::NoOfRobotsNotCollectedReward() {
  int robots = 0;
  for (int tier = 0; tier < 4; ++tier) {  // the fifth gives none
    const std::vector<Record> records = RecordsOfOpponents(tier);
    robots += static_cast<int>(std::ranges::count_if(records, [&](const Record& record) {
      return record.FightsWon() == std::ssize(records) && !record.isCollected;
    }));
  }
  return robots;
}

bool ReplaybilityInfo::HasPlayerCollectedReward(const std::string& aRobotName) {
  return Record::Of(aRobotName).value_or(Record()).isCollected;
}

void ReplaybilityInfo::PlayerCollectedReward(const std::string& aRobotName) {
  std::optional<Record> record = Record::Of(aRobotName);
  if (!record) return;
  record->isCollected = true;
  record->SaveFor(aRobotName);
}

bool ReplaybilityInfo::HasPlayerCollectedTierReward(int aTIndex) {
  return Globals::Equals(CustomPlayerPref::GetString(CompletionKey(aTIndex)), "Y");
}

void ReplaybilityInfo::PlayerCollectedTierReward(int aTIndex) {
  CustomPlayerPref::SetString(CompletionKey(aTIndex), "Y", true);
  CustomPlayerPref::SetInt(fmt::format("AlreadyShownTierFinished_{}", aTIndex), 0, true);
}

std::optional<std::vector<std::string>> ReplaybilityInfo::RewardForRobot(int aTIndex, const std::string& aRobot) {
  return FindAward(fmt::format("Tier{}_{}_completion", aTIndex, aRobot));
}
std::optional<std::vector<std::string>> ReplaybilityInfo::RewardForTier(int aTIndex) {
  return FindAward(CompletionKey(aTIndex));
}

float ReplaybilityInfo::GetReplaybilityFactor(const std::string& robotType) {
  constexpr const char* kTable = "data/ReplaybilityFactor";
  const auto table = AssetBundles::LoadResource<TextFile>(kTable);
  std::optional<float> factor;
  ReadTable(kTable, table ? table->Text() : "", [&](const TableLine& line) {
    if (!factor && line.Text(0) == robotType + "_robot") factor = line.Float(2);
  });
  return factor.value_or(0);
}
