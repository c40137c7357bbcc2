// What the tables of live events must keep, beyond what their readers notice. Runs with the tests.
#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "game/liveevents/live_event.h"
#include "game/rewards/reward_lines.h"
#include "game/state/table_lines.h"

namespace {

constexpr const char* kTable = "live_events/event_list.txt";
constexpr size_t kMostRewards = 5;  // places of a milestone in the popup that lists them

void CheckMilestones(ContentCheck& check, const LiveEvent& event, const ContentCheck::Place& place) {
  const auto complain = [&](const char* what) { check.Complain(event.eventName + ": " + what, place); };
  if (!std::ranges::is_sorted(event.milestonesData, {}, &MileStoneData::mileSotnePoints)) {
    complain("its milestones must rise");
  }
  for (const MileStoneData& milestone : event.milestonesData) {
    if (milestone.rewardBox.m_rewardItems.size() > kMostRewards) complain("a milestone has more rewards than places");
    for (const RewardItem& item : milestone.rewardBox.m_rewardItems) CheckReward(check, item, place);
  }
}

void WantsPoster(ContentCheck& check, const std::string& picture) {
  check.WantsAsset<Picture>(picture, {"tools/make_poster " + picture, 0});
}

void CheckEvent(ContentCheck& check, const LiveEvent& event, const ContentCheck::Place& place) {
  check.Wants("text", event.eventDispKey, place);
  WantsPoster(check, "LiveEventImages/" + event.defaultImage);
  WantsPoster(check, "LiveEventHorzImages/" + event.defaultHorzImage);
  if (!event.customData.isDifficultyFileAvailable) check.Complain("a file of its difficulties is missing", place);
  for (size_t i = 0; i < event.diffModes.size(); ++i) {
    const DifficultyMode& mode = event.diffModes[i];
    check.Wants("text", mode.m_sDiffLangKey, place);
    if (static_cast<size_t>(mode.diffType) != i) check.Complain("its difficulties are not in order", place);
    if (event.diffUnlockCond[i] > static_cast<int>(event.milestonesData.size())) {
      check.Complain(fmt::format("nobody can open difficulty {}", i), place);
    }
  }
  CheckMilestones(check, event, place);
}

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"le_uc_1_text", "le_uc_2_text", "le_uc_3_text", "le_ec_1_text", "le_ec_2_text",
                           "le_ec_3_text", "le_ec_4_text"}) {
    check.Wants("text", text);
  }
  check.WantsAsset<Picture>("LiveEventImages/le_image_1");
  for (int type = 0; type < 6; ++type)
    DifficultyMode(DifficultyMode::GetDefaultFile(static_cast<eEventDifficulty>(type)));
  ReadTable(kTable, [&](const TableLine& line) {
    CheckEvent(check, LiveEvent(line.Text(0), LECustomConfig(line)), {kTable, line.Number()});
  });
});

}  // namespace
