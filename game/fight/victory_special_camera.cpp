#include "game/fight/victory_special_camera.h"

#include "engine/animation/clip_player.h"
#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/robots/player_robot_info.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"
#include "game/state/utility_scene.h"

namespace {

const RegisterComponent<VictorySpecialCamera> s_class;

constexpr std::array strVictorySpCamAnimName1 = {"victory1_1", "victory1_2", "victory1_3", "victory1_4"};
constexpr const char* kDesk = "prefabs3D/victory_animation_prefabs/tropydesk";

const ContentQuestions s_questions([](ContentCheck& check) { check.WantsAsset<Template>(kDesk); });

}  // namespace

void VictorySpecialCamera::Created() {
  m_transTrophyDesk = FindObject("tropydesk");
  m_clips = object->GetOrAdd<ClipPlayer>();
  LoadVictorySpCamAnimation();
}

void VictorySpecialCamera::LoadVictorySpCamAnimation() {
  const auto& robot = UserData::Instance().m_objSelectedRobot;
  // It walks on its fists: the camera must look lower.
  const bool isTundrel = robot && !robot->m_bIsCustomRobot && robot->RobotName() == "tundrel";
  const std::string folder = isTundrel ? "tundrel" : fmt::format("tier{}", UpperGame::GetFight().tier);
  for (const char* name : strVictorySpCamAnimName1) {
    const std::string path = fmt::format("robots/animation/victory_animations/{}/spcam@{}", folder, name);
    if (auto clip = Utility::LoadAnimClipFromAssetBunddle(path, name)) m_clips->AddClip(std::move(clip), name);
  }
}

void VictorySpecialCamera::PlaySpCamVictoryAnimation() {
  bSPCamActive = true;
  SpCamAnimIndex = 0;
  m_clips->Play(strVictorySpCamAnimName1.front());
  m_clips->Sample();
}

void VictorySpecialCamera::Update() {
  if (!bSPCamActive || m_clips->IsPlaying()) return;
  ++SpCamAnimIndex;
  bSPCamActive = SpCamAnimIndex < strVictorySpCamAnimName1.size();
  if (!bSPCamActive) return;
  m_clips->Play(strVictorySpCamAnimName1.at(SpCamAnimIndex));
  const bool isLast = SpCamAnimIndex + 1 == strVictorySpCamAnimName1.size();
  if (!isLast || m_objTrophyDesk || !m_transTrophyDesk) return;
  m_objTrophyDesk = MakeFromTemplate(kDesk, m_transTrophyDesk);
}
