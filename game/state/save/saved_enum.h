#pragma once
#include "engine/core/enum_names.h"

/// The enumerator that a save has as a number, or `otherwise` when there is none of that number: the save may be
/// damaged or of a later version, and tables are indexed with what it says.
template <NamedEnum E>
E SavedEnum(int number, E otherwise) {
  const std::string_view name = NamesOf(E{}).Name(number);
  return name.empty() || name == "MAX" ? otherwise : static_cast<E>(number);
}
