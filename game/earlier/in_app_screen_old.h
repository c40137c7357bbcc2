#pragma once
#include "game/store/screen/in_app_screen.h"

/// The store of "InappScene". It also sells robots for the game's own cash, and some of its posters turn round.
class InAppScreen_Old final : public InAppScreen {
 public:
  std::string GetTimeRemainingText(double seconds) const override;
  void Complete(Object& poster, int place) override;
  /// For its poster's button.
  void DoRobotPackInApp(const InAppData::RobotPackData& pack);

  void Start() override;
  void Destroyed() override;

 protected:
  void CreatePosters() override;
  /// Before the prices are there, the purchase waits for them.
  void Begin(const std::string& productId, const std::optional<PackExtras>& extras) override;
  void InAppDataReceived(const std::vector<SKUDetails>& products, QVIAPErrorCodes code) override;

 private:
  static void BuyProductThroughCash(const InAppData::RobotPackData& pack);
  std::string DetailsOf(int place) const;

  struct Request {
    std::string productId;
    std::optional<PackExtras> extras;
  };
  std::optional<Request> m_productRequested;
};
