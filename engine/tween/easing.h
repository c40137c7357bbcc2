#pragma once
#include <glm/vec2.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/members.h"

/// In starts slowly, Out ends slowly, InOut does both. Back goes a little too far, Elastic swings around its end,
/// Bounce falls on it.
NAMED_ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InBack,
           OutBack, InOutBack, InElastic, OutElastic, InOutElastic, InBounce, OutBounce, InOutBounce)

/// How a change runs through its time: one of the kinds above, or a smooth curve through points. Layout files write
/// "OutBack", or the points as pairs of time and share of the change: "0 0, 0.3 1.2, 1 1".
class Easing {
 public:
  Easing(Ease kind = Ease::Linear) : m_kind(kind) {}
  explicit Easing(std::vector<glm::vec2> points);

  /// The share of the change that is done at a share of the time, both from 0 to 1; a curve may leave that range.
  float At(float time) const;

  static bool Parse(std::string_view text, Easing& easing);
  std::string Text() const;

 private:
  Ease m_kind = Ease::Linear;
  std::vector<glm::vec2> m_points;  // none: the kind holds
};

template <>
struct MemberTypeOf<Easing> : MemberType {
  MemberTypeOf() : MemberType(Kind::Text) {}
  std::string Text(const void* value) const override { return static_cast<const Easing*>(value)->Text(); }
  bool SetText(void* value, std::string_view text) const override {
    return Easing::Parse(text, *static_cast<Easing*>(value));
  }
};
