#include "game/plugins/leaderboard/leaderboard_manager.h"

#include <set>

#include "engine/core/text.h"
#include "game/utils/debug.h"
#include "game/utils/json_record.h"
#include "game/utils/network_util.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_unity_manager.h"

namespace QVPlugins::Leaderboard {

namespace {

constexpr int kTimeout = 20;
constexpr const char* kPost = "QVLeaderboardmanager.PostScore()->>";
constexpr const char* kRead = "QVLeaderboardmanager.GetLeaderBoardFromServer()->>";
constexpr const char* kParse = "QVLeaderboardmanager.ParseFriendScoreData()->>";

std::map<LeaderBoardCategory, Boards> leaderboardDataDict;
/// The player's own row, by the last request.
std::shared_ptr<LeaderboardPlayerDetail> currentPlayerDetails;

/// Empty without a server, which the request then answers itself.
std::string AddressOf(const char* operation) {
  const ProjectManager* project = ProjectManager::Instance();
  return project && !project->leaderboardUrl.empty() ? project->leaderboardUrl + operation : "";
}

// ---- Posting ----

bool Contains(const std::string& text, std::string_view part) { return text.find(part) != text.npos; }

/// The server's wording is not known, but "bad token" in an error is no "ok".
bool IsAccepted(const std::string& answer) {
  if (!Contains(answer, "status") || !Contains(answer, "ok")) return false;
  const JsonValue json = Json::Deserialize(answer);
  const std::string* status = json["status"].AsText();
  if (!status) return true;
  const std::string word = ToLower(*status);
  return word != "error" && word != "fail" && word != "failed";
}

// ---- Reading ----

SharedBoard ParseBoard(const JsonValue& json, LeaderBoardType type) {
  const std::string name = NameOf(type);
  if (json.IsNull()) {
    QVPluginsLogs::Log(kParse + ("Unable to parse json for " + name));
    return nullptr;
  }
  std::vector<FriendInfo> rows;
  try {
    FromJson(TypeOf<std::vector<FriendInfo>>(), &rows, json);
  } catch (const JsonError&) {
    rows.clear();
  }
  if (rows.empty()) {
    QVPluginsLogs::Log(kParse + ("Unable to parse list for " + name + ", or list is empty"));
    return nullptr;
  }
  QVPluginsLogs::Log(kParse + ("Parsing list for " + name));
  auto board = std::make_shared<Board>();
  for (const FriendInfo& row : rows) {
    const std::string player = row.userDetail ? row.userDetail->name.value_or("") : "";
    board->push_back(std::make_shared<LeaderboardPlayerDetail>(
        row.id, std::to_string(row.rank), std::to_string(row.point), player, row.CountryCode(), false));
  }
  return board;
}

Boards ParseAnswer(const std::optional<std::string>& answer, LeaderBoardCategory category) {
  const auto fail = [](const std::string& reason) {
    QVPluginsLogs::Log(kRead + reason);
    return Boards();
  };
  if (!answer) return fail(" Respone is null");
  const JsonValue json = Json::Deserialize(*answer);
  if (!json.AsMap()) return fail("Unable to parse response data, data: " + *answer);
  const std::string key = ToLower(NameOf(category));
  if (!json.AsMap()->Has(key)) {
    return fail("Requested LB Category not present in server response, ServerResponse: " + *answer);
  }
  if (json[key].IsNull()) return fail("Unable to parse result key data from serevr response");
  const JsonValue::Map* result = json[key].AsMap();
  if (!result) return fail("Unable to parse JObject of result key");

  Boards boards;
  for (const auto type : {LeaderBoardType::DAILY, LeaderBoardType::WEEKLY, LeaderBoardType::LIFETIME}) {
    const JsonValue* rows = result->Find(ToLower(NameOf(type)));
    if (SharedBoard board = rows ? ParseBoard(*rows, type) : nullptr) boards[type] = std::move(board);
  }
  return boards;
}

/// Who isn't among the best takes the place of the last of them.
void SortWithPlayer(Board& board) {
  std::ranges::stable_sort(board, std::greater(), [](const auto& row) { return row->GetScore(); });
  if (!currentPlayerDetails) return;
  const bool hasPlayer =
      std::ranges::any_of(board, [](const auto& row) { return row->id == currentPlayerDetails->id; });
  if (!hasPlayer) board.back() = currentPlayerDetails;
}

/// Goes on when all have come or failed.
void DownloadFriendProfileImages(const Boards& boards, std::function<void()> callback) {
  std::set<std::shared_ptr<LeaderboardPlayerDetail>> rows;
  for (const auto& [type, board] : boards) rows.insert(board->begin(), board->end());
  const auto left = std::make_shared<size_t>(rows.size());
  for (const auto& row : rows) {
    QVUnityManager::unityManager->StartRoutine(row->DownloadProfileImage([left, callback] {
      if (--*left == 0) callback();
    }));
  }
}

}  // namespace

void LeaderboardManager::PostScore(const std::string& id, int score, const std::string& userName,
                                   const std::optional<std::string>& facebookId,
                                   const std::optional<std::string>& countryCode, PostCallback callback) {
  ServerRequestData request;
  request.id = id;
  request.point = std::to_string(score);
  request.facebookId = facebookId;
  request.countryCode = countryCode;
  request.userDetail = FriendDetailInfo{.name = userName, .pic = "", .lan = "en"};
  const auto onAnswer = [=](const std::optional<std::string>& answer, const ResponseHeader&) {
    const bool isAccepted = answer && IsAccepted(*answer);
    QVPluginsLogs::Log(kPost + (isAccepted ? fmt::format("Submit Score to server successfully, {}: {}", userName, score)
                                           : "Error in setting score to server, " + answer.value_or("null")));
    callback ? callback(isAccepted) : QVPluginsLogs::Log(std::string(kPost) + "callback is null");
  };
  NetworkUtil::WebRequest_Post(AddressOf("submitScoreQV"), request.Encrypt(), kTimeout, onAnswer,
                               "QVFBLeaderboard.PostScore()->>");
}

void LeaderboardManager::PostScore(const std::string& id, int score, const std::string& userName,
                                   PostCallback callback) {
  PostScore(id, score, userName, "", "", std::move(callback));
}

void LeaderboardManager::GetLeaderboardFromServer(const std::string& userName, const std::string& userScore,
                                                  const LeaderboardRequestData& requestData, ReadCallback callback) {
  const LeaderBoardCategory category = requestData.lbCategory;
  currentPlayerDetails = std::make_shared<LeaderboardPlayerDetail>(
      requestData.id.value_or(""), LeaderboardPlayerDetail::kNoRank, userScore, userName, requestData.countryCode,
      category == LeaderBoardCategory::FRIENDS);
  ServerRequestData request(requestData, userScore);
  if (request.lbType->empty()) request.lbType = {LeaderBoardType::LIFETIME};
  const auto onAnswer = [category, callback](const std::optional<std::string>& answer, const ResponseHeader&) {
    Boards boards = ParseAnswer(answer, category);
    for (const auto& [type, board] : boards) SortWithPlayer(*board);
    if (category != LeaderBoardCategory::FRIENDS || boards.empty()) return OnBoards(category, boards, callback);
    DownloadFriendProfileImages(boards, [=] { OnBoards(category, boards, callback); });
  };
  NetworkUtil::WebRequest_Post(AddressOf("getLeaderboard"), request.ToString(), kTimeout, onAnswer, kRead);
}

void LeaderboardManager::OnBoards(LeaderBoardCategory category, Boards boards, const ReadCallback& callback) {
  Boards& known = leaderboardDataDict[category];
  for (const auto& [type, board] : boards) known[type] = board;
  callback ? callback(boards) : QVPluginsLogs::Log(std::string(kRead) + "Callback is null");
}

SharedBoard LeaderboardManager::GetLeaderboardFromCache(LeaderBoardCategory lbCateory, LeaderBoardType lbType) {
  constexpr const char* kCache = "LeaderboardManager.GetLeaderboardFromCache()->>";
  QVPluginsLogs::Log(
      fmt::format("{}Fetching Leaderboard for lbCategory: {}, lbType: {}", kCache, NameOf(lbCateory), NameOf(lbType)));
  SharedBoard board;
  if (const auto category = leaderboardDataDict.find(lbCateory); category != leaderboardDataDict.end()) {
    const auto known = category->second.find(lbType);
    if (known != category->second.end()) {
      board = known->second;
    } else {
      QVPluginsLogs::Log(fmt::format("{}Exception: there is no {} board", kCache, NameOf(lbType)));
    }
  }
  if (!board) board = std::make_shared<Board>();
  QVPluginsLogs::Log(fmt::format("{}Returning Count: {}", kCache, board->size()));
  return board;
}

SharedBoard LeaderboardManager::AddCurrentPlayerDetails(const std::string& userId, const std::string& userName,
                                                        int score, const std::optional<std::string>& countryCode,
                                                        SharedBoard list) {
  if (!list) return nullptr;
  const auto row = std::ranges::find(*list, userName, [](const auto& known) { return known->name; });
  if (row != list->end()) {
    (*row)->score = std::to_string(score);
  } else {
    list->push_back(std::make_shared<LeaderboardPlayerDetail>(userId, LeaderboardPlayerDetail::kNoRank,
                                                              std::to_string(score), userName, countryCode, false));
  }
  return list;
}

void FBLeaderboardManager::GetFacebookFriendsData(Callback callback) {
  onFacebookGraphRequestComplete = std::move(callback);
  QVPluginsLogs::Log(
      "FBLeaderboardManager.GetFacebookFriendsData()->>Facebok is not enabled, Please add ENABLE_FACEBOOK in script "
      "define symbols");
  if (onFacebookGraphRequestComplete) onFacebookGraphRequestComplete(std::nullopt);
}

}  // namespace QVPlugins::Leaderboard
