#include "game/rewards/inbox/panel_menu_social_inbox_message.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_game_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_host.h"
#include "game/rewards/inbox/inbox_countdown.h"

namespace {

const RegisterComponent<PanelMenuSocialInboxMessage> s_class;

constexpr const char* kItem = "menuprefabs/PanelMenuItemObject";
const std::string kFolder = "menuprefabs/profile_screen/inboxachivement/";
constexpr float kPictureWidth = 300, kPictureHeight = 180;

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kItem);
  for (const char* panel : {"PanelMenuSocialInboxObject", "PanelMenuSocialInboxMessage"}) {
    check.WantsAsset<Template>(kFolder + panel);
  }
  for (const char* text : {"claim_text", "claimed_text", "read_text", "inbox_expires_text"}) check.Wants("text", text);
});

}  // namespace

void PanelMenuSocialInboxMessage::Bind(Button& button, const InboxEvents::MessageEvent& event) {
  button.clicked.Add([this, &event](Control&) {
    const auto message = _message;  // the screen may show another one
    event(message);
  });
}

void PanelMenuSocialInboxMessage::Created() {
  Bind(*buttonDelete, InboxEvents::OnInboxDeleteEvent);
  Bind(*buttonClaim, InboxEvents::OnInboxCollectEvent);
  Bind(*buttonNavigate, InboxEvents::OnInboxNavigateEvent);
}

/// A copy of the row that the layout has for it.
Object& PanelMenuSocialInboxMessage::AddRow(const std::string& name, Object* column) {
  Object* row = Object::Copy(object->Need("RefContainer_" + name));
  row->SetName(name);
  row->SetActive(true);
  if (column) {
    row->SetParent(column, false);
  } else {
    panelMessage->Add(row);
  }
  return *row;
}

void PanelMenuSocialInboxMessage::EnableMessage(std::shared_ptr<InboxMessage> msg) {
  object->SetActive(true);
  _message = std::move(msg);
  const InboxMessage& message = *_message;
  panelMessage->Clear();
  itemObjects.clear();
  objClaim = objClaimed = nullptr;
  Object* beside = AddPicture();
  AddRow("LabelTitle", beside).Need<Label>().SetText(message.m_RefRewardMsg->RewardName());
  if (message.m_bIsTimerActive) AddRow("LabelTimer", beside).Need<InboxCountdown>().Show(_message);
  AddRow("LabelDesc", beside).Need<Label>().SetText(message.m_RefRewardMsg->Description());
  if (!message.m_URLText.empty()) {
    Object& link = AddRow("LabelURL", beside);
    link.Need<Label>("link_text").SetText(message.m_URLText);
    Bind(link.Need<Button>("underline_btn"), InboxEvents::OnInboxURLClick);
  }
  // All ways lead through the menu, which the leagues' scene doesn't have.
  const IGameController* host = PopupHost::Find();
  const bool isInLeagues = host && host->Name() == eGameControllers::PVPController;
  const bool leadsOn = message.navigate != UIFeedNavigation::NONE && !isInLeagues;
  buttonNavigate->object->SetActive(leadsOn);
  if (leadsOn) {
    labelNavigate1->SetText(message.m_buttonName);
    Object& way = AddRow("ObjNavigate", beside);
    way.Need<Label>("LabelNavigate").SetText(message.m_buttonName);
    Bind(way.Need<Button>("ButtonNavigate"), InboxEvents::OnInboxNavigateEvent);
  }
  if (message.m_bIsRewardMessage) AddRewards();
  UpdateBtns();
  BaseScreen::ChangSpriteTextObject(object);
  panelMessage->SetOffset(0);
}

/// Returns the column for the texts beside it, if there is a picture.
Object* PanelMenuSocialInboxMessage::AddPicture() {
  if (_message->m_RefRewardMsg->RewardImgUrl().empty()) return nullptr;
  const auto picture = _message->m_RefRewardMsg->GetRewardImage();
  if (!picture) return nullptr;
  Object& row = AddRow("texture");
  auto& image = row.Need<Image>("picture");
  image.SetPicture(picture);
  const glm::vec2 size = image.Measure(0);
  image.widget.SetSize(std::min(kPictureWidth, kPictureHeight * size.x / size.y), kPictureHeight);
  return &row.Need("texts");
}

void PanelMenuSocialInboxMessage::AddRewards() {
  Object& row = AddRow("ObjList");
  objClaim = row.FindDescendant("ObjClaim");
  objClaimed = row.FindDescendant("ObjClaimed");
  Bind(row.Need<Button>("ButtonClaim"), InboxEvents::OnInboxCollectEvent);
  for (const RewardItem& reward : _message->m_RewardItem) {
    Object* made = CreateFromResource(kItem, &row.Need("ObjItemList"));
    if (!made) return;
    auto& item = made->Need<PanelMenuItemObject>();
    item.SetItem(reward, false);
    itemObjects.emplace_back(&item);
  }
}

void PanelMenuSocialInboxMessage::UpdateBtns() {
  const bool isReward = _message->m_bIsRewardMessage, isOpened = _message->m_RefRewardMsg->IsRewardVisited();
  buttonDelete->object->SetActive(!isReward || isOpened);
  buttonClaim->object->SetActive(isReward && !isOpened);
  if (objClaim) objClaim->SetActive(!isOpened);
  if (objClaimed) objClaimed->SetActive(isOpened);
  for (const auto& item : itemObjects) item->RefreshClaimed(isOpened);
}
