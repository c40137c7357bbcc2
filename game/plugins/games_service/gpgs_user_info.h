#pragma once
#include <optional>
#include <string>

class Members;

namespace QVPlugins {

/// The player as the phone's games service knows him.
struct GPGSUserInfo {
  using Text = std::optional<std::string>;
  Text displayName, email, familyName, givenName, id, title;
  // They let a server act for the player.
  Text serverAuthCode, idToken;
  void Describe(Members& m);

  bool HasId() const { return id && !id->empty(); }
  /// For logs, without the last two.
  std::string ToString() const;
};

}  // namespace QVPlugins
