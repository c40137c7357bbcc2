#include "game/daily/nodes/zoza_event_popup.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/widget_tweens.h"
#include "game/daily/nodes/zoza_event_manager.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/state/globals.h"
#include "game/store/offers/offer_picture.h"

namespace {

const auto s_class = RegisterComponent<ZozaEventPopup>().Operation("HandleBackKey", &ZozaEventPopup::HandleBackKey);

const std::string kFolder = "menuprefabs/zoza_event/";
constexpr const char* kCards[] = {"node_generic", "node_special"};
constexpr const char* kTitles[] = {"logo_generic", "logo_special"};
constexpr const char* kDuplicatesTitle = "dup_multiple_robot_header_text";
constexpr const char* kDuplicatesText = "dup_multiple_robot_desc_text";
constexpr float kMoves = 0.1f;  // seconds of a card to the next slot

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* card : kCards) check.WantsAsset<Template>(kFolder + card);
  for (const char* title : kTitles) check.WantsAsset<Picture>(kFolder + title);
  for (const char* text : {kDuplicatesTitle, kDuplicatesText}) check.Wants("text", text);
});

ZozaEventManager& Manager() { return ZozaEventManager::Instance(); }
const ZozaEvent& Track() { return *Manager().SelectedEvent(); }
bool IsSpecial() { return Track().eventType == TimedEventType::Special; }

}  // namespace

void ZozaEventPopup::Start() {
  PopUpBase::Start();
  m_objCloseBtn->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    Close();
  });
  object->SetActive(false);
}

void ZozaEventPopup::Enabled() {
  Manager().OnCollectEvent.Add(this, &ZozaEventPopup::OnCollect);
  Manager().UpdatePopupEvent.Add(this, &ZozaEventPopup::UpdatePopupEvent);
}
void ZozaEventPopup::Disabled() {
  Manager().OnCollectEvent.Remove(this, &ZozaEventPopup::OnCollect);
  Manager().UpdatePopupEvent.Remove(this, &ZozaEventPopup::UpdatePopupEvent);
}

void ZozaEventPopup::ShowScreen(int, int) {
  if (!Manager().IsAnyZozaEventRunning()) return Close();
  object->SetActive(true);
  ChangSpriteTextObject();
  OfferPicture(IsSpecial() ? "" : Track().TitleImage).ShowIn(*m_objTitleImage, kFolder + kTitles[IsSpecial()]);
  if (!IsSpecial()) m_objArrowAnimator->SetArrowBGColor(Track().ArrowBgColor);
  CreateNodeDataUI();
}

/// While nodes move, he waits.
void ZozaEventPopup::HandleBackKey() {
  if (!m_claims.IsRunning()) Close();
}

void ZozaEventPopup::LateUpdate() {
  if (!Manager().IsAnyZozaEventRunning()) return;
  m_objEventTimerText->SetText(GetValueText("calendar_ends_in_text", Track().GetRemainingTime()));
}

// ---- Cards ----

void ZozaEventPopup::CreateNodeDataUI() {
  for (const Ref<ZozaNodeContainer>& card : m_lstZozaNodeContainer) {
    if (card) card->object->Destroy();
  }
  m_lstZozaNodeContainer.clear();
  int position = Track().Load().CurrentUnlockIndex;
  for (Object* slot : m_slots->Children()) AddCard(position++, slot);
  m_lstZozaNodeContainer.front()->SetLocked(false);
}

void ZozaEventPopup::AddCard(int position, Object* slot) {
  Object* made = CreateFromResource(kFolder + kCards[IsSpecial()], slot);
  if (!made) return;
  made->SetName(fmt::format("node_{}", position));
  auto& card = made->Need<ZozaNodeContainer>();
  card.EnableNode(Track(), position);
  card.SetLocked(true);
  ChangSpriteTextObject(made);  // fonts of the language
  m_lstZozaNodeContainer.emplace_back(&card);
}

void ZozaEventPopup::UpdatePopupEvent() { m_lstZozaNodeContainer.front()->UpdateNode(Track()); }

// ---- A node was paid ----

void ZozaEventPopup::OnCollect(int duplicates) {
  iRobotDupCount += duplicates;
  PopupHost::UpdateUserData();
  if (!m_claims.IsRunning()) m_claims = StartRoutine(ShowClaims());
}

Routine ZozaEventPopup::ShowClaims() {
  co_await Until([this] { return IsInFront(); });  // after a purchase the player reads messages first
  const TapBlock canvas(this, Kit::Canvas), sprites(this, Kit::Sprites);
  while (m_lstZozaNodeContainer.front()->Position() < Track().Load().CurrentUnlockIndex) {
    co_await m_lstZozaNodeContainer.front()->ShowClaim();
    co_await MoveUp();
    co_await m_lstZozaNodeContainer.front()->Unlock();
  }
  TellOfDuplicates();
}

/// Each card goes to the slot before its own, and a new one comes.
Routine ZozaEventPopup::MoveUp() {
  const std::vector<Object*> slots = m_slots->Children();
  m_lstZozaNodeContainer.front()->object->Destroy();
  m_lstZozaNodeContainer.erase(m_lstZozaNodeContainer.begin());
  for (size_t i = 0; i < m_lstZozaNodeContainer.size(); ++i) {
    Object* card = m_lstZozaNodeContainer[i]->object;
    m_lstZozaNodeContainer[i]->UpdateNode(Track());  // videos count from 0 again
    card->SetParent(slots[i]);
    Tweens::Move(card, {0, 0}, {kMoves});
    co_await RealSeconds(kMoves);
  }
  AddCard(m_lstZozaNodeContainer.back()->Position() + 1, slots.back());
}

void ZozaEventPopup::TellOfDuplicates() {
  const int count = std::exchange(iRobotDupCount, 0);
  if (!Globals::bIsRobotDuplicated) return;
  if (count < 2) return PopupHost::Show(ePopupType::ROBOT_DUPLICATION_POPUP);
  Globals::bIsRobotDuplicated = false;
  ScreenCalls::Tell(kDuplicatesTitle, kDuplicatesText);
}
