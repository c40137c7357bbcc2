#pragma once
#include <memory>
#include <string>

struct GachaCard;
class Picture;

/// How one of the player's cards looks in the inventory.
struct CardFace {
  std::string title;
  std::shared_ptr<Picture> picture;  ///< or null
  std::string details;               ///< may be empty

  static CardFace Of(const GachaCard& card);
};
