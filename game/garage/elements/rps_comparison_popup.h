#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"
#include "game/state/game_enums.h"

class RobotInfo;

/// Compares the player's built robot with the opponent's before a fight, part by part, and tells whose element is the
/// better one. If it is not the player's, his robot can get the one that beats the opponent, for its modules.
class RPSComparisonPopup final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;
  /// Back to the screen behind it, which shows the robot anew.
  void HandleBackKey();

  /// How much of a robot's rank comes from that part.
  static float GetAPSPercentageOfPart(eBodyPartType part);

  void Start() override;

 private:
  static void UpdatePartsInfo(const Object& side, const RobotInfo& robot, bool isOpponent);
  static void ShowHelp(const Object& side, float percent);
  void ShowConversion(bool isOffered);
  void CallbackConvertBtnClicked();

  eElement m_eRecElement = eElement::NONE;  // beats the opponent's

  Child<Label> m_header{this, "rps_comparison_header"};
  Child<Button> m_closeButton{this, "popup_close_btn"};
  Child<Object> m_playerParts{this, "player_parts"};
  Child<Object> m_oppParts{this, "opp_parts"};
  Child<Object> m_pricingSection{this, "pricing_section"};
  Child<Button> m_convertButton{this, "convert_btn"};
  Child<Label> m_convertTo{this, "convert_to"};
  Child<Label> m_conversionDesc{this, "conversion_desc"};
};
