#include "game/menu/popup_message_screen.h"

#include <gtest/gtest.h>

#include "engine/app/input_events.h"
#include "engine/core/world.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/state/globals_saved.h"

namespace {

using enum NotifyPopUp;

class MessageBoxTest : public testing::Test {
 protected:
  MessageBoxTest() {
    m_box = MakeFromTemplate("menu_scene_prefab/popup_message_screen");
    Frames(0.1);
  }
  static void Frames(double seconds) {
    for (double time = 0; time < seconds; time += 0.05) World::Get().RunFrame(0.05);
  }
  PopupMessageScreen::ButtonCallback Answer(const char* name = "") {
    return [this, name](Control& button) { m_answers += name + button.object->Name() + " "; };
  }
  std::string TakeAnswers() { return std::exchange(m_answers, ""); }
  Object* Part(const char* name) const { return m_box->FindDescendant(name); }
  bool IsSeen(const char* name) const { return Part(name)->IsActive(); }
  std::string TextOf(const char* name) const { return Part(name)->GetBelow<Label>(true)->Text(); }
  /// "yes_button:Yes no_button:No", in the order of the layout.
  std::string Buttons() const {
    std::string seen;
    for (const Button* button : m_box->GetAllBelow<Button>()) {
      seen += button->object->Name() + (button->Text().empty() ? "" : ":" + button->Text()) + " ";
    }
    return seen;
  }
  void Press(const char* name) { Part(name)->Get<Button>()->Tap(); }

