#pragma once
#include <array>

#include "engine/core/event.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "game/robots/robot_enums.h"

struct ColorPack;

/// A colour pack in the list of the paint shop: three colours to tap, and what it costs or that the robot has it.
class ColorPackTile final : public Component {
 public:
  /// The player taps a colour, 1 to 3.
  Event<int> chosen;
  /// He wants to buy the pack.
  Event<> buyWanted;

  struct Look {
    int chosenColor = 0;  ///< that the robot wears in the place being painted; 0: none of these
    bool isOwned = false;
    bool isOnOffer = false;  ///< the shop shows it large, with a button to pay
    eTextureType finish = eTextureType::METALLIC;
  };
  void Show(const ColorPack& pack, const Look& look);

  void Created() override;

 private:
  Child<Label> color_pack_price{this, "color_pack_price"};
  Child<Panel> sale_tag{this, "sale_tag"};
  Child<Label> sale_tag_text{this, "sale_tag_text"};
  Child<Button> price{this, "price"};
};

/// How a colour looks in that finish, on a sample of it in a layout.
void ShowFinish(const Object& sample, eTextureType finish);
