#include "device/ad_service.h"

#include <nlohmann/json.hpp>

#include "engine/app/window.h"
#include "engine/core/log.h"
#include "engine/net/network.h"

namespace {

using namespace AdService;

struct Stock {
  bool isReady = false;
  bool isLoading = false;
};
std::map<Format, Stock> s_stock;
bool s_isStarted = false;
Facts s_told;

std::optional<bool> WatchIfUnseen(const Ad&) { return Window::IsOpen() ? std::nullopt : std::optional(true); }

/// In US dollars.
constexpr double kRevenue[] = {0.012, 0.004};  // by format

void TellOfImpression(const Ad& ad) {
  const bool isVideo = ad.format == Format::VIDEO;
  const nlohmann::json impression = {{"adUnit", isVideo ? "rewarded_video" : "interstitial"},
                                     {"placement", ad.placement},
                                     {"adNetwork", "ironsource"},
                                     {"instanceName", "Default"},
                                     {"instanceId", isVideo ? "1" : "2"},
                                     {"country", nullptr},
                                     {"revenue", kRevenue[static_cast<size_t>(ad.format)]},
                                     {"precision", "RATE"}};
  OnImpression(impression.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace));
}

void Open(const Ad& ad) {
  if (troubles.canShowNone) return OnNews(News::SHOW_FAILED, ad);
  OnNews(News::OPENED, ad);
  TellOfImpression(ad);
  if (ad.format == Format::VIDEO) Load(ad.format);
  Viewings().Ask(ad, [ad](bool isWatched) {
    if (isWatched && ad.format == Format::VIDEO) OnNews(News::REWARDED, ad);
    OnNews(News::CLOSED, ad);
  });
}

}  // namespace

void AdService::Initialize(const std::string& appKey, std::function<void(const std::string& error)> answer) {
  InLaterFrame([isKnown = !appKey.empty(), answer = std::move(answer)] {
    s_isStarted = isKnown;
    answer(isKnown ? "" : "the company doesn't know this app");
    if (isKnown) Load(Format::VIDEO);
  });
}

void AdService::Tell(const Facts& facts) {
  std::string list;
  for (const auto& [what, value] : facts) list += fmt::format(" {}={}", what, s_told[what] = value);
  LogInfo("The ad service is told:{}", list);
}
const AdService::Facts& AdService::Told() { return s_told; }

bool AdService::IsReady(Format format) {
  if (s_isStarted && format == Format::VIDEO) Load(format);  // the last try may have failed
  return s_stock[format].isReady;
}
bool AdService::IsCapped(const std::string& placement) { return troubles.cappedPlacements.contains(placement); }

void AdService::Load(Format format) {
  Stock& stock = s_stock[format];
  if (stock.isReady || std::exchange(stock.isLoading, true)) return;
  InLaterFrame([format, &stock] {
    stock = {.isReady = !troubles.hasNoAds && NetworkReachability() != Reachability::None};
    OnNews(stock.isReady ? News::LOADED : News::LOAD_FAILED, {.format = format});
  });
}

void AdService::Show(const Ad& ad) {
  const bool isReady = std::exchange(s_stock[ad.format].isReady, false);
  InLaterFrame([ad, isReady] { isReady ? Open(ad) : OnNews(News::SHOW_FAILED, ad); });
}

PhoneService<Ad, bool>& AdService::Viewings() {
  static PhoneService<Ad, bool> service(&WatchIfUnseen);
  return service;
}
