#include "game/liveevents/live_event.h"

#include "engine/render/picture.h"
#include "game/assets/asset_bundles.h"
#include "game/career/tournament.h"
#include "game/liveevents/live_events_controller.h"
#include "game/menu/base_screen.h"
#include "game/rewards/milestone_box.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/clock/server_timer.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/utility_text.h"
#include "game/state/purse/user_level.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/table_lines.h"
#include "game/store/offers/offer_picture.h"

namespace {

DateTime Now() { return ServerTimer::Instance()->CurrentDateTime(); }

std::string TimeText(int64_t ticks) { return Utility::GetTimeRemainingText(TimeSpan{ticks}.TotalSeconds(), true); }

/// An element or a league.
template <NamedEnum E>
std::string Translated(E value) {
  return BaseScreen::GetValueText(Globals::ToLower(NameOf(value)) + "_text");
}

std::shared_ptr<Texture> PictureOf(const std::string& folder, std::string builtIn, const std::string& online) {
  if (!Globals::isFirstFTUECompleted()) {
    builtIn = "le_image_1";
  } else if (!Globals::Equals(online, "none")) {
    const OfferPicture picture(online);
    if (auto loaded = picture.Load()) return loaded;
    picture.Download();
  }
  return AssetBundles::LoadResource<Picture>(folder + builtIn);
}

}  // namespace

// ---- Its time ----

bool LiveEvent::IsEventRunning() const { return startTime < Now() && Now() < endTime; }
bool LiveEvent::IsEventUpcomming() const { return startTime > Now(); }
bool LiveEvent::IsEventExpired() const { return endTime <= Now(); }
bool LiveEvent::IsAboutToExpire() const { return !IsEventExpired() && endTime - TimeSpan::Hours(2) < Now(); }
int64_t LiveEvent::RemainingTicks() const { return (endTime - Now()).ticks; }
int64_t LiveEvent::UpcommingTicks() const { return (startTime - Now()).ticks; }
std::string LiveEvent::RemainingTicksFomated() const { return TimeText(RemainingTicks()); }
std::string LiveEvent::UpcommingTicksFomated() const { return TimeText(UpcommingTicks()); }

// ---- Who may take part ----

bool LiveEvent::IsEventUnlocked() const {
  const Tournament& career = Tournament::Instance();
  switch (unlockCond) {
    case eEventUnlockCond::XP:
      return UserLevel::Instance().CurrentLevel() >= unlockXPlevel;
    case eEventUnlockCond::ChampProgress:
      return std::pair(career.CurrentProgressedTier(), career.PlayerProgressionFightIndex()) >
             std::pair(unlockTier, unlockFightNo);
    case eEventUnlockCond::Part:
      return COwnedPartsInfo::Instance().IsPartUnlocked(m_sUnlockPartName, m_eUnlockPartType, m_eUnlockPartLeague,
                                                        m_eUnlockPartElement);
  }
  return false;
}

std::string LiveEvent::GetUnlockConditionText() const {
  switch (unlockCond) {
    case eEventUnlockCond::XP:
      return BaseScreen::GetValueText("le_uc_1_text", unlockXPlevel);
    case eEventUnlockCond::ChampProgress:
      return BaseScreen::GetValueText("le_uc_2_text", unlockFightNo + 1, unlockTier + 1);
    case eEventUnlockCond::Part:
      return BaseScreen::GetValueText("le_uc_3_text");
  }
  return "";
}

std::string LiveEvent::GetEntryConditionText() const {
  switch (entryCond) {
    case eEventEntryCond::ByorElement:
      return BaseScreen::GetValueText("le_ec_1_text", Translated(static_cast<eElement>(entrySubCond)));
    case eEventEntryCond::Rating:
      return BaseScreen::GetValueText("le_ec_2_text", entrySubCond);
    case eEventEntryCond::Legend:
      return BaseScreen::GetValueText("le_ec_3_text", Translated(static_cast<eLeague>(entrySubCond)));
    case eEventEntryCond::OwnedCount:
      return BaseScreen::GetValueText("le_ec_4_text", entrySubCond);
  }
  return "";
}

