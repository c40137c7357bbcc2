#include "game/menu/popup_message_screen.h"

#include "engine/core/log.h"
#include "engine/input/input.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "engine/ui/widget.h"
#include "game/menu/widgets/glowing_button.h"
#include "game/sound/sound_manager.h"
#include "game/state/game_debug.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"

static const auto s_class = RegisterComponent<PopupMessageScreen>();

namespace {

using ButtonCallback = PopupMessageScreen::ButtonCallback;

enum ButtonId { Ok, Yes, No, Buy, Fight, Connect, Share, Cross, kButtonCount };
constexpr const char* kButtonNames[kButtonCount] = {"ok_button",
                                                    "yes_button",
                                                    "no_button",
                                                    "buy_button",
                                                    "fight_button",
                                                    "facebook_connect_button",
                                                    "facebook_share_button",
                                                    "popup_close_btn"};

// A button says the text of a key, or one of these.
constexpr std::string_view kAsInLayout = "", kCallersText = "text", kCallersKey = "key";

/// Which buttons a kind of message has besides the cross, and which one the back key presses.
struct Kind {
  NotifyPopUp kind;
  std::vector<std::pair<ButtonId, std::string_view>> buttons;
  std::optional<ButtonId> back;
};
const Kind kKinds[] = {
    {NotifyPopUp::NOTIFY_INPROGRESS, {}, {}},
    {NotifyPopUp::NOTIFY_OK, {{Ok, "ok_text"}}, Ok},
    {NotifyPopUp::NOTIFY_OK_PURCHASE, {{Ok, "ok_text"}}, Ok},
    {NotifyPopUp::NOTIFY_YES_NO, {{Yes, "yes_text"}, {No, "no_text"}}, No},
    {NotifyPopUp::NOTIFY_PURCHASE_YES_NO, {{Yes, "yes_text"}, {No, "no_text"}}, No},
    {NotifyPopUp::NOTIFY_OK_CANCEL, {{Yes, "ok_text"}, {No, "cancel_text"}}, No},
    {NotifyPopUp::NOTIFY_FB_CONNECT, {{Connect, kAsInLayout}}, {}},
    {NotifyPopUp::NOTIFY_FB_SHARE, {{Share, kAsInLayout}}, {}},
    {NotifyPopUp::NOTIFY_BUY, {{Buy, kCallersText}}, Cross},
    {NotifyPopUp::NOTIFY_FIGHT, {{Fight, "fight_text"}}, Fight},
    {NotifyPopUp::NOTIFY_CUSTOM_TWO_BTN, {{Yes, kCallersKey}, {No, kCallersKey}}, Cross},
    {NotifyPopUp::NOTIFT_CUSTOM_THREE_BTN, {{Yes, kCallersKey}, {Ok, kCallersKey}, {No, kCallersKey}}, Cross},
    {NotifyPopUp::NOTIFY_RETRY_CANCEL, {}, No},
    {NotifyPopUp::NOTIFY_RETRY, {}, Ok},
};
const Kind& Find(NotifyPopUp kind) {
  const auto* found = std::ranges::find(kKinds, kind, &Kind::kind);
  return found == std::end(kKinds) ? kKinds[0] : *found;
}

/// What the layout of the box has.
struct Parts {
  Ref<PopupMessageScreen> screen;
  Ref<Object> messageSection, background, header, purchaseBackground, leftPicture, rightPicture;
  std::array<Ref<Button>, kButtonCount> buttons;
  Ref<Object> tooltipSection, tooltip, pointer;
};
Parts s_parts;
bool s_isPopUpActive = false;
bool s_isToolTipActive = false;

constexpr const char* kEndOfWait = "end of wait";

// ---- Small changes; each takes it when the layout lacks the part ----

void SetShown(Object* part, bool isShown) {
  if (part) part->SetActive(isShown);
}
void MoveTo(Object* part, float x, float y) {
  if (part) part->SetLocalPosition({x, y, part->LocalPosition().z});
}
Object* ObjectOf(ButtonId id) { return s_parts.buttons[id] ? s_parts.buttons[id]->object : nullptr; }

Label* FindLabel(const Object* part, const char* name) {
  const Object* found = part ? part->FindDescendant(name) : nullptr;
  return found ? found->Get<Label>() : nullptr;
}
void SetText(const Object* part, const char* name, const std::string& text) {
  if (Label* label = FindLabel(part, name)) label->SetText(text);
}

// ---- What a message looks like ----

struct ButtonLook {
  ButtonId id;
  std::optional<std::string> text;  // else what the layout says
  ButtonCallback callback;
};

struct Message {
  NotifyPopUp kind;
  const std::string& title;
  const std::string& text;
  std::vector<ButtonLook> buttons;
  Object* leftPicture = nullptr;
  Object* rightPicture = nullptr;
  bool hasRoomForButtons = true;
};

std::vector<ButtonLook> ButtonsOf(NotifyPopUp kind, const ButtonCallback& callback, const std::string& callersText) {
  const std::vector<std::string> callersKeys = Globals::Split(callersText, '|');
  std::vector<ButtonLook> buttons;
  for (const auto& [id, text] : Find(kind).buttons) {
    ButtonLook look{id, {}, callback};
    if (text == kCallersText) {
      look.text = callersText;
    } else if (text == kCallersKey) {
      if (buttons.size() < callersKeys.size()) look.text = BaseScreen::GetValueText(callersKeys[buttons.size()]);
    } else if (text != kAsInLayout) {
      look.text = BaseScreen::GetValueText(std::string(text));
    }
    buttons.push_back(look);
  }
  if (!buttons.empty()) buttons.push_back({Cross, {}, callback});
  return buttons;
}

void PutPicture(Object* holder, Object* picture) {
  SetShown(holder, picture != nullptr);
  if (!holder || !picture) return;
  if (Object* last = holder->ChildAt(0)) last->DestroyNow();
  picture->SetPosition(holder->Position());
  picture->SetParent(holder);
}

/// Buttons and text make room for a picture at the left.
void Arrange(NotifyPopUp kind, bool hasLeftPicture, bool hasRightPicture) {
  if (hasLeftPicture) {
    MoveTo(ObjectOf(No), 0.5f, -4.5f);
    for (ButtonId right : {Yes, Ok}) MoveTo(ObjectOf(right), 6.5f, -4.5f);
    if (s_parts.header) s_parts.header->SetLocalPosition({0, 7.75f, -0.5f});
  } else {
    const float side = kind == NotifyPopUp::NOTIFT_CUSTOM_THREE_BTN ? 7 : 4;
    MoveTo(ObjectOf(No), -side, -3.5f);
    MoveTo(ObjectOf(Yes), side, -3.5f);
    MoveTo(ObjectOf(Ok), 0, kind == NotifyPopUp::NOTIFY_OK_PURCHASE ? -6.66f : -3.5f);
  }
  if (Label* label = FindLabel(s_parts.background, "popup_msg_text")) {
    const float height = hasRightPicture ? 0 : label->object->LocalPosition().y;
    MoveTo(label->object, hasLeftPicture ? 3.7f : 0, height);
    label->SetMaxWidth(hasLeftPicture || hasRightPicture ? 12 : 16);
  }
}

/// The box is as high as its words need and stands in the middle of the screen; without buttons it is only a frame
/// around them. With pictures it keeps the size of the layout.
void Fit(bool isPlain, bool hasTitle, bool hasButtons) {
  static constexpr float kPointsPerUnit = 36, kWidth = 770, kLayoutHeight = 524, kLayoutMiddle = 1.5f;
  static constexpr float kButtonsBottom = -5.2f, kTextBottom = -1.9f, kEdge = 1.1f, kLeastText = 1.7f, kHeader = 2.06f,
                         kSides = 4;  // units
  Label* label = FindLabel(s_parts.background, "popup_msg_text");
  if (!label || !s_parts.messageSection) return;
  const float text = std::max(label->MeasuredSize().y, kLeastText);
  const float top = kTextBottom + text + kEdge + (hasTitle ? kHeader : 0);
  const float bottom = hasButtons ? kButtonsBottom : kTextBottom - kEdge;
  const float middle = isPlain ? (top + bottom) / 2 : kLayoutMiddle;
  const bool isFrame = isPlain && !hasTitle && !hasButtons;
  const float width = isFrame ? (label->MeasuredSize().x + kSides) * kPointsPerUnit : kWidth;
  s_parts.background->GetOrAdd<Widget>()->SetSize(width, isPlain ? (top - bottom) * kPointsPerUnit : kLayoutHeight);
  MoveTo(s_parts.background, 0, middle);
  MoveTo(label->object, label->object->LocalPosition().x, isPlain ? kTextBottom + text / 2 - middle : 0);
  if (isPlain) MoveTo(s_parts.header, 0, top - kHeader / 2);
  MoveTo(s_parts.messageSection, 0, -middle);
}

void SetCallback(ButtonId id, const ButtonCallback& callback) {
  if (Button* button = s_parts.buttons[id]) {
    button->clicked.Assign(callback ? callback : [](Control&) { PopupMessageScreen::ClosePopUpMessage(); });
  }
}

void Show(const Message& message) {
  if (!s_parts.screen) {
    LogWarning("There is no message box to say: {}", message.text);
    return;
  }
  const bool isPurchase = message.kind == NotifyPopUp::NOTIFY_OK_PURCHASE;
  const bool isWaiting = message.kind == NotifyPopUp::NOTIFY_INPROGRESS;
  s_parts.screen->Cancel(kEndOfWait);
  s_isToolTipActive = false;
  PopupMessageScreen::PopupActivateDeactivateEvent(true);
  if (SoundManager* sounds = BaseScreen::SoundMangerHandle) sounds->PlaySound(SoundEffect::Pop_up);

  s_parts.screen->object->SetActive(true);
  SetShown(s_parts.messageSection, true);
  SetShown(s_parts.tooltipSection, false);
  SetShown(s_parts.purchaseBackground, isPurchase);
  SetShown(s_parts.background, !isPurchase);
  PutPicture(s_parts.leftPicture, message.leftPicture);
  PutPicture(s_parts.rightPicture, message.rightPicture);
  Arrange(message.kind, message.leftPicture, message.rightPicture);

  SetShown(s_parts.header, !message.title.empty());
  SetText(s_parts.header, "popup_header_text", message.title);
  SetText(s_parts.purchaseBackground, "popup_msg_text_purchase", BaseScreen::GetValueText("purchasesuccess_msg2_text"));
  if (Label* label = FindLabel(s_parts.background, "popup_msg_text")) {
    label->SetCharacterSize(1.1f);
    label->SetText(message.text);
    if (auto* glow = label->object->Get<GlowingButton>()) glow->SetEnable(isWaiting);
  }
  if (isPurchase) {
    MoveTo(s_parts.messageSection, 0, 0);
  } else {
    Fit(!message.leftPicture && !message.rightPicture, !message.title.empty(), message.hasRoomForButtons);
  }

  for (int id = 0; id < kButtonCount; ++id) {
    SetShown(ObjectOf(static_cast<ButtonId>(id)), false);
    if (Button* button = s_parts.buttons[static_cast<size_t>(id)]) button->clicked.Clear();
  }
  for (const ButtonLook& look : message.buttons) {
    SetShown(ObjectOf(look.id), true);
    SetCallback(look.id, look.callback);
    if (look.text && s_parts.buttons[look.id]) s_parts.buttons[look.id]->SetText(*look.text);
  }
  PopupMessageScreen::currentPopUpType = message.kind;
  PopupMessageScreen::SetIsPopUpActive(true);
}

/// A form of the call that does not serve this kind.
bool Refuses(bool isWrongKind, const char* warning) {
  if (isWrongKind && QV::Debug::Debug::isDebugBuild()) LogWarning("{}", warning);
  return isWrongKind;
}
constexpr const char* kNeedsDelay = "NEED TO ADD Delay paramenter";
constexpr const char* kNeedsCallback = "NEED TO ADD CALLBACK";

Task ShowWhenAnswered(Ref<Component> teller, std::function<void()> show) {
  co_await Until([] { return !PopupMessageScreen::IsAsking(); });
  if (teller && teller->object->IsActive()) show();
}

const bool s_listens = [] {
  Globals::OnCustomPopUpActive.Add([](bool isActive) { PopupMessageScreen::OnPopupActive(isActive); });
  return true;
}();

}  // namespace

