#pragma once
#include <string>
#include <string_view>

class Object;

/// A robot's bones are called after its skeleton, which is its object's first child: most have a "Robot" with a
/// "Robot Head", tundrel with its long arms has a "Tundrel" with a "Tundrel Head". Whoever looks for a bone or brings a
/// clip asks here.
namespace RobotBones {

/// "Robot L Hand" for "L Hand".
std::string Name(const Object& robot, std::string_view bone);
/// Null when the robot has no such bone.
Object* Find(const Object& robot, std::string_view bone);
/// ".../tundrel@stance" for the clip ".../robot@stance", when that one was made for other bones.
std::string ClipFor(const Object& robot, std::string clip);

}  // namespace RobotBones
