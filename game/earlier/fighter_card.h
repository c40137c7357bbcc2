#pragma once
#include <optional>

#include "engine/ui/image.h"

class RobotInfo;

/// A fighter on the earlier menu's screens before and after a fight: a picture in place of the robot in 3D. The card
/// also has his name, rank and element, which `FightPreview` and `FightReport` write as on all such screens.
/// `<fightercard name="m_PlayerRobotInfo"/>` (content/ui/earlier_fights.xml) puts one into a layout.
class FighterCard final : public Component {
 public:
  // Of the picture. Before a fight, some layouts show robots smaller.
  float stockRobotScale = 1.15f;
  float builtRobotScale = 1.25f;  ///< the player's own
  float highHeadScale = 1.25f;    ///< the same with a head that needs more room

  /// Both robots of `Globals`, on a screen's cards "m_PlayerRobotInfo" and "m_OpponentRobotInfo". After a fight with
  /// the looks of winner and loser.
  static void ShowPair(const Object& screen, std::optional<bool> isPlayerWinner = {});

  void ShowOwn(const RobotInfo& robot);
  void ShowOpponent(const RobotInfo& robot);
  void ShowResult(std::optional<bool> isWinner);
  /// The picture of the robot after which the card is named, and its size.
  void SetModeSelectionBoisCardDecal(float scale);

  void Describe(Members& m) override;

 private:
  void Show(std::shared_ptr<Picture> picture, float scale);

  Child<Image> robot_img{this, "robot_img"};
  Child<Object> win_ovelay{this, "win_ovelay"};
  Child<Object> loose_ovelay{this, "loose_ovelay"};
};