  Object* m_box = nullptr;
  std::string m_answers;
};

TEST_F(MessageBoxTest, EachKindHasItsButtonsAndItsBackKey) {
  const struct {
    NotifyPopUp kind;
    const char* buttons;
    const char* back;
  } kCases[] = {
      {NOTIFY_OK, "popup_close_btn ok_button:OK ", "ok_button "},
      {NOTIFY_YES_NO, "popup_close_btn no_button:No yes_button:Yes ", "no_button "},
      {NOTIFY_PURCHASE_YES_NO, "popup_close_btn no_button:No yes_button:Yes ", "no_button "},
      {NOTIFY_OK_CANCEL, "popup_close_btn no_button:Cancel yes_button:OK ", "no_button "},
      {NOTIFY_FB_CONNECT, "popup_close_btn facebook_connect_button:Connect ", ""},
      {NOTIFY_FB_SHARE, "popup_close_btn facebook_share_button:Share ", ""},
      {NOTIFY_BUY, "popup_close_btn buy_button:ice_text|fire_text|no_text ", "popup_close_btn "},
      {NOTIFY_FIGHT, "popup_close_btn fight_button:Fight ", "fight_button "},
      {NOTIFY_CUSTOM_TWO_BTN, "popup_close_btn no_button:Fire yes_button:Ice ", "popup_close_btn "},
      {NOTIFT_CUSTOM_THREE_BTN, "popup_close_btn no_button:No yes_button:Ice ok_button:Fire ", "popup_close_btn "},
      {NOTIFY_OK_PURCHASE, "popup_close_btn ok_button:OK ", "ok_button "},
  };
  EXPECT_FALSE(m_box->IsActive());
  for (const auto& [kind, buttons, back] : kCases) {
    PopupMessageScreen::ShowRetryPopUpMessage(NOTIFY_RETRY, "Title", "Text", "Retry", Answer());
    EXPECT_EQ(Buttons(), "ok_button:Retry ");
    PopupMessageScreen::ShowPopUpMessage(kind, "Title", "Text", nullptr, nullptr, Answer(),
                                         "ice_text|fire_text|no_text");
    EXPECT_EQ(Buttons(), buttons) << NameOf(kind);
    PopupMessageScreen::ClosePopUpOnBackKeyPress();
    EXPECT_EQ(TakeAnswers(), back) << NameOf(kind);
    EXPECT_TRUE(m_box->IsActive()) << "closing is up to the callback";
  }
  PopupMessageScreen::ShowRetryPopUpMessage(NOTIFY_RETRY_CANCEL, "", "Text", "Retry", "Leave", Answer("retry:"),
                                            Answer("cancel:"));
  EXPECT_FALSE(IsSeen("popup_bg_header"));
  Press("yes_button");
  PopupMessageScreen::ClosePopUpOnBackKeyPress();
  EXPECT_EQ(TakeAnswers(), "retry:yes_button cancel:no_button ");
}

TEST_F(MessageBoxTest, ShowsAndCloses) {
  std::string told;
  PopupMessageScreen::PopupActivateDeactivateEvent.Add([&](bool isShown) { told += isShown ? "shown " : "gone "; });
  PopupMessageScreen::OnPopupActive.Add([&](bool isActive) { told += isActive ? "active " : "inactive "; });
  PopupMessageScreen::ShowPopUpMessage(NOTIFY_OK, "Title", BaseScreen::GetValueText("purchasesuccess_text"), nullptr);
  EXPECT_TRUE(IsSeen("popup_bg_purchase") && !IsSeen("popup_bg") && PopupMessageScreen::m_bIsPopUpActive());
  EXPECT_EQ(TextOf("popup_msg_text_purchase"), BaseScreen::GetValueText("purchasesuccess_msg2_text"));
  EXPECT_FLOAT_EQ(Part("ok_button")->LocalPosition().y, -6.66f);
  EXPECT_EQ(std::exchange(told, ""), "shown active ");
  Press("ok_button");
  EXPECT_FALSE(m_box->IsActive() || PopupMessageScreen::m_bIsPopUpActive()) << "without a callback each button closes";
  EXPECT_EQ(std::exchange(told, ""), "gone inactive ");
  Globals::SetIsCustomPopUpActive(true);
  EXPECT_EQ(told, "active ");

  Object* first = Object::Make("first");
  PopupMessageScreen::ShowPopUpMessage(NOTIFY_YES_NO, "Title", "Text", first, Answer());
  EXPECT_TRUE(IsSeen("popup_bg") && IsSeen("thumnail") && !IsSeen("thumnail1"));
  EXPECT_EQ(first->Parent(), Part("thumnail"));
  const Ref<Object> replaced = first;
  PopupMessageScreen::ShowPopUpMessage(NOTIFY_YES_NO, "Title", "Text", Object::Make("second"), Answer());
  EXPECT_FALSE(replaced);
}

TEST_F(MessageBoxTest, WaitingEnds) {
  const auto isShown = [&] { return m_box->IsActive(); };
  PopupMessageScreen::ShowPopUpMessage(NOTIFY_INPROGRESS, "", "Wait", nullptr);
  PopupMessageScreen::ShowPopUpMessage(NOTIFY_OK, "", "Wait", 3.0f);
  EXPECT_FALSE(isShown()) << "forms for other kinds";

  PopupMessageScreen::ShowPopUpMessage(NOTIFY_INPROGRESS, "", "Wait", 3.0f);
  EXPECT_EQ(Buttons(), "");
  Frames(2.5);
  PopupMessageScreen::ClosePopUpOnBackKeyPress();
  EXPECT_TRUE(isShown());
  Frames(1);
  EXPECT_FALSE(isShown());

  PopupMessageScreen::ShowPopUpMessage(NOTIFY_INPROGRESS, "", "Wait", 3.0f);
  PopupMessageScreen::ShowPopUpMessage(NOTIFY_YES_NO, "", "Sure?", Answer());
  Frames(4);
  EXPECT_TRUE(isShown()) << "the wait's end must not close the question that took its place";
  Press("yes_button");
  EXPECT_EQ(TakeAnswers(), "yes_button ");

  PopupMessageScreen::ShowPopUpMessage(NOTIFY_INPROGRESS, "", "Wait", true, Answer());
  EXPECT_EQ(Buttons(), "");
  Frames(5.5);
  EXPECT_EQ(Buttons(), "ok_button:OK ");
  Press("ok_button");
  EXPECT_EQ(TakeAnswers(), "ok_button ");
}

TEST_F(MessageBoxTest, TooltipsGoWithTheNextTouchAndLeaveMessagesAlone) {
  Object* target = Object::Make("target");
  target->SetPosition({-15, 2, 0});
  PopupMessageScreen::ShowTooltip(target, "Header", "Text");
  EXPECT_TRUE(IsSeen("tooltip") && !IsSeen("popup_section"));
  EXPECT_NEAR(Part("tooltip")->Position().x, -15 + 7.35, 1e-3) << "no room above it: at its right side";
  QueueInputEvent({InputEvent::Kind::TouchBegan, 0, {5, 5}});
  Frames(0.1);
  EXPECT_FALSE(m_box->IsActive());

  PopupMessageScreen::ShowPopUpMessage(NOTIFY_OK, "", "Text", Answer());
  PopupMessageScreen::ShowTooltip(target, "Header", "Text");
  Frames(0.1);
  EXPECT_TRUE(IsSeen("popup_section")) << "the finger is still down";
}

}  // namespace
