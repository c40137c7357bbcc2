#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/controls/state_button.h"
#include "engine/ui/label.h"
#include "game/state/game_enums.h"

class RobotInfo;

/// The robots of one team beside the bars of their side: a large picture of the one in the ring, smaller ones of those
/// who wait, with their health. The player taps one or presses its key to bring it in. It stands on "tag_hudrobot" in
/// both bars; single fights have the one picture instead.
class TeamStrip final : public Component {
 public:
  void Start() override;
  void Update() override;

 private:
  struct Icon {
    Ref<Object> object;
    Ref<Button> frame;
    Ref<ProgressBar> health;
    Ref<ProgressBar> cooldown;
    Ref<Object> cross;
    Ref<Label> element;
    Ref<StateButton> advantage;
    Ref<Label> key;
  };
  struct Place {
    glm::vec3 position, scale;
  };
  void AddIcon(Object& object, const RobotInfo& robot);
  void ShowState(int index);
  void ShowKeys();
  void SwapButtons();
  void PlayerRobotSwapBtnPressed(Control& frame);
  void BringIn(int index);

  ePlayerType m_side = ePlayerType::USER_ROBOT;
  std::vector<Icon> m_icons;    // by the robots' numbers
  std::vector<Place> m_places;  // that of the robot in the ring first
  std::vector<int> m_sequence;  // who is shown in which place
};
