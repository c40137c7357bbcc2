#include "game/fight/ai_tagging_controller.h"

#include "engine/content/content_check.h"
#include "engine/core/random.h"
#include "game/fight/animation_controller.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/new_ai_controller.h"
#include "game/fight/robot_health_system.h"
#include "game/fight/tag_team_controller.h"
#include "game/robots/robot_info.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

using enum AI_Type;

namespace {

constexpr ePlayerType kSide = ePlayerType::OPPONENT_ROBOT;
constexpr const char* kTable = "AITagging/tagging_params.txt";

const ContentQuestions s_questions([](ContentCheck& check) {
  if (!Utility::GetFileData(kTable)) check.Complain("this table of the parts in a team is missing", {kTable, 1});
});

/// The special move that its gauge holds, from 1; 0: none.
int SpecialLevel(const AnimationController& robot) {
  return static_cast<int>(robot.battleGauge->BattleGaugePoints() /
                          BattleGauge::SP_BattleguagePoints(eSP_LEVEL::LEVEL_1));
}

}  // namespace

// ---- The parts ----

std::vector<AITaggingController::Params> AITaggingController::ReadParams() {
  std::vector<Params> all;
  ReadTable(kTable, [&all](const TableLine& line) {
    // The fourth column is not used.
    const Params params{line.Enum<AI_Type>(0), line.Float(1), line.Float(2), line.Float(4)};
    if (std::ranges::count(all, params.type, &Params::type)) throw std::runtime_error("this part has a line already");
    all.push_back(params);
  });
  return all;
}

void AITaggingController::AddTagData(int robot, const RobotInfo& info) {
  if (info.m_tagTypeInitial == NONE || info.m_tagTypeAfter == NONE) return;
  static const std::vector<Params> kParams = ReadParams();
  const auto params = std::ranges::find(kParams, info.m_tagTypeInitial, &Params::type);
  if (params != kParams.end()) TagDataList.push_back({robot, info.m_tagTypeInitial, info.m_tagTypeAfter, *params});
}

AI_Type AITaggingController::TagData::Type() const {
  return tagInCount < 2 ? typeInitial : tagInCount == 2 ? typeAfter : NIGHT_WATCHMAN;
}

AnimationController& AITaggingController::Robot(const TagData& data) const {
  return m_team.TeamOf(kSide).Robot(data.robot);
}

AITaggingController::TagData* AITaggingController::Find(int robot) {
  const auto found = std::ranges::find(TagDataList, robot, &TagData::robot);
  return found == TagDataList.end() ? nullptr : &*found;
}

void AITaggingController::PerformTagInTagOut(int leaving, int entering) {
  if (TagData* out = Find(leaving)) out->bNeedsToTagIn = out->bNeedsToTagOut = false;
  TagData* in = Find(entering);
  if (!in) return;
  in->bNeedsToTagIn = in->bNeedsToTagOut = false;
  in->tagInHealth = Robot(*in).m_objHealthSystem->CurrentHealth();
  ++in->tagInCount;
}

// ---- Each frame ----

void AITaggingController::Update() {
  const int inRing = m_team.TeamOf(kSide).current;
  TagData* playing = Find(inRing);
  if (!playing || !m_team.IsRobotAlive(kSide, inRing)) return;
  const NewAIController* computer = Robot(*playing).m_objAIComponent;
  const bool waitsForStart = computer && !computer->IsEnabled();
  if (waitsForStart || !m_team.IsReadyToSwap(kSide)) return;
  for (TagData& data : TagDataList) CheckNeeds(data, *playing);
  if (!m_team.CanSwap(kSide) || m_team.IsSwapLocked(kSide)) return;
  if (playing->bNeedsToTagOut) {
    if (const auto next = GetNextPlayerToTagIn()) m_team.SwapRobot(kSide, *next);
  } else if (const TagData* next = ForcedTagIn(*playing)) {
    m_team.SwapRobot(kSide, next->robot);
  }
}

/// A `NIGHT_WATCHMAN` needs neither, nor does a waiting `NORMAL`.
void AITaggingController::CheckNeeds(TagData& data, const TagData& playing) const {
  const auto isDownTo = [](const AnimationController& robot, float share) {
    return robot.m_objHealthSystem->CurrentHealth() <= robot.m_objHealthSystem->APS_Actual().Armor() * share;
  };
  const AnimationController& robot = Robot(data);
  const int level = SpecialLevel(robot);
  const AI_Type type = data.Type();
  if (&data == &playing) {
    const Params& params = data.params;
    data.bNeedsToTagOut |=
        (type == TANK && isDownTo(robot, params.tagOutFac_1)) ||
        (type == DPS && (isDownTo(robot, params.tagOutFac_2) || (level >= 2 && isDownTo(robot, params.tagOutFac_1)))) ||
        (type == NORMAL && robot.m_objHealthSystem->CurrentHealth() <= data.tagInHealth * params.tagOutFac_1);
  } else if (m_team.IsRobotAlive(kSide, data.robot)) {
    const bool isNeeded = isDownTo(Robot(playing), data.params.tagInForcedFac);
    data.bNeedsToTagIn |= (type == TANK && (level >= 3 || (level == 2 && isNeeded))) || (type == DPS && level >= 2);
  }
}

const AITaggingController::TagData* AITaggingController::ForcedTagIn(const TagData& playing) const {
  for (const AI_Type type : {TANK, DPS}) {
    if (type == DPS && playing.Type() == NIGHT_WATCHMAN) continue;
    for (const TagData& data : TagDataList) {
      if (data.bNeedsToTagIn && data.Type() == type) return &data;
    }
  }
  return nullptr;
}

// ---- Who comes next ----

std::optional<int> AITaggingController::GetNextPlayerToTagIn() const {
  Candidates all, fresh;
  for (const TagData& data : TagDataList) {
    const bool isInRing = data.robot == m_team.TeamOf(kSide).current;
    if (isInRing || !m_team.IsRobotAlive(kSide, data.robot)) continue;
    all.push_back(&data);
    if (data.tagInCount == 0) fresh.push_back(&data);
  }
  if (all.empty()) return std::nullopt;
  const TagData* weakest = fresh.empty() ? Weakest(all) : nullptr;
  return (weakest ? weakest : Draw(fresh.empty() ? all : fresh))->robot;
}

/// None, if two have the same health or it is a `TANK`.
const AITaggingController::TagData* AITaggingController::Weakest(const Candidates& candidates) const {
  std::map<float, const TagData*> byHealth;
  for (const TagData* data : candidates) byHealth[Robot(*data).m_objHealthSystem->CurrentHealth()] = data;
  const TagData* weakest = byHealth.begin()->second;
  return byHealth.size() < candidates.size() || weakest->Type() == TANK ? nullptr : weakest;
}

const AITaggingController::TagData* AITaggingController::Draw(const Candidates& candidates) const {
  const int count = static_cast<int>(candidates.size());
  const int percent = static_cast<int>(Random::Value() * 100);
  const int place = std::max(percent - 1, 0) / (100 / count);
  const TagData* drawn = candidates[place < count ? static_cast<size_t>(place) : 0];
  if (count == 1 || drawn->Type() != TANK || SpecialLevel(Robot(*drawn)) >= 2) return drawn;
  // A TANK comes with a good gauge, or when nobody else is there.
  Candidates others = candidates;
  std::erase(others, drawn);
  return Draw(others);
}
