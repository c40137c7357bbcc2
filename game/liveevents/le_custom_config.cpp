#include "game/liveevents/le_custom_config.h"

#include "game/liveevents/fixed_lines.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"

namespace {

constexpr const char* kColumns[] = {"eventName",       "startTime",    "endTime",        "",
                                    "defaultImage",    "serverImage",  "DiffModesFiles", "defaultHorzImage",
                                    "serverHorzImage", "eventDispKey", "repeatedAfter"};
constexpr size_t kNeeded = 7, kEventFile = 3;

/// Lines of the event's file that are one value each.
constexpr std::pair<size_t, const char*> kLines[] = {{2, "UnlockCondition"},  {5, "EntryCondition"},
                                                     {8, "BonusScoreData"},   {11, "FightType"},
                                                     {17, "DiffModesPoints"}, {19, "DiffModeUnlocksAt"},
                                                     {25, "MilestonePoints"}, {26, "MilestoneRewards"},
                                                     {28, "GoldForHP"},       {29, "MpForHP"}};
/// Those with three values.
constexpr struct {
  size_t line;
  std::array<const char*, 3> keys;
} kTriples[] = {{14, {"ScoreMultiplier", "MultiplierCap", "NoOfDiffModes"}},
                {22, {"GoldHpPercent", "MpHpPercent", "AdHpPercent"}}};

}  // namespace

LECustomConfig::LECustomConfig(const TableLine& line) {
  data["defaultHorzImage"] = "le_image_1";
  const size_t count = std::clamp(line.Count(), kNeeded, std::size(kColumns));
  for (size_t column = 0; column < count; ++column) {
    if (column != kEventFile) data[kColumns[column]] = line.Text(column);
  }
  LoadData(line.Text(kEventFile));
  isDifficultyFileAvailable = std::ranges::none_of(Globals::Split(data["DiffModesFiles"], '|'),
                                                   [](const auto& file) { return FixedLines(file).IsEmpty(); });
}

void LECustomConfig::LoadData(const std::string& eventFile) {
  const FixedLines lines(eventFile);
  isEventFileAvailable = !lines.IsEmpty();
  if (!isEventFileAvailable) return;
  for (const auto& [line, key] : kLines) data[key] = lines.At(line);
  for (const auto& [line, keys] : kTriples) {
    lines.Read(line, [&](const TableLine& values) {
      for (size_t i = 0; i < keys.size(); ++i) data[keys[i]] = values.Text(i);
    });
  }
}
