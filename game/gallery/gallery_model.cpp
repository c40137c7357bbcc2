/*
 * Builds a robot from its description, hangs its torso under this object, and plays either the
 * clip of a pose or an endless round of moves. Start decides between the two; PlayAll is a routine
 * that goes back to the stance before each move.
 */
#include "game/gallery/gallery_model.h"

#include "engine/animation/clip_player.h"
#include "game/gallery/described_robot.h"
#include "game/robots/model/animate_parts.h"
#include "game/robots/model/robot_bones.h"
#include "game/robots/model/robot_config.h"
#include "game/state/labels/globals_text.h"

namespace {

const RegisterComponent<GalleryModel> s_class;

constexpr double kStands = 1;  // seconds, between two moves

}  // namespace

void GalleryModel::Describe(Members& m) {
  m("robot", robot)("clips", clips)("suitsUp", suitsUp)("pose", pose)("time", time);
}

void GalleryModel::Start() {
  m_model = RobotConfig::Make(DescribeRobot(robot), "byor_arena", eGameAnimationCategoryMode::NORMAL_GAMEPLAY,
                              {.isAnimatedParts = suitsUp});
  if (!m_model->Torso) return;
  m_model->Torso->SetParent(object, false);
  if (!pose) return (void)StartRoutine(PlayAll());
  auto* player = m_model->Torso->Get<ClipPlayer>();
  // The path depends on the torso too, so the holder loaded here may be another than the one set
  // in the scene.
  pose = LoadAsset<ClipHolder>(RobotBones::ClipFor(*m_model->Torso, pose->path));
  ClipState* state = player->AddClip(pose->clips.front());
  player->Play(state->name);
  state->SetTime(time);
}

Routine GalleryModel::PlayAll() {
  std::vector<std::string> names = Globals::Split(clips, ' ');
  // Asks the text and not the list, so it doesn't matter what Split makes of an empty text: the
  // assignment replaces it.
  if (clips.empty()) {
    names = {"leftpunch",         "rightpunch",    "leftuppercut",   "righthook",
             "lowerlefthook",     "rightlowercut", "doubleuppercut", "aggressiverightpunch",
             "powerfulrighthook", "powerfulturbo", "infighttaunt"};
    // The robot's own moves follow the common blows.
    for (const auto& [state, clip] : m_model->UniqueAnimNames) names.push_back(clip);
  }
  for (size_t i = 0;; i = (i + 1) % names.size()) {
    Ref<ClipPlayer> player = m_model->Torso->Get<ClipPlayer>();
    player->CrossFade("stance", 0.2f);
    co_await Seconds(kStands);
    player->CrossFade(names[i], 0.1f);
    const Ref<AnimateParts> armour = m_model->Torso->Get<AnimateParts>();
    if (armour) armour->StartAnimation(names[i]);
    // A player that is gone ends the wait as well, or the routine would look into a null
    // reference.
    co_await Until([player] { return !player || !player->IsPlaying(); });
    if (armour) armour->SkipAnimation();
  }
}