bool LiveEvent::Admits(const PlayerRobotInfo& robot) const {
  switch (entryCond) {
    case eEventEntryCond::ByorElement:
      return robot.CustomRobotData && robot.CustomRobotData->AllPartsElement(static_cast<eElement>(entrySubCond));
    case eEventEntryCond::Rating:
      return robot.MyAPS().Rank() >= entrySubCond;
    case eEventEntryCond::Legend:
      return !robot.m_bIsCustomRobot &&
             COwnedRobotsInfo::Instance().IsStageRobotOwned(robot.m_strRobotName, static_cast<eLeague>(entrySubCond));
    case eEventEntryCond::OwnedCount:
      return static_cast<int>(LiveEventsController::Instance().m_lstOwnedRobots.size()) >= entrySubCond;
  }
  return false;
}

std::vector<std::shared_ptr<PlayerRobotInfo>> LiveEvent::GetEligibleRobots() const {
  std::vector<std::shared_ptr<PlayerRobotInfo>> robots = LiveEventsController::Instance().m_lstOwnedRobots;
  std::erase_if(robots, [this](const auto& robot) { return !Admits(*robot); });
  return robots;
}

// ---- Difficulties ----

DifficultyMode& LiveEvent::SelectedMode() {
  const auto mode = std::ranges::find(diffModes, selectedDifficulty, &DifficultyMode::diffType);
  return mode == diffModes.end() ? diffModes.front() : *mode;
}

int LiveEvent::GetDifficultyPoints(eEventDifficulty type) const { return diffPoints.at(static_cast<size_t>(type)); }

int LiveEvent::GetDifficultyUnlockCondition(eEventDifficulty type) const {
  return diffUnlockCond.at(static_cast<size_t>(type));
}

int LiveEvent::GetDifficultyUnlockMileStonePoints(int milestone) const {
  if (milestone < 1) return 0;
  const auto place = static_cast<size_t>(milestone - 1);
  return place < milestonesData.size() ? milestonesData[place].mileSotnePoints : std::numeric_limits<int>::max();
}

bool LiveEvent::IsDifficultyUnlocked(eEventDifficulty type) const {
  return maxMilestoneReached >= GetDifficultyUnlockMileStonePoints(GetDifficultyUnlockCondition(type));
}

// ---- Score and streak ----

float LiveEvent::GetMultiplier() const {
  const float multiplier = 1 + scorePointsMultiplier * static_cast<float>(winsteak);
  return multiplier < 1 ? 1 : std::min(multiplier, multiplierCap);
}

void LiveEvent::CalculateCurrentScorePoints() {
  currentFightScore = static_cast<int>(GetMultiplier() * static_cast<float>(GetDifficultyPoints(selectedDifficulty)));
}

void LiveEvent::CalculateCurrFightBonusScore() {
  currFightBonusScore = 0;
  const auto& robot = LiveEventsController::Instance().selectedRobot;
  if (m_sBonusScoreRoboName.empty() || !robot || !robot->r_playerRobotInfo->CustomRobotData) return;
  const CustomRobotData& build = *robot->r_playerRobotInfo->CustomRobotData;
  for (size_t part = 0; part < CustomRobotData::kParts; ++part) {
    const bool isBonusPart = Globals::Equals(build.m_custom_robot_part_info[part], m_sBonusScoreRoboName) &&
                             build.m_custom_robot_part_league[part] == m_eBonusScoreRoboLeague;
    if (isBonusPart) currFightBonusScore += m_iBonusScore;
  }
}

void LiveEvent::EventFightWon() {
  CalculateCurrentScorePoints();
  CalculateCurrFightBonusScore();
  ++winsteak;
  TotalScorePoints += currentFightScore + currFightBonusScore;
  ++fightsPlayed;
  UpdateMilestone();
  UpdatePrefValues();
}

