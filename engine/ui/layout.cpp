#include "engine/ui/layout.h"

#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/render/screen.h"
#include "engine/ui/widget_part.h"

namespace {

constexpr glm::vec2 kSmallestScreen(1280, 720);  // in points
constexpr float kSpriteUnits = 20;               // that the sprite kit sees from bottom to top without a camera

const bool s_step = [] {
  AddFrameStep(FrameStage::Layout, 0, [] { Layout::Get().Run(); });
  return true;
}();

/// The one that shows the sprite kit.
const Camera* InterfaceCamera() {
  for (const Camera* camera : Camera::All()) {
    if (camera->IsRunning() && camera->isPlain && camera->isOrthographic) return camera;
  }
  return nullptr;
}

Widget* WidgetAbove(const Object& object) {
  return object.Parent() ? object.Parent()->GetInParents<Widget>() : nullptr;
}

}  // namespace

Layout& Layout::Get() {
  static auto* layout = new Layout;
  return *layout;
}

void Layout::AddIfTop(Widget& widget) {
  // It stays in the list below another parent: it may come back.
  if (!WidgetAbove(*widget.object) && std::ranges::find(m_tops, &widget, &Ref<Widget>::Get) == m_tops.end()) {
    m_tops.emplace_back(&widget);
  }
}

void Layout::Run() {
  std::erase_if(m_tops, [](const Ref<Widget>& top) { return !top; });
  m_layers.clear();
  for (size_t i = 0; i < m_tops.size(); ++i) {
    Widget* top = m_tops[i].Get();
    if (!top->IsRunning() || WidgetAbove(*top->object)) continue;
    const View view = ViewOf(*top);
    ArrangeTop(*top, view);
    State state;
    state.clip = {0, 0, Screen::Width(), Screen::Height()};
    Collect(*top, view, m_layers.size(), state);
  }
  Sort();
}

std::vector<Layout::Layer> Layout::LayersOf(Widget& widget, glm::vec2 pixels) {
  std::vector<Layer> onScreen = std::exchange(m_layers, {});
  Arrange(widget);
  View view = ViewOf(TopOf(widget));
  const ScreenPlace place = PlaceOf(widget, view);
  const float growth = pixels.x / (widget.m_size.x * place.right.x);
  view.scale *= growth;
  view.middle = glm::vec2(0, pixels.y) - (place.corner - view.middle) * growth;
  State state;
  state.clip = {0, 0, pixels};
  Collect(widget, view, 0, state);
  Sort();
  return std::exchange(m_layers, std::move(onScreen));
}

void Layout::Sort() {
  std::ranges::stable_sort(m_layers, {},
                           [](const Layer& layer) { return std::tuple(layer.depth, layer.order, layer.kit); });
  for (Layer& layer : m_layers) {
    if (layer.kit == Kit::Sprites) std::ranges::stable_sort(layer.entries, std::greater(), &Entry::worldDepth);
  }
}

const Widget& Layout::TopOf(const Widget& widget) {
  const Widget* top = &widget;
  while (const Widget* above = WidgetAbove(*top->object)) top = above;
  return *top;
}

void Layout::Arrange(Widget& widget) {
  Widget* top = TopOf(widget).object->Get<Widget>();
  ArrangeTop(*top, ViewOf(*top));
}

void Layout::ArrangeTop(Widget& top, const View& view) {
  FindChildren(top);
  const bool isScreen = top.GetCanvas() && !top.rules.anchor;
  const auto fills = [&](Align Anchor::*side) {
    return isScreen || (top.rules.anchor && (*top.rules.anchor).*side == Align::Fill);
  };
  const glm::vec2 margin = top.rules.anchor ? top.rules.anchor->offset : glm::vec2(0);
  const float width = WantedWidth(top);
  SetWidth(top, fills(&Anchor::x) && !top.rules.width ? view.screen.x - 2 * margin.x : width);
  const float height = WantedHeight(top);
  const float unitsPerPoint = ::UnitsPerPoint(view.kit);
  SetHeight(top, fills(&Anchor::y) && !top.rules.height ? view.screen.y - 2 * margin.y : height, unitsPerPoint);
}

Layout::View Layout::ViewOf(const Widget& top) const {
  const Canvas* canvas = top.GetCanvas();
  const glm::vec2 pixels(Screen::Width(), Screen::Height());
  View view;
  view.kit = canvas ? canvas->kit : Kit::Sprites;
  view.middle = pixels / 2.0f;
  if (view.kit == Kit::Canvas) {
    view.scale = std::min(pixels.x / kSmallestScreen.x, pixels.y / kSmallestScreen.y);
    view.screen = pixels / view.scale;
    if (const Object* parent = top.object->Parent()) view.fromWorld = glm::inverse(parent->WorldMatrix());
    return view;
  }
  const Camera* camera = InterfaceCamera();
  const float narrow = std::max(1.0f, kSmallestScreen.x / kSmallestScreen.y * pixels.y / pixels.x);
  const float units = camera ? camera->orthographicSize * 2 : kSpriteUnits * narrow;
  if (camera) view.fromWorld = glm::translate(glm::mat4(1), -camera->object->Position());
  view.scale = pixels.y / units;
  view.screen = pixels / view.scale * kPointsPerWorldUnit;
  return view;
}

