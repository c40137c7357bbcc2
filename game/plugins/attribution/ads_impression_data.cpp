#include "game/plugins/attribution/ads_impression_data.h"

#include "game/utils/qv_json_helper.h"

namespace QVPlugins {

void AdsImpressionData::Describe(Members& m) {
  m("auctionId", AuctionId)("adUnit", AdUnit)("adFormat", AdFormat)("country", Country)("segmentName", SegmentName);
  m("placement", Placement)("adNetwork", AdNetwork)("instanceName", InstanceName)("instanceId", InstanceId);
  m("revenue", Revenue)("precision", Precision)("lifetimeRevenue", LifetimeRevenue)("encryptedCPM", EncryptedCPM);
  m("conversionValue", ConversionValue);
}

std::string AdsImpressionData::ToJson() const { return QVJsonHelper::Serialize(*this, {.leaveOutNulls = false}); }

std::optional<AdsImpressionData> AdsImpressionData::FromJson(const std::string& json) {
  return QVJsonHelper::Deserialize<AdsImpressionData>(json);
}

}  // namespace QVPlugins
