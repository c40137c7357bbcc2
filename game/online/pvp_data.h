#pragma once
#include <string>
#include <string_view>

/// Who the player is for others in the leagues. The login sets it.
class PvPData {
 public:
  static PvPData& Instance();

  std::string userName;     ///< of his account
  std::string DisplayName;  ///< to show

  /// The name to show of any player: his first name if it could be a user name, else what stands before the "@" of his
  /// e-mail, else his user name. A long one is cut: "Thunderfist...".
  static std::string GetDisplayName(const std::string& userName, const std::string& firstName,
                                    const std::string& email);
  /// That of who is logged in; empty for nobody.
  static std::string OwnDisplayName();
  /// Without the letters that can't stand in a user name: those of English, digits and _ : # ! - + can.
  static std::string CleanName(std::string_view name);
};
