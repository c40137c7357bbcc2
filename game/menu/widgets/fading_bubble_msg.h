#pragma once
#include "engine/core/object.h"

/// A speech bubble that comes, stays for a while and goes: "bubble_box", "bubble_ptr" and "bubble_msg".
class FadingBubbleMsg final : public Component {
 public:
  void ShowMsg(const std::string& msg);

  void Start() override;
  void Update() override;

 private:
  void ShowParts(bool isShown);

  float m_time = -1;  // since it was shown; below 0: hidden
  Child<Object> m_box{this, "bubble_box"};
  Child<Object> m_pointer{this, "bubble_ptr"};
  Child<Object> m_message{this, "bubble_msg"};
};
