#pragma once
#include <optional>
#include <string>

#include "engine/core/members.h"

namespace QVPlugins {

/// An advertisement that the player has seen, and what it earned, as the company that brought it tells it.
struct AdsImpressionData {
  std::optional<std::string> AuctionId, AdUnit, AdFormat, Country, SegmentName, Placement;
  std::optional<std::string> AdNetwork, InstanceName, InstanceId;
  double Revenue = 0;  ///< US dollars
  std::optional<std::string> Precision;
  double LifetimeRevenue = 0;
  std::optional<std::string> EncryptedCPM;
  int ConversionValue = 0;
  void Describe(Members& m);

  /// With what it doesn't know, as null.
  std::string ToJson() const;
  /// Nothing for what is no such record.
  static std::optional<AdsImpressionData> FromJson(const std::string& json);

  class Builder;
};

/// Puts one together: `Builder().WithAdUnit("interstitial").WithRevenue(0.01).Build()`.
class AdsImpressionData::Builder {
 public:
  Builder& WithAuctionId(std::string value) { return Set(m_data.AuctionId, std::move(value)); }
  Builder& WithAdUnit(std::string value) { return Set(m_data.AdUnit, std::move(value)); }
  Builder& WithCountry(std::string value) { return Set(m_data.Country, std::move(value)); }
  Builder& WithSegmentName(std::string value) { return Set(m_data.SegmentName, std::move(value)); }
  Builder& WithPlacement(std::string value) { return Set(m_data.Placement, std::move(value)); }
  Builder& WithAdNetwork(std::string value) { return Set(m_data.AdNetwork, std::move(value)); }
  Builder& WithInstanceName(std::string value) { return Set(m_data.InstanceName, std::move(value)); }
  Builder& WithInstanceId(std::string value) { return Set(m_data.InstanceId, std::move(value)); }
  Builder& WithRevenue(double value) { return Set(m_data.Revenue, value); }
  Builder& WithPrecision(std::string value) { return Set(m_data.Precision, std::move(value)); }
  Builder& WithLifetimeRevenue(double value) { return Set(m_data.LifetimeRevenue, value); }
  Builder& WithEncryptedCPM(std::string value) { return Set(m_data.EncryptedCPM, std::move(value)); }
  Builder& WithConversionValue(int value) { return Set(m_data.ConversionValue, value); }
  const AdsImpressionData& Build() const { return m_data; }

 private:
  template <class Member, class Value>
  Builder& Set(Member& member, Value value) {
    member = std::move(value);
    return *this;
  }

  AdsImpressionData m_data;
};

}  // namespace QVPlugins
