// How a live event is made of what its tables say.
#include "game/liveevents/live_event.h"
#include "game/rewards/reward_lines.h"
#include "game/state/clock/server_timer.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"

namespace {

/// "12-31-2035|23*59*59": without the signs that separate the values of a line.
DateTime ReadTime(std::string text) {
  std::ranges::replace(text, '-', '/');
  std::ranges::replace(text, '|', ' ');
  std::ranges::replace(text, '*', ':');
  if (const auto time = DateTime::Parse(text)) return *time;
  throw std::runtime_error("\"" + text + "\" is no date");
}

/// "Cash;cash;3|Parts;pellor-HEAD-SILVER;1"
RewardBox ReadBox(const std::string& id, const std::string& rewards) {
  RewardBox box{id, "", {}};
  for (const std::string& reward : Globals::Split(rewards, '|')) {
    box.m_rewardItems.push_back(ReadReward(TableLine(reward, 0, ';')));
  }
  return box;
}

}  // namespace

LiveEvent::LiveEvent(const std::string& eventName, const LECustomConfig& config)
    : eventName(eventName), customData(config), eventPrefKey("LIVE_EVENT_" + eventName) {
  eventDispKey = GetString("eventDispKey");
  noOfDiffModes = Globals::ConvertToInt(GetString("NoOfDiffModes"));
  multiplierCap = Globals::ConvertToFloat(GetString("MultiplierCap"));
  scorePointsMultiplier = Globals::ConvertToFloat(GetString("ScoreMultiplier"));
  diffFileNames = Globals::Split(GetString("DiffModesFiles"), '|');
  diffPoints = GetInts("DiffModesPoints");
  diffUnlockCond = GetInts("DiffModeUnlocksAt");
  SetUnlockCondition("UnlockCondition");
  SetEntryCondition("EntryCondition");
  SetBonusData("BonusScoreData");
  SetMileStoenData("MilestonePoints", "MilestoneRewards", "GoldForHP", "MpForHP");
  startTime = ReadTime(GetString("startTime"));
  endTime = ReadTime(GetString("endTime"));
  const std::string days = GetString("repeatedAfter");
  if (!days.empty()) TakeCurrentRun(Globals::ConvertToInt(days));
  LoadPrefValues();
  defaultImage = GetString("defaultImage");
  serverImage = GetString("serverImage");
  defaultHorzImage = GetString("defaultHorzImage");
  serverHorzImage = GetString("serverHorzImage");
  goldHealPercent = Globals::ConvertToInt(GetString("GoldHpPercent"));
  scorePointsHealPercent = Globals::ConvertToInt(GetString("MpHpPercent"));
  adHealPercent = Globals::ConvertToInt(GetString("AdHpPercent"));
  for (const std::string& file : diffFileNames) {
    const auto type = static_cast<size_t>(diffModes.emplace_back(file).diffType);
    if (type >= std::min(diffPoints.size(), diffUnlockCond.size())) {
      throw std::runtime_error("DiffModesPoints or DiffModeUnlocksAt have no value for " + file);
    }
  }
}

std::string LiveEvent::GetString(Key key) const {
  const auto value = customData.data.find(key);
  return value == customData.data.end() ? "" : value->second;
}

std::vector<int> LiveEvent::GetInts(Key key) const {
  std::vector<int> values;
  for (const std::string& value : Globals::Split(GetString(key), ',')) values.push_back(Globals::ConvertToInt(value));
  return values;
}

/// Of an event that comes back after so many days: the first one that isn't over.
void LiveEvent::TakeCurrentRun(int days) {
  if (days <= 0) return;
  const int64_t period = TimeSpan::Days(days).ticks;
  const TimeSpan late{std::max<int64_t>((ServerTimer::Instance()->CurrentDateTime() - endTime).ticks + period, 0) /
                      period * period};
  startTime = startTime + late;
  endTime = endTime + late;
  m_run = fmt::format("{}{:02}{:02}", startTime.Year(), startTime.Month(), startTime.Day());
}

void LiveEvent::SetUnlockCondition(Key key) {
  const TableLine line(GetString(key));
  unlockCond = line.Enum<eEventUnlockCond>(0);
  const TableLine values(line.Text(1), 0, '-');
  switch (unlockCond) {
    case eEventUnlockCond::XP:
      unlockXPlevel = line.IntOrZero(1);
      break;
    case eEventUnlockCond::ChampProgress:
      unlockTier = values.IntOrZero(0);
      unlockFightNo = values.IntOrZero(1);
      break;
    case eEventUnlockCond::Part:
      m_sUnlockPartName = values.Text(0);
      m_eUnlockPartType = values.EnumInAnyCase<eBodyPartType>(1);
      m_eUnlockPartLeague = values.EnumInAnyCase<eLeague>(2);
      if (values.Count() > 3) m_eUnlockPartElement = values.EnumInAnyCase<eElement>(3);
      break;
  }
}

void LiveEvent::SetEntryCondition(Key key) {
  const TableLine line(GetString(key));
  entryCond = line.Enum<eEventEntryCond>(0);
  entrySubCond = entryCond == eEventEntryCond::ByorElement ? static_cast<int>(line.Enum<eElement>(1))
                 : entryCond == eEventEntryCond::Legend    ? static_cast<int>(line.Enum<eLeague>(1))
                                                           : line.IntOrZero(1);
}

void LiveEvent::SetBonusData(Key key) {
  const TableLine line(GetString(key));
  const TableLine robot(line.Text(0), 0, '-');
  if (robot.Count() > 1) {
    m_sBonusScoreRoboName = robot.Text(0);
    m_eBonusScoreRoboLeague = robot.EnumInAnyCase<eLeague>(1);
  }
  m_iBonusScore = line.IntOrZero(1);
}

void LiveEvent::SetMileStoenData(Key points, Key rewards, Key goldPrices, Key scorePrices) {
  if (GetString(points).empty()) return;
  const TableLine pointValues(GetString(points)), boxes(GetString(rewards)), gold(GetString(goldPrices)),
      score(GetString(scorePrices));
  for (size_t i = 0; i < pointValues.Count(); ++i) {
    const int value = pointValues.IntOrZero(i);
    if (std::ranges::count(milestonesData, value, &MileStoneData::mileSotnePoints) > 0) {
      throw std::runtime_error(fmt::format("two milestones stand at {} points", value));
    }
    milestonesData.push_back(
        {value, ReadBox(pointValues.Text(i), boxes.Text(i)), gold.IntOrZero(i), score.IntOrZero(i)});
  }
}
