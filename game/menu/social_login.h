#pragma once
#include <functional>
#include <memory>
#include <string>

class Picture;

/// For a screen that wants to show the player's friends something: asks him to log in with the social network, unless
/// he is. The first login ever is worth some cash, also when the screen is gone by then. `screen` is its name for
/// analytics, `firstTime` another one that it has there for the first login.
void LogInForFriends(const std::string& screen, std::function<void(bool hasSucceeded)> callback,
                     const std::string& firstTime = {});

/// The cash for the first login: how much he has got now, and 0 for all later ones.
int GiveSocialLoginReward(const std::string& screen, const std::string& firstTime = {});

/// Puts a picture among the player's photos there, and tells him whether it worked. `onPosted` runs before he reads it.
void PostForFriends(const std::shared_ptr<Picture>& picture, const std::string& screen,
                    std::function<void()> onPosted = {});
