#pragma once
#include <functional>

#include "engine/core/event.h"
#include "game/menu/base_screen.h"

class Control;

/// Which buttons a message box has.
NAMED_ENUM(NotifyPopUp, NOTIFY_INPROGRESS, NOTIFY_OK, NOTIFY_YES_NO, NOTIFY_FB_CONNECT, NOTIFY_FB_SHARE,
           NOTIFY_PURCHASE_YES_NO, NOTIFY_BUY, NOTIFY_FIGHT, NOTIFY_OK_CANCEL, NOTIFY_CUSTOM_TWO_BTN,
           NOTIFT_CUSTOM_THREE_BTN, NOTIFY_RETRY_CANCEL, NOTIFY_RETRY, NOTIFY_OK_PURCHASE)

/// The message box: the one of a scene is the object with this component from the layout "popup_message_screen". Most
/// screens of the sprite kit derive from this class, to speak to the box. There is no queue: a new message takes the
/// place of the one that is shown, unless it comes by `WhenAnswered`. Without a box nothing happens.
class PopupMessageScreen : public BaseScreen {
 public:
  /// Gets the button that was pressed; its object is named "ok_button", "yes_button", "no_button", "buy_button",
  /// "fight_button", "facebook_connect_button", "facebook_share_button" or "popup_close_btn" (the cross). It closes the
  /// box, or shows the next message. Without a callback, each button closes the box.
  using ButtonCallback = std::function<void(Control&)>;

  // ---- A message. Texts are shown as they are; with an empty title there is no header ----
  static void ShowPopUpMessage(NotifyPopUp kind, const std::string& title, const std::string& message,
                               ButtonCallback callback);
  /// Pictures are objects that the box takes over and destroys with the next one.
  static void ShowPopUpMessage(NotifyPopUp kind, const std::string& title, const std::string& message,
                               Object* leftPicture, ButtonCallback callback);
  /// `buttonText` is the price for NOTIFY_BUY, and for custom buttons the keys of their texts: "take_text|leave_text".
  static void ShowPopUpMessage(NotifyPopUp kind, const std::string& title, const std::string& message,
                               Object* leftPicture, Object* rightPicture, ButtonCallback callback,
                               const std::string& buttonText);

  // ---- Something is under way: NOTIFY_INPROGRESS, without buttons ----
  /// It closes by itself after so many seconds; 0: when the caller closes it.
  static void ShowPopUpMessage(NotifyPopUp kind, const std::string& title, const std::string& message, float delay);
  /// After 5 seconds there is an OK button for a player who does not want to wait.
  static void ShowPopUpMessage(NotifyPopUp kind, const std::string& title, const std::string& message, bool hasOk,
                               ButtonCallback callback);

  // ---- Something failed: NOTIFY_RETRY_CANCEL and NOTIFY_RETRY ----
  static void ShowRetryPopUpMessage(NotifyPopUp kind, const std::string& title, const std::string& message,
                                    const std::string& retryText, const std::string& cancelText,
                                    ButtonCallback retryCallback, ButtonCallback cancelCallback);
  static void ShowRetryPopUpMessage(NotifyPopUp kind, const std::string& title, const std::string& message,
                                    const std::string& retryText, ButtonCallback retryCallback);

  // ---- A message that comes uninvited, as when the connection breaks ----
  /// A message is open that waits for the player's answer, which may be his only way on.
  static bool IsAsking();
  /// Runs `show` at once, or when the player has answered. Not any more if the teller's object is hidden meanwhile.
  static void WhenAnswered(Component& teller, std::function<void()> show);

  static void ClosePopUpMessage();
  /// As if the player had pressed the button that declines. A box without buttons stays.
  static void ClosePopUpOnBackKeyPress();

  // ---- A bubble above or beside an object of the sprite kit, until the next touch ----
  static void ShowTooltip(Object* target, const std::string& header, const std::string& description);
  static void HideToolTip();

  // ---- For the screens behind it ----
  static bool m_bIsPopUpActive();
  static void SetIsPopUpActive(bool isActive);
  /// Each write of the flag, and of `Globals::bIsCustomPopUpActive`.
  static inline Event<bool> OnPopupActive;
  /// A message is shown, or goes.
  static inline Event<bool> PopupActivateDeactivateEvent;
  static inline NotifyPopUp currentPopUpType = NotifyPopUp::NOTIFY_INPROGRESS;

  void Start() override;
  void LateUpdate() override;
};
