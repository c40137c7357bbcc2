#pragma once
#include <array>
#include <optional>

#include "engine/tween/tweener.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/label.h"
#include "game/career/screens/difficulty_dial.h"
#include "game/liveevents/screens/event_robot_card.h"
#include "game/liveevents/screens/event_standing.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"
#include "game/store/popups/robot_offer_tiles.h"

/// Before a fight of a live event: the player chooses one of the robots that may take part, heals it or takes it to the
/// garage, and looks for an opponent. From then on a countdown runs, and nothing but his boost can be changed.
class EventPrefightScreen final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  void UpdateScreen() override;
  void HandleBackKey();
  void PopUpClosed(int popup);

  void Start() override;
  void LateUpdate() override;

 private:
  // ---- Until there is an opponent ----
  void CreateRobotsScroll();
  void CallbackRobotSelected(std::shared_ptr<PlayerRobotInfo> robot);
  void UpdateBonusRewardText();
  void ShowHealing();
  void CallAddRobotBtnClicked();

  // ---- The opponent, and from then on: see event_prefight_start.cpp ----
  void CallbackFindOppClicked();
  /// Or that there is none yet.
  void ShowOpponent();
  void CompareElements();
  void CountDown();
  /// Into the arena. Only once.
  void CallbackFightBtnClicked();

  std::optional<float> m_countDown;       // seconds; there is an opponent
  std::array<TapBlock, 2> m_untouchable;  // while the arena loads

  Child<EventStanding> event_info{this, "event_info"};
  Child<Label> bonus_reward_txt{this, "bonus_reward_txt"};
  Child<Label> fight_points{this, "fight_points"};
  Child<EventRobotCard> player{this, "player"};
  Child<Object> player_buff{this, "player_buff"};
  Child<Button> heal_btn{this, "heal_btn"};
  Child<ScaleTweener> heal_pulse{this, "heal_sign"};
  Child<Button> upgrade_btn{this, "upgrade_btn"};
  Child<Button> edit_btn{this, "edit_btn"};
  Child<EventRobotCard> opponent{this, "robot_info"};
  Child<Object> opponent_buff{this, "opponent_buff"};
  Child<DifficultyDial> speedo_meter_bar{this, "speedo_meter_bar"};
  Child<Button> find_opp_btn{this, "find_opp_btn"};
  Child<Object> fight{this, "fight"};
  Child<Label> fight_countdown{this, "fight_countdown"};
  Child<ScrollList> robots_scroll{this, "robots_scroll"};
  Child<Object> overlay{this, "overlay"};
  Child<RobotOfferTiles> robot_offers{this, "robot_offers"};
};
