#pragma once
#include <optional>
#include <string>

#include "engine/core/members.h"

/// What the phone tells of a permission after it was asked for. Answers to several permissions fill `name`, the older
/// answer to a single one `permission`.
struct PermissionData {
  std::optional<std::string> displayableName;
  std::optional<std::string> name;
  bool hasAskedAlready = false;
  bool isRequired = false;
  bool canShowRationalDialog = false;
  std::optional<std::string> permission;
  bool isRationalAsked = false;
  bool isExitClicked = false;

  void Describe(Members& m) {
    m("displayableName", displayableName)("name", name)("hasAskedAlready", hasAskedAlready)("isRequired", isRequired);
    m("canShowRationalDialog", canShowRationalDialog)("Permission", permission)("IsRationalAsked", isRationalAsked);
  }
};
