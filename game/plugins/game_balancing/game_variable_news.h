#pragma once
#include <functional>

#include "game/plugins/game_balancing/json_schema.h"

/// The news that come with the game variables: `JsonSchema` has the list, these look after what belongs to it on the
/// device. Main thread only.
namespace GameVariableNews {

using NewsFeeds = JsonSchema::NewsFeeds;

/// In the order of their positions. Nothing when the document has none.
std::optional<NewsFeeds> ParseNewsFeedsFromJSON(const JsonValue& document);
/// Once for each new document: forgets pictures and flags of news that have changed or gone, and stores the list to
/// compare the next one with.
void UpdateLocalNewsFeedData(const JsonSchema& schema, bool shouldDownloadNewsFeedImages);

/// The list with its pictures, as far as there is a network. False without any news; nothing before the game variables
/// are there.
void GetNewsFeedList(std::function<void(const std::optional<NewsFeeds>& news, bool hasNews)> callback,
                     bool shouldLoadImagesInMemory);
void DownloadNewsFeedImages(bool shouldLoadInMemory);
/// Frees the pictures at hand.
void DestroyNewsFeedListImages();

}  // namespace GameVariableNews
