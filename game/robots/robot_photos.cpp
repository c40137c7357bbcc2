#include "game/robots/robot_photos.h"

#include "engine/animation/clip_player.h"
#include "engine/core/layers.h"
#include "engine/core/object.h"
#include "game/effects/showroom/transform_part.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/model/take_snap_shot.h"
#include "game/robots/robot_info.h"
#include "game/state/globals.h"

namespace {

/// Robots differ in height.
void AimAtHead(Object& camera, const Object& model) {
  const Object* head = model.FindDescendant("Head");
  if (head) camera.SetPosition({camera.Position().x, head->Position().y, camera.Position().z});
}

}  // namespace

std::shared_ptr<Picture> RobotPhotos::Of(const RobotInfo& robot, eSnapshotType type) {
  if (!robot.CustomRobotData) return nullptr;
  const int slot = robot.CustomRobotData->m_custom_robot_slot;
  if (!Utility::IsRobotSnapshotExists(slot, type)) TakeNow(slot);
  return Utility::IsRobotSnapshotExists(slot, type) ? Utility::GetRobotSnapshot(slot, type) : nullptr;
}

void RobotPhotos::TakeNow(int slot) {
  const auto robot = CustomRobotHandler::Instance().GetCustomRobotInfo(slot);
  if (!robot || !robot->IsRobotCreationComplete() || !FindComponent<TakeSnapShot>()) return;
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
}
