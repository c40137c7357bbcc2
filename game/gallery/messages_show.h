#pragma once
#include "game/menu/popup_message_screen.h"

/// Shows each kind of message box at a tap, tooltips, and all languages. The scene is `./run --scene messages`.
class MessagesShow final : public PopupMessageScreen {
 public:
  void Start() override;
  void Update() override;

 private:
  void ShowKind(Control& button);
  void ShowPictures(Control& button);
  void Explain(Control& button);
  ButtonCallback Answer();
};
