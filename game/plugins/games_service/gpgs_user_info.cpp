/*
 * Maps the player's record to and from JSON, and writes it as text for logs.
 */
#include "game/plugins/games_service/gpgs_user_info.h"

#include "game/utils/qv_json_helper.h"

namespace QVPlugins {

void GPGSUserInfo::Describe(Members& m) {
  m("displayName", displayName)("email", email)("familyName", familyName)("givenName", givenName);
  m("id", id)("title", title)("serverAuthCode", serverAuthCode)("idToken", idToken);
}

std::string GPGSUserInfo::ToString() const {
  // The codes are cleared in a copy, so the record itself keeps them.
  GPGSUserInfo shown = *this;
  shown.serverAuthCode.reset();
  shown.idToken.reset();
  return QVJsonHelper::Serialize(shown);
}

}  // namespace QVPlugins
