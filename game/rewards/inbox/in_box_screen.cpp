#include "game/rewards/inbox/in_box_screen.h"

#include "device/web_pages.h"
#include "engine/app/platform.h"
#include "engine/content/content_check.h"
#include "engine/ui/controls/taps.h"
#include "game/assets/asset_on_demand.h"
#include "game/career/mode_ways.h"
#include "game/home/top_bar.h"
#include "game/menu/game_controller.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_host.h"
#include "game/menu/popup_manager.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_panels.h"
#include "game/menu/upper_menu.h"
#include "game/rewards/inbox/communication_popup.h"
#include "game/rewards/inbox/panel_menu_social_inbox_object.h"
#include "game/state/globals.h"
#include "game/state/screen_return.h"
#include "game/state/utility_tables.h"

using namespace QVPlugins::InboxSystem;
using ScreenCalls::PlayTap;

namespace {

const RegisterComponent<InBoxScreen> s_class;

constexpr const char* kRow = "menuprefabs/profile_screen/inboxachivement/PanelMenuSocialInboxObject";

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"dup_multiple_robot_header_text", "dup_multiple_robot_desc_text", "locked_text",
                           "le_locked_text", "le_locked_desc"}) {
    check.Wants("text", text);
  }
});

/// Nothing in the leagues, which have a scene of their own.
MainController* Menu() { return GameController::Instance().MainControllerHandle(); }

bool IsNew(const std::shared_ptr<InboxMessage>& message) { return !message->m_RefRewardMsg->IsRewardVisited(); }

}  // namespace

void InBoxScreen::Start() {
  PopupMessageScreen::Start();
  Listen(true);
  buttonBack->clicked.Add([this](Control&) { OnButton_Back(); });
  buttonNext->clicked.Add([this](Control&) { OnButton_Next(); });
  buttonClaimAll->clicked.Add([this](Control&) { AttemptClaimAllRewards(); });
  objList->SetActive(false);
  objMessage->SetActive(false);
  if (UpperMenu::IsDownloadComplete()) InitializeInboxSystem();
  HideScreen();
}

void InBoxScreen::ShowScreen(int, int) {
  ScreenCalls::ShowPanels({eUGUIScreenPanels::GenericBGPanel});
  UpdateScreen();
  object->SetActive(true);
  ChangSpriteTextObject();
  OnInboxRefresh();
}

/// Back from the store he still leaves to where he was before the inbox.
void InBoxScreen::UpdateScreen() {
  const IGameController* host = PopupHost::Find();
  if (host && !Globals::isFromInappOrProfile) m_objPrevScreen = host->PreviousScreenName();
  if (m_objPrevScreen.empty() || m_objPrevScreen == ScreenNames::NONE) m_objPrevScreen = ScreenNames::TITLE;
}

std::string InBoxScreen::GetBackScreenName() {
  if (_state != eInboxState::MESSAGE) return m_objPrevScreen;
  ChangeState(eInboxState::LIST);
  return ScreenNames::NONE;
}

// ---- What there is, and how much of it is new ----

/// Asks the service. Until it answers there is what came earlier.
void InBoxScreen::InitializeInboxSystem() {
  const auto onAnswer = [self = Ref(this)](const Inbox::Rewards& rewards, bool isGood) {
    TopBar::SetInboxDirty();  // it notes when the first of these is over
    if (!self || !isGood || !rewards) return;
    self->UpdateBadges(static_cast<int>(
        std::ranges::count_if(*rewards, [](const auto& reward) { return !reward->IsRewardVisited(); })));
    if (self->object->IsActive() && self->_state == eInboxState::LIST) self->OnInboxRefresh();
  };
  Inbox::RefreshServerInboxData(onAnswer, false, Platform::Language(), 0);
}

void InBoxScreen::OnInboxRefresh() {
  ChangeState(eInboxState::LIST);
  Inbox::GetRewardList([this](const Inbox::Rewards& rewards) { OnRewardListDownloadNew(rewards); });
}

