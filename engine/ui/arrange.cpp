// The arithmetic of rows, columns, grids and anchors. Widths first, from the leaves up and back down, then heights in
// the same way: a text that wraps knows its height only when its width stands.
#include "engine/ui/layout.h"
#include "engine/ui/widget_part.h"

namespace {

float Across(const Insets& pad) { return pad.left + pad.right; }
float Along(const Insets& pad) { return pad.top + pad.bottom; }
bool IsInFlow(const Widget& parent, const Widget& child) {
  return parent.rules.flow != Flow::Free && !child.rules.anchor && child.object->Parent() == parent.object;
}

float Start(Align align, float free) { return align == Align::Center ? free / 2 : align == Align::End ? free : 0; }

/// Gives children along a row or column what they want, then shares out what is left, or takes away what is missing.
template <class Wanted, class CanShrink>
std::vector<float> Share(const std::vector<Widget*>& children, float room, Wanted wanted, CanShrink canShrink) {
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
      sizes[i] = std::max(0.0f, sizes[i] + free * sizes[i] / shrinking);
    }
  }
  return sizes;
}

bool Wraps(const Widget& widget) {
  return std::ranges::any_of(widget.Parts(), [](const WidgetPart* part) { return part->IsEnabled() && part->Wraps(); });
}

std::vector<Widget*> InFlow(const Widget& parent, const std::vector<Widget*>& children) {
  std::vector<Widget*> flow;
  for (Widget* child : children) {
    if (IsInFlow(parent, *child)) flow.push_back(child);
  }
  return flow;
}

size_t Columns(const Widget& grid) { return static_cast<size_t>(std::max(1, grid.rules.columns)); }

}  // namespace

void Layout::CollectChildren(Object& parent, std::vector<Widget*>& children) {
  for (size_t i = 0; i < parent.ChildCount(); ++i) {
    Object* child = parent.ChildAt(i);
    if (!child->IsSelfActive()) continue;
    if (Widget* widget = child->Get<Widget>()) {
      children.push_back(widget);
    } else {
      CollectChildren(*child, children);  // a plain object only moves what is below it
    }
  }
}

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

void Layout::SetWidth(Widget& widget, float width) {
  widget.m_size.x = width;
  const LayoutRules& rules = widget.rules;
  const float room = width - Across(rules.pad);
  std::vector<float> shares;
  if (rules.flow == Flow::Row) {
    const auto flow = InFlow(widget, widget.m_children);
    const float gaps = flow.empty() ? 0 : rules.gap * static_cast<float>(flow.size() - 1);
    shares = Share(
        flow, room - gaps, [](const Widget& child) { return child.m_wanted.x; },
        [](const Widget& child) { return !child.rules.width && (child.rules.grow > 0 || Wraps(child)); });
  }
  const auto columns = static_cast<float>(Columns(widget));
  size_t place = 0;
  for (Widget* child : widget.m_children) {
    float wanted = child->m_wanted.x;
    if (IsInFlow(widget, *child)) {
      const Align align = child->rules.self.value_or(rules.align);
      if (rules.flow == Flow::Row) wanted = shares[place++];
      const float cell = rules.flow == Flow::Grid ? (room - rules.gap * (columns - 1)) / columns : room;
      if (rules.flow != Flow::Row) {
        wanted = align == Align::Fill && !child->rules.width ? cell
                 : child->rules.width                        ? wanted
                                                             : std::min(wanted, cell);
      }
    } else if (child->rules.anchor && child->rules.anchor->x == Align::Fill) {
      wanted = width - 2 * child->rules.anchor->offset.x;
    }
    SetWidth(*child, wanted);
  }
}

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
        content = std::max(content, part->Measure(std::max(1.0f, widget.m_size.x - Across(rules.pad))).y);
      }
    }
  }
  return widget.m_wanted.y = rules.height.value_or(content + Along(rules.pad));
}

