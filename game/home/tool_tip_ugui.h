#pragma once
#include "engine/core/object.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/i_ugui_screen.h"

/// A few words beside whatever the player asks about: a locked tier, a reward, a help button. There is one for all
/// screens. It follows its target, and goes with it, with the next tap, or after three seconds. Sprites would hide it:
/// beside them stands the bubble of `PopupMessageScreen`.
class ToolTip_UGUI final : public Component, public IScreen, public IUGUIScreen {
 public:
  /// The side of the target. NONE is above, or beside targets near the screen's edges. The corners are for wide boxes,
  /// which reach into the screen from there.
  NAMED_ENUM_IN_CLASS(Direction, NONE, UP, DOWN, RIGHT, LEFT, UPPERCORNERS, LOWERCORNERS)

  /// Null while the menu is not there.
  static ToolTip_UGUI* Instance();

  /// Either text may be empty. The offsets lead away from the target, in world units of the interface. Texts of more
  /// letters than the limit wrap at that width, in points.
  void ShowTooltip(Object* target, const std::string& header, const std::string& description,
                   Direction direction = Direction::NONE, float offsetX = 0, float offsetY = 0, int width = 650,
                   int characterWrapLimit = 50);

  /// Where the box stands, seen from the target.
  NAMED_ENUM_IN_CLASS(Side, Above, Below, Right, Left)
  /// For a target at that place; both are world units from the middle of the screen.
  static Side SideOf(Direction direction, float x, float screenEdge);

  eUGUIScreenPanels PanelName() const override { return eUGUIScreenPanels::ToolTip; }
  void ShowScreen(int /*index*/, int /*subIndex*/) override {}  // it opens by `ShowTooltip` alone
  void ShowPanel() override {}
  void HideScreen() override { HidePanel(); }
  void HidePanel() override { object->SetActive(false); }
  bool IsActive() const override { return object->IsActive(); }

  void Start() override { HidePanel(); }
  void LateUpdate() override;

 private:
  void Place();

  Child<Widget> m_box{this, "tooltip_box"};
  Child<Widget> m_pointer{this, "tooltip_ptr"};
  Child<Label> m_header{this, "tooltip_header"};
  Child<Label> m_description{this, "tooltip_desc"};
  Ref<Object> m_target;
  Side m_side = Side::Above;
  glm::vec2 m_offset{0};  // points
  float m_lifeTime = 0;
};
