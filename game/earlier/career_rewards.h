#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"

/// The popup of the earlier hub that tells what the career pays: for the boss of each tier in the tournament, and for
/// the last fight of its time attack. The player's own tier stands out.
class CareerRewards final : public Component {
 public:
  void Open();
  void Close() { object->SetActive(false); }

  void Start() override;

 private:
  void FillIn();
  void InitiateScrollList();
  void UpdateTournamentScrollList(int chosen);
  void UpdateTimeAttackSection(int chosen);

  Child<ScrollList> m_scrollTournament{this, "scroll"};
  Child<Object> trans_timeattk_rewards{this, "timeattk_rewards"};
  Child<Button> m_CareerRewardPoup_close_btn{this, "CareerRewardPoup_close_btn"};
};
