// The arithmetic of rows, columns, grids and anchors. Widths first, from the leaves up and back down, then heights in
// the same way: a text that wraps knows its height only when its width stands.
#include "engine/render/screen.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "engine/ui/widget_part.h"

namespace {

float Across(const Insets& pad) { return pad.left + pad.right; }
float Along(const Insets& pad) { return pad.top + pad.bottom; }
// A widget found beneath a plain object is out of flow even in a row or column, so that object's
// own position stays in effect.
bool IsInFlow(const Widget& parent, const Widget& child) {
  return parent.rules.flow != Flow::Free && !child.rules.anchor && child.object->Parent() == parent.object;
}

float Start(Align align, float free) { return align == Align::Center ? free / 2 : align == Align::End ? free : 0; }

/// Gives children along a row or column what they want, then shares out what is left, or takes away what is missing.
template <class Wanted, class CanShrink>
std::vector<float> Share(const std::vector<Widget*>& children, float room, Wanted wanted, CanShrink canShrink) {
  // With room 100, wanted sizes 30 and 50 and grow 1 and 3, the free 20 is split 5 to 15, giving
  // 35 and 65. With room 60 and both shrinkable, the missing 20 is taken in proportion to size,
  // giving 22.5 and 37.5. Callers take the gaps out of the room beforehand.
  std::vector<float> sizes;
  float growing = 0, shrinking = 0, free = room;
  for (const Widget* child : children) {
    sizes.push_back(wanted(*child));
    free -= sizes.back();
    growing += child->rules.grow;
    if (canShrink(*child)) shrinking += sizes.back();
  }
  for (size_t i = 0; i < children.size(); ++i) {
    if (free > 0 && growing > 0) sizes[i] += free * children[i]->rules.grow / growing;
    if (free < 0 && shrinking > 0 && canShrink(*children[i])) {
      // When more is missing than the shrinkable children have, they end at 0 instead of a
      // negative size, and the rest still sticks out.
      sizes[i] = std::max(0.0f, sizes[i] + free * sizes[i] / shrinking);
    }
  }
  return sizes;
}

bool Wraps(const Widget& widget) {
  return std::ranges::any_of(widget.Parts(), [](const WidgetPart* part) { return part->IsEnabled() && part->Wraps(); });
}

bool IsLeftOut(ScreenShape only) {
  if (only == ScreenShape::Any) return false;
  // A screen counts as a tablet up to a ratio of 3 to 2: 1024 by 768 passes with 2048 against
  // 2304, 1920 by 1080 fails with 3840 against 3240.
  const bool isTablet = Screen::Width() * 2 <= Screen::Height() * 3;
  return (only == ScreenShape::Tablet) != isTablet;
}

size_t Columns(const Widget& grid) { return static_cast<size_t>(std::max(1, grid.rules.columns)); }
// The empty case must be caught first: the size is unsigned, so taking 1 from 0 would wrap to a
// huge number.
float Gaps(const Widget& parent, const std::vector<Widget*>& flow) {
  return flow.empty() ? 0 : parent.rules.gap * static_cast<float>(flow.size() - 1);
}
glm::vec2 Room(const Widget& widget) {
  return widget.Size() - glm::vec2(Across(widget.rules.pad), Along(widget.rules.pad));
}
float CellWidth(const Widget& grid) {
  // Needs the grid's own width to be set. A room of 320 with 3 columns and a gap of 10 leaves (320
  // - 20) / 3 = 100 for a cell.
  const auto columns = static_cast<float>(Columns(grid));
  return (Room(grid).x - grid.rules.gap * (columns - 1)) / columns;
}

/// Nothing but words. Where they are too long in some language, they are drawn smaller; a panel around them is not.
bool IsText(const Widget& widget) {
  return !widget.rules.width && widget.Parts().size() == 1 && dynamic_cast<const Label*>(widget.Parts().front());
}
/// In the middle of a button or panel.
float RoomForText(float width) { return width - 2 * std::min(8.0f, width / 10); }

/// Where the first of some children begins, and how much lies between two.
std::pair<float, float> Pack(const Widget& parent, size_t count, float free) {
  // Fill spreads the free room between the children: 30 free among 4 of them adds 10 to the gap. A
  // single child then begins at 0.
  const LayoutRules& rules = parent.rules;
  if (rules.pack != Align::Fill) return {Start(rules.pack, free), rules.gap};
  return {0, rules.gap + (count > 1 && free > 0 ? free / static_cast<float>(count - 1) : 0)};
}

/// From an edge the offset goes inward, from the middle in the direction given.
float AtSide(Align side, float free, float offset, float fromMiddle) {
  if (side == Align::Center) return free / 2 + offset * fromMiddle;
  return side == Align::End ? free - offset : offset;
}

}  // namespace

