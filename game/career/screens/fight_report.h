#pragma once
#include "engine/core/routine.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/career/screens/ugui_ch_fight_reward.h"
#include "game/career/screens/ugui_robot_info.h"

class Prefight3dRobots;

/// What the results of fights have in common, in the career and the challenges: who has won, how both have fought, and
/// a tile for each reward. `<fightreport name="m_report">` puts it into a layout, around the heading of the tiles,
/// "reward_heading".
class FightReport : public Component {
 public:
  /// The last fight, as the records tell it.
  virtual void Show();
  /// Takes all of it away and, when nothing lies over it any more, brings it back step by step, up to the tiles. Only
  /// what lies over it can be tapped meanwhile. The screen runs this, and then shows which rewards are won.
  Routine Reveal();
  /// Celebrates a reward that is won, and marks its tile.
  virtual Routine RevealReward(size_t tile);
  const std::vector<Ref<Ugui_ChFightReward>>& Tiles() const { return _ChFightRewards; }

  void Created() override;

 protected:
  static bool IsWon();
  /// Who has won, and the place for how both have fought.
  virtual Routine RevealMatchResult();

  Child<Object> matchresult_section{this, "matchresult_section"};
  Child<Object> m_Statssection{this, "m_Statssection"};
  Child<Label> m_objTimeValueText{this, "m_objTimeValueText"};

 private:
  void ShowMatchResult();
  void SetShown(bool isShown);

  Ref<Prefight3dRobots> m_robots;  // on layouts that show them
  std::vector<Ref<Ugui_ChFightReward>> _ChFightRewards;

  Child<Label> result_txt{this, "result_txt"};
  Child<Image> result_glow{this, "result_glow"};
  Child<Ugui_RobotInfo> m_PlayerRobotInfo{this, "m_PlayerRobotInfo"};
  Child<Ugui_RobotInfo> m_OpponentRobotInfo{this, "m_OpponentRobotInfo"};

  Child<Label> m_objFightText{this, "m_objFightText"};
  Child<Object> m_transSuccessSection{this, "m_transSuccessSection"};
  Child<Label> m_objSuccessValueText{this, "m_objSuccessValueText"};
  Child<Label> m_objOppSuccessValueText{this, "m_objOppSuccessValueText"};
  Child<Object> m_transHitSection{this, "m_transHitSection"};
  Child<Label> m_objHitValueText{this, "m_objHitValueText"};
  Child<Label> m_objOppHitValueText{this, "m_objOppHitValueText"};
  Child<Object> m_transComboSection{this, "m_transComboSection"};
  Child<Label> m_objComboValueText{this, "m_objComboValueText"};
  Child<Label> m_objOppComboValueText{this, "m_objOppComboValueText"};

  Child<Object> reward_heading{this, "reward_heading"};
  Child<Object> ft_rew_pos{this, "ft_rew_pos"};
};
