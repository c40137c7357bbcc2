#pragma once
#include <functional>
#include <string>

/// Somebody on the social network.
struct FriendInfo {
  std::string id;
  std::string first_name, last_name;
  std::string picURL;
  std::string email;
};

/// The player on the social network: whether he is logged in there, and as whom. A session of an earlier start of the
/// game goes on. The online account can be found by it on another phone. Main thread only.
class MyFaceBook {
 public:
  static MyFaceBook& Instance();

  static bool IsSessionValid();
  static std::string accessToken();
  /// Empty while nobody is logged in. The id is there from the start, the rest when the network has answered.
  const FriendInfo& MySelf() const { return mySelf; }

  using Callback = std::function<void(bool hasSucceeded)>;
  /// Asks the player to log in, and then the network for his profile.
  void Login(Callback callback);
  void Logout();

 private:
  MyFaceBook();
  void FetchProfile(std::function<void()> onEnd);

  FriendInfo mySelf;
};
