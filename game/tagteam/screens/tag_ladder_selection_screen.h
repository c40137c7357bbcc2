#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"
#include "game/tagteam/tag_ladder_info.h"

/// The four ladders of the teams as cards: how far the player has come on each, what it is like on the back, and a lock
/// as long as he has no robot that may climb it. From here he goes on to the ladder's roster.
class TagLadderSelectionScreen final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }

  void Start() override;

 private:
  void CreateTagUIScrollList();
  void FillCard(Object& card, eTagLadderType type);
  void OnCreateRosterBtnPressed(eTagLadderType type);
  void Warn(Object* warning);

  Child<ScrollList> m_scrollList{this, "ladder_list"};
  Child<Button> m_objSupportBtn{this, "Support"};
  // What the locked ladders need.
  Child<Object> legend_warning{this, "legend_warning"};
  Child<Object> rps_warning{this, "rps_warning"};
};
