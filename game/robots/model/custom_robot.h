#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/object.h"
#include "game/robots/model/robot_paint.h"
#include "game/state/game_enums.h"

class AnimateParts;
class ClipPlayer;
class CustomRobotData;
class RootMotionComputer;

/// How a robot that is built from parts comes into the scene. As it stands here, it is for the menus.
struct BuiltRobotOptions {
  bool doNotPaint = false;       ///< the caller paints it
  bool isAnimatedParts = false;  ///< its parts will fly onto the skeleton, see `AnimateParts`
  bool enableParticle = true;    ///< of parts with an element
};

/// A robot's 3D model: one piece of a stock robot, or put together from parts of several. The screens of the menu show
/// one and change its parts, moves and paint; the robots of a fight are built on it. It doesn't own the robot's object:
/// that goes with the scene, or by `DestroyRobot`. Main thread only.
class CustomRobot {
 public:
  /// The bare skeleton.
  explicit CustomRobot(const std::string& cubeMap);
  /// A stock robot. With another robot's name and an element it looks like that one, made of the element.
  CustomRobot(const std::string& robotName, const std::string& cubeMap, eElement element = eElement::NONE,
              const std::string& elementalRobotName = {}, bool instantiateVFX = true);
  /// The robot in this slot of the player's save.
  CustomRobot(int slot, const std::string& cubeMap);
  CustomRobot(std::shared_ptr<CustomRobotData> data, const std::string& cubeMap, const BuiltRobotOptions& options = {});
  /// The player's selected robot; null when none is selected.
  static std::shared_ptr<CustomRobot> MakeSelected();

  /// Null when the model is missing, and after the robot was destroyed.
  Object* GetRobotTransform() const { return objRobot; }
  void SetName(const std::string& name);
  /// At once, not at the end of the frame.
  void DestroyRobot();

  // ---- Parts ----

  /// The model of a single part, for shops. Null when there is none.
  static Object* MakePart(eBodyPartType part, const std::string& robotName, eLeague league);
  /// Puts another robot's part in the place of one. `releaseMemory` also lets go of the old part's textures.
  void ChangeRobotPart(eBodyPartType part, const std::string& robotName, eLeague league, eElement element,
                       bool releaseMemory);

  // ---- Look ----

  /// Arena "byor_arena" leaves the materials' own reflections.
  void AttachCubeMapToRobot(const std::string& cubeMap);
  /// The player's paint for the robot of this object's name.
  void ApplyEquippedColor();
  void SetTextureType(eTextureType finish);
  void SetPaintcolor(eRobotBodyColorOptions option, const Color& color);
  /// The robot's own.
  void ResetColortoDefault(eRobotBodyColorOptions option);
  /// Moves the outline that marks a part.
  void ChangeSelection(eBodyPartType previousPart, eBodyPartType newPart, bool disableEffect);
  /// The light that runs over a part that was just upgraded.
  void StartTransformEffect(eBodyPartType part);
  /// The same for a whole stock robot.
  void LegendTransformEffect();

  // ---- Moves ----

  /// Shows a robot's move for this slot. Call `Update` each frame, so that it goes back to its idle clip afterwards.
  void SetAnimation(eCustomRobotAnimTypes move, const std::string& robotName);
  void Update();
  void PlayDefaultAnimation();
  /// For photographs.
  void PlayMenuStanceAnimation();
  void ResetAnimation();
  /// A move is to be seen, not the idle clip.
  bool IsAnimating() const;
  /// Moves are then played on the spot.
  void AttachRootMotionWithStanceAnim();

 private:
  void Instantiate(const std::string& path, const std::string& name);
  void CreateCustomRobotFromParts();
  /// The meshes of one part.
  std::vector<Object*> PiecesOf(eBodyPartType part) const;
  void Replace(eBodyPartType part, const std::string& robotName, eLeague league, eElement element, bool releaseMemory);
  void FinishParts();
  void AddElementalEffects(eElement element);
  void InstatiteVFX();
  void PlayAsDefault(const std::string& path, const std::string& name);

  Ref<Object> objRobot;
  Ref<ClipPlayer> robotAminComp;
  Ref<RootMotionComputer> m_objRootMotionComp;
  Ref<AnimateParts> animateParts;  // only while the parts are to fly in
  std::shared_ptr<CustomRobotData> m_objRobotData;
  BuiltRobotOptions m_options;
  std::string m_sCubeMapName;
  std::string m_sPrevAnimName;
  bool isAnimationPlayed = true;  // no move is on show
  RobotPaint m_paint{eRobotPaintKind::MENU};
};
