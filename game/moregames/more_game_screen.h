#pragma once
#include "engine/core/object.h"

class Button;
class Control;
class Label;
class ScrollList;
class SnapController;

namespace QVMoreGames {

struct StructGameInfo;

/// Shows the maker's other games as a strip, one of them in the middle. That one gives arrows, dots and close button
/// their colours. `QVMoreGameManger` makes it from one of two layouts and destroys it when it is closed.
class MoreGameScreen final : public Component {
 public:
  /// Once. Begins with that game, or with the first one if it isn't there.
  void ShowMoreGames(int index);

  void Created() override;
  void Update() override;

 private:
  void AddPage(const StructGameInfo& game);
  void ScrollToNext(bool bLeftMove);
  void OnCenterIndex(int index);
  void OnCloseBtnClick();

  Child<Button> m_btnClose{this, "close"};
  Child<Button> m_btnLeft{this, "left"};
  Child<Button> m_btnRight{this, "right"};
  Child<Object> m_objMoreGamePageTemplate{this, "page"};
  Child<Object> m_ToggleObj{this, "dot"};
  Child<ScrollList> m_ScrollView{this, "strip"};
  Child<SnapController> m_snapCont{this, "strip"};
  Child<Object> m_dotTrasform{this, "dots"};
  Child<Label> m_AdImage{this, "advertisement"};
};

}  // namespace QVMoreGames
