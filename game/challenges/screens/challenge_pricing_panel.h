#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/challenges/challenge_offer.h"
#include "game/garage/legend/ugui_legend_robot_container.h"
#include "game/garage/parts/ugui_part_container.h"

/// Sells the robot or part that a challenge asks for, over the screen of that challenge.
class ChallengePricingPanel final : public Component {
 public:
  /// Nothing opens when the challenge has nothing to sell.
  void Open(const ChChallenge& challenge);
  /// Answers whether it was open.
  bool Close();

  /// The player can go in now.
  Event<> bought;

  void Created() override;

 private:
  void ShowRobot(const CRobot& robot);
  void ShowPart(const PartKey& part);
  void Buy(bool withCash);

  const ChChallenge* m_challenge = nullptr;
  ChallengeOffer m_offer;

  Child<Label> PricingPanelHeader{this, "PricingPanelHeader"};
  Child<Label> about_txt{this, "about_txt"};
  Child<Ugui_LegendRobotContainer> LegendRobotContainer{this, "LegendRobotContainer"};
  Child<Ugui_PartContainer> PartRobotContainer{this, "PartRobotContainer"};
  Child<Label> name_txt{this, "name_txt"};
  Child<Label> stage_txt{this, "stage_txt"};
  Child<Label> rank_txt{this, "rank_txt"};
  Child<Button> CashBtn{this, "CashBtn"};
  Child<Button> CoinBtn{this, "CoinBtn"};
  Child<Button> CloseBtn{this, "CloseBtn"};
};
