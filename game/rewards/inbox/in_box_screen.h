#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/plugins/inbox/inbox.h"
#include "game/rewards/inbox/panel_menu_social_inbox_message.h"

/// What the inbox shows: nothing yet, all messages, or one of them.
NAMED_ENUM(eInboxState, NONE = -1, LIST, MESSAGE)

/// The player's inbox: messages and gifts of the maker's service and of the game, newest first. He reads them, follows
/// where they lead, and claims what is in them. A message counts as new until it is read, a gift until it is claimed;
/// all badges of the game show how many are. The top bar opens it, in the leagues too.
class InBoxScreen final : public PopupMessageScreen, public IScreen {
 public:
  using Message = std::shared_ptr<InboxMessage>;

  /// Where the back key leads. The leagues write it before they open the inbox; in the menu it finds out itself.
  static inline std::string m_objPrevScreen;

  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;
  std::string GetBackScreenName() override;
  eInboxState State() const { return _state; }

  void Start() override;
  void Destroyed() override { Listen(false); }

 private:
  // ---- What there is, and how much of it is new ----
  void InitializeInboxSystem();
  void OnInboxRefresh();
  void OnRewardListDownloadNew(const QVPlugins::InboxSystem::Inbox::Rewards& rewards);
  int GetInboxMessageCount() const;
  int GetInboxRewardMessageCount() const;
  void UpdateBadges(int count);
  void BadgeRefresh() { UpdateBadges(GetInboxMessageCount()); }

  // ---- The list, and one message ----
  void LoadList();
  void LoadMessage(const Message& message);
  void ChangeState(eInboxState state);
  void RemoveMessage(const Message& message);
  void OnButton_Back();
  void OnButton_Next();

  // ---- What the player does with a message ----
  void Listen(bool isOn);
  void OnInboxRead(const Message& message);
  void OnInboxURL(const Message& message);
  void OnInboxDeleteMessage(const Message& message);
  void OnInboxExpireMessage(const Message& message);
  void OnInboxNavigate(const Message& message);
  void GoToVersusMode();
  void GoToLiveEvents();

  // ---- Its rewards, see inbox_claims.cpp ----
  void AttemptClaimReward(const Message& message);
  void AttemptClaimAllRewards();
  void CollectReward(const InboxMessage& message);
  void ShowRewardCollectedPopUp();

  std::vector<Message> inboxMessages;  // as they are shown
  int inboxIndex = -1;                 // of the shown one
  int iRobotDupCount = 0;              // robots that the player got but had already, and was not told of yet
  eInboxState _state = eInboxState::NONE;

  Child<Object> objList{this, "objList"};
  Child<ScrollList> panelList{this, "panelList"};
  Child<Object> scrollslider{this, "scrollslider"};
  Child<Object> objListEmpty{this, "objListEmpty"};
  Child<Button> buttonClaimAll{this, "buttonClaimAll"};
  Child<Object> objMessage{this, "objMessage"};
  Child<PanelMenuSocialInboxMessage> inboxMessage{this, "inboxMessage"};
  Child<Button> buttonBack{this, "buttonBack"};
  Child<Button> buttonNext{this, "buttonNext"};
  Child<Object> objInboxBadge{this, "objInboxBadge"};
  Child<Label> lableBadgeVal{this, "lableBadgeVal"};
};
