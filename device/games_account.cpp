#include "device/games_account.h"

namespace {

bool s_isSignedIn = true;

}  // namespace

bool GamesAccount::IsSignedIn() { return s_isSignedIn; }
void GamesAccount::SignOut() { s_isSignedIn = false; }

PhoneService<GamesAccount::SignInRequest, bool>& GamesAccount::SignIns() {
  static PhoneService<SignInRequest, bool> service([](const SignInRequest&) { return s_isSignedIn = true; });
  return service;
}
