#pragma once
#include <glm/vec2.hpp>

#include "engine/core/enum_names.h"
#include "engine/core/members.h"

/// Start is left or top, End right or bottom. Fill takes all the room there is; things with a size of their own stay in
/// the middle of a row and at the left of a column. Along a row or column it spreads the children.
NAMED_ENUM(Align, Start, Center, End, Fill)
/// How a widget lays out its children: Free ones stay where their anchor or their object's place puts them.
NAMED_ENUM(Flow, Free, Row, Column, Grid)

/// A screen that is at most one and a half times as wide as high is a tablet's.
NAMED_ENUM(ScreenShape, Any, Phone, Tablet)

/// Ties a widget to its parent's rectangle: "left top 24 14", "center bottom", "fill top 0 8". The offset goes inward
/// from an edge, to the right and up from the middle; on a filled side it is kept free at both ends.
struct Anchor {
  Align x = Align::Center, y = Align::Center;
  glm::vec2 offset{0};
};
template <>
struct MemberTypeOf<Anchor> : MemberType {
  MemberTypeOf() : MemberType(Kind::Text) {}
  std::string Text(const void* value) const override;
  bool SetText(void* value, std::string_view text) const override;
};

/// Room kept free inside an edge: "12", "sides ends" or "left top right bottom".
struct Insets {
  float left = 0, top = 0, right = 0, bottom = 0;
};
template <>
struct MemberTypeOf<Insets> : MemberType {
  MemberTypeOf() : MemberType(Kind::Numbers) {}
  std::span<float> Numbers(void* value) const override { return {&static_cast<Insets*>(value)->left, 4}; }
  std::string Text(const void* value) const override;
  bool SetText(void* value, std::string_view text) const override;
};

/// How a widget lies in its parent, and its children in it. Layout files set these by the names in brackets; code that
/// changes them sees the result in the same frame. All lengths in points, see Widget.
struct LayoutRules {
  std::optional<float> width;           // [w] else as wide as its content
  std::optional<float> height;          // [h]
  float grow = 0;                       // [grow] share of the free room in its parent's row or column
  std::optional<Anchor> anchor;         // [at] lies over its parent, outside of the row or column
  std::optional<Align> self;            // [self] across its parent's flow, if it differs from its parent's `align`
  ScreenShape only = ScreenShape::Any;  // [only] on other screens it is left out like a hidden one
  glm::vec2 pivot{0.5f};  // [pivot] which point of the rectangle the object's place is; (0, 0) is the lower left

  Flow flow = Flow::Free;     // [flow]
  float gap = 0;              // [gap] between children
  Insets pad;                 // [pad] around children and text
  Align align = Align::Fill;  // [align] across the direction of the flow
  Align pack = Align::Start;  // [pack] along it
  int columns = 1;            // [columns] of a grid

  void Describe(Members& m);
};