ScreenPlace Layout::PlaceOf(const Widget& widget, const View& view) {
  const glm::mat4 place = view.fromWorld * widget.object->WorldMatrix();
  const float unit = ::UnitsPerPoint(view.kit);
  const glm::vec2 pivot = widget.rules.pivot;
  const glm::vec2 corner(-widget.m_size.x * pivot.x * unit, widget.m_size.y * (1 - pivot.y) * unit);
  const glm::vec2 right = glm::vec2(place[0]) * view.scale, up = glm::vec2(place[1]) * view.scale;
  return {view.middle + glm::vec2(place[3]) * view.scale + right * corner.x + up * corner.y, right * unit, up * -unit};
}

ScreenPlace Layout::PlaceOf(const Widget& widget) const { return PlaceOf(widget, ViewOf(TopOf(widget))); }

glm::vec3 Layout::WorldAt(const Widget& widget, glm::vec2 pixel) const {
  const View view = ViewOf(TopOf(widget));
  return glm::vec3(glm::inverse(view.fromWorld) * glm::vec4((pixel - view.middle) / view.scale, 0, 1));
}

Layout::Layer& Layout::LayerFor(const Canvas* canvas, Kit kit) {
  const float depth = canvas ? canvas->depth : Canvas::kDepth;
  const int order = canvas ? canvas->order : 0;
  if (kit == Kit::Sprites) {
    for (Layer& layer : m_layers) {
      if (layer.kit == kit && layer.depth == depth && layer.order == order) return layer;
    }
  }
  return m_layers.emplace_back(Layer{depth, order, kit, {}});
}

void Layout::Collect(Widget& widget, const View& view, size_t layer, State state) {
  const Object& object = *widget.object;
  if (!widget.IsRunning() || object.LocalPosition().z <= Widget::kHiddenDepth) return;
  const Canvas* canvas = object.Get<Canvas>();
  if (layer == m_layers.size() || (canvas && canvas->IsRunning())) {
    layer = static_cast<size_t>(&LayerFor(canvas, view.kit) - m_layers.data());
    if (canvas) state.canvasTakesTaps = canvas->takesTaps;
  }
  state.alpha *= widget.alpha;
  state.takesTaps &= widget.takesTaps;
  const ScreenPlace place = PlaceOf(widget, view);
  if (!widget.m_parts.empty()) {
    // Rounded, since a text may not slip behind its own button by the last digit of a sum.
    const float depth = view.kit == Kit::Sprites ? std::round(object.WorldMatrix()[3].z * 1000) : 0;
    m_layers[layer].entries.push_back(
        {&widget, place, state.clip, state.alpha, depth, state.takesTaps && state.canvasTakesTaps});
  }
  if (widget.isClipping) {
    const glm::vec2 a = place.corner, b = place.At(widget.m_size);
    const glm::vec2 low = glm::max(glm::min(a, b), glm::vec2(state.clip.x, state.clip.y));
    const glm::vec2 high = glm::min(glm::max(a, b), glm::vec2(state.clip.z, state.clip.w));
    state.clip = {low, glm::max(low, high)};
  }
  for (Widget* child : widget.m_children) Collect(*child, view, layer, state);
}

void Layout::Layer::Paint(Painter& painter) const {
  for (const Entry& entry : entries) {
    const Widget* widget = entry.widget.Get();
    if (!widget || entry.alpha < 0.002f) continue;
    painter.Begin(entry.place, widget->Size(), std::min(entry.alpha, 1.0f), entry.clip);
    for (WidgetPart* part : widget->Parts()) {
      if (part->IsRunning()) Guarded(part->ClassName(), [&] { part->Draw(painter); });
    }
  }
}

std::vector<Widget*> WidgetsAt(glm::vec2 pixel) {
  std::vector<Widget*> found;
  const auto& layers = Layout::Get().Layers();
  for (size_t i = layers.size(); i-- > 0;) {
    for (size_t j = layers[i].entries.size(); j-- > 0;) {
      const Layout::Entry& entry = layers[i].entries[j];
      Widget* widget = entry.widget.Get();
      if (!entry.takesTaps || !widget) continue;
      const glm::vec4& clip = entry.clip;
      if (pixel.x < clip.x || pixel.y < clip.y || pixel.x > clip.z || pixel.y > clip.w) continue;
      if (!widget->Contains(pixel) || !widget->IsSeen()) continue;
      const auto keepsTaps = [](const WidgetPart* part) { return part->IsRunning() && part->KeepsTaps(); };
      if (std::ranges::any_of(widget->Parts(), keepsTaps)) found.push_back(widget);
    }
  }
  return found;
}
