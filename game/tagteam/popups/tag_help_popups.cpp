// Popups of the teams that only tell the player something.
#include "engine/content/content_check.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_host.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/screen_calls.h"
#include "game/state/globals_saved.h"

namespace {

constexpr int kParagraphs = 6;

std::string KeyOfParagraph(int number) { return fmt::format("welcome_screen_{}_text", number); }

const ContentQuestions s_questions([](ContentCheck& check) {
  for (int i = 1; i <= kParagraphs; ++i) check.Wants("text", KeyOfParagraph(i));
  for (const char* text : {"replay_ftue_popup_1_text", "replay_ftue_popup_2_text"}) check.Wants("text", text);
});

/// One button closes it.
class Notice : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int, int) override {
    object->SetActive(true);
    ChangSpriteTextObject();
    ShowTexts();
  }
  void HideScreen() override { object->SetActive(false); }

  void Start() override {
    PopupMessageScreen::Start();
    object->Need<Button>(m_button).clicked.Add([type = m_type](Control&) {
      ScreenCalls::PlayTap();
      PopupHost::Hide(type);
    });
    HideScreen();
  }

 protected:
  Notice(ePopupType type, const char* button) : m_type(type), m_button(button) {}
  /// Beside those that labels show by their names.
  virtual void ShowTexts() {}

 private:
  ePopupType m_type;
  const char* m_button;
};

/// How fights of teams work; the choice of a ladder opens it.
class TagHelpPopUp final : public Notice {
 public:
  TagHelpPopUp() : Notice(ePopupType::TAG_HELP_POPUP, "popup_close_btn") {}

 private:
  void ShowTexts() override {
    std::string text;
    for (int i = 1; i <= kParagraphs; ++i) text += GetValueText(KeyOfParagraph(i)) + "\n";
    welcome_screen_text->SetText(text);
  }

  Child<Label> welcome_screen_text{this, "welcome_screen_text"};
};
const RegisterComponent<TagHelpPopUp> s_help;

/// What elements do in a fight, for the ladder of elements.
class TagElementPopUp final : public Notice {
 public:
  TagElementPopUp() : Notice(ePopupType::TAG_ELEMENT_INFO_POPUP, "popup_close_btn") {}
};
const RegisterComponent<TagElementPopUp> s_element;

/// Passed checkpoints can be fought again: the map tells it once for all time.
class TagReplayabilityUnlockedPopup final : public Notice {
 public:
  TagReplayabilityUnlockedPopup() : Notice(ePopupType::TAG_REPLAYABILITY_UNLOCKED_POPUP, "ok_btn") {}

 private:
  void ShowTexts() override {
    Globals::IsTagReplayabilityUnlocked = true;
    tag_replayability_desc1->SetText(GetValueText("replay_ftue_popup_2_text"));
    tag_replayability_desc2->SetText(GetValueText("replay_ftue_popup_1_text"));
  }

  Child<Label> tag_replayability_desc1{this, "tag_replayability_desc1"};
  Child<Label> tag_replayability_desc2{this, "tag_replayability_desc2"};
};
const RegisterComponent<TagReplayabilityUnlockedPopup> s_replay;

}  // namespace