// ---- The layout ----

void PopupMessageScreen::Start() {
  BaseScreen::Start();
  Object* messages = m_CM ? m_CM->FindChild("popup_section") : nullptr;
  if (!messages) return;  // a screen that only speaks to the box
  s_parts = {};
  s_parts.screen = this;
  s_parts.messageSection = messages;
  s_parts.background = messages->FindChild("popup_bg");
  s_parts.header = messages->FindChild("popup_bg_header");
  s_parts.purchaseBackground = messages->FindChild("popup_bg_purchase");
  s_parts.leftPicture = messages->FindChild("thumnail");
  s_parts.rightPicture = messages->FindChild("thumnail1");
  for (size_t id = 0; id < kButtonCount; ++id) {
    const Object* button = messages->FindDescendant(kButtonNames[id]);
    s_parts.buttons[id] = button ? button->Get<Button>() : nullptr;
  }
  s_parts.tooltipSection = m_CM->FindChild("tooltip_section");
  if (s_parts.tooltipSection) s_parts.tooltip = s_parts.tooltipSection->FindChild("tooltip");
  if (s_parts.tooltip) s_parts.pointer = s_parts.tooltip->FindChild("tooltip_box/tooltip_ptr");
  object->SetActive(false);
}

// ---- Messages ----

void PopupMessageScreen::ShowPopUpMessage(NotifyPopUp kind, const std::string& title, const std::string& message,
                                          ButtonCallback callback) {
  ShowPopUpMessage(kind, title, message, nullptr, nullptr, std::move(callback), "");
}

