#include "game/robots/model/robot_clips.h"

#include "engine/animation/clip_player.h"
#include "game/assets/asset_bundles.h"
#include "game/robots/model/robot_bones.h"

ClipState* RobotClips::Add(ClipPlayer& player, const std::string& path, const std::string& name) {
  const auto holder = AssetBundles::LoadResource<ClipHolder>(RobotBones::ClipFor(*player.object, path + name));
  auto clip = holder ? holder->Find(name) : nullptr;
  return clip ? player.AddClip(std::move(clip), name) : nullptr;
}

std::string RobotClips::HeavyMovePath(const std::string& owner) {
  if (owner == "common" || owner == "ruvuzod") return "robots/animation/action/robot@";
  return fmt::format("robots/animation/action/unique_heavy_moves/{0}/{0}@", owner);
}
