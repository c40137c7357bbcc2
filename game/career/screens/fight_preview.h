#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/career/screens/difficulty_dial.h"
#include "game/career/screens/ugui_ch_fight_reward.h"
#include "game/career/screens/ugui_robot_info.h"
#include "game/state/game_enums.h"

class Prefight3dRobots;

/// What the screens before a fight have in common, in the career and the challenges: both robots face to face, how hard
/// it will be, both boosts, and what there is to win. `<fightpreview name="m_preview">` puts it into a layout, around a
/// panel "_transinfosection" that explains all this when the player asks.
class FightPreview final : public Component {
 public:
  struct Fight {
    std::string heading;
    std::string name;  ///< "Fight 2 / 5"
    std::string rule;  ///< what is different about it, if anything
    int prize = 0;     ///< coins
    eTappableBuff opponentBoost = eTappableBuff::INVALID;
    std::string details;  ///< for analytics
  };

  /// Where the needle stands: 0 for a walk-over, 0.5 for robots of one rank, 1 for an opponent out of reach. Elements
  /// count.
  static float GetPointerValue(const RobotInfo& player, const RobotInfo& opponent);

  /// With both robots of `Globals`. The mode is that of the current fight.
  void Show(const Fight& fight);
  /// The player may have another boost.
  void ShowPlayerBuffSectionContents();
  /// His robot may have become stronger.
  void UpdatePlayerRankLabel();
  /// And it may look different; then `Globals::InstiatePrefight3dRobots` is set.
  void ShowRobots();
  /// Answers whether the explanations were open.
  bool CloseInfo();
  /// One for each reward.
  const std::vector<Ref<Ugui_ChFightReward>>& Tiles() const { return _ChFightRewards; }

  void Created() override;

 private:
  void CallbackInfoBtnClicked(Control& toggle);
  void CallBackPlayerBuffButtonClicked();
  void CallbackElementIconClicked();

  std::string m_details;
  Ref<Prefight3dRobots> m_robots;  // on layouts that show them
  std::vector<Ref<Ugui_ChFightReward>> _ChFightRewards;

  Child<Label> _PrefightHeadingtxt{this, "_PrefightHeadingtxt"};
  Child<Label> fight_info_text{this, "fight_info_text"};
  Child<DifficultyDial> m_SpeedoMeter{this, "m_SpeedoMeter"};
  Child<Ugui_RobotInfo> m_PlayerRobotInfo{this, "m_PlayerRobotInfo"};
  Child<Ugui_RobotInfo> m_OpponentRobotInfo{this, "m_OpponentRobotInfo"};
  Child<Label> rewardvalue_text{this, "rewardvalue_text"};
  Child<Object> ft_rew_pos{this, "ft_rew_pos"};
  Child<Object> m_transPlayerBuffSection{this, "m_transPlayerBuffSection"};
  Child<Button> m_objPlayerBuffBuyBtn{this, "m_objPlayerBuffBuyBtn"};
  Child<Object> m_objPlayerAddBuffIcon{this, "m_objPlayerAddBuffIcon"};
  Child<Image> m_objPlayerBuffIcon{this, "m_objPlayerBuffIcon"};
  Child<Object> m_OpponentBuff_bg{this, "m_OpponentBuff_bg"};
  Child<Image> m_objOpponentBuffIcon{this, "m_objOpponentBuffIcon"};
  Child<Object> warning_section{this, "warning_section"};
  Child<Label> modifier_txt{this, "modifier_txt"};
  Child<Toggle> m_btnInfo{this, "m_btnInfo"};
  Child<Object> _transinfosection{this, "_transinfosection"};
};

/// "Prize" with the sign of coins and how many.
std::string TextOfPrize(int coins);
