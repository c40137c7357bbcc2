// The keys with which the player shows that he belongs to a social network. They are never written to a log.
#include <charconv>

#include "engine/net/http.h"
#include "game/backend/player/fn_user.h"
#include "game/backend/social/social_graph.h"
#include "game/online/qv_player.h"
#include "game/utils/json_value.h"

using namespace QV_Async;
using Fenwright::FNException;
using Fenwright::FNUser;

// This doesn't look at the clock: it asks whether the given expiry differs from the stored one,
// compared as text. The same expiry again gives false, and SetAccessToken then sends nothing. A
// missing expiry on either side counts as expired, and so does any network other than these two.
bool QV_AsyncMultiplayer::IsAccessTokenExpired(QV_Login_Type linkType, DateTime expiry) {
  const bool isGoogle = linkType == QV_Login_Type::Google, isFacebook = linkType == QV_Login_Type::Facebook;
  const std::string known = isGoogle ? Stored().GP_Expiry : isFacebook ? Stored().FB_Expiry : "";
  return known.empty() || expiry == DateTime() || known != expiry.Text();
}

void QV_AsyncMultiplayer::SetAccessToken(QV_Login_Type linkType, const std::string& id, const std::string& token,
                                         DateTime expiry, const std::string& tag) {
  const bool isFacebook = linkType == QV_Login_Type::Facebook;
  if (id.empty() || token.empty() || (!isFacebook && linkType != QV_Login_Type::Google)) return;
  if (!isPlayerValid() || !currentPlayerUser) return;
  // A token is sent only for a network that the player is already linked to; this call doesn't
  // make the link.
  if (!(isFacebook ? CurrentPlayer->IsFBLinked() : CurrentPlayer->IsGPLinked())) return;
  const std::string& sentTag = tag.empty() ? id : tag;
  if (!IsAccessTokenExpired(linkType, expiry) || !InitialCheck(sentTag)) return;

  constexpr int64_t kNever = 253'402'300'800;  // the end of the year 9999, in seconds since 1970
  const int64_t expiresAt = expiry == DateTime() ? kNever : ConvertToUnixTimestamp(expiry);
  Log(fmt::format("expiresAt := {}expiry {}", expiresAt, expiry.Text()));
  CurrentPlayer->DeletePic();  // the reply loads that of the network
  // Must be noted before the request goes out: the answer brings only a tag, and this is how its
  // handler learns the network.
  m_tokens.Add(sentTag, linkType);
  std::make_shared<FNUser>(isFacebook ? "fb" : "google", id)->UpdateToken(token, expiresAt, sentTag);
}

void QV_AsyncMultiplayer::OnTokenUpdateSuccessEvent(const std::string& tag) {
  Log("OnTokenUpdateSuccessEvent  tag " + tag);
  // Taken before the login is checked, so that the note is gone even when the player has left
  // meanwhile.
  const auto network = m_tokens.Take(tag);
  OnSuccess(tag);
  if (!network || !isPlayerValid()) return;
  CurrentPlayer->LoadPicture(*network);
  (*network == QV_Login_Type::Google ? OnSetGooglePlusTokenSuccessEvent : OnSetFacebookTokenSuccessEvent)(tag);
}

void QV_AsyncMultiplayer::OnTokenUpdateFailedEvent(const FNException& exception, const std::string& tag) {
  Log(fmt::format("OnTokenUpdateFailedEvent {} tag {}", exception.what(), tag));
  const bool isGoogle = m_tokens.Take(tag) == QV_Login_Type::Google;
  OnFaliure(exception, tag);
  (isGoogle ? OnSetGooglePlusTokenFailureEvent : OnSetFacebookTokenFailureEvent)(exception.err_code, exception.err_str,
                                                                                 tag);
}

void QV_AsyncMultiplayer::GetGPAccessTokenExpiry(const std::string& token, const std::string& tag) {
  const std::string sentTag = tag.empty() ? "gp_token_expiry" : tag;
  if (!token.empty() && InitialCheck(sentTag)) StartRoutine(GetTokenInfo(token, sentTag));
}

// Both texts are taken by value, because the routine goes on after co_await, when the caller's
// strings may no longer exist.
Routine QV_AsyncMultiplayer::GetTokenInfo(std::string token, std::string tag) {
  const std::string url = QV_ServerLayer::Instance().TokenInfoUrl + "?access_token=" + EscapeForUrl(token);
  const HttpResponse reply = co_await Send({.url = url, .sizeLimit = 64 << 10});
  // A failed request goes the same way as a reply: its error text is parsed too, and normally ends
  // in the failure branch below.
  const std::string& text = reply.IsSuccess() ? reply.body : reply.error;
  Log("GetTokenInfo " + text);

  const JsonValue info = Json::Deserialize(text);
  const JsonValue& expiry = info["expires_in"];
  // The number may come as the text "3599" or as the bare number 3599; both give the same digits.
  const std::string digits = expiry.AsText() ? *expiry.AsText() : expiry.ToJson();
  int64_t seconds = 0;
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), seconds);
  // The whole text has to be a number that fits. "3599s" stops at the s and "12.5" at the point,
  // so both fail, as do an empty text and an overflow.
  if (error == std::errc() && end == digits.data() + digits.size()) {
    Log(fmt::format("expires_in {}", seconds));
    OnSuccess(tag);
    OnGetGPAccessTokenExpirySuccessEvent(seconds, tag);
  } else {
    const std::string why = (info.IsNull() ? "Invalid JSON in output" : "No Data in output") + text;
    OnFaliure({-20, "E_SERVER_ERROR", why}, tag);
    OnGetGPAccessTokenExpiryFailureEvent(-20, why, tag);
  }
}
