#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/daily/event_popup.h"
#include "game/daily/nodes/zoza_arrow_animator.h"
#include "game/daily/nodes/zoza_node_container.h"

/// The reward track: the player's node and the next six. He opens the first one, and the others move up. The home
/// screen's button opens it.
class ZozaEventPopup final : public EventPopup {
 public:
  ZozaEventPopup() : EventPopup(ePopupType::ZOZA_EVENT_POPUP) {}

  void ShowScreen(int index, int subIndex) override;
  void HandleBackKey();

  void Start() override;
  void Enabled() override;
  void LateUpdate() override;
  void Disabled() override;

 private:
  void CreateNodeDataUI();
  void AddCard(int position, Object* slot);
  void UpdatePopupEvent();

  // ---- A node was paid ----
  void OnCollect(int duplicates);
  Routine ShowClaims();
  Routine MoveUp();
  void TellOfDuplicates();

  Child<Button> m_objCloseBtn{this, "close_btn"};
  Child<Label> m_objEventTimerText{this, "event_timer"};
  Child<Image> m_objTitleImage{this, "title_image"};
  Child<ZozaArrowAnimator> m_objArrowAnimator{this, "arrows"};
  Child<Object> m_slots{this, "slots"};                        // of the cards, in their order
  std::vector<Ref<ZozaNodeContainer>> m_lstZozaNodeContainer;  // one in each slot
  RoutineHandle m_claims;
  int iRobotDupCount = 0;  // robots in what he claimed that he had already, until he is told
};
