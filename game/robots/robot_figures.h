#pragma once
#include <memory>
#include <string>

class Picture;
class RobotInfo;

/// Robots from head to foot, for the cards that stand for them before and after fights.
namespace RobotFigures {

/// Of the catalogue. Null when there is no such picture.
std::shared_ptr<Picture> Of(std::string robotName);
/// One of the player's. Those that he has built are on photos; where none can be taken, it is the face.
std::shared_ptr<Picture> Of(const RobotInfo& robot);
/// Of the one whom he fights next. Only in a tournament does the player know whom he is going to meet.
std::shared_ptr<Picture> OfOpponent(const RobotInfo& robot);
/// Stands for an opponent of whom there is no picture.
std::shared_ptr<Picture> OfUnknown();
/// Only the face: of a built robot that of the one whose head it wears.
std::shared_ptr<Picture> FaceOf(const RobotInfo& robot);

}  // namespace RobotFigures