// The descent stops at a widget, so the list holds the nearest widgets below, and FindChildren
// collects theirs in turn. Leaving out an inactive object or a widget for another screen shape
// leaves out all below it.
void Layout::CollectChildren(Object& parent, std::vector<Widget*>& children) {
  for (size_t i = 0; i < parent.ChildCount(); ++i) {
    Object* child = parent.ChildAt(i);
    if (!child->IsSelfActive()) continue;
    if (Widget* widget = child->Get<Widget>()) {
      if (IsLeftOut(widget->rules.only)) continue;
      children.push_back(widget);
    } else {
      CollectChildren(*child, children);  // a plain object only moves what is below it
    }
  }
}

std::vector<Widget*> Layout::InFlow(const Widget& parent) {
  std::vector<Widget*> flow;
  for (Widget* child : parent.m_children) {
    if (IsInFlow(parent, *child)) flow.push_back(child);
  }
  return flow;
}

// The width and height passes walk m_children instead of the objects, so this has to run before
// them, and again when the objects have changed.
void Layout::FindChildren(Widget& widget) {
  widget.m_children.clear();
  CollectChildren(*widget.object, widget.m_children);
  for (Widget* child : widget.m_children) FindChildren(*child);
}

float Layout::WantedWidth(Widget& widget) {
  const LayoutRules& rules = widget.rules;
  float content = 0, flow = 0, widest = 0;
  size_t count = 0;
  for (Widget* child : widget.m_children) {
    // Children out of flow are measured too, though they add nothing to the content, because
    // SetWidth reads their m_wanted later.
    const float wanted = WantedWidth(*child);
    if (!IsInFlow(widget, *child)) continue;
    flow += wanted;
    widest = std::max(widest, wanted);
    ++count;
  }
  if (rules.flow == Flow::Row && count) content = flow + rules.gap * static_cast<float>(count - 1);
  if (rules.flow == Flow::Column) content = widest;
  if (rules.flow == Flow::Grid && count) {
    const auto columns = static_cast<float>(Columns(widget));
    content = widest * columns + rules.gap * (columns - 1);
  }
  if (!rules.width) {
    for (WidgetPart* part : widget.m_parts) {
      if (part->IsEnabled()) content = std::max(content, part->Measure(0).x);
    }
  }
  return widget.m_wanted.x = rules.width.value_or(content + Across(rules.pad));
}

// Runs from the top down once the wanted widths are known. The widget's own size is stored first,
// since CellWidth reads it back.
void Layout::SetWidth(Widget& widget, float width) {
  widget.m_size.x = width;
  const LayoutRules& rules = widget.rules;
  const auto flow = InFlow(widget);
  float room = width - Across(rules.pad);
  std::vector<float> shares;
  if (rules.flow == Flow::Row) {
    // If some child without a fixed width grows or wraps, only such children give way in a row
    // that is too narrow, and the others keep their size. Without one, plain texts give way.
    const auto isElastic = [](const Widget* child) {
      return !child->rules.width && (child->rules.grow > 0 || Wraps(*child));
    };
    const bool isAnyElastic = std::ranges::any_of(flow, isElastic);
    shares = Share(
        flow, room - Gaps(widget, flow), [](const Widget& child) { return child.m_wanted.x; },
        [&](const Widget& child) { return isAnyElastic ? isElastic(&child) : IsText(child); });
  }
  // In a grid one cell takes the place of the whole room, for filling as well as for the upper
  // limit below.
  if (rules.flow == Flow::Grid) room = CellWidth(widget);
  for (size_t i = 0; i < flow.size(); ++i) {
    const Widget& child = *flow[i];
    const bool fills = child.rules.self.value_or(rules.align) == Align::Fill;
    if (!shares.empty()) {
      SetWidth(*flow[i], shares[i]);
    } else if (child.rules.width) {
      SetWidth(*flow[i], *child.rules.width);
    } else {
      SetWidth(*flow[i], fills ? room : std::min(child.m_wanted.x, room));
    }
  }
  for (Widget* child : widget.m_children) {
    if (IsInFlow(widget, *child)) continue;
    const auto& anchor = child->rules.anchor;
    // A centred text on a widget with parts of its own keeps a margin: at width 60 it is 6 a side,
    // which leaves 48, and from 80 up it stays at 8.
    const bool isWrittenOnIt = anchor && anchor->x == Align::Center && IsText(*child) && !widget.m_parts.empty();
    SetWidth(*child, anchor && anchor->x == Align::Fill ? width - 2 * anchor->offset.x
                     : isWrittenOnIt                    ? std::min(child->m_wanted.x, RoomForText(width))
                                                        : child->m_wanted.x);
  }
}

