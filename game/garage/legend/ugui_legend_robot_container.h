#pragma once
#include <functional>

#include "engine/ui/controls/toggle.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/state/game_enums.h"

class CRobot;

/// Shows one stock robot as it is in one league. The store of stock robots lists them with it, and challenges show a
/// robot that can be won; the layout `Ugui_LegendRobotContainer` makes one. It joins its list when it starts.
class Ugui_LegendRobotContainer final : public Component {
 public:
  using Callback = std::function<void(Ugui_LegendRobotContainer& tile)>;

  /// The callback runs each time the tile is turned on. Without one it only shows the robot, and can't be tapped.
  void EnableRobotContainer(Callback callback, const CRobot& robot, eLeague league, bool isOwned);
  /// The same robot in another league.
  void UpdateRobotContainer(eLeague league);
  /// In the league for which it was made.
  const CRobot* objCRobot = nullptr;
  Toggle& GetToggleBtn() { return *container_bg; }

  void Start() override;

 private:
  void OnContainerBtnClicked(Control& toggle);

  Callback callbackfunc;

  Child<Toggle> container_bg{this, "container_bg"};
  Child<Image> LeagueBg{this, "LeagueBg"};
  Child<Image> robot_img{this, "robot_img"};
  Child<Label> txtLeagueIcon{this, "txtLeagueIcon"};
  Child<Object> equiptag{this, "equiptag"};
  Child<Object> infobadge{this, "infobadge"};
  Child<Label> robotRank{this, "robotRank"};
};
