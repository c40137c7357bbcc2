#include "engine/tween/easing.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <cstring>

namespace {

constexpr float kPi = 3.14159265f;
constexpr float kTooFar = 1.70158f;  // Back goes 10 % too far

/// The kinds that begin slowly; the others are made of them.
float In(Ease kind, float t) {
  switch (kind) {
    case Ease::InSine:
      return 1 - std::cos(t * kPi / 2);
    case Ease::InQuad:
      return t * t;
    case Ease::InCubic:
      return t * t * t;
    case Ease::InBack:
      return t * t * ((kTooFar + 1) * t - kTooFar);
    case Ease::InElastic:
      return -std::exp2(10 * t - 10) * std::sin((t * 10 - 10.75f) * 2 * kPi / 3);
    case Ease::InBounce: {
      // A fall and three bounces, each half as long as the one before, seen backwards.
      const float back = (1 - t) * 2.75f;
      if (back < 1) return 1 - back * back;
      const auto [middle, half] = back < 2      ? std::pair(1.5f, 0.5f)
                                  : back < 2.5f ? std::pair(2.25f, 0.25f)
                                                : std::pair(2.625f, 0.125f);
      return half * half - (back - middle) * (back - middle);
    }
    default:
      return t;
  }
}

float CurveAt(const std::vector<glm::vec2>& points, float time) {
  if (time <= points.front().x) return points.front().y;
  if (time >= points.back().x) return points.back().y;
  size_t i = 1;
  while (points[i].x < time) ++i;
  const glm::vec2 a = points[i - 1], b = points[i];
  const auto slope = [&](size_t at) {  // from neighbour to neighbour
    const glm::vec2 before = points[at == 0 ? 0 : at - 1], after = points[std::min(at + 1, points.size() - 1)];
    return (after.y - before.y) / (after.x - before.x);
  };
  const float width = b.x - a.x, t = (time - a.x) / width, t2 = t * t, t3 = t2 * t;
  return (2 * t3 - 3 * t2 + 1) * a.y + (t3 - 2 * t2 + t) * width * slope(i - 1) + (3 * t2 - 2 * t3) * b.y +
         (t3 - t2) * width * slope(i);
}

}  // namespace

Easing::Easing(std::vector<glm::vec2> points) : m_points(std::move(points)) {
  std::stable_sort(m_points.begin(), m_points.end(), [](glm::vec2 a, glm::vec2 b) { return a.x < b.x; });
  m_points.erase(std::unique(m_points.begin(), m_points.end(), [](glm::vec2 a, glm::vec2 b) { return a.x == b.x; }),
                 m_points.end());
}

float Easing::At(float time) const {
  if (!m_points.empty()) return CurveAt(m_points, time);
  if (time <= 0 || time >= 1) return time <= 0 ? 0.0f : 1.0f;
  if (m_kind == Ease::Linear) return time;
  // The kinds come in threes: In, Out, InOut.
  const int place = static_cast<int>(m_kind) - static_cast<int>(Ease::InSine);
  const auto in = static_cast<Ease>(static_cast<int>(m_kind) - place % 3);
  if (place % 3 == 0) return In(in, time);
  if (place % 3 == 1) return 1 - In(in, 1 - time);
  return time < 0.5f ? In(in, 2 * time) / 2 : 1 - In(in, 2 - 2 * time) / 2;
}

bool Easing::Parse(std::string_view text, Easing& easing) {
  if (auto kind = EnumOf<Ease>(text)) {
    easing = Easing(*kind);
    return true;
  }
  std::vector<float> numbers;
  const std::string all(text);
  for (const char* at = all.c_str();;) {
    at += std::strspn(at, " ,\t\n");
    if (!*at) break;
    char* end = nullptr;
    numbers.push_back(std::strtof(at, &end));
    if (end == at || !std::isfinite(numbers.back())) return false;
    at = end;
  }
  if (numbers.size() < 4 || numbers.size() % 2 != 0) return false;
  std::vector<glm::vec2> points;
  for (size_t i = 0; i < numbers.size(); i += 2) points.emplace_back(numbers[i], numbers[i + 1]);
  easing = Easing(std::move(points));
  return true;
}

std::string Easing::Text() const {
  if (m_points.empty()) return NameOf(m_kind);
  std::string text;
  for (const glm::vec2& point : m_points) text += fmt::format("{}{} {}", text.empty() ? "" : ", ", point.x, point.y);
  return text;
}