void PopupMessageScreen::ShowPopUpMessage(NotifyPopUp kind, const std::string& title, const std::string& message,
                                          Object* leftPicture, ButtonCallback callback) {
  ShowPopUpMessage(kind, title, message, leftPicture, nullptr, std::move(callback), "");
}

void PopupMessageScreen::ShowPopUpMessage(NotifyPopUp kind, const std::string& title, const std::string& message,
                                          Object* leftPicture, Object* rightPicture, ButtonCallback callback,
                                          const std::string& buttonText) {
  if (Refuses(kind == NotifyPopUp::NOTIFY_INPROGRESS, kNeedsDelay)) return;
  if (kind == NotifyPopUp::NOTIFY_OK && message == GetValueText("purchasesuccess_text")) {
    kind = NotifyPopUp::NOTIFY_OK_PURCHASE;
  }
  Show({kind, title, message, ButtonsOf(kind, callback, buttonText), leftPicture, rightPicture});
}

void PopupMessageScreen::ShowPopUpMessage(NotifyPopUp kind, const std::string& title, const std::string& message,
                                          float delay) {
  if (Refuses(kind != NotifyPopUp::NOTIFY_INPROGRESS, kNeedsCallback)) return;
  Show({.kind = kind, .title = title, .text = message, .hasRoomForButtons = false});
  if (delay > 0 && s_parts.screen) s_parts.screen->In(delay, kEndOfWait, &ClosePopUpMessage);
}

