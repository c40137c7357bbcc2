// How changes of a player's profile get to the backend, and who is told of the reply: several operations send such
// changes, and each gets the answer to its own.
#include "game/backend/player/fn_user.h"
#include "game/online/qv_player.h"

using namespace QV_Async;
using Fenwright::FNException;
using Fenwright::FNUser;
using Fenwright::SharedUser;

using Operations = QV_AsyncMultiplayer::ProfileOperations;
using Network = QV_AsyncMultiplayer::QV_Login_Type;

// Sends changed attributes and brings each reply to the events of the operation that caused it.
// SendUpdate writes the values into the user at once, remembers the former ones and files the
// update in m_updates under its tag; the two reply handlers take it out by the same tag. Success
// carries the changes over to the player, while a failure first puts back links and names. The
// flags of the update then choose the events, and kLinks ties each link flag to its network. A
// reply without a filed update counts as one without flags.
static constexpr std::pair<bool Operations::*, Network> kLinks[] = {{&Operations::bLinkFB, Network::Facebook},
                                                                    {&Operations::bLinkGP, Network::Google},
                                                                    {&Operations::bLinkAPL, Network::Apple}};

// The operation is given as a pointer to one of the flags, so one search serves them all.
bool QV_AsyncMultiplayer::IsPending(bool ProfileOperations::*operation) const {
  return m_updates.HasAny([&](const ProfileUpdate& update) { return update.operations.*operation; });
}

void QV_AsyncMultiplayer::SendUpdate(ProfileUpdate update, const std::string& tag) {
  // A copy of the pointer, since the update is moved away below while the user is still needed.
  const SharedUser user = update.user;
  for (const auto& [name, value] : update.sent) {
    const std::string* old = user->attribs().Find(name);
    // Each name that is sent gets an entry, an empty one if there was no value. PutBack relies on
    // that. The old text is copied before the new one is set.
    update.before[name] = old ? *old : "";
    user->SetAttribute(name, value);
  }
  // The update is filed before the request goes out, so that the reply finds it.
  m_updates.Add(tag, std::move(update));
  if (user->UpdateProfile(tag)) return;
  // Nothing has changed, which is what the caller wanted.
  In(0, "answer an empty update", [this, user, tag] { OnProfileUpdatedEvent(user, tag); });
}

void QV_AsyncMultiplayer::OnProfileUpdatedEvent(const SharedUser& user, const std::string& tag) {
  Log("OnProfileUpdatedEvent tag " + tag);
  const ProfileUpdate update = m_updates.Take(tag).value_or(ProfileUpdate());
  const ProfileOperations& done = update.operations;
  // The user who was sent counts before the one in the reply; an update without a user of its own
  // is judged by the latter.
  const FNUser& owner = update.user ? *update.user : *user;
  // After a change of name the user already has the new one while CurrentPlayer has the old, so
  // comparing names would turn the player's own update away. The flag lets it through.
  if (isPlayerValid() && (done.bUpdateUserName || IsNamed(owner, CurrentPlayer->userName))) TakeUpdatedProfile(update);
  OnSuccess(tag);

  const std::string callersTag = update.callersTag.value_or(tag);
  const auto player = CurrentPlayer;  // who hears of one event may log him out before the next
  // A valid player isn't enough: if a listener logs somebody else in, the remaining events of the
  // former player must not reach him.
  const auto isHere = [&] { return isPlayerValid() && player == CurrentPlayer; };
  if (isHere()) OnUpdateProfileSuccessEvent(player, tag);
  if (done.bUpdateGameData && isHere()) OnUpdateGameDataSuccessEvent(One<QV_GameData>(player->gameData), tag);
  for (const auto& [operation, network] : kLinks) {
    if (done.*operation && isHere()) OnLinkAccountSuccessEvent(network, callersTag);
  }
  if (done.bDeLinkSocialAccount && isHere()) OnDeLinkSocialAccountSuccessEvent(tag);
  // This one needs no player, as its event carries only the tag.
  if (done.bUpdateDeviceID) OnUpdateDeviceIDSuccessEvent(tag);
  if (done.bUpdateExistingLeagues && isHere()) {
    OnUpdateExistingLeaguesSuccessEvent(player->existingLeagues.value_or(OrderedMap<std::string>()), tag);
    // Checked again, because the listener of the line above may have ended the login.
    if (isHere()) RefreshLeagues();
  }
  // The name is passed as a copy, so a listener who changes the player doesn't change the text he
  // was given.
  if (done.bUpdateUserName && isHere()) OnUpdateUserNameSuccessEvent(std::string(player->userName), callersTag);
}

