#include "game/earlier/tag_mode_unlock_pop_up.h"

#include "engine/content/content_check.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"

using enum eModeUnlockType;

namespace {

using PopUp = TagModeUnlockPopUp;
const auto s_class = RegisterComponent<PopUp>()
                         .Operation("ShowScreen", &PopUp::ShowScreen)
                         .Operation("HideScreen", &PopUp::HideScreen)
                         .Operation("HandleBackKey", &PopUp::HandleBackKey);

/// A picture and the keys of the texts about one mode; without a lock there may be none.
struct Message {
  eModeUnlockType type;
  const char* picture;
  const char* header;
  const char* lock;
  const char* reward;
};
constexpr Message kMessages[] = {
    {TAG_LOCK, "tag_image", "tag_mode_lock_header_text", "tag_mode_lock_text", "tagunlock_popup_text"},
    {PVP_LOCK, "pvp_image", "pvp_lock_header_text", "pvp_lock_text", "pvpunlock_popup_text"},
    {CHALLENGE_LOCK, "challenges_image", "locked_text", "challenges_lock_1_text", "challenges_lock_2_text"},
    {CHALLENGE_UNLOCK, "challenges_image", "challenges_unlock_3_text", "challenges_unlock_1_text",
     "challenges_unlock_2_text"},
    {LIVEEVENT_LOCK, "events_image", "locked_text", "le_locked_text", "le_locked_desc"},
    {LIVEEVENT_UNLOCK, "events_image", "le_unlocked_text", nullptr, "le_unlocked_desc"},
    {TAG_UNLOCK, "tag_image", "challenges_unlock_3_text", "tag_mode_txt", "tag_mode_unlock_desc_newUI"},
    {PVP_UNLOCK, "pvp_image", "challenges_unlock_3_text", "pvp_text", "pvp_mode_unlock_desc_newUI"},
};

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const Message& message : kMessages) {
    for (const char* text : {message.header, message.lock, message.reward}) {
      if (text) check.Wants("text", text);
    }
  }
  check.Wants("text", "tag_pvp_unlocked_header");
});

}  // namespace

void TagModeUnlockPopUp::Start() {
  PopupMessageScreen::Start();
  m_objCloseButton->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    HandleBackKey();
  });
  object->SetActive(false);
}

void TagModeUnlockPopUp::HandleBackKey() { ScreenCalls::Menu().EndPopup(ePopupType::TAG_MODE_UNLOCK_POPUP); }

void TagModeUnlockPopUp::ShowScreen() {
  object->SetActive(true);
  ChangSpriteTextObject();
  UpdateScreen();
}

void TagModeUnlockPopUp::HideScreen() {
  if (!object->IsActive()) return;
  object->SetActive(false);
  TagModeUnlockPopup_UGUI::OnPopupClose();  // it may open with the next message
}

void TagModeUnlockPopUp::UpdateScreen() {
  const eModeUnlockType type = TagModeUnlockPopup_UGUI::m_ePopupType;
  const auto* message = std::ranges::find(kMessages, type, &Message::type);
  const bool isOfOne = message != std::end(kMessages);
  m_transTagOrPvP->SetActive(isOfOne);
  m_transTagAndPvP->SetActive(type == TAG_PVP_UNLOCK);
  if (type == TAG_PVP_UNLOCK) m_txtModeUnlockHeader->SetText(GetValueText("tag_pvp_unlocked_header"));
  if (!isOfOne) return;
  const bool isOfTeams = type == TAG_LOCK;
  for (Object* picture : m_pictures->Children()) picture->SetActive(picture->Name() == message->picture);
  m_txtGrandReward->SetActive(isOfTeams);
  m_txtModeUnlockHeader->SetText(GetValueText(message->header));
  // Fights and tiers count from 1 for the player; that of the events is stored so.
  m_txtModeLock->SetText(!message->lock ? ""
                         : isOfTeams
                             ? GetValueText(message->lock, Globals::TAG_UNLOCK_FIGHT + 1, Globals::TAG_UNLOCK_TIER + 1)
                             : GetValueText(message->lock));
  m_txtModeReward->SetText(type == LIVEEVENT_LOCK
                               ? GetValueText(message->reward, Globals::LE_UNLOCK_FIGHT_NO, Globals::LE_UNLOCK_TIER + 1)
                               : GetValueText(message->reward));
}
