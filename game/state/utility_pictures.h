#pragma once
#include <memory>
#include <string>

#include "engine/core/enum_names.h"
#include "game/state/game_enums.h"

class Picture;

/// What a built robot was photographed for: its card, or a small sign.
NAMED_ENUM(eSnapshotType, PORTRAIT, ICON)

/// Pictures of robots, mods and potions for cards and buttons.
namespace Utility {

bool IsRobotSnapshotExists(int slot_no, eSnapshotType eType);
/// The portrait.
bool IsRobotSnapShotExist(int slot_no);
/// The photo of the robot in that slot, or a picture that stands for any robot.
std::shared_ptr<Picture> GetRobotSnapshot(int slot_no, eSnapshotType eType);
void SaveRobotSnapshot(int slot_no, eSnapshotType eType, const Picture& photo);

/// Where the face of a robot of the catalogue lies.
std::string PortraitPath(const std::string& robotName);
/// That, or a picture that stands for any robot.
std::shared_ptr<Picture> GetRobotPortrait(const std::string& robotName);
/// Where the picture of a part lies. Elemental parts look like those of platinum.
std::string PartPicturePath(const std::string& robotName, eBodyPartType part, eLeague league);

std::shared_ptr<Picture> GetPotionIcon(ePotion ePType);
std::shared_ptr<Picture> GetModIcon(eMods eMType, ePotency ePotency);

}  // namespace Utility
