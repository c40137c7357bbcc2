#pragma once
#include <string>
#include <vector>

#include "engine/core/members.h"

/// Names in a layout's attribute: "bronze | silver | gold".
struct NameList {
  std::vector<std::string> names;

  size_t Count() const { return names.size(); }
  /// Its place, or -1.
  int Find(std::string_view name) const;
};
template <>
struct MemberTypeOf<NameList> : MemberType {
  MemberTypeOf() : MemberType(Kind::Text) {}
  std::string Text(const void* value) const override;
  bool SetText(void* value, std::string_view text) const override;
};
