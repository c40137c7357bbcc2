#pragma once
#include <array>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/object.h"
#include "engine/render/color.h"
#include "game/robots/model/robot_paint.h"
#include "game/state/game_enums.h"

class Picture;
class RobotInfo;

/// A place where robots have dummies of weapons.
NAMED_ENUM(eWeaponBodyPart, R_Hand, L_Hand, R_Clavicle, L_Clavicle, UpperSpine, L_Forearm, Spine2, Head, Torso, R_Leg,
           L_Leg, All)
/// For which scene a robot is made: this decides which clips it gets. That of TIER_VICTORY_SCENE is called "victory".
NAMED_ENUM(eGameAnimationCategoryMode, NONE, NORMAL_GAMEPLAY, TIER_VICTORY_SCENE, PREFIGHT, GARAGE)

/// What sets a robot apart from its usual look.
struct FighterOptions {
  bool isAnimatedParts = false;  ///< its parts will fly onto a skeleton in the intro, see `AnimateParts`
  bool enableParticle = true;    ///< of a built robot's elements
  // A stock robot can stand there as a copy of another one that is made of an element.
  eElement element = eElement::NONE;
  std::string elementalRobotName;
};

/// The model of a robot that fights or presents itself: its bones, clips, paint, tints and weapons. There are two
/// kinds, for stock robots and for built ones; `Make` chooses. It doesn't own the robot's object, which goes with the
/// scene. Main thread only.
class RobotConfig {
 public:
  /// `cubeMap` is the arena that the robot's metal reflects.
  static std::shared_ptr<RobotConfig> Make(std::shared_ptr<RobotInfo> info, const std::string& cubeMap,
                                           eGameAnimationCategoryMode category, FighterOptions options = {});
  virtual ~RobotConfig() = default;

  /// Whose clips and tables it uses. In a boss's fight this can be the player's robot.
  std::string Robot_Name;
  std::shared_ptr<RobotInfo> m_objRobotInfo;

  // ---- Bones; all null when the model is missing ----
  Ref<Object> Torso;   ///< the whole robot's object, which plays the clips
  Ref<Object> Pelvis;  ///< its first child, which the clips carry around
  Ref<Object> Neck;
  Ref<Object> L_Arm;
  Ref<Object> R_Arm;
  Ref<Object> L_Leg;
  Ref<Object> R_Leg;

  // ---- Clips ----
  std::map<CharacterState, std::string> UniqueAnimNames;
  std::map<CharacterState, std::string> UniqueReactionNames;  ///< to the opponent's unique moves
  std::map<std::string, std::string> LightAnimNames;
  /// In fights, when both robots stand, and again for each robot that comes in. Then `LoadUniqueReactions`.
  void LoadUniqueReactionInfo(const RobotConfig& OppRobotConfig);
  void LoadUniqueReactions();
  /// Of the robot's lamps, for those who have any. `Pelvis` plays them.
  void LoadLightAnimations();
  // The fight of the first tutorial; the clips have the names "vantor_ftui" and "kordath_ftui".
  void LoadVantorDreamFightAnimations();
  void LoadKordathDreamFightAnimations();

  /// The four moves that some robots have as clips of their own.
  static bool IsUniqueHeavyMove(std::string_view move_name);
  /// The slot of a built robot that tells whose heavy move it uses.
  static eCustomRobotAnimTypes GetHPmove(std::string_view clip_name);
  /// The robot whose heavy move it uses, or "common".
  virtual std::string OwnerOfHeavyMove(const std::string& move) const = 0;

  // ---- Tints; only one shows at a time ----
  /// For what the player bought against damage, loss of coins and so on. Built robots don't show it.
  virtual void ApplyBuffColor(eBuff /*eEquippedBuff*/) {}
  void ApplyTappableBuffColor(eTappableBuff eActivatedBuff);
  void ResetBuffAllBodyDefaultColor();

  // ---- Parts that are to be noticed: a bright line around them, on all robots that share the materials ----
  void ShowHandOutline() const { SetOutline(m_paint.HandsPartUpgrade, kOutlineWidth); }
  void ShowHeadOutline() const { SetOutline(m_paint.HeadPartUpgrade, kOutlineWidth); }
  void ShowLegsOutline() const { SetOutline(m_paint.LegsPartUpgrade, kOutlineWidth); }
  void ShowTorsoOutline() const { SetOutline(m_paint.TorsoPartUpgrade, kOutlineWidth); }
  void SetOutlineTozero() const;

  // ---- Other looks of parts ----
  /// Of the meshes with "_0", "_1" or "_2" in their names, shows those that belong to this stage of the upgrades. Built
  /// robots look the same at every stage.
  virtual void ChangeRobotTexture(eRobotStage /*eRstage*/) {}
  /// Lays a picture over one part. It must be meant for it: "vantor_hands_burnt" for the arms. What glows there takes
  /// `glow`. `isShared`: on all robots that share the materials.
  void ApplyTextureTo(eBodyPartType part, const std::shared_ptr<Picture>& picture, const Color& glow,
                      eRobotMaterialType type, bool isShared) const;

  // ---- Weapons and spikes that special moves show; `All` works for `ShowWeapons` alone ----
  void ShowWeapons(eWeaponBodyPart part);
  void HideWeapons(eWeaponBodyPart part);
  void HideAllWeapons();
  // Of the hands.
  void ShowSpike(eWeaponBodyPart part);
  void HideSpike(eWeaponBodyPart part);
  void HideAllSpike();

 protected:
  RobotConfig(std::shared_ptr<RobotInfo> info, eRobotPaintKind paintKind);
  /// Finds the robot's bones, meshes and weapons, paints it and loads its clips. Null for a missing model.
  void SetUp(Object* robot, eGameAnimationCategoryMode category);

  // ---- Where the two kinds differ ----
  /// "vantor_specialmove1" for each of the robot's unique states. The clips begin with the name of their owner.
  virtual std::map<CharacterState, std::string> NameUniqueAnims() const = 0;
  virtual std::string OwnerOfTaunt() const = 0;

  /// Along the outlines of materials with this in their names ("_hands"), in place of the last tint.
  void SetTint(std::string_view materials, const Color& color);

  RobotPaint m_paint;

 private:
  static constexpr float kOutlineWidth = 1.2f;
  static void SetOutline(const RobotPaint::Meshes& part, float width);
  void LoadAnimations(eGameAnimationCategoryMode category);
  void LoadFightAnimations();
  void LoadPrefightAnimations();
  void LoadTierVictoryAnimation();
  /// True when there is such a clip.
  bool AddClip(const std::string& path, const std::string& name);
  void MakeDefault(const std::string& name);

  std::array<Ref<Object>, static_cast<size_t>(eWeaponBodyPart::All)> m_weapons;
  std::array<Ref<Object>, 2> m_spikes;  // right and left hand
};
