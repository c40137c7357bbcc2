#pragma once
#include <glm/vec4.hpp>
#include <string>
#include <string_view>

#include "engine/core/members.h"

/// A colour as it is seen on the screen, each part from 0 to 1. Files write it as "#ff8800", "#ff880080" with alpha,
/// or as three or four numbers. Values above 1 are brighter than white and glow.
struct Color {
  float r = 1;
  float g = 1;
  float b = 1;
  float a = 1;

  static bool Parse(std::string_view text, Color& color);
  std::string Text() const;
  glm::vec4 Numbers() const { return {r, g, b, a}; }
  /// Amounts of light, as shaders calculate with them.
  glm::vec4 Light() const;
  bool operator==(const Color&) const = default;
};

template <>
struct MemberTypeOf<Color> : MemberType {
  MemberTypeOf() : MemberType(Kind::Numbers) {}
  std::span<float> Numbers(void* value) const override { return {&static_cast<Color*>(value)->r, 4}; }
  std::string Text(const void* value) const override { return static_cast<const Color*>(value)->Text(); }
  bool SetText(void* value, std::string_view text) const override {
    return Color::Parse(text, *static_cast<Color*>(value));
  }
};