// Needs the widths from SetWidth, because parts are measured at the width they have been given.
float Layout::WantedHeight(Widget& widget) {
  const LayoutRules& rules = widget.rules;
  float content = 0, flow = 0, highest = 0, row = 0;
  size_t count = 0, rows = 0;
  for (Widget* child : widget.m_children) {
    const float wanted = WantedHeight(*child);
    if (!IsInFlow(widget, *child)) continue;
    flow += wanted;
    highest = std::max(highest, wanted);
    if (rules.flow == Flow::Grid) {
      // A new row begins here and the finished one is added, so the last row is still open after
      // the loop and is added there. Heights 10, 20 and 30 in 2 columns give 20 + 30 plus one gap.
      if (count % Columns(widget) == 0) {
        content += row;
        row = 0;
        ++rows;
      }
      row = std::max(row, wanted);
    }
    ++count;
  }
  if (rules.flow == Flow::Row) content = highest;
  if (rules.flow == Flow::Column && count) content = flow + rules.gap * static_cast<float>(count - 1);
  if (rules.flow == Flow::Grid && count) content += row + rules.gap * static_cast<float>(rows - 1);
  if (!rules.height) {
    for (WidgetPart* part : widget.m_parts) {
      if (part->IsEnabled()) {
        // The width stays at 1 or more even if the padding uses it up, so this differs from the
        // Measure(0) of the width pass.
        content = std::max(content, part->Measure(std::max(1.0f, widget.m_size.x - Across(rules.pad))).y);
      }
    }
  }
  return widget.m_wanted.y = rules.height.value_or(content + Along(rules.pad));
}

// A child gets its height before its place, since the free room and the pivot depend on its size.
// Children out of flow are done here, the others by the method for the flow.
void Layout::SetHeight(Widget& widget, float height, float unitsPerPoint) {
  widget.m_size.y = height;
  for (Widget* child : widget.m_children) {
    if (IsInFlow(widget, *child)) continue;
    const auto& anchor = child->rules.anchor;
    const bool fills = anchor && anchor->y == Align::Fill;
    SetHeight(*child, fills ? height - 2 * anchor->offset.y : child->m_wanted.y, unitsPerPoint);
    const glm::vec2 free = widget.m_size - child->m_size;
    // Corners count downward from the upper left, but an offset from the middle counts upward:
    // with 100 free and an offset of 10 the corner lies at 40.
    const glm::vec2 corner = anchor ? glm::vec2(AtSide(anchor->x, free.x, anchor->offset.x, 1),
                                                AtSide(anchor->y, free.y, anchor->offset.y, -1))
                                    : glm::vec2(0);
    PlaceChild(widget, *child, corner, unitsPerPoint, true);
  }
  switch (widget.rules.flow) {
    case Flow::Row:
      return PlaceRow(widget, unitsPerPoint);
    case Flow::Column:
      return PlaceColumn(widget, unitsPerPoint);
    case Flow::Grid:
      return PlaceGrid(widget, unitsPerPoint);
    case Flow::Free:
      break;
  }
}

void Layout::PlaceInCell(Widget& parent, Widget& child, const Cell& cell, float unitsPerPoint) {
  const Align align = child.rules.self.value_or(parent.rules.align);
  SetHeight(child, align == Align::Fill && !child.rules.height ? cell.size.y : child.m_wanted.y, unitsPerPoint);
  // A child that should fill but has a fixed size is centred in its cell.
  const Align inside = align == Align::Fill ? Align::Center : align;
  const glm::vec2 free = cell.size - child.m_size;
  PlaceChild(parent, child, cell.corner + glm::vec2(Start(inside, free.x), Start(inside, free.y)), unitsPerPoint,
             false);
}

