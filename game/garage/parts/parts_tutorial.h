#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"

/// What the parts store looks like while a new player builds his first robot: in each step it shows only what he needs,
/// tells him what to do and points there. Without the tutorial everything is there. Stands on the screen's own object.
class PartsTutorial final : public Component {
 public:
  /// For the state of the tutorial that is reached.
  void Show();
  /// He has chosen a part: the prices are next.
  void PointToPrice();

  Child<Button> m_btnTutorial{this, "m_btnTutorial"};  ///< over the whole screen: a tap goes on

 private:
  struct Step;
  void ShowBlocks(const Step& step);

  Child<Label> m_txtTut{this, "m_txtTut"};
  Child<Object> m_transNarrator{this, "m_transNarrator"};
  Child<Label> m_txtNarratorTut{this, "m_txtNarratorTut"};
  /// Shades the parts and keeps the taps from them.
  Child<Object> m_transPartsTut{this, "m_transPartsTut"};
  Child<Object> m_btnHeadCta{this, "m_btnHeadCta"};
  Child<Object> m_btnTorsoCta{this, "m_btnTorsoCta"};
  Child<Object> m_transSelectPartArrow{this, "m_transSelectPartArrow"};
  Child<Object> m_transBuyArrow{this, "m_transBuyArrow"};
  Child<Object> m_transBackArrow{this, "m_transBackArrow"};

  Child<Object> m_transNavSections{this, "m_transNavSections"};
  Child<Object> m_navButtons{this, "navButtons"};
  Child<Object> m_transPartTypeSection{this, "m_transPartTypeSection"};
  Child<Object> m_transInventorySection{this, "m_transInventorySection"};
  Child<Control> m_btnOwned{this, "m_btnOwned"};
  Child<Object> m_transPartsSection{this, "m_transPartsSection"};
  Child<Object> m_transLeagueSection{this, "m_transLeagueSection"};
};
