#pragma once
#include "game/menu/base_screen.h"

/// The scene "Loading", which stands between two others: it shows the picture that the caller of `ChangeScene` chose,
/// and soon begins to load the scene he wants.
class Loading final : public BaseScreen {
 public:
  /// The player sees them all, one after the other, also from one start of the game to the next.
  static std::string NextTip();

  void Start() override;
  void Update() override;
  /// For developers' scenes: the plainest picture, with what they show of the device.
  void QualitySetting();
  std::string DeviceModel = "PC";
  std::vector<std::string> QualityLevelNames;

 private:
  void ShowArt();
  void LoadNextScene();
  void UpdateLoadingTip();

  Child<Object> m_transCurrLoading{this, "CurrLoadingScreen"};
  Child<Label> m_objTips{this, "loading_tip"};
  int cnt = 0;  // frames since the start
};
