#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/rewards/inbox/inbox_message.h"
#include "game/rewards/inbox/panel_menu_item_object.h"

/// One message of the inbox, whole: picture, text, link, and what there is to claim. It only shows; the inbox's screen
/// hears of the buttons by `InboxEvents`.
class PanelMenuSocialInboxMessage final : public Component {
 public:
  void EnableMessage(std::shared_ptr<InboxMessage> msg);
  /// The rewards were claimed.
  void UpdateBtns();
  void Disable() { object->SetActive(false); }
  const std::shared_ptr<InboxMessage>& Message() const { return _message; }

  void Created() override;

 private:
  /// In that column, or in the list.
  Object& AddRow(const std::string& name, Object* column = nullptr);
  Object* AddPicture();
  void AddRewards();
  void Bind(Button& button, const InboxEvents::MessageEvent& event);

  Child<ScrollList> panelMessage{this, "panelMessage"};
  Child<Button> buttonDelete{this, "buttonDelete"};
  Child<Button> buttonClaim{this, "buttonClaim"};
  Child<Button> buttonNavigate{this, "buttonNavigate"};
  Child<Label> labelNavigate1{this, "labelNavigate1"};
  Ref<Object> objClaim, objClaimed;  // of the rewards' row, if there is one
  std::vector<Ref<PanelMenuItemObject>> itemObjects;
  std::shared_ptr<InboxMessage> _message;
};
