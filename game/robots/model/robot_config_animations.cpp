// Which clips the robots of a scene get, and from where.
#include "engine/animation/clip_player.h"
#include "game/robots/model/robot_clips.h"
#include "game/robots/model/robot_config.h"
#include "game/state/globals_robots.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"
#include "game/state/upper_game.h"

using enum CharacterState;

namespace {

struct Staged {
  CharacterState move;
  CharacterState reaction;
  CharacterState blocked;  // None for what can't be blocked
};
constexpr Staged kStaged[] = {{SpecialMove1, SpecialMove1Reaction, SpecialMove1BlockReaction},
                              {SpecialMove2, SpecialMove2Reaction, SpecialMove2BlockReaction},
                              {SpecialMove3, SpecialMove3Reaction, SpecialMove3BlockReaction},
                              {RipOff, RipOffReaction, None}};

/// Up to the "@". Unique clips begin with the name of the robot that owns them.
std::string UniquePath(const std::string& clip, const std::string& kind, const std::string& figure) {
  return fmt::format("robots_ab/{}/animation/{}/{}@", clip.substr(0, clip.find('_')), kind, figure);
}

}  // namespace

bool RobotConfig::IsUniqueHeavyMove(std::string_view move_name) {
  return GetHPmove(move_name) != eCustomRobotAnimTypes::HEAVY_MOVE_1;
}

eCustomRobotAnimTypes RobotConfig::GetHPmove(std::string_view clip_name) {
  if (clip_name == "aggressiverightpunch") return eCustomRobotAnimTypes::HEAVY_MOVE_2;
  if (clip_name == "powerfulrighthook") return eCustomRobotAnimTypes::HEAVY_MOVE_3;
  if (clip_name == "powerfulturbo") return eCustomRobotAnimTypes::HEAVY_MOVE_4;
  if (clip_name == "doubleuppercut") return eCustomRobotAnimTypes::HEAVY_MOVE_5;
  return eCustomRobotAnimTypes::HEAVY_MOVE_1;
}

bool RobotConfig::AddClip(const std::string& path, const std::string& name) {
  return RobotClips::Add(*Torso->GetOrAdd<ClipPlayer>(), path, name);
}

void RobotConfig::MakeDefault(const std::string& name) {
  auto* player = &Torso->Need<ClipPlayer>();
  if (const ClipState* state = player->State(name)) player->SetDefaultClip(state->GetClip());
  player->Play(name);
}

void RobotConfig::LoadAnimations(eGameAnimationCategoryMode category) {
  const std::string name = Globals::ToLower(Robot_Name);
  LightAnimNames = {{"Light_Glow", name + "_glow"}, {"Light_On", name + "_on"}, {"Light_Off", name + "_off"}};
  switch (category) {
    case eGameAnimationCategoryMode::NORMAL_GAMEPLAY:
      return LoadFightAnimations();
    case eGameAnimationCategoryMode::TIER_VICTORY_SCENE:
      return LoadTierVictoryAnimation();
    case eGameAnimationCategoryMode::PREFIGHT:
      return LoadPrefightAnimations();
    default:
      return;
  }
}

// ---- Fights ----

void RobotConfig::LoadFightAnimations() {
  const std::string figure = Globals::GetAnimName(Robot_Name);
  ReadTable("config/animation/basic.txt",
            [&](const TableLine& line) { AddClip("robots/animation/basic/" + figure + "@", line.Text(0)); });
  MakeDefault("stance");
  ReadTable("config/animation/actions.txt", [&](const TableLine& line) {
    const std::string& move = line.Text(0);
    AddClip(IsUniqueHeavyMove(move) ? RobotClips::HeavyMovePath(OwnerOfHeavyMove(move))
                                    : "robots/animation/action/" + figure + "@",
            move);
    AddClip("robots/animation/reaction/" + figure + "@", move + "reaction");
  });
  AddClip("robots/animation/reaction/" + figure + "@", "knockdown");
  AddClip("robots_ab/" + OwnerOfTaunt() + "/animation/taunt/robot@", "infighttaunt");
  UniqueAnimNames = NameUniqueAnims();
  for (const auto& [state, clip] : UniqueAnimNames) AddClip(UniquePath(clip, "unique", figure), clip);
  LoadLightAnimations();
}

void RobotConfig::LoadUniqueReactionInfo(const RobotConfig& OppRobotConfig) {
  for (const Staged& staged : kStaged) {
    const auto clip = OppRobotConfig.UniqueAnimNames.find(staged.move);
    if (clip == OppRobotConfig.UniqueAnimNames.end() || clip->second.empty()) continue;
    UniqueReactionNames[staged.reaction] = clip->second + "reaction";
    if (staged.blocked != None) UniqueReactionNames[staged.blocked] = clip->second + "blockreaction";
  }
}

void RobotConfig::LoadUniqueReactions() {
  for (const auto& [state, clip] : UniqueReactionNames) {
    const bool isBlocked = std::ranges::find(kStaged, state, &Staged::blocked) != std::end(kStaged);
    AddClip(isBlocked ? UniquePath(clip, "uniqueblockreaction", "robot")
                      : UniquePath(clip, "uniquereaction", Globals::GetAnimName(Robot_Name)),
            clip);
  }
}

void RobotConfig::LoadLightAnimations() {
  const std::string path = fmt::format("robots/fBX/{}/light_animation/", Globals::ToLower(Robot_Name));
  auto* lamps = Pelvis->GetOrAdd<ClipPlayer>();
  for (const auto& [state, clip] : LightAnimNames) RobotClips::Add(*lamps, path, clip);
}

void RobotConfig::LoadVantorDreamFightAnimations() { AddClip("robots/animation/ftue_specific/robot@", "vantor_ftui"); }
void RobotConfig::LoadKordathDreamFightAnimations() {
  AddClip("robots/animation/ftue_specific/robot@", "kordath_ftui");
}

// ---- Before and after fights ----

void RobotConfig::LoadPrefightAnimations() {
  const std::string path = "robots/animation/prefight/" + Globals::GetAnimName(Robot_Name) + "@";
  ReadTable("config/animation/prefight.txt", [&](const TableLine& line) {
    const std::string& name = line.Text(0);
    if (!AddClip(path, name) || line.Count() < 2 || line.Text(1).empty()) return;
    // All robots share the clip, so the event may be there already.
    const auto& clip = Torso->Need<ClipPlayer>().State(name)->GetClip();
    clip->AddEvent({clip->Length(), line.Text(1), {}});
  });
}

void RobotConfig::LoadTierVictoryAnimation() {
  const std::string folder = "robots/animation/victory_animations/";
  const std::string tier = fmt::format("tier{}/", UpperGame::GetFight().tier);
  const std::string robot = Globals::ToLower(Robot_Name);
  const std::string own = robot == "tundrel" ? "tundrel/" : tier;  // its cameras are lower
  if (AddClip(folder + own + robot + "@", "victory") || AddClip(folder + tier + "robot@", "victory")) {
    MakeDefault("victory");
  }
}