void Layout::SetHeight(Widget& widget, float height, float unitsPerPoint) {
  widget.m_size.y = height;
  const LayoutRules& rules = widget.rules;
  const glm::vec2 room = widget.m_size - glm::vec2(Across(rules.pad), Along(rules.pad));
  const auto flow = InFlow(widget, widget.m_children);
  const float gaps = flow.empty() ? 0 : rules.gap * static_cast<float>(flow.size() - 1);
  std::vector<float> heights;
  if (rules.flow == Flow::Column) {
    heights = Share(
        flow, room.y - gaps, [](const Widget& child) { return child.m_wanted.y; },
        [](const Widget& child) { return !child.rules.height && child.rules.grow > 0; });
  }

  // Along the flow: where the first child begins, and what lies between two.
  const bool isRow = rules.flow == Flow::Row;
  float used = gaps;
  for (size_t i = 0; i < flow.size(); ++i) used += isRow ? flow[i]->m_size.x : i < heights.size() ? heights[i] : 0;
  const float free = (isRow ? room.x : room.y) - used;
  float gap = rules.gap;
  if (rules.pack == Align::Fill && flow.size() > 1 && free > 0) gap += free / static_cast<float>(flow.size() - 1);
  float along = Start(rules.pack, free);

  const size_t columns = Columns(widget);
  float rowTop = 0, rowHeight = 0;
  size_t place = 0;
  for (Widget* child : widget.m_children) {
    if (!IsInFlow(widget, *child)) {
      const auto& anchor = child->rules.anchor;
      const bool fills = anchor && anchor->y == Align::Fill;
      SetHeight(*child, fills ? height - 2 * anchor->offset.y : child->m_wanted.y, unitsPerPoint);
      glm::vec2 corner(0);
      if (anchor) {
        const glm::vec2 left = widget.m_size - child->m_size;
        const bool isMiddle[] = {anchor->x == Align::Center, anchor->y == Align::Center};
        corner.x = isMiddle[0]               ? left.x / 2 + anchor->offset.x
                   : anchor->x == Align::End ? left.x - anchor->offset.x
                                             : anchor->offset.x;
        corner.y = isMiddle[1]               ? left.y / 2 - anchor->offset.y
                   : anchor->y == Align::End ? left.y - anchor->offset.y
                                             : anchor->offset.y;
      }
      PlaceChild(widget, *child, corner, unitsPerPoint, true);
      continue;
    }
    const Align align = child->rules.self.value_or(rules.align);
    glm::vec2 corner(rules.pad.left, rules.pad.top);
    if (isRow) {
      const bool fills = align == Align::Fill && !child->rules.height;
      SetHeight(*child, fills ? room.y : child->m_wanted.y, unitsPerPoint);
      corner += glm::vec2(along, Start(align == Align::Fill ? Align::Center : align, room.y - child->m_size.y));
      along += child->m_size.x + gap;
    } else if (rules.flow == Flow::Column) {
      SetHeight(*child, heights[place], unitsPerPoint);
      corner += glm::vec2(Start(align, room.x - child->m_size.x), along);
      along += child->m_size.y + gap;
    } else {
      const size_t column = place % columns;
      if (column == 0) {
        rowTop += place ? rowHeight + rules.gap : 0;
        rowHeight = 0;
        for (size_t i = place; i < std::min(place + columns, flow.size()); ++i) {
          rowHeight = std::max(rowHeight, flow[i]->m_wanted.y);
        }
      }
      const float cell = (room.x + rules.gap) / static_cast<float>(columns);
      const bool fills = align == Align::Fill && !child->rules.height;
      SetHeight(*child, fills ? rowHeight : child->m_wanted.y, unitsPerPoint);
      const Align inCell = align == Align::Fill ? Align::Center : align;
      corner += glm::vec2(cell * static_cast<float>(column) + Start(inCell, cell - rules.gap - child->m_size.x),
                          rowTop + Start(inCell, rowHeight - child->m_size.y));
    }
    PlaceChild(widget, *child, corner, unitsPerPoint, false);
    ++place;
  }
}

void Layout::PlaceChild(Widget& parent, Widget& child, glm::vec2 corner, float unitsPerPoint, bool isFree) {
  if (isFree && !child.rules.anchor) return;  // its object's place says where it is
  const auto pivot = [](const Widget& widget) {
    return glm::vec2(widget.m_size.x * widget.rules.pivot.x, widget.m_size.y * (1 - widget.rules.pivot.y));
  };
  const glm::vec2 way = corner + pivot(child) - pivot(parent);
  const glm::vec2 place = glm::vec2(way.x, -way.y) * unitsPerPoint;
  const glm::vec3 now = child.object->LocalPosition();
  const Object* parentObject = child.object->Parent();
  glm::vec2 shift(0);  // that code gave it
  if (child.m_placedIn == parentObject) {
    if (place == child.m_place) return;
    if (glm::vec2(now) != child.m_place) shift = glm::vec2(now) - child.m_place;
  } else if (isFree && glm::vec2(now) != glm::vec2(0)) {
    shift = glm::vec2(now) - place;  // placed by code before its first layout
  }
  child.m_placedIn = parentObject;
  child.m_place = place;
  const glm::vec2 target = place + shift;
  if (target != glm::vec2(now)) child.object->SetLocalPosition({target, now.z});
}
