#pragma once
#include "engine/core/object.h"

/// What the options tell about the game, from content/data/about_items_kdm.txt, with the device's id for the maker's
/// support and a button that copies it. Fills the list on its object.
class AboutList final : public Component {
 public:
  void Created() override;
};
