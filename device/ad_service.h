#pragma once
#include <functional>
#include <map>
#include <set>
#include <string>

#include "device/phone_service.h"
#include "engine/core/enum_names.h"
#include "engine/core/event.h"

/// The company that brings advertisements of others to the player's screen: videos that pay when they were watched to
/// the end, and interstitials that he can close at once. This stand-in shows a panel of its own. Without a window
/// everything counts as watched.
namespace AdService {

NAMED_ENUM(Format, VIDEO, INTERSTITIAL)

struct Ad {
  Format format = Format::VIDEO;
  std::string placement;
  // What the company has agreed to pay for this placement's video.
  std::string rewardName = {};
  int rewardAmount = 0;
};

/// The company prepares the first video by itself. The answer says what went wrong, or nothing.
void Initialize(const std::string& appKey, std::function<void(const std::string& error)> answer);
using Facts = std::map<std::string, std::string>;
/// What the company wants to know of the player and the app. The stand-in only logs it.
void Tell(const Facts& facts);
/// The last value of each.
const Facts& Told();

// ---- Ads. What becomes of them comes as news, never inside a call ----
NAMED_ENUM(News, LOADED, LOAD_FAILED, OPENED, SHOW_FAILED, REWARDED, CLOSED)
constinit inline Event<News, Ad> OnNews;

bool IsReady(Format format);
bool IsCapped(const std::string& placement);
/// For interstitials. The next video is loaded without a word, while one is being watched.
void Load(Format format);
void Show(const Ad& ad);

/// The ad on the screen. The answer is whether it was watched to its end.
PhoneService<Ad, bool>& Viewings();

/// An ad was seen, and what the company earns with it: a JSON object.
constinit inline Event<const std::string&> OnImpression;

/// For checks: what goes wrong from now on.
struct Troubles {
  bool hasNoAds = false;  // what is ready stays ready
  bool canShowNone = false;
  std::set<std::string> cappedPlacements;
};
inline Troubles troubles;

}  // namespace AdService