void LiveEvent::EventFightLost() {
  isMileStoneAchived = false;
  mileStoneReward.reset();
  winsteak = currentFightScore = currFightBonusScore = 0;
  UpdatePrefValues();
}

void LiveEvent::SubtractScorePoints(int amount) {
  TotalScorePoints -= amount;
  UpdatePrefValues();
}

// ---- Milestones ----

void LiveEvent::UpdateMilestone() {
  mileStoneReward = BoxOfPassedMilestones(milestonesData, &MileStoneData::mileSotnePoints, &MileStoneData::rewardBox,
                                          maxMilestoneReached, TotalScorePoints);
  isMileStoneAchived = mileStoneReward.has_value();
  maxMilestoneReached = std::max(maxMilestoneReached, TotalScorePoints);
}

const MileStoneData* LiveEvent::NextMilestone() const {
  const auto next = std::ranges::find_if(milestonesData, [this](const MileStoneData& milestone) {
    return milestone.mileSotnePoints > maxMilestoneReached;
  });
  return next == milestonesData.end() ? nullptr : &*next;
}

int LiveEvent::GetCurrentMileStoneNumber() const {
  const MileStoneData* next = NextMilestone();
  return next ? static_cast<int>(next - milestonesData.data()) + 1 : -1;
}

int LiveEvent::GetCurrentAchivableMileStonePoints() const {
  const MileStoneData* next = NextMilestone();
  return next ? next->mileSotnePoints : -1;
}

const RewardBox* LiveEvent::GetCurrentAchivableMileStoneReward() const {
  const MileStoneData* next = NextMilestone();
  return next ? &next->rewardBox : nullptr;
}

std::optional<int> LiveEvent::PriceOf(int MileStoneData::*currency) const {
  if (milestonesData.empty()) return {};
  const MileStoneData* next = NextMilestone();
  return (next ? *next : milestonesData.back()).*currency;
}
std::optional<int> LiveEvent::GetHPCostInGold() const { return PriceOf(&MileStoneData::goldHPvalue); }
std::optional<int> LiveEvent::GetHPCostInMP() const { return PriceOf(&MileStoneData::mpHPvalue); }

// ---- The save: streak, highest score, score and won fights, and of which run if the event comes back ----

void LiveEvent::LoadPrefValues() {
  if (!CustomPlayerPref::HasKey(eventPrefKey)) return UpdatePrefValues();
  const TableLine saved(CustomPlayerPref::GetString(eventPrefKey), 0, '_');
  if (saved.Count() < 4) throw std::runtime_error("the save has no progress that can be read");
  // A new run begins from nothing. Its first fight forgets the old one, not a look at it with a wrong clock.
  if ((saved.Has(4) ? saved.Text(4) : "") != m_run) return;
  winsteak = saved.IntOrZero(0);
  maxMilestoneReached = saved.IntOrZero(1);
  TotalScorePoints = saved.IntOrZero(2);
  fightsPlayed = saved.IntOrZero(3);
}

void LiveEvent::UpdatePrefValues() const {
  std::string progress = fmt::format("{}_{}_{}_{}", winsteak, maxMilestoneReached, TotalScorePoints, fightsPlayed);
  if (!m_run.empty()) progress += "_" + m_run;
  CustomPlayerPref::SetString(eventPrefKey, progress, true);
}

void LiveEvent::CleanupOnEventExpier() const { CustomPlayerPref::DeleteKey(eventPrefKey); }

// ---- Pictures ----

std::shared_ptr<Texture> LiveEvent::GetEventImage() const {
  return PictureOf("LiveEventImages/", defaultImage, serverImage);
}
std::shared_ptr<Texture> LiveEvent::GetEventHorzImage() const {
  return PictureOf("LiveEventHorzImages/", defaultHorzImage, serverHorzImage);
}
