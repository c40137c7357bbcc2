#pragma once
#include <functional>
#include <string>

#include "engine/core/object.h"
#include "engine/ui/controls/scroll_list.h"

/// The popup that each installation shows once, before the menu: three documents to read, and a button to accept them.
/// The documents stand in the table legal_text/LegalPolicySO. In their texts "!n" breaks a line, and "/url/" parts a
/// piece from the next; pieces that are addresses become links.
class LegalInfoPopup final : public Component {
 public:
  /// In the order of their buttons. Analytics know them by these names.
  NAMED_ENUM_IN_CLASS(Section, Eula, PrivacyPolicy, TermsAndConditions)

  void ShowLegalPopup(std::function<void()> onAccepted);
  bool IsShown() const { return object->IsActive(); }
  /// Back from a document. The popup itself stays until it is accepted, and says so.
  void HandleBackKey();

  void Created() override;

 private:
  void ShowMainSection();
  void ShowSubSection(Section section);
  void AcceptButtonPress(Control&);
  void DelayedDestroy();

  Child<Object> m_transMain_section{this, "main_section"};
  Child<Object> m_transSub_section{this, "sub_section"};
  Child<Object> accept_button{this, "accept_button"};
  Child<Object> back_key_text{this, "back_key_text"};
  Child<ScrollList> text_scroll{this, "text_scroll"};
  Child<Object> scroll_text1{this, "scroll_text1"};  // what texts are copied from
  Child<Object> urlbtn{this, "Url_Btn"};             // and links
  std::function<void()> m_onAccepted;
};
