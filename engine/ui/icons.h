#pragma once
#include <glm/vec2.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/widget_shape.h"

/// A small sign drawn from shapes and polygons: coins, leagues, elements, arrows. They stand in content/ui/icons.xml;
/// texts, buttons and pictures show them by name, texts also by number.
struct Icon {
  /// Its box is given as shares of the icon's box, as are the points of its outlines; without any it is a shape.
  struct Part {
    WidgetShape shape;
    glm::vec4 box{0, 0, 1, 1};
    std::vector<std::vector<glm::vec2>> outlines;
  };
  std::string name;
  int place = 0;    // in the list of all icons
  float width = 1;  // for a height of 1
  std::vector<Part> parts;

  /// By name or by the number that `<sprite=N>` uses. None if it is unknown.
  static const Icon* Find(std::string_view name);
  static void Add(Icon icon, int number = -1);
};
