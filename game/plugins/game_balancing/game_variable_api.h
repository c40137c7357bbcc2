#pragma once
#include <functional>
#include <memory>
#include <string>

#include "game/plugins/game_balancing/json_schema.h"

/// The exchange with the game-variable service, behind `GameBalancingPlugin`. What the service has said last is kept,
/// encrypted, for starts without a network; before that the document of the build serves.
namespace GameVariableAPI {

/// Null until the first `Initialize` has ended.
extern std::shared_ptr<const JsonSchema> jsonSchema;
/// Noted after `Initialize`, and by the download that completes them.
extern bool isAllRequiredFilesDownload;

// What the service says of its tables. Nothing, null or an empty list for others and before `Initialize` has ended.
/// Where the downloaded copy lies when it is there.
std::optional<std::string> GetFilePath(const std::string& fileName);
const CDNFileInfo* GetFileInfo(const std::string& fileName);
JsonSchema::Files GetAllFilesInfo();
/// Those that the game needs before play.
JsonSchema::Files GetAllRequiredFilesInfo();

void Initialize(const std::string& gameId, const std::string& url, bool shouldDownloadNewsFeedImages,
                std::function<void()> callback, bool isNewsFeedsEnabled);
/// Whether the build has the same version of this table.
bool IsMD5SameAsDefaultBuildData(const CDNFileInfo& file);
/// Asks whether the service has other versions of the tables needed before play, and changes nothing.
void AskForChanges(const std::string& gameId, const std::string& url, std::function<void(bool)> callback);

}  // namespace GameVariableAPI
