#pragma once
#include "device/phone_service.h"

/// The player's account at the phone's games service, which keeps his achievements and leaderboards. The phone signs
/// him in by itself when the game starts.
namespace GamesAccount {

bool IsSignedIn();
/// As when he leaves the account in the phone's settings.
void SignOut();

struct SignInRequest {};
/// Asks the player to sign in. The answer is whether he did.
PhoneService<SignInRequest, bool>& SignIns();

}  // namespace GamesAccount
