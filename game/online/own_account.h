#pragma once
#include <optional>

#include "game/online/qv_async_multiplayer.h"

/// What the logins of the menu and of the leagues have in common: which accounts are the player's, what a new one
/// begins with, and how it follows the person that he is on the social network (`MyFaceBook`). Main thread only.
namespace OwnAccount {

using Facade = QV_AsyncMultiplayer;
using Logins = Facade::Many<QV_Async::QV_Login>;

/// It belongs to that person. For who isn't searched by him (`isSocial`), the user name or this device is enough.
bool IsOwn(const QV_Async::QV_Login& login, const std::string& userName, bool isSocial);

/// For `Facade::CreateLogin`; nothing for a name that is too short or too long.
std::optional<Facade::Account> New(const std::string& userName, Facade::QV_Username_Type type);

/// After each login: push messages find him, the backend knows that he is the person whom his account is linked with,
/// and the next start on this device doesn't find the accounts of before.
void TakeDevice(Logins others);

/// Nothing without that person.
void LinkFBAccount();
/// Takes over what the network says of him. False when his account isn't linked with him.
bool UpdatePlayerSocialData();

}  // namespace OwnAccount
