#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "game/plugins/news/news_feed.h"

/// The news that the menus show: events, offers, other games of the maker. The news service sends what has changed; the
/// list stays on the device, with what the player has seen of it. Main thread only.
namespace QVPlugins::NewsFeedPlugin::NewsFeedManager {

/// In the order of their positions. Nothing until the service has answered in this run of the game.
using NewsFeeds = std::optional<std::vector<NewsFeed>>;

/// Asks the service for changes. The callback comes once, with copies of the items that may be shown.
void GetUpdatedNewsFeedList(std::function<void(const NewsFeeds& newsFeeds)> callback);
/// The same, and deletes the pictures that nobody has looked at for 15 days.
void Initialize();

// ---- For the items ----
std::string GetNewsFeedFolderPath();
/// Changes a flag of the item that is kept, and stores the list.
void SetFlag(int feedId, bool NewsFeed::*flag, bool value);

}  // namespace QVPlugins::NewsFeedPlugin::NewsFeedManager
