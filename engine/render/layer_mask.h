#pragma once
#include "engine/core/layers.h"
#include "engine/core/members.h"

/// Several layers by their names, as scene files write them: "Default ROBOT", "all", "none", "all -Reflection".
struct LayerMask {
  uint32_t bits = Layers::kAll;

  LayerMask() = default;
  LayerMask(uint32_t layers) : bits(layers) {}
  operator uint32_t() const { return bits; }
  bool Has(int layer) const { return bits >> layer & 1; }
};

template <>
struct MemberTypeOf<LayerMask> : MemberType {
  MemberTypeOf() : MemberType(Kind::Text) {}
  std::string Text(const void* value) const override;
  bool SetText(void* value, std::string_view text) const override;
};