void Layout::PlaceRow(Widget& row, float unitsPerPoint) {
  const auto flow = InFlow(row);
  const glm::vec2 room = Room(row);
  float free = room.x - Gaps(row, flow);
  for (const Widget* child : flow) free -= child->m_size.x;
  const auto [start, gap] = Pack(row, flow.size(), free);
  Cell cell{{row.rules.pad.left + start, row.rules.pad.top}, {0, room.y}};
  for (Widget* child : flow) {
    cell.size.x = child->m_size.x;
    PlaceInCell(row, *child, cell, unitsPerPoint);
    cell.corner.x += cell.size.x + gap;
  }
}

void Layout::PlaceColumn(Widget& column, float unitsPerPoint) {
  const auto flow = InFlow(column);
  const glm::vec2 room = Room(column);
  const std::vector<float> heights = Share(
      flow, room.y - Gaps(column, flow), [](const Widget& child) { return child.m_wanted.y; },
      [](const Widget& child) { return !child.rules.height && child.rules.grow > 0; });
  // Starts from the room without gaps and takes off the heights one by one; the result is negative
  // when the children don't fit.
  const float free = std::accumulate(heights.begin(), heights.end(), room.y - Gaps(column, flow), std::minus());
  const auto [start, gap] = Pack(column, flow.size(), free);
  float y = column.rules.pad.top + start;
  for (size_t i = 0; i < flow.size(); ++i) {
    Widget& child = *flow[i];
    SetHeight(child, heights[i], unitsPerPoint);
    const float x = Start(child.rules.self.value_or(column.rules.align), room.x - child.m_size.x);
    PlaceChild(column, child, {column.rules.pad.left + x, y}, unitsPerPoint, false);
    y += heights[i] + gap;
  }
}

void Layout::PlaceGrid(Widget& grid, float unitsPerPoint) {
  const auto flow = InFlow(grid);
  const Insets& pad = grid.rules.pad;
  Cell cell{{pad.left, pad.top}, {CellWidth(grid), 0}};
  for (size_t first = 0; first < flow.size(); first += Columns(grid)) {
    // The last row may be short: 7 children in 3 columns make rows of 3, 3 and 1.
    const std::span row = std::span(flow).subspan(first, std::min(Columns(grid), flow.size() - first));
    cell.corner.x = pad.left;
    cell.size.y = 0;
    for (const Widget* child : row) cell.size.y = std::max(cell.size.y, child->m_wanted.y);
    for (Widget* child : row) {
      PlaceInCell(grid, *child, cell, unitsPerPoint);
      cell.corner.x += cell.size.x + grid.rules.gap;
    }
    cell.corner.y += cell.size.y + grid.rules.gap;
  }
}

void Layout::PlaceChild(Widget& parent, Widget& child, glm::vec2 corner, float unitsPerPoint, bool isFree) {
  if (isFree && !child.rules.anchor) return;  // its object's place says where it is
  const auto pivot = [](const Widget& widget) {
    return glm::vec2(widget.m_size.x * widget.rules.pivot.x, widget.m_size.y * (1 - widget.rules.pivot.y));
  };
  // Positions run from pivot to pivot with y upward, corners from the upper left with y downward.
  // A 40 by 20 child at corner (0, 0) of a 200 by 100 parent, both with pivots in the middle, gets
  // the way (-80, -40) and so the place (-80, 40), before units are applied.
  const glm::vec2 way = corner + pivot(child) - pivot(parent);
  const glm::vec2 place = glm::vec2(way.x, -way.y) * unitsPerPoint;
  const glm::vec3 now = child.object->LocalPosition();
  const Object* parentObject = child.object->Parent();
  glm::vec2 shift(0);  // that code gave it
  // A position that differs from the last one given here was changed by other code, and the
  // difference is carried over: placed at 10, moved to 15 and newly placed at 30, the child goes
  // to 35. A scroll list relies on this, as it moves its holder by differences.
  if (child.m_placedIn == parentObject) {
    if (place == child.m_place) return;
    if (glm::vec2(now) != child.m_place) shift = glm::vec2(now) - child.m_place;
  } else if (isFree && glm::vec2(now) != glm::vec2(0)) {
    // The target then equals the present position, and the distance to the layout's place is kept
    // by later layouts.
    shift = glm::vec2(now) - place;  // placed by code before its first layout
  }
  child.m_placedIn = parentObject;
  child.m_place = place;
  const glm::vec2 target = place + shift;
  if (target != glm::vec2(now)) child.object->SetLocalPosition({target, now.z});
}
