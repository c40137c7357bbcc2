#include "game/career/screens/tag_mode_unlock_popup_ugui.h"

#include "engine/ui/label.h"
#include "engine/ui/widget_tweens.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/sound/sound_effect.h"
#include "game/state/globals.h"
#include "game/state/labels/utility_text.h"

namespace {

const auto s_class =
    RegisterComponent<TagModeUnlockPopup_UGUI>().Operation("HandleBackKey", &TagModeUnlockPopup_UGUI::HandleBackKey);

using enum eModeUnlockType;

/// The texts about one mode. A lock has a heading over what opens it; other messages have none.
struct Message {
  eModeUnlockType type;
  const char* picture;
  const char* header;
  const char* lockHeading;
  const char* description;
};
constexpr Message kMessages[] = {
    {TAG_LOCK, "tag", "tag_mode_lock_header_newUI", "tag_mode_lock_descheader_newUI", "tag_mode_lock_desc_newUI"},
    {PVP_LOCK, "pvp", "pvp_mode_unlock_header_newUI", "pvp_mode_lock_descheader_newUI", "pvp_mode_lock_desc_newUI"},
    {CHALLENGE_LOCK, "challenges", "ch_locked_header_newUI", "ch_locked_descheader_newUI", "ch_locked_desc_newUI"},
    {LIVEEVENT_LOCK, "events", "le_locked_header_newUI", "le_locked_descheader_newUI", "le_locked_desc_newUI"},
    {CHALLENGE_UNLOCK, "challenges", "ch_unlock_header_newUI", nullptr, "ch_unlock_desc_newUI"},
    {LIVEEVENT_UNLOCK, "events", "le_unlocked_header_newUI", nullptr, "le_unlocked_desc_newUI"},
    {TAG_UNLOCK, "tag", "tag_mode_unlock_header_newUI", nullptr, "tag_mode_unlock_desc_newUI"},
    {PVP_UNLOCK, "pvp", "pvp_mode_unlock_header_newUI", nullptr, "pvp_mode_unlock_desc_newUI"},
};

std::string Tagged(const std::string& text) { return Utility::ConvertUGUIColorTag(text); }

/// The fight that opens the mode, counted from 1, in its tier.
std::string DescriptionOf(const Message& message) {
  using namespace Globals;
  if (message.type == TAG_LOCK) {
    return BaseScreen::GetValueText(message.description, TAG_UNLOCK_FIGHT + 1, TAG_UNLOCK_TIER + 1);
  }
  if (message.type == LIVEEVENT_LOCK) {
    return BaseScreen::GetValueText(message.description, LE_UNLOCK_FIGHT_NO, LE_UNLOCK_TIER + 1);
  }
  return BaseScreen::GetValueText(message.description);
}

}  // namespace

void TagModeUnlockPopup_UGUI::Open(eModeUnlockType type) {
  m_ePopupType = type;
  MainController& menu = ScreenCalls::Menu();
  if (menu.CurrentScreenName() != ScreenNames::TITLE) return menu.ShowCustomPopUp(ePopupType::TAG_MODE_UNLOCK_POPUP);
  menu.QueuePopup(ePopupType::TAG_MODE_UNLOCK_POPUP, 0, std::numeric_limits<int>::min());
}

void TagModeUnlockPopup_UGUI::Start() {
  m_btnClose->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    HandleBackKey();
  });
  object->SetActive(false);
}

void TagModeUnlockPopup_UGUI::HandleBackKey() { ScreenCalls::Menu().EndPopup(ePopupType::TAG_MODE_UNLOCK_POPUP); }

void TagModeUnlockPopup_UGUI::ShowScreen(int, int) {
  object->SetActive(true);
  UpdateScreen();
  GameController::Instance().UGUIScreenManagerHandle()->SetUGUIBlockInput(false);
}

void TagModeUnlockPopup_UGUI::HideScreen() {
  if (!object->IsActive()) return;
  object->SetActive(false);
  OnPopupClose();
}

void TagModeUnlockPopup_UGUI::UpdateScreen() {
  StopRoutines();
  ChangSpriteTextObject(object);
  const bool isOfBoth = m_ePopupType == TAG_PVP_UNLOCK;
  m_transTagAndPvP->SetActive(isOfBoth);
  m_transTagOrPvP->SetActive(!isOfBoth);
  if (isOfBoth) {
    m_txtModeUnlockHeader->SetText(GetValueText("tag_pvp_unlocked_header"));
    return;
  }
  const auto* message = std::ranges::find(kMessages, m_ePopupType, &Message::type);
  if (message == std::end(kMessages)) return;
  m_txtModeUnlockHeader->SetText(Tagged(GetValueText(message->header)));
  for (Object* picture : m_pictures->Children()) picture->SetActive(picture->Name() == message->picture);
  const bool isLocked = message->lockHeading != nullptr;
  m_lock->SetActive(true);
  m_lock->SetLocalScale(glm::vec3(1));
  m_locksection->SetActive(isLocked);
  m_txtCongrats->object->SetActive(!isLocked);
  m_txtModeReward->object->SetActive(!isLocked);
  if (isLocked) {
    m_txtModeLockHeader->SetText(Tagged(GetValueText(message->lockHeading)));
    m_txtModeLock->SetText(Tagged(DescriptionOf(*message)));
  } else {
    m_txtCongrats->SetText(Tagged(GetValueText("congrats_header_text")));
    m_txtModeReward->SetText(Tagged(DescriptionOf(*message)));
    StartRoutine(BreakLock());
  }
}

/// The chain rattles, then the lock bursts. What the mode is stands there from the start: many players close this soon.
Routine TagModeUnlockPopup_UGUI::BreakLock() {
  Tweens::Fade(m_txtCongrats->object, 0, {0});
  co_await RealSeconds(0.35);
  ScreenCalls::Play(SoundEffect::chainsfx);
  Tweens::PunchScale(m_lock, glm::vec3(0.25f), 0.6f);
  co_await RealSeconds(0.7);
  ScreenCalls::Play(SoundEffect::BYOR_VS_sfx);
  VFXObject->Play();
  m_lock->SetActive(false);
  co_await RealSeconds(0.25);
  Tweens::Fade(m_txtCongrats->object, 1, {0.1f});
  Tweens::PunchScale(m_txtCongrats->object, glm::vec3(0.6f), 0.25f);
}
