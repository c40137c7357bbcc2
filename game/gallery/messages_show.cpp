#include "game/gallery/messages_show.h"

#include "engine/input/input.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

static const RegisterComponent<MessagesShow> s_class;

namespace {

constexpr const char* kTitle = "special_header_txt";
constexpr const char* kMessage = "tooltip2_desc_mods";

Object* MakePicture(const char* icon) {
  Object* picture = Object::Make(icon);
  auto* image = picture->Add<Image>();
  image->SetIcon(icon);
  image->widget.SetSize(200, 200);
  return picture;
}

}  // namespace

void MessagesShow::Start() {
  PopupMessageScreen::Start();
  for (Object* kind : object->Need("kinds").Children()) {
    kind->Need<Button>().clicked.Add(this, &MessagesShow::ShowKind);
  }
  const auto bind = [this](const char* name, auto operation) {
    object->Need<Button>(name).clicked.Add(this, operation);
  };
  bind("with_pictures", &MessagesShow::ShowPictures);
  bind("tooltip_left", &MessagesShow::Explain);
  bind("tooltip_middle", &MessagesShow::Explain);
}

void MessagesShow::Update() {
  if (m_bIsPopUpActive() && Input::IsBackPressed()) ClosePopUpOnBackKeyPress();
}

PopupMessageScreen::ButtonCallback MessagesShow::Answer() {
  return [label = Ref(object->FindDescendant<Label>("answer"))](Control& button) {
    label->SetText(button.object->Name());
    ClosePopUpMessage();
  };
}

void MessagesShow::ShowKind(Control& button) {
  const std::string title = GetValueText(kTitle);
  const std::string message = GetValueText(kMessage, GetValueText("fire_text"), GetValueText("fire_text"));
  const auto kind = EnumOf(button.object->Name(), NotifyPopUp::NOTIFY_OK);
  switch (kind) {
    using enum NotifyPopUp;
    case NOTIFY_INPROGRESS:
      return ShowPopUpMessage(kind, title, message, true, Answer());
    case NOTIFY_RETRY:
      return ShowRetryPopUpMessage(kind, title, message, GetValueText("ok_text"), Answer());
    case NOTIFY_RETRY_CANCEL:
      return ShowRetryPopUpMessage(kind, title, message, GetValueText("yes_text"), GetValueText("cancel_text"),
                                   Answer(), Answer());
    case NOTIFY_BUY:
      return ShowPopUpMessage(kind, title, message, nullptr, nullptr, Answer(), "$ 12");
    default:
      return ShowPopUpMessage(kind, title, message, nullptr, nullptr, Answer(), "fire_text|ice_text|cancel_text");
  }
}

void MessagesShow::ShowPictures(Control&) {
  ShowPopUpMessage(NotifyPopUp::NOTIFY_YES_NO, GetValueText(kTitle), GetValueText(kMessage), MakePicture("torso"),
                   Answer());
}

void MessagesShow::Explain(Control& button) {
  ShowTooltip(button.object, GetValueText("tooltip6_hdr_boostdd"), GetValueText("tooltip6_desc_boostdd", 10));
}