void PopupMessageScreen::ShowPopUpMessage(NotifyPopUp kind, const std::string& title, const std::string& message,
                                          bool hasOk, ButtonCallback callback) {
  if (Refuses(kind != NotifyPopUp::NOTIFY_INPROGRESS, kNeedsCallback)) return;
  Show({.kind = kind, .title = title, .text = message, .hasRoomForButtons = hasOk});
  if (!s_parts.screen) return;
  constexpr double kPatience = 5;
  s_parts.screen->In(kPatience, kEndOfWait, [hasOk, callback = std::move(callback)] {
    if (!hasOk) return ClosePopUpMessage();
    SetShown(ObjectOf(Ok), true);
    SetCallback(Ok, callback);
    if (s_parts.buttons[Ok]) s_parts.buttons[Ok]->SetText(GetValueText("ok_text"));
  });
}

void PopupMessageScreen::ShowRetryPopUpMessage(NotifyPopUp kind, const std::string& title, const std::string& message,
                                               const std::string& retryText, const std::string& cancelText,
                                               ButtonCallback retryCallback, ButtonCallback cancelCallback) {
  if (Refuses(kind != NotifyPopUp::NOTIFY_RETRY_CANCEL, kNeedsCallback)) return;
  Show({kind,
        title,
        message,
        {{Yes, retryText, std::move(retryCallback)}, {No, cancelText, std::move(cancelCallback)}}});
}

