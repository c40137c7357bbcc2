#pragma once
#include "engine/core/object.h"
#include "engine/ui/label.h"

/// A strip that tells when a live event or a league ends or begins, in the colour of its state. It stands on its card
/// and over its rewards. Both modes have a class of their own that derives from it and knows their clocks.
class ModeTimer : public Component {
 protected:
  struct Look {
    const char* skin;    ///< in content/ui/live_events.xml
    const char* header;  ///< its text
    std::string time;
  };
  void Show(const Look& look);

 private:
  const char* m_skin = nullptr;  // worn at the moment
  Child<Label> header_text{this, "header_text"};
  Child<Label> timer_text{this, "timer_text"};
};
