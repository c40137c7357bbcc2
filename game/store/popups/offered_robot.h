#pragma once
#include <memory>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/state/game_enums.h"

/// What popups show that sell one robot for cash: `<robotoffer>` (content/ui/title_offers.xml) with the robot and its
/// price. The popup that it stands in has the buttons.
class OfferedRobot final : public Component {
 public:
  struct Offer {
    std::shared_ptr<Picture> picture;
    std::string name;
    int rank = 0;
    eLeague league = eLeague::NONE;  ///< of one from the catalogue; NONE: it was built for the player
    eElement element = eElement::NONE;
    int percent = 0;  ///< off
    int originalCost = 0;
    int cost = 0;
  };
  void Show(const Offer& offer);

 private:
  Child<Label> m_txtOfferHeader{this, "offer_header_txt"};
  Child<Label> m_txtOfferDesc{this, "pack_description"};
  Child<Image> m_transRobotImg{this, "robot_img"};
  Child<Label> m_txtRobotName{this, "robot_name"};
  Child<Label> m_txtStage{this, "stage_name"};
  Child<Label> m_txtRank{this, "rank"};
  Child<Label> m_txtElement{this, "element"};
  Child<Label> m_txtDisc{this, "disc_amt"};
  Child<Label> m_txtOriginalCost{this, "original_cost"};
  Child<Label> m_txtOfferCost{this, "offer_cost"};
};
