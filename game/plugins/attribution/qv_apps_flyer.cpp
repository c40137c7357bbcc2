/*
 * Connects the game with the attribution service: it starts the service, reports purchases,
 * advertisement revenue and player milestones, and logs what comes back. Initialize hooks up the
 * handlers, hands over identity and consent, and only then starts the service. Impressions of the
 * ad service arrive as JSON, are parsed and go on as revenue, while the purchase overloads meet in
 * one helper so that their events look alike. The singleton's state is two flags, one for the
 * set-up and one for the login event; the other reports keep nothing between calls.
 */
#include "game/plugins/attribution/qv_apps_flyer.h"

#include "device/ad_service.h"
#include "device/phone.h"
#include "engine/app/platform.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "game/plugins/notifications/qv_push_notification.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"

namespace QVPlugins {

namespace {

// The service's answers reach these methods by name, so each string must stay as it is even if the
// C++ method is renamed.
const auto s_class = RegisterComponent<QVAppsFlyer>()
                         .Operation("onConversionDataSuccess", &QVAppsFlyer::onConversionDataSuccess)
                         .Operation("onConversionDataFail", &QVAppsFlyer::onConversionDataFail)
                         .Operation("onAppOpenAttribution", &QVAppsFlyer::onAppOpenAttribution)
                         .Operation("onAppOpenAttributionFailure", &QVAppsFlyer::onAppOpenAttributionFailure);

// Names the object that Instance makes and is also the receiver given to the service in
// Initialize. Both must agree, or the answers find no object.
constexpr const char* kObject = "AppsFlyerSDK";
Ref<QVAppsFlyer> s_instance;

// Takes the values as a copy and drops each pair whose value is empty, so a report carries no
// blank fields. The caller's own values stay untouched.
Attribution::Values WithoutEmpty(Attribution::Values values) {
  std::erase_if(values, [](const auto& value) { return value.second.empty(); });
  return values;
}

void SendPurchase(const std::string& productId, const std::string& currencyCode, const std::string& price,
                  const std::string& orderId, bool isSandbox) {
  // The || binds tighter than the ?:, so either a sandbox purchase or a development build is
  // enough for the sandbox event. The quantity is fixed at one, which is why price and revenue are
  // the same text: "0.99" goes out as both.
  Attribution::SendEvent(isSandbox || Platform::kIsDevelopmentBuild ? "af_purchase_sandbox" : "af_purchase",
                         {{"af_currency", currencyCode},
                          {"af_price", price},
                          {"af_quantity", "1"},
                          {"af_revenue", price},
                          {"af_content_id", productId},
                          {"af_content_type", productId},
                          {"af_order_id", orderId}});
}

}  // namespace

// ---- Start ----

QVAppsFlyer& QVAppsFlyer::Instance() {
  // Made at the first call and then held by the global reference, so later calls return the same
  // component. Nothing here locks, so two threads must not make the first call together.
  if (!s_instance) s_instance = Object::Make(kObject)->Add<QVAppsFlyer>();
  return *s_instance;
}

void QVAppsFlyer::Created() { object->MakePersistent(); }

void QVAppsFlyer::Initialize(const AppsFlyerConfigData& config) {
  QVPluginsLogs::Log("[QVAppsFlyer.Initialize] Start Initializing, ConfigData:" + config.ToString());
  // The handlers come first, so that an answer to any of the steps below finds them in place.
  SetupCallbacks();
  Attribution::SetDebug(QVPluginsLogs::DebugLogEnabled());
  // An empty id is left out here; the player's id can still follow with the login or registration
  // event.
  if (!config.UserId.empty()) Attribution::SetCustomerUserId(config.UserId);
  // The service knows the app by its store id on iOS and by its package name on every other
  // platform.
  const bool isIos = DeviceInfoManager::GetPlatform() == Plateform::IOS;
  Attribution::Initialize({.developerKey = config.AppsFlyerDevKey.value_or(""),
                           .id = isIos ? config.IOSAppId.value_or("") : Phone::kPackageName,
                           .receiver = kObject});
  m_isInitialized = true;
  Attribution::CollectConsentData(true);
  // Consent is handed over before Start, so that the service already has it when it begins to
  // work. Moving it below Start would let the service run for a while without the player's choice.
  SetGDPRConsent(config);
  Attribution::Start();
  // Comes last because it may have to wait for a token, and nothing above depends on it.
  RegisterForUninstall();
}

void QVAppsFlyer::SetupCallbacks() {
  // One handler serves both events, so its log line doesn't tell whether a request or an in-app
  // event was answered.
  Attribution::OnRequestAnswered.Add(this, &QVAppsFlyer::OnRequestResponse);
  Attribution::OnEventAnswered.Add(this, &QVAppsFlyer::OnRequestResponse);
  AdService::OnImpression.Add(this, &QVAppsFlyer::OnImpressionData);
}

void QVAppsFlyer::SetGDPRConsent(const AppsFlyerConfigData& config) {
  // Both consents count only where GDPR applies. With IsGDPRApplicable false and both consents
  // true in the configuration, all three fields go out as false.
  Attribution::SetConsent({.isProtected = config.IsGDPRApplicable,
                           .hasDataUsage = config.IsGDPRApplicable && config.HasConsentForDataUsage,
                           .hasAdsPersonalization = config.IsGDPRApplicable && config.HasConsentForAdsPersonalization});
}

void QVAppsFlyer::RegisterForUninstall() {
  // The token may exist already or come later. If it is there it is used at once and no handler is
  // added; otherwise the registration event delivers it to the same method.
  const std::string token = QVPushNotification::GetPushNotificationToken();
  if (!token.empty()) return OnMessagingToken(token);
  QVPushNotification::onPushNotificationRegistration.Add(this, &QVAppsFlyer::OnMessagingToken);
}

void QVAppsFlyer::OnMessagingToken(const std::string& token) {
  // The direct way above has ruled out an empty token, so this check is for the event, which can
  // report a registration that brought none.
  if (token.empty()) {
    return QVPluginsLogs::Log(
        "[QVAppsFlyer.RegisterForUninstall] Register for uninstall tracking failed. Error: the phone has no token");
  }
  Attribution::SetUninstallToken(token);
  QVPluginsLogs::Log("[QVAppsFlyer.RegisterForUninstall] Register for uninstall tracking with token. token:");
}

// ---- Money ----

void QVAppsFlyer::LogPurchaseEvent(const std::string& productId, const std::string& currencyCode, double price,
                                   const std::string& orderId, bool isSandbox) {
  // The shortest decimal text that reads back as the same double is sent, so 0.99 becomes "0.99"
  // without rounding noise, and the point doesn't depend on the device's language.
  SendPurchase(productId, currencyCode, fmt::format("{}", price), orderId, isSandbox);
}

void QVAppsFlyer::LogPurchaseEvent(const AppsFlyerPurchaseDetails& purchase, bool isSandbox) {
  // A detail that the purchase lacks goes out as an empty text; the event is sent all the same,
  // with all its fields.
  SendPurchase(purchase.ProductId.value_or(""), purchase.Currency.value_or(""), purchase.Price.value_or(""),
               purchase.OrderId.value_or(""), isSandbox);
}

// Text that can't be parsed as an impression is logged and dropped, so it never counts as revenue.
void QVAppsFlyer::OnImpressionData(const std::string& json) {
  const auto impression = AdsImpressionData::FromJson(json);
  if (impression) return LogIronsourceAdRevenue(*impression);
  QVPluginsLogs::Log("[QVAppsFlyer.onImpressionDataReadyEvent] Error: this is no impression");
}

void QVAppsFlyer::LogIronsourceAdRevenue(const AdsImpressionData& impression) {
  QVPluginsLogs::Log("[QVAppsFlyer.LogIronsourceAdRevenue] Data: " + impression.ToJson());
  // Must stay ahead of the report below, which dereferences the network's name. An impression
  // without it is logged and not counted.
  if (!impression.AdNetwork) {
    return QVPluginsLogs::Log("[QVAppsFlyer.LogIronsourceAdRevenue] Error: the ad network has no name");
  }
  // The currency is fixed, so the impression's revenue is taken as US dollars without conversion.
  // Missing details go along as empty texts.
  Attribution::SendAdRevenue({.monetizationNetwork = "ironsource",
                              .mediationNetwork = ParseMediationNetwork(*impression.AdNetwork),
                              .currency = "USD",
                              .revenue = impression.Revenue},
                             {{"country", impression.Country.value_or("")},
                              {"ad_unit", impression.InstanceId.value_or("")},
                              {"ad_type", impression.AdUnit.value_or("")},
                              {"placement", impression.Placement.value_or("")}});
}

Attribution::MediationNetwork QVAppsFlyer::ParseMediationNetwork(const std::string& adNetwork) {
  using Attribution::MediationNetwork;
  // The names must be in lower case, because the argument is lowered before it is compared.
  constexpr std::pair<const char*, MediationNetwork> kNetworks[] = {{"ironsource", MediationNetwork::IRONSOURCE},
                                                                    {"unityads", MediationNetwork::UNITY},
                                                                    {"admob", MediationNetwork::GOOGLE_ADMOB},
                                                                    {"applovin", MediationNetwork::APPLOVIN_MAX},
                                                                    {"chartboost", MediationNetwork::CHARTBOOST}};
  for (const auto& [name, network] : kNetworks) {
    // Only the whole name matches, whatever its case: "AdMob" gives GOOGLE_ADMOB, while "admob_x"
    // runs through the table and ends as CUSTOM.
    if (ToLower(adNetwork) == name) return network;
  }
  QVPluginsLogs::Log("[QVAppsFlyer.LogIronsourceAdRevenue] Assigning custom MediationNetwork as not able to parse " +
                     adNetwork);
  return MediationNetwork::CUSTOM;
}

// ---- The player ----

void QVAppsFlyer::LevelAchievedEvent(const std::string& level, const std::string& score) {
  // One of the two is enough. Level "7" with an empty score sends af_level alone; only when both
  // are empty would the event say nothing, and it is held back.
  if (level.empty() && score.empty()) {
    return QVPluginsLogs::Log(
        "[QVAppsFlyer.LevelAchievedEvent] Both Level and Score are empty. Event will not be sent.");
  }
  Attribution::SendEvent("af_level_achieved", WithoutEmpty({{"af_level", level}, {"af_score", score}}));
}

void QVAppsFlyer::TutorialCompleteEvent(const std::string& tutorialId, const std::string& tutorialName) {
  // The af_success value is never empty, so the event goes out even when the id and the name are
  // both dropped.
  Attribution::SendEvent(
      "af_tutorial_completion",
      WithoutEmpty({{"af_success", "true"}, {"af_tutorial_id", tutorialId}, {"af_content", tutorialName}}));
}

void QVAppsFlyer::SendLoginEvent(const std::string& userId, const std::string& deviceId, const std::string& userName,
                                 const std::string& userLevel, const std::string& userScore, bool isOnlyOnceInSession) {
  // Looks at whether any login event was sent, not just one sent with this flag: after an ordinary
  // call, a call with isOnlyOnceInSession is held back. The return also skips the change of the
  // customer id below.
  if (isOnlyOnceInSession && m_isLoginEventSent) {
    return QVPluginsLogs::Log(
        "[QVAppsFlyer.SendLoginEvent] Login event already sent in this session. Event will not be sent again.");
  }
  Attribution::SendEvent("af_login", WithoutEmpty({{"UserId", userId},
                                                   {"DeviceID", deviceId},
                                                   {"UserName", userName},
                                                   {"af_level", userLevel},
                                                   {"af_score", userScore}}));
  Attribution::SetCustomerUserId(userId);
  // Set on each send and never cleared, so a session here lasts as long as this component.
  m_isLoginEventSent = true;
}

void QVAppsFlyer::SendCompleteRegistrationEvent(const std::string& loginType, const std::string& userId) {
  Attribution::SendEvent("af_complete_registration", {{"af_registration_method", loginType}});
  Attribution::SetCustomerUserId(userId);
}

// ---- Answers ----

void QVAppsFlyer::OnRequestResponse(int statusCode, const std::string& error) {
  // Logs successes as well as failures; an empty error is written as "None" so that the line stays
  // readable.
  QVPluginsLogs::LogFormat("[QVAppsFlyer.OnRequestResponse] statusCode:{0}, error:{1}", statusCode,
                           error.empty() ? "None" : error);
}

// This and the three methods below only log. No state changes, so game logic can't learn from them
// that an answer has come.
void QVAppsFlyer::onConversionDataSuccess(const std::string& conversionData) {
  QVPluginsLogs::Log("[QVAppsFlyer.onConversionDataSuccess] conversionData: " + conversionData);
}
void QVAppsFlyer::onConversionDataFail(const std::string& error) {
  QVPluginsLogs::Log("[QVAppsFlyer.onConversionDataFail] error:" + error);
}
void QVAppsFlyer::onAppOpenAttribution(const std::string& attributionData) {
  QVPluginsLogs::Log(
      "[QVAppsFlyer.onAppOpenAttribution] This method was replaced by UDL. This is a fake call. attributionData:" +
      attributionData);
}
void QVAppsFlyer::onAppOpenAttributionFailure(const std::string& error) {
  QVPluginsLogs::Log(
      "[QVAppsFlyer.onAppOpenAttributionFailure] This method was replaced by UDL. This is a fake call. error:" + error);
}

}  // namespace QVPlugins
