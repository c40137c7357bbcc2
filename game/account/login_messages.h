#pragma once
#include <string>

/// The message boxes of the login. Those about a failure offer to try again.
namespace LoginMessages {

/// Why nobody can be called so, or why a login went wrong, by the code of the backend or of the caller.
void LoginFailPopup(const std::string& message);
/// He can't log in with the social network now.
void OnFBLoginOffline();
/// The person there has another account.
void OnFBLoginDuplicate();
void ShowAccountLinkedPopup();

/// No answer came to a request with that tag.
void HandleConnectionLoss(const std::string& tag);
void OnServerUnderMaintainenceGeneric();

}  // namespace LoginMessages
