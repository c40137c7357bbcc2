#pragma once
#include <glm/vec4.hpp>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/members.h"

/// One colour, or two that run into each other. Layout files write "gold", "ffb02e", "1f2732f5" (with alpha) or two of
/// those. Channels run from 0 to 1.
struct Paint {
  glm::vec4 from{1}, to{1};

  Paint() = default;
  Paint(const glm::vec4& color) : from(color), to(color) {}
  Paint(const glm::vec4& from, const glm::vec4& to) : from(from), to(to) {}
  bool operator==(const Paint&) const = default;
};
template <>
struct MemberTypeOf<Paint> : MemberType {
  MemberTypeOf() : MemberType(Kind::Text) {}
  std::string Text(const void* value) const override;
  bool SetText(void* value, std::string_view text) const override;
};

/// A name from the skins' colours, or "rrggbb" or "rrggbbaa" with or without "#".
std::optional<glm::vec4> ColorOf(std::string_view text);
void NameColor(std::string name, const glm::vec4& color);
