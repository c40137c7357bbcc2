#pragma once
#include <functional>
#include <string>

/// The game's way to the offerwall, where players earn cash with offers of other companies. What they have earned is
/// fetched when they leave the wall or come back to the game, since offers may pay later. The store's buttons open it,
/// see FreeCurrency. Main thread only.
class QVTapjoy {
 public:
  static QVTapjoy& Instance();

  /// Connects to the company with the given key or, as the game does it, with that of the advertisements' table. It
  /// tries until there is a connection. Without a key there is no offerwall.
  void Initialize(const std::string& androidKey = {});
  static std::string GetSDKKey(const std::string& androidKey);

  bool IsOfferwallAvailable(const std::string& placement) const;
  /// Shows the wall, as soon as the company has sent it. Then `completion` is told whether it came; one that is there
  /// already opens without a word.
  void ShowOfferwall(const std::string& placement, std::function<void(bool isShown)> completion = nullptr);
  /// Asks for the wall, which opens when it comes.
  void Preloadofferwall(const std::string& placement);

  /// Gives the player what the company holds for him, through the callback below.
  void GetPendingReward();
  /// Pays the player, with the currency's name and the amount. Without it everything stays with the company.
  static inline std::function<void(const std::string& currency, int amount)> OnRewardRequestCallback;

 private:
  QVTapjoy();
  void Connect(const std::string& key);
  void Request(const std::string& placement);
  void Show(const std::string& placement);
  void OnBalance(int balance);

  std::map<std::string, std::function<void(bool)>> ongoingRequestCache;  // by placement
  bool isPendingCurrencyRequestInProgress = false;
};
