#pragma once
#include "engine/core/component.h"

/// Sells everything that the phone's store has, at a tap, and shows what became of the player's money: `./run --scene
/// gallery_purchases`.
class GalleryPurchases final : public Component {
 public:
  void Start() override;
  void Update() override;
};
