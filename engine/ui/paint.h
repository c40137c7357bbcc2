#pragma once
#include <optional>

#include "engine/render/color.h"

/// One colour, or two that run into each other. Layout files write "gold", "ffb02e", "1f2732f5" (with alpha) or two of
/// those.
struct Paint {
  Color from, to;

  Paint() = default;
  Paint(const Color& color) : from(color), to(color) {}
  Paint(const Color& from, const Color& to) : from(from), to(to) {}
  bool operator==(const Paint&) const = default;
};
template <>
struct MemberTypeOf<Paint> : MemberType {
  MemberTypeOf() : MemberType(Kind::Numbers) {}
  std::span<float> Numbers(void* value) const override { return {&static_cast<Paint*>(value)->from.r, 8}; }
  std::string Text(const void* value) const override;
  bool SetText(void* value, std::string_view text) const override;
};

/// A name from the skins' colours, or "rrggbb" or "rrggbbaa" with or without "#".
std::optional<Color> ColorOf(std::string_view text);
void NameColor(std::string name, const Color& color);
