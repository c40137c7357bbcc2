#pragma once
#include "engine/core/event.h"
#include "game/menu/base_screen.h"

class Font;

/// Gives the canvas kit its letters when the language changes. The menu has one; the first one outlives the scenes.
class ChangeFontAsset final : public Component {
 public:
  /// The game speaks another language now.
  static inline Event<eLangauges> OnChangeFontAssetEvent;

  void Describe(Members& m) override;
  void Start() override;

 private:
  void OnChangeFontAsset(eLangauges language);

  std::vector<std::shared_ptr<Font>> m_fontList;  // Latin, Chinese, Japanese, Korean, Russian
};
