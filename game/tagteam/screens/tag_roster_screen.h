#pragma once
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"

class PlayerRobotInfo;
class TagRobotPlace;

/// Up to nine robots for the ladder that the player has chosen, in rows of three that fight together. Taps move robots
/// between them and the list of the others. Each change is saved at once, and makes all robots of the roster well. Free
/// places show robots that he could buy or win.
class TagRosterScreen final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  /// Takes both lists anew, after the player has got or changed a robot.
  void RefreshLists();
  /// The player has just bought that robot: it joins the roster, if it may climb this ladder and there is room.
  void AddOfferRobotToRosterList(const std::string& robotName);
  void HandleBackKey();

  void Start() override;

 private:
  using Robots = std::vector<std::shared_ptr<PlayerRobotInfo>>;

  void Initialise();
  void PopulateTeam();
  void PopulateOffersAndQuests();
  void CreateOwnedRobotsScrollList();
  void FillPlace(TagRobotPlace& place, size_t index);
  /// Shows the new roster and saves it.
  void UpdateRosterList(const std::string& action);

  void JoinRoster(size_t index);
  void CallbackOwnedRobotSelected(size_t index);
  void CallBackRosterDeleteBtn(size_t index);
  void OnClickClearBtn();
  void OnClickAutoAssignBtn();
  void OnClickNextBtn();

  void OnClickNewRobot();

  void ShowHandCTA();
  void CloseHandCTA();

  Robots m_lstRosterRobots;
  Robots m_lstOwnedRobots;  // the others that may climb this ladder
  std::vector<TagRobotPlace*> m_team;
  std::map<size_t, std::function<void()>> m_offers;  // what taps on free places open
  Ref<Object> m_HandAnim;

  Child<Label> m_ladderName{this, "ladder_name"};
  Child<Object> your_team{this, "your_team"};
  Child<ScrollList> m_scrollList{this, "owned_list"};
  Child<Button> m_clearBtn{this, "clear_btn"};
  Child<Button> m_autoAssignBtn{this, "auto_assign_btn"};
  Child<Button> m_nextBtn{this, "next_btn"};
  Child<Button> m_btnInfo{this, "Info_button"};
  Child<Button> info_section{this, "info_section"};
};