void PopupMessageScreen::ShowRetryPopUpMessage(NotifyPopUp kind, const std::string& title, const std::string& message,
                                               const std::string& retryText, ButtonCallback retryCallback) {
  if (Refuses(kind != NotifyPopUp::NOTIFY_RETRY, kNeedsCallback)) return;
  Show({kind, title, message, {{Ok, retryText, std::move(retryCallback)}}});
}

bool PopupMessageScreen::IsAsking() { return s_isPopUpActive && currentPopUpType != NotifyPopUp::NOTIFY_INPROGRESS; }

void PopupMessageScreen::WhenAnswered(Component& teller, std::function<void()> show) {
  if (!IsAsking()) return show();
  ShowWhenAnswered(&teller, std::move(show));
}

void PopupMessageScreen::ClosePopUpMessage() {
  PopupActivateDeactivateEvent(false);
  if (s_parts.screen) {
    s_parts.screen->Cancel(kEndOfWait);
    s_parts.screen->object->SetActive(false);
  }
  SetIsPopUpActive(false);
  for (Button* button : s_parts.buttons) {
    if (button) button->clicked.Clear();
  }
}

void PopupMessageScreen::ClosePopUpOnBackKeyPress() {
  const std::optional<ButtonId> id = Find(currentPopUpType).back;
  if (!id || !s_parts.buttons[*id]) return;
  PopupActivateDeactivateEvent(false);
  s_parts.buttons[*id]->Tap();
}

bool PopupMessageScreen::m_bIsPopUpActive() { return s_isPopUpActive; }

void PopupMessageScreen::SetIsPopUpActive(bool isActive) {
  s_isPopUpActive = isActive;
  OnPopupActive(isActive);
}

// ---- The bubble ----

void PopupMessageScreen::ShowTooltip(Object* target, const std::string& header, const std::string& description) {
  // A message is waiting for its answer, and both share the box.
  if (!target || !s_parts.screen || !s_parts.tooltip || s_isPopUpActive) return;
  s_isToolTipActive = true;
  s_parts.screen->object->SetActive(true);
  SetShown(s_parts.messageSection, false);
  SetShown(s_parts.tooltipSection, true);
  SetShown(s_parts.tooltip, true);
  SetText(s_parts.tooltip, "tooltip_header", header);
  SetText(s_parts.tooltip, "tooltip_desc", description);

  constexpr float kHalfWidth = 7.453125f, kSideways = 7.35f, kUp = 2.415f;
  Widget& screen = *s_parts.screen->object->GetOrAdd<Widget>();
  screen.LayoutNow();
  const float halfScreen = screen.Size().x * screen.UnitsPerPoint() / 2;
  glm::vec3 place = target->Position();
  glm::vec3 tip(0, -1.89f, -0.25f);
  float turn = 180;
  if (std::abs(place.x) + kHalfWidth <= halfScreen) {
    place.y += kUp;
  } else {
    const float side = place.x < 0 ? 1 : -1;
    place.x += side * kSideways;
    tip = {side * -6.9f, 0, -0.25f};
    turn = side * 90;
  }
  place.z = s_parts.tooltip->Position().z;
  s_parts.tooltip->SetPosition(place);
  if (!s_parts.pointer) return;
  s_parts.pointer->SetLocalPosition(tip);
  s_parts.pointer->SetLocalAngles({0, 0, turn});
}

void PopupMessageScreen::HideToolTip() {
  s_isToolTipActive = false;
  if (s_parts.screen) s_parts.screen->object->SetActive(false);
}

void PopupMessageScreen::LateUpdate() {
  if (s_isToolTipActive && Input::IsAnythingHeld()) HideToolTip();
}
