#include "game/rewards/inbox/panel_menu_social_inbox_object.h"

#include "game/menu/base_screen.h"

static const RegisterComponent<PanelMenuSocialInboxObject> s_class;

void PanelMenuSocialInboxObject::Created() {
  for (const Ref<Button> button : {ClaimBtn.Get(), selectObj.Get()}) {
    button->clicked.Add([this](Control&) { OnButton_Select(); });
  }
}

void PanelMenuSocialInboxObject::EnableMessage(int index, std::shared_ptr<InboxMessage> msg) {
  object->SetActive(true);
  _index = index;
  _message = std::move(msg);
  const bool isRead = _message->m_RefRewardMsg->IsRewardVisited(), isReward = _message->m_bIsRewardMessage;
  labelName->SetText(_message->m_RefRewardMsg->RewardName());
  const std::string description = _message->m_RefRewardMsg->Description();
  labelDesc->SetText(description.substr(0, description.find('\n')));  // the rest stands in the message
  labelTimer->Show(_message);
  spriteMessage->SetStateNumber(isRead ? SPRITE_READ : SPRITE_UNREAD);
  objClaim->SetActive(!isRead);
  labelClaim->SetText(BaseScreen::GetValueText(isReward ? "claim_text" : "read_text"));
  objClaimed->SetActive(isRead && isReward);
  LabelClaimed->SetText(BaseScreen::GetValueText("claimed_text"));
}

void PanelMenuSocialInboxObject::OnButton_Select() {
  const auto message = _message;  // the screen may take this row away
  InboxEvents::OnInboxReadEvent(message);
}
