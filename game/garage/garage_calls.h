#pragma once
#include <memory>
#include <string>

class PlayerRobotInfo;

/// What the screens of the garage have in common, beside game/menu/screen_calls.h.
namespace GarageCalls {

/// Every screen that works on the player's robot begins with this. The selected robot stands there in 3D, and
/// `MainController::m_objCustomRobotData` and `bIsEditRobot` are its own: others may have left an unfinished robot in
/// them, and the player would pay for that one. Answers the robot, or null and changes nothing when none is selected.
std::shared_ptr<PlayerRobotInfo> TakeSelectedRobot();

/// The player takes another of his robots, a stock robot or "custom_robot_1_2", which then stands there.
void SelectRobot(const std::string& robotName);

/// An empty one for the player to build, in the first free slot: its parts are chosen next. Nothing is saved before he
/// has bought one. False: all slots are taken, and he is told so.
bool BeginNewRobot();

/// Goes back to where the player came from with `Globals::PushScreen`, maybe in another scene. False: he came from the
/// garage itself, and nothing happens.
bool LeaveThroughBackStack();

/// The player's finger turns the robot, but not behind a popup. For screens to call in each frame.
void HoldCameraBehindPopups();

/// That elemental parts come later in the career, with a picture of one.
void TellOfElementalLock();

/// Instead of waiting or paying the player may watch a video.
bool IsVideoOffered(const std::string& placement);
/// Tells analytics that he has, for an "Upgrade" or "Paint".
void SendVideoReward(const std::string& what);

}  // namespace GarageCalls
