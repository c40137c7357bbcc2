#pragma once
#include <memory>
#include <optional>
#include <string>

#include "engine/tween/tweener.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/state/game_enums.h"

class Picture;
class RobotInfo;

/// A robot that fights in a series between two players: its picture, rank, element and mod. The score between the
/// fights and all screens of the leagues have it. `<seriesrobot>` and, from head to foot, `<seriesfigure>`
/// (content/ui/fight_series.xml) are its looks.
class SeriesRobotCard final : public Component {
 public:
  /// Without a robot the card stays empty. Name: the robot's own, or that of the player to whom it belongs.
  void Show(std::shared_ptr<const RobotInfo> robot, ePlayerType side, const std::string& name);
  /// Shows on both cards of a pair whose blows the elements make stronger.
  static void CompareElements(SeriesRobotCard& own, SeriesRobotCard& opponent);
  /// Of its fight; nothing while that is still to come.
  void ShowResult(std::optional<bool> isWon);

  void Describe(Members& m) override;
  void Start() override;

 private:
  std::shared_ptr<Picture> FindPicture(ePlayerType side) const;
  void ShowAdvantage(float percent);
  void ShowMod();
  void ExplainMod();

  bool m_isFigure = false;
  bool m_explainsMod = false;  // on a tap; until then it beckons
  std::shared_ptr<const RobotInfo> m_robot;

  Child<Object> result_bg{this, "result_bg"};
  Child<Image> part_img{this, "part_img"};
  Child<Label> opponent_name{this, "opponent_name"};
  Child<Label> rank{this, "rank"};
  Child<Label> league_icon{this, "league_icon"};
  Child<Object> arrow_bg{this, "arrow_bg"};
  Child<Button> mod{this, "mod"};
  Child<Image> mod_icon{this, "mod_icon"};
  Child<ScaleTweener> mod_pulse{this, "mod_icon"};
  Child<Label> mod_name{this, "mod_name"};
};