void InBoxScreen::OnRewardListDownloadNew(const Inbox::Rewards& rewards) {
  // Gifts that were claimed stay to be seen until the game ends.
  const bool isFirst = std::exchange(Globals::ClearInboxOnLaunch, false);
  inboxMessages.clear();
  RewardList records = rewards.value_or(RewardList());
  std::ranges::reverse(records);
  for (const auto& reward : records) {
    auto message = std::make_shared<InboxMessage>(reward);
    if (isFirst && message->m_bIsRewardMessage && !IsNew(message)) {
      reward->SetIsRewardCollected(true);
    } else {
      inboxMessages.push_back(std::move(message));
    }
  }
  std::ranges::stable_sort(inboxMessages, std::greater(),
                           [](const Message& message) { return message->m_RefRewardMsg->createdTimeStamp; });
  BadgeRefresh();
  LoadList();
}

int InBoxScreen::GetInboxMessageCount() const { return static_cast<int>(std::ranges::count_if(inboxMessages, &IsNew)); }

int InBoxScreen::GetInboxRewardMessageCount() const {
  return static_cast<int>(std::ranges::count_if(
      inboxMessages, [](const Message& message) { return message->m_bIsRewardMessage && IsNew(message); }));
}

void InBoxScreen::UpdateBadges(int count) {
  UpperMenu::inboxCount = count;
  if (Menu()) {
    Menu()->UserDataScreenObject()->UpdateCommunicationBadge();
    if (auto* ways = Menu()->Screen<CommunicationPopup>()) ways->UpdateInboxBadge();
  }
  lableBadgeVal->SetText(count > 0 ? std::to_string(count) : "");
  objInboxBadge->SetActive(count > 0);
}

// ---- The list, and one message ----

void InBoxScreen::LoadList() {
  panelList->Clear();
  for (size_t i = 0; i < inboxMessages.size(); ++i) {
    Object* row = CreateFromResource(kRow, panelList->Holder());
    if (!row) return;
    row->Need<PanelMenuSocialInboxObject>().EnableMessage(static_cast<int>(i), inboxMessages[i]);
  }
  objListEmpty->SetActive(inboxMessages.empty());
  scrollslider->SetActive(!inboxMessages.empty());
  buttonClaimAll->object->SetActive(GetInboxRewardMessageCount() > 0);
  ChangSpriteTextObject(objList);
  panelList->SetOffset(0);
}

void InBoxScreen::LoadMessage(const Message& message) {
  const auto place = std::ranges::find(inboxMessages, message);
  inboxIndex = static_cast<int>(place - inboxMessages.begin());
  buttonBack->SetInteractable(inboxIndex > 0);
  buttonNext->SetInteractable(inboxIndex + 1 < std::ssize(inboxMessages));
  if (IsNew(message)) Taps::EndDoubleTap();  // it would pass this one unread
  if (!message->m_bIsRewardMessage) message->m_RefRewardMsg->SetIsRewardVisited(true);
  BadgeRefresh();
  inboxMessage->EnableMessage(message);
  ChangSpriteTextObject(objMessage);
}

void InBoxScreen::ChangeState(eInboxState state) {
  if (state == _state) return;
  _state = state;
  objList->SetActive(state == eInboxState::LIST);
  objMessage->SetActive(state == eInboxState::MESSAGE);
  if (state == eInboxState::LIST) LoadList();
}

/// The message after it takes its place.
void InBoxScreen::RemoveMessage(const Message& message) {
  if (std::erase(inboxMessages, message) > 0) message->m_RefRewardMsg->SetIsRewardCollected(true);
  if (_state == eInboxState::LIST) return LoadList();
  if (inboxMessages.empty()) return ChangeState(eInboxState::LIST);
  const auto next = std::min(static_cast<size_t>(inboxIndex), inboxMessages.size() - 1);
  LoadMessage(inboxMessages[next]);
  Taps::EndDoubleTap();  // it would delete this one, too
}

