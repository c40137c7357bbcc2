#include "game/fight/move_tables.h"

#include "engine/animation/clip.h"
#include "game/fight/fight_states.h"
#include "game/state/table_lines.h"

namespace {

using MoveTables::Fighter;

/// The tables count frames, but this one moment in steps of 33 milliseconds.
constexpr float kReactOverStep = 0.033f;

float ReachBonus(RobotHitReachType reach) {
  switch (reach) {
    case RobotHitReachType::Medium:
      return 0.22f;
    case RobotHitReachType::Long:
      return 0.36f;
    default:
      return 0;
  }
}

/// Everything but the clip's name and column 13, whose meaning depends on the table.
AnimationInfo ReadMove(const TableLine& line, const Fighter& fighter) {
  const auto frames = [&](size_t column) { return static_cast<float>(line.Int(column)); };
  const auto distance = [&](size_t column) {
    const float value = line.Float(column);
    return value > 0 ? value + ReachBonus(fighter.reach) : value;
  };
  AnimationInfo move;
  move.nextState = line.Enum<CharacterState>(1);
  move.hitRange = distance(2);
  move.hitFrameTime = frames(3) / Clip::kFrameRate;
  move.hitDist = distance(4);
  move.damageVal = line.Float(5);
  move.blockDamageVal = line.Float(6);
  const float normal = frames(7);
  const float fast = frames(8);
  move.animOverFrameTime = (normal - (normal - fast) / fighter.maxSpeed * fighter.speed) / Clip::kFrameRate;
  move.reactOverFrameTime = frames(9) * kReactOverStep;
  move.bgp = line.Float(10);
  move.requiredStamina = line.Float(11);
  move.animSpeed = line.Float(12);
  for (size_t i = 0; i < move.PartDamageContribution.size(); ++i) move.PartDamageContribution[i] = line.Float(14 + i);
  return move;
}

/// Empties all lines that don't begin with exactly this clip's name, so that the others keep their numbers.
std::string OnlyLinesOf(std::string_view clipName, std::string_view table) {
  std::string lines;
  while (!table.empty()) {
    const size_t end = std::min(table.find('\n'), table.size());
    const std::string_view line = table.substr(0, end);
    if (line.starts_with(clipName) && line.substr(clipName.size()).starts_with(',')) lines += line;
    lines += '\n';
    table.remove_prefix(std::min(end + 1, table.size()));
  }
  return lines;
}

}  // namespace

void MoveTables::ReadCommonMoves(std::string_view table, const Fighter& fighter, Moves& moves) {
  size_t next = 0;
  ReadTable("data/anim_frame/framedata", table, [&](const TableLine& line) {
    const size_t state = next++;
    if (state > static_cast<size_t>(CharacterState::Intro)) return;
    AnimationInfo move = ReadMove(line, fighter);
    move.animName = FightStates::CommonClipName(static_cast<CharacterState>(state));
    move.dashBackDistance = line.Float(13);
    moves[state] = move;
  });
}

std::optional<AnimationInfo> MoveTables::FindUniqueMove(std::string_view table, std::string_view clipName,
                                                        const Fighter& fighter) {
  std::optional<AnimationInfo> found;
  ReadTable("data/anim_frame/unique_framedata", OnlyLinesOf(clipName, table), [&](const TableLine& line) {
    const std::string& reduction = line.Text(13);
    if (reduction != "True" && reduction != "False") throw std::runtime_error("\"True\" or \"False\" expected");
    AnimationInfo move = ReadMove(line, fighter);
    move.animName = clipName;
    move.bCapsuleReduction = reduction == "True";
    found = move;
  });
  return found;
}

std::optional<AnimationInfo> MoveTables::FindUniqueReaction(std::string_view table, std::string_view clipName,
                                                            float speed) {
  return FindUniqueMove(table, clipName, {RobotHitReachType::Short, speed});
}
