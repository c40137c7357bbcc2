#include "game/robots/robot_photos.h"

#include "engine/animation/clip_player.h"
#include "engine/core/layers.h"
#include "engine/core/object.h"
#include "engine/render/screen.h"
#include "game/effects/showroom/transform_part.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/model/take_snap_shot.h"
#include "game/robots/robot_color_pack_info.h"
#include "game/robots/robot_info.h"
#include "game/state/globals.h"
#include "game/state/save/custom_player_pref.h"

namespace {

using enum eRobotBodyColorOptions;

/// Robots differ in height.
void AimAtHead(Object& camera, const Object& model) {
  const Object* head = model.FindDescendant("Head");
  if (head) camera.SetPosition({camera.Position().x, head->Position().y, camera.Position().z});
}

std::string KeyOfLook(int slot) { return "LookOnPhoto_" + std::to_string(slot); }

/// All that a photo shows: paint, and the parts with their leagues and elements.
std::string LookOf(const CustomRobotData& robot) {
  RobotColorPackInfo paint(robot.CustomRobotName());
  paint.ReadDataFromPrefs();
  std::string look(NameOf(paint.SelectedTexture()));
  for (const auto place : {MAIN_COLOR, SECOND_COLOR, THIRD_COLOR}) {
    const SelectedColorInfo& color = paint.GetSelectedColorProperties(place);
    look += fmt::format(",{} {}", NameOf(color.m_objColorPackId), color.m_objColorIndex);
  }
  for (size_t part = 0; part < CustomRobotData::kParts; ++part) {
    look +=
        fmt::format(",{} {} {}", robot.m_custom_robot_part_info[part], NameOf(robot.m_custom_robot_part_league[part]),
                    NameOf(robot.m_custom_robot_part_element[part]));
  }
  return look;
}

}  // namespace

std::shared_ptr<Picture> RobotPhotos::Of(const RobotInfo& robot, eSnapshotType type) {
  if (!robot.CustomRobotData) return nullptr;
  const int slot = robot.CustomRobotData->m_custom_robot_slot;
  Renew(slot);
  return Utility::IsRobotSnapshotExists(slot, type) ? Utility::GetRobotSnapshot(slot, type) : nullptr;
}

void RobotPhotos::Renew(int slot) {
  if (!Screen::HasDevice()) return;
  const auto robot = CustomRobotHandler::Instance().GetCustomRobotInfo(slot);
  if (!robot || !robot->IsRobotCreationComplete() || !FindComponent<TakeSnapShot>()) return;
  if (Utility::IsRobotSnapshotExists(slot, eSnapshotType::PORTRAIT) &&
      Utility::IsRobotSnapshotExists(slot, eSnapshotType::ICON) &&
      CustomPlayerPref::GetString(KeyOfLook(slot)) == LookOf(*robot)) {
    return;
  }
  CustomRobot model(robot, Globals::BYORCubemapName, {.enableParticle = false});
  if (!model.GetRobotTransform()) return;
  model.PlayMenuStanceAnimation();
  model.GetRobotTransform()->Need<ClipPlayer>().Sample();
  Take(*model.GetRobotTransform(), slot);
  model.DestroyRobot();
}

void RobotPhotos::Take(Object& model, int slot) {
  for (TransformPart* part : model.GetAllBelow<TransformPart>()) part->Finish();  // ice would be half grown
  const int layer = model.Layer();
  model.SetLayerOfTree(Layers::Of("ROBOT"));  // the cameras see nothing else
  if (auto* camera = FindComponent<TakeIconSnapShot>()) {
    AimAtHead(*camera->object, model);
    camera->TakeSnap(slot);
  }
  if (auto* camera = FindComponent<TakeSnapShot>()) camera->TakeSnap(slot);
  model.SetLayerOfTree(layer);
  const auto robot = CustomRobotHandler::Instance().GetCustomRobotInfo(slot);
  if (robot) CustomPlayerPref::SetString(KeyOfLook(slot), LookOf(*robot), false);
}
