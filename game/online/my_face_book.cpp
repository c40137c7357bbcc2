#include "game/online/my_face_book.h"

#include "device/social_network.h"
#include "engine/core/text.h"

MyFaceBook& MyFaceBook::Instance() {
  static MyFaceBook instance;
  return instance;
}

MyFaceBook::MyFaceBook() {
  if (!IsSessionValid()) return;
  mySelf.id = SocialNetwork::UserId();
  FetchProfile({});
}

bool MyFaceBook::IsSessionValid() { return SocialNetwork::IsLoggedIn(); }
std::string MyFaceBook::accessToken() { return SocialNetwork::AccessToken(); }

void MyFaceBook::Login(Callback callback) {
  SocialNetwork::Logins().Ask({}, [this, callback = std::move(callback)](bool hasSucceeded) {
    if (!hasSucceeded) return callback(false);
    mySelf.id = SocialNetwork::UserId();
    FetchProfile([callback] { callback(true); });
  });
}

void MyFaceBook::FetchProfile(std::function<void()> onEnd) {
  SocialNetwork::Profiles().Ask({}, [this, onEnd = std::move(onEnd)](const auto& profile) {
    if (profile && IsSessionValid()) {
      mySelf = {.id = std::string(Trimmed(profile->id)),
                .first_name = profile->firstName,
                .last_name = profile->lastName,
                .picURL = profile->pictureUrl,
                .email = profile->email};
    }
    if (onEnd) onEnd();
  });
}

void MyFaceBook::Logout() {
  SocialNetwork::LogOut();
  mySelf = {};
}
