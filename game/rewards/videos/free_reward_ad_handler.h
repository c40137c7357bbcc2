#pragma once
#include <string>
#include <vector>

#include "game/menu/popup_message_screen.h"

NAMED_ENUM(FreeRewardType, NONE, MOVES, PAINT, BOOST, UPGRADE)

/// What the player is about to get for a video.
struct FreeReward {
  FreeRewardType eFRType = FreeRewardType::NONE;
  std::string sFRSubType;
  int iQuantity = 0;

  void Reset() { *this = {}; }
};

/// The way to videos before `QVAdSupportManager`: it asked one network after the other, in an order of the price list.
/// None of these networks delivers any more, so each request ends with the message that there is no video. Scenes that
/// have this component still get that answer.
class FreeRewardAdHandler final : public PopupMessageScreen {
 public:
  static inline FreeReward m_objCurrFreeReward;
  /// The first one that started, which outlives its scene; null without one.
  static FreeRewardAdHandler* GetInstance();

  /// For cash and energy alike.
  void ShowAd();
  /// Goes on with the networks behind that one. `reward` is "realgold" or "energycores".
  void OnAdFailure(const std::string& network, const std::string& reward);

  const std::vector<std::string>& ServerAdSeq() const { return m_serverAdSeq; }
  int MaxVideoAds() const { return m_maxVideoAds; }

  void Start() override;

 private:
  void Initilize();

  std::vector<std::string> m_serverAdSeq;
  int m_maxVideoAds = 0;
};
