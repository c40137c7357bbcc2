// Which social networks the player belongs to.
#include "game/backend/player/fn_user.h"
#include "game/online/qv_player.h"

using namespace QV_Async;

static OrderedMap<std::string> LinkTo(const std::string& network, const std::string& id, const std::string& email,
                                      const std::string& picUrl) {
  OrderedMap<std::string> values;
  // The id has to go in first, because LinkAccount takes the first value of the map for it.
  values[network + "_ID"] = id;
  values[network + "_Email"] = email;
  values[network + "_PicUrl"] = picUrl;
  return values;
}

void QV_AsyncMultiplayer::LinkFBAccount(const std::string& id, const std::string& email, const std::string& picUrl,
                                        const std::string& tag) {
  LinkAccount(&ProfileOperations::bLinkFB, LinkTo("FB", id, email, picUrl), tag);
}

void QV_AsyncMultiplayer::LinkGPAccount(const std::string& id, const std::string& email, const std::string& picUrl,
                                        const std::string& tag) {
  LinkAccount(&ProfileOperations::bLinkGP, LinkTo("GP", id, email, picUrl), tag);
}

void QV_AsyncMultiplayer::LinkAPPLEAccount(const std::string& id, const std::string& email,
                                           const std::string& firstName, const std::string& lastName,
                                           const std::string& tag) {
  OrderedMap<std::string> values;
  values["APPLE_ID"] = id;
  values["APPLE_Email"] = email;
  // The names go along only while no FB account is linked; otherwise those already there stay.
  // LinkAccount checks the player later, hence the test for null here.
  if (CurrentPlayer && !CurrentPlayer->IsFBLinked()) {
    values["firstName"] = firstName;
    values["lastName"] = lastName;
  }
  LinkAccount(&ProfileOperations::bLinkAPL, values, tag);
}

void QV_AsyncMultiplayer::LinkAccount(bool ProfileOperations::*network, const OrderedMap<std::string>& values,
                                      const std::string& tag) {
  const std::string& id = values.begin()->second;
  if (id.empty() || !isPlayerValid() || !currentPlayerUser) return;
  // A guest becomes a named player with his first link. While that change of name is on its way, a
  // second link goes out as a plain one.
  const bool isPromoted = CurrentPlayer->bIsGuest && !IsPending(&ProfileOperations::bUpdateUserName);
  // For tag "t" and id "42" a promotion is sent as "t|||42" and a plain link as "t"; with an empty
  // tag the plain link is sent as "42". For a promotion callersTag keeps what the caller gave.
  const std::string sentTag = isPromoted ? tag + "|||" + id : tag.empty() ? id : tag;
  if (!InitialCheck(sentTag)) return;

  ProfileUpdate update{.user = currentPlayerUser, .sent = {}};
  for (const auto& [key, value] : values) {
    // An empty value is left out, so linking without a picture sends nothing about pictures.
    // DeLinkSocialAccount does send empty values, to end a link.
    if (!value.empty()) AddProfileValue(update.sent, key, value);
  }
  if (isPromoted) {
    AddNewName(update.sent, id);
    update.callersTag = tag;
  }
  update.operations.*network = true;
  update.operations.bUpdateUserName = isPromoted;
  // Has to come before SendUpdate, which takes the update away by move. The login thus has the
  // links before the backend has answered.
  CurrentPlayer->login->TakeLinks(update.sent);
  SendUpdate(std::move(update), sentTag);
}

void QV_AsyncMultiplayer::DeLinkSocialAccount(bool bFB, bool bGP, bool bAPPLE, const std::string& tag) {
  const std::string sentTag = tag.empty() ? "DeLinkSocialAccount" : tag;
  if (!(bFB || bGP || bAPPLE) || !isPlayerValid() || !currentPlayerUser || !InitialCheck(sentTag)) return;
  const QV_Player& player = *CurrentPlayer;
  OrderedMap<std::string> attributes;
  const auto end = [&](std::initializer_list<const char*> keys) {
    for (const char* key : keys) AddProfileValue(attributes, key, "");
  };
  // A network that isn't linked adds nothing, even when asked for. APPLE has no picture to end, as
  // LinkAPPLEAccount sends none.
  if (bFB && player.IsFBLinked()) end({"FB_ID", "FB_Email", "FB_PicUrl"});
  if (bGP && player.IsGPLinked()) end({"GP_ID", "GP_Email", "GP_PicUrl"});
  if (bAPPLE && player.IsAPPLELinked()) end({"APPLE_ID", "APPLE_Email"});
  SendUpdate({.user = currentPlayerUser, .sent = attributes, .operations = {.bDeLinkSocialAccount = true}}, sentTag);
}
