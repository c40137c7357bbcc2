#include "game/gallery/plugins_show.h"

#include "device/notifications.h"
#include "device/permissions.h"
#include "engine/app/platform.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "game/plugins/inbox/inbox.h"
#include "game/plugins/internet/qv_timer.h"
#include "game/plugins/news/news_feed_manager.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/plugins/qv_country_util.h"
#include "game/plugins/qv_plugins_manager.h"
#include "game/state/game_enums.h"
#include "game/utils/android_permission_util.h"
#include "game/utils/device_info_manager.h"

using namespace QVPlugins::InboxSystem;
using namespace QVPlugins::NewsFeedPlugin;

static const RegisterComponent<PluginsShow> s_class;

void PluginsShow::Start() {
  QVPushNotification::onNotificationOpened.Add(this, &PluginsShow::OnNotificationOpened);
  QVPluginsManager::Initialize();
  StartRoutine(Show());
}

Routine PluginsShow::Show() {
  const auto isReady = std::make_shared<bool>(false);
  const auto getPrices = [isReady] { PricingPlugin::Instance()->RefreshPricingItems([=] { *isReady = true; }, 10); };
  GameBalancingPlugin::Initialize(Platform::Language(), true, getPrices, true);
  co_await Until([isReady] { return *isReady; });
  co_await Seconds(1);  // the country and the time come by themselves
  AddFacts();

  Permissions::Set(AndroidPermissionUtil::PERMISSION_PUSH_NOTIFICATION, true);
  QVPushNotification::ScheduleLocalNotification({.pnid = 1, .pushData = "a payload", .isLocalNotification = true}, 500);
  World::Get().Pause(true);
  co_await Seconds(1);
  Notifications::Open(0);
  World::Get().Pause(false);
  Add("Back from the background");

  const auto areHere = std::make_shared<int>(2);
  Inbox::RefreshServerInboxData([=](const Inbox::Rewards&, bool) { --*areHere; }, false, Platform::Language(), 0);
  NewsFeedManager::GetUpdatedNewsFeedList([this, areHere](const NewsFeedManager::NewsFeeds& news) {
    for (const NewsFeed& item : news.value_or(std::vector<NewsFeed>())) Add("News: " + item.feedName);
    --*areHere;
  });
  co_await Until([areHere] { return *areHere == 0; });
  for (const auto& reward : Inbox::GetAllRewardList().value_or(RewardList())) {
    Add(fmt::format("Inbox: {}, for {:.0f} hours", reward->RewardName(), reward->RemainingTime() / 3'600'000.0));
  }
}

void PluginsShow::OnNotificationOpened(const std::vector<PushNotificationData>& opened) {
  for (const PushNotificationData& notification : opened) {
    Add("Opened by a notification with " + notification.pushData.value_or("nothing"));
  }
}

void PluginsShow::AddFacts() {
  const std::string table = PluginsManager::GetFileData("localization/english.txt").value_or("nothing");
  const auto price = PricingPlugin::Instance()->GetItem("EQUALIZE");
  Add(fmt::format("Build: {}\nCountry: {} ({})\nTable: {}\nGame variable: {}\nPrice: {} cash\nTrusted time: {} UTC\n",
                  DeviceInfoManager::GetBuildVersion(), QVCountryUtil::GetCountry(), QVCountryUtil::GetCountryCode(),
                  table.substr(0, table.find('\n')),
                  PluginsManager::GetVariableValue("QV_COUNTRY_SERVER_REFRESH_DAYS").value_or("nothing"),
                  price ? price->GetPrice_Int(CurrencyPricingTool::Cash) : 0,
                  QVTimer::Instance()->CurrentDateTime().Text("yyyy-MM-dd HH:mm:ss")));
}

void PluginsShow::Add(const std::string& line) {
  LogInfo("{}", line);
  m_text += line + "\n";
  m_facts->SetText(m_text);
}