void InBoxScreen::OnButton_Back() {
  PlayTap();
  if (inboxIndex > 0) return LoadMessage(inboxMessages[static_cast<size_t>(inboxIndex - 1)]);
  ChangeState(eInboxState::LIST);
}

void InBoxScreen::OnButton_Next() {
  PlayTap();
  if (inboxIndex + 1 < std::ssize(inboxMessages)) LoadMessage(inboxMessages[static_cast<size_t>(inboxIndex + 1)]);
}

// ---- What the player does with a message ----

void InBoxScreen::Listen(bool isOn) {
  const auto follow = [this, isOn](auto& event, auto handler) {
    isOn ? event.Add(this, handler) : event.Remove(this, handler);
  };
  follow(AssetOnDemand::onAssetDownloadProcessCompleted, &InBoxScreen::InitializeInboxSystem);
  follow(InboxEvents::OnInboxReadEvent, &InBoxScreen::OnInboxRead);
  follow(InboxEvents::OnInboxCollectEvent, &InBoxScreen::AttemptClaimReward);
  follow(InboxEvents::OnInboxDeleteEvent, &InBoxScreen::OnInboxDeleteMessage);
  follow(InboxEvents::OnInboxURLClick, &InBoxScreen::OnInboxURL);
  follow(InboxEvents::OnInboxNavigateEvent, &InBoxScreen::OnInboxNavigate);
  follow(InboxEvents::OnInboxExpireEvent, &InBoxScreen::OnInboxExpireMessage);
  follow(InboxEvents::OnBadgeRefresh, &InBoxScreen::BadgeRefresh);
}

void InBoxScreen::OnInboxRead(const Message& message) {
  PlayTap();
  ChangeState(eInboxState::MESSAGE);
  LoadMessage(message);
}

void InBoxScreen::OnInboxURL(const Message& message) {
  PlayTap();
  if (!message->m_URL.empty()) OpenWebPage(message->m_URL);
}

void InBoxScreen::OnInboxDeleteMessage(const Message& message) {
  PlayTap();
  RemoveMessage(message);
}

void InBoxScreen::OnInboxExpireMessage(const Message& message) {
  if (object->IsActive()) OnInboxDeleteMessage(message);
}

void InBoxScreen::OnInboxNavigate(const Message& message) {
  using enum UIFeedNavigation;
  PlayTap();
  const auto goToStore = [](eInAppScreen section) {
    Globals::isFromInappOrProfile = true;
    PopupHost::OpenStore(section);
  };
  switch (message->navigate) {
    case NONE:
      return;
    case EVENTS:
      return GoToLiveEvents();
    case PVP_MODE:
      return GoToVersusMode();
    case STORE_GOLD:
      return goToStore(eInAppScreen::cash_selector);
    case STORE_SILVER:
      return goToStore(eInAppScreen::coin_selector);
    case STORE_FEATURED:
      return goToStore(eInAppScreen::robot_pack_selector);
  }
}

void InBoxScreen::GoToVersusMode() {
  if (!Menu() || !Utility::CheckInternetConnection()) return;
  if (ModeWays::IsOpen(eGameModes::PVP)) PopupManager::Instance().Clear();
  ModeWays::Enter(eGameModes::PVP);
}

void InBoxScreen::GoToLiveEvents() {
  if (ModeWays::IsOpen(eGameModes::LIVE_EVENTS)) return ModeWays::Enter(eGameModes::LIVE_EVENTS);
  const std::string way = GetValueText("le_locked_desc", Globals::LE_UNLOCK_FIGHT_NO, Globals::LE_UNLOCK_TIER + 1);
  ScreenCalls::Tell("locked_text", GetValueText("le_locked_text") + "\n" + way);
}
