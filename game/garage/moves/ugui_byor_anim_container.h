#pragma once
#include "engine/core/event.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"

struct RobotAnimData;

/// A move in the list of the moves screen: a tap shows it on the robot, its button sells or equips it.
class Ugui_byor_anim_container final : public Component {
 public:
  Event<> chosen, buyWanted, equipWanted;

  struct Look {
    bool isChosen = false;
    bool isEquipped = false;
    int freeCopies = 0;
    bool isOnOffer = false;  ///< the buy section sells it at the moment
  };
  void Show(const RobotAnimData& move, const Look& look);

  void Created() override;

 private:
  Child<Label> animName{this, "animName"};
  Child<Object> transPricingArea{this, "transPricingArea"};
  Child<Label> coinsText{this, "coinsText"};
  Child<Label> cashText{this, "cashText"};
  Child<Panel> objSaleTagBg{this, "objSaleTagBg"};
  Child<Label> SaleTagText{this, "SaleTagText"};
  Child<Object> transCountBg{this, "transCountBg"};
  Child<Label> CountText{this, "CountText"};
  Child<Button> buy_btn{this, "buy_btn"};
  Child<Button> equip_btn{this, "equip_btn"};
};

/// Why the player should buy a move now, on a tag that is hidden when there is no reason.
void ShowSaleTag(const RobotAnimData& move, Panel& tag, Label& text);
