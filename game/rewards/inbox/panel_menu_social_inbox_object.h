#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/state_button.h"
#include "engine/ui/label.h"
#include "game/rewards/inbox/inbox_countdown.h"

/// A message's row in the list of the inbox. A tap opens the message: the inbox's screen hears `OnInboxReadEvent`.
class PanelMenuSocialInboxObject final : public Component {
 public:
  void EnableMessage(int index, std::shared_ptr<InboxMessage> msg);
  void DisableMessage() { object->SetActive(false); }
  void OnButton_Select();
  /// In the list.
  int Index() const { return _index; }

  void Created() override;

 private:
  static constexpr int SPRITE_READ = 0, SPRITE_UNREAD = 1;

  Child<StateButton> spriteMessage{this, "spriteMessage"};
  Child<Label> labelName{this, "labelName"};
  Child<Label> labelDesc{this, "labelDesc"};
  Child<InboxCountdown> labelTimer{this, "labelTimer"};
  Child<Object> objClaim{this, "objClaim"};
  Child<Label> labelClaim{this, "labelClaim"};
  Child<Object> objClaimed{this, "objClaimed"};
  Child<Label> LabelClaimed{this, "LabelClaimed"};
  Child<Button> ClaimBtn{this, "ClaimBtn"};
  Child<Button> selectObj{this, "selectObj"};
  int _index = 0;
  std::shared_ptr<InboxMessage> _message;
};