void QV_AsyncMultiplayer::TakeUpdatedProfile(const ProfileUpdate& update) {
  if (!update.user) return;                                                // sent before he logged in
  // This has to come before InitializePlayer, which would otherwise meet an unknown user under a
  // different name and forget the player.
  if (update.operations.bUpdateUserName) currentPlayerUser = update.user;  // by his new name he is the same
  CurrentPlayer->login->TakeLinks(update.sent);
  InitializePlayer(update.user);
  // The rest makes up for what InitializePlayer leaves alone: it takes the type only from the
  // first user, and with empty roles it doesn't touch the mark of a guest.
  if (!update.operations.bUpdateUserName) return;
  TakeAccountType(update.user);
  CurrentPlayer->bIsGuest = CurrentPlayer->roles.find(NameOf(QV_Role_Type::Guest)) != std::string::npos;
  CurrentPlayer->name = NameOfPlayer();
  // Noted once more, since the type and with it the shown name may have changed after
  // InitializePlayer.
  NoteAsLogin(*CurrentPlayer);
}

void QV_AsyncMultiplayer::OnProfileUpdateFailedEvent(const FNException& exception, const std::string& tag) {
  Log(fmt::format("OnProfileUpdateFailedEvent {} tag {}", exception.what(), tag));
  const ProfileUpdate update = m_updates.Take(tag).value_or(ProfileUpdate());
  // Old values return before anybody is told, so listeners of the failure see the state that
  // counts.
  PutBack(update);
  OnFaliure(exception, tag);
  OnUpdateProfileFailureEvent(exception.err_code, exception.err_str, tag);
  // The three link flags share one event. These events get the caller's own tag if there is one,
  // the general failure above the tag that was sent.
  static constexpr std::pair<bool ProfileOperations::*, const Failure*> kEvents[] = {
      {&ProfileOperations::bUpdateGameData, &OnUpdateGameDataFailureEvent},
      {&ProfileOperations::bLinkFB, &OnLinkAccountFailureEvent},
      {&ProfileOperations::bLinkGP, &OnLinkAccountFailureEvent},
      {&ProfileOperations::bLinkAPL, &OnLinkAccountFailureEvent},
      {&ProfileOperations::bDeLinkSocialAccount, &OnDeLinkSocialAccountFailureEvent},
      {&ProfileOperations::bUpdateDeviceID, &OnUpdateDeviceIDFailureEvent},
      {&ProfileOperations::bUpdateExistingLeagues, &OnUpdateExistingLeaguesFailureEvent},
      {&ProfileOperations::bUpdateUserName, &OnUpdateUserNameFailureEvent}};
  for (const auto& [operation, failed] : kEvents) {
    if (update.operations.*operation) {
      (*failed)(exception.err_code, exception.err_str, update.callersTag.value_or(tag));
    }
  }
}

/// A link or a name that the backend hasn't taken would look real here, and go out again with the next update.
void QV_AsyncMultiplayer::PutBack(const ProfileUpdate& update) {
  const ProfileOperations& failed = update.operations;
  const bool isLink = failed.bLinkFB || failed.bLinkGP || failed.bLinkAPL || failed.bDeLinkSocialAccount;
  // Other updates keep their values in the user although the backend refused them.
  if (!isLink && !failed.bUpdateUserName) return;
  OrderedMap<std::string> old;
  for (const auto& [name, value] : update.sent) {
    const std::string* now = update.user->attribs().Find(name);
    // If this update sent "a" and a later one has set "b" since, "b" stays.
    if (!now || *now != value) continue;  // there is a newer one
    old[name] = *update.before.Find(name);
    update.user->SetAttribute(name, old[name]);
  }
  // Only the names that were really put back are passed on, so a newer link isn't undone in the
  // login either.
  if (CurrentPlayer && CurrentPlayer->login) CurrentPlayer->login->TakeLinks(old);
}
