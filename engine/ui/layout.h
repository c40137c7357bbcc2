#pragma once
#include <glm/mat4x4.hpp>
#include <vector>

#include "engine/core/ref.h"
#include "engine/ui/canvas.h"
#include "engine/ui/painter.h"

class Widget;

/// Sizes and places all widgets once a frame, and keeps the list of what is seen in which order, for drawing and taps.
/// It knows no "changed": working everything out anew costs less than a tenth of a millisecond for a screen.
class Layout {
 public:
  static Layout& Get();

  void Run();
  /// Sizes and places the whole screen to which the widget belongs, also a hidden one.
  void Arrange(Widget& widget);
  /// Notes a widget that has no other above it.
  void AddIfTop(Widget& widget);
  ScreenPlace PlaceOf(const Widget& widget) const;
  /// The place of the world that the widget's canvas shows at that pixel.
  glm::vec3 WorldAt(const Widget& widget, glm::vec2 pixel) const;

  /// One widget on the screen; `clip` is left, bottom, right, top in pixels.
  struct Entry {
    Ref<Widget> widget;
    ScreenPlace place;
    glm::vec4 clip;
    float alpha;
    float worldDepth;
    bool takesTaps;
  };
  /// What is drawn together, from behind to the front: a canvas, or all sprites of the same depth and order.
  struct Layer {
    float depth;
    int order;
    Kit kit;
    std::vector<Entry> entries;

    void Paint(Painter& painter) const;
  };
  const std::vector<Layer>& Layers() const { return m_layers; }
  /// The same of one widget with all below it, as wide as a picture of that size and at its top.
  std::vector<Layer> LayersOf(Widget& widget, glm::vec2 pixels);

 private:
  /// How world places of one kind of canvas become pixels.
  struct View {
    Kit kit = Kit::Sprites;
    glm::mat4 fromWorld{1};
    glm::vec2 middle{0};  // of the screen
    float scale = 1;      // pixels for a unit
    glm::vec2 screen{0};  // in points
  };
  struct State {
    float alpha = 1;
    bool takesTaps = true;
    bool canvasTakesTaps = true;
    glm::vec4 clip{0};
  };
  static const Widget& TopOf(const Widget& widget);
  View ViewOf(const Widget& top) const;
  static ScreenPlace PlaceOf(const Widget& widget, const View& view);
  void ArrangeTop(Widget& top, const View& view);

  static void FindChildren(Widget& widget);
  static void CollectChildren(Object& parent, std::vector<Widget*>& children);
  static float WantedWidth(Widget& widget);
  static void SetWidth(Widget& widget, float width);
  static float WantedHeight(Widget& widget);
  static void SetHeight(Widget& widget, float height, float unitsPerPoint);
  struct Cell {
    glm::vec2 corner{0};
    glm::vec2 size{0};
  };
  static std::vector<Widget*> InFlow(const Widget& parent);
  static void PlaceRow(Widget& row, float unitsPerPoint);
  static void PlaceColumn(Widget& column, float unitsPerPoint);
  static void PlaceGrid(Widget& grid, float unitsPerPoint);
  static void PlaceInCell(Widget& parent, Widget& child, const Cell& cell, float unitsPerPoint);
  static void PlaceChild(Widget& parent, Widget& child, glm::vec2 corner, float unitsPerPoint, bool isFree);

  Layer& LayerFor(const Canvas* canvas, Kit kit);
  void Collect(Widget& widget, const View& view, size_t layer, State state);
  void Sort();

  std::vector<Ref<Widget>> m_tops;
  std::vector<Layer> m_layers;
};
