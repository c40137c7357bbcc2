// Numbers and stripes on the fronts of plates.
#include "engine/shapes/solid.h"

namespace {

using glm::vec2;
using Polygon = std::vector<vec2>;

/// Block letters of three by five fields: five rows from the top, three bits each, the left one first.
constexpr std::pair<char, std::array<uint8_t, 5>> kLetters[] = {
    {'0', {7, 5, 5, 5, 7}}, {'1', {2, 6, 2, 2, 7}}, {'2', {7, 1, 7, 4, 7}}, {'3', {7, 1, 7, 1, 7}},
    {'4', {5, 5, 7, 1, 1}}, {'5', {7, 4, 7, 1, 7}}, {'6', {7, 4, 7, 5, 7}}, {'7', {7, 1, 1, 2, 2}},
    {'8', {7, 5, 7, 5, 7}}, {'9', {7, 5, 7, 1, 7}}, {'A', {7, 5, 7, 5, 5}}, {'B', {6, 5, 6, 5, 6}},
    {'C', {7, 4, 4, 4, 7}}, {'D', {6, 5, 5, 5, 6}}, {'E', {7, 4, 6, 4, 7}}, {'F', {7, 4, 6, 4, 4}},
    {'G', {7, 4, 5, 5, 7}}, {'H', {5, 5, 7, 5, 5}}, {'I', {7, 2, 2, 2, 7}}, {'J', {1, 1, 1, 5, 7}},
    {'K', {5, 5, 6, 5, 5}}, {'L', {4, 4, 4, 4, 7}}, {'M', {5, 7, 7, 5, 5}}, {'N', {7, 5, 5, 5, 5}},
    {'O', {7, 5, 5, 5, 7}}, {'P', {7, 5, 7, 4, 4}}, {'Q', {7, 5, 5, 7, 1}}, {'R', {7, 5, 6, 5, 5}},
    {'S', {7, 4, 7, 1, 7}}, {'T', {7, 2, 2, 2, 2}}, {'U', {5, 5, 5, 5, 7}}, {'V', {5, 5, 5, 5, 2}},
    {'W', {5, 5, 7, 7, 5}}, {'X', {5, 5, 2, 5, 5}}, {'Y', {5, 5, 7, 2, 2}}, {'Z', {7, 1, 2, 4, 7}}};

// Convex, which the cutting keeps and the fan of triangles relies on.
Polygon Rectangle(vec2 low, vec2 high) { return {low, {high.x, low.y}, high, {low.x, high.y}}; }

/// Rectangles around the origin, x to the reader's right.
std::vector<Polygon> TextShapes(const ShapeMark& mark) {
  std::vector<Polygon> shapes;
  const float field = mark.size / 5;
  // A letter is three fields wide, with one between letters and none after the last. "A1" at size
  // 10: field 2, width 14, letters from -7 and from 1.
  const float width = (static_cast<float>(mark.text.size()) * 4 - 1) * field;
  for (size_t i = 0; i < mark.text.size(); ++i) {
    const auto* letter = std::find_if(std::begin(kLetters), std::end(kLetters),
                                      [&](const auto& known) { return known.first == mark.text[i]; });
    // A character without a pattern, such as a space, leaves its place blank.
    if (letter == std::end(kLetters)) continue;
    const float left = static_cast<float>(i) * 4 * field - width / 2;
    for (int row = 0; row < 5; ++row) {
      const int bits = letter->second[static_cast<size_t>(row)];
      const float top = mark.size / 2 - static_cast<float>(row) * field;
      for (int from = 0; from < 3; ++from) {
        if (!(bits & (4 >> from))) continue;
        // Fields side by side become one rectangle: bits 7 give 0 to 3, bits 5 give 0 to 1 and 2
        // to 3.
        int to = from;
        while (to < 3 && (bits & (4 >> to))) ++to;
        shapes.push_back(Rectangle({left + static_cast<float>(from) * field, top - field},
                                   {left + static_cast<float>(to) * field, top}));
        // `to` is past the end or a clear field, so the loop's own step may skip it.
        from = to;
      }
    }
  }
  return shapes;
}

std::vector<Polygon> StripeShapes(const ShapeMark& mark) {
  std::vector<Polygon> shapes;
  for (int i = 0; i < mark.count; ++i) {
    // Stripes and gaps are equally wide, centred on zero: three of size 0.2 have their middles at
    // -0.4, 0 and 0.4.
    const float middle = (static_cast<float>(i) - static_cast<float>(mark.count - 1) / 2) * 2 * mark.size;
    shapes.push_back(Rectangle({-3, middle - mark.size / 2}, {3, middle + mark.size / 2}));
  }
  return shapes;
}

/// What lies to the left of the line from a to b.
Polygon Cut(const Polygon& polygon, vec2 a, vec2 b) {
  // Positive to the left of the line and zero on it; points on the line are kept.
  const auto inside = [&](vec2 p) { return (b.x - a.x) * (p.y - a.y) - (b.y - a.y) * (p.x - a.x); };
  Polygon kept;
  for (size_t i = 0; i < polygon.size(); ++i) {
    const vec2 from = polygon[i], to = polygon[(i + 1) % polygon.size()];
    const float before = inside(from), after = inside(to);
    if (before >= 0) kept.push_back(from);
    // The signs differ here, so the divisor is not zero. From 3 to -1 the crossing lies at 3 / 4
    // of the way.
    if ((before >= 0) != (after >= 0)) kept.push_back(glm::mix(from, to, before / (before - after)));
  }
  return kept;
}

}  // namespace

// Makes the shapes around the origin, turns and moves them to the mark's place, and cuts them by
// the edges of the front in turn. The front must be convex and counter-clockwise, since each cut
// keeps the left side.
std::vector<std::array<glm::vec2, 3>> MarkTriangles(const ShapeMark& mark, const std::vector<glm::vec2>& front,
                                                    bool mirrored) {
  const float angle = glm::radians(mark.angle), sine = std::sin(angle), cosine = std::cos(angle);
  // Who looks at a front sees +x at the left; on a mirrored piece it is the other way round.
  const float right = mirrored ? 1.0f : -1.0f;
  std::vector<std::array<vec2, 3>> triangles;
  for (Polygon polygon : mark.kind == ShapeMark::Kind::Text ? TextShapes(mark) : StripeShapes(mark)) {
    for (vec2& point : polygon) {
      // Done before the turn, so the flip is along the text's own line. Stripes reach equally far
      // to both sides and need none.
      if (mark.kind == ShapeMark::Kind::Text) point.x *= right;
      point = mark.at + vec2(cosine * point.x - sine * point.y, sine * point.x + cosine * point.y);
    }
    for (size_t i = 0; i < front.size() && polygon.size() > 2; ++i) {
      polygon = Cut(polygon, front[i], front[(i + 1) % front.size()]);
    }
    // A fan from the first corner: four corners give 0 1 2 and 0 2 3, fewer than three give
    // nothing.
    for (size_t i = 2; i < polygon.size(); ++i) triangles.push_back({polygon[0], polygon[i - 1], polygon[i]});
  }
  return triangles;
}
