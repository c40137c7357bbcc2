#pragma once
#include <optional>
#include <string>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/step_bar.h"
#include "game/garage/upgrade/upgrade_item.h"

/// A small card of a part or stock robot on the upgrade screen: its picture before the colours of its league or
/// element, its strength and its stages.
class PartCard final : public Component {
 public:
  struct Look {
    std::string robotName;
    std::optional<eBodyPartType> part;  ///< none: the whole robot
    eLeague league = eLeague::BRONZE;
    eElement element = eElement::NONE;
    int stage = 0;
    int rank = 0;
  };
  static Look LookOf(const UpgradeItem& item);
  /// At its arrival in the next league, which must be there.
  static Look LookAfterTransform(const UpgradeItem& item, eElement element);

  void Show(const Look& look);

 private:
  Child<Image> league_bg{this, "league_bg"};
  Child<Image> robot_img{this, "robot_img"};
  Child<Label> league_icon{this, "league_icon"};
  Child<Label> cat_text{this, "cat_text"};
  Child<Label> rank{this, "rank"};
  Child<StepBar> part_upgrade{this, "part_upgrade"};
};
