#pragma once
#include <string>

#include "engine/core/object.h"

class Button;
class Control;
class Image;

namespace QVMoreGames {

struct StructGameInfo;

/// A page of the screen with other games: the game's banner, and a button. Both open its page in the store.
class MoreGameUIItem final : public Component {
 public:
  void SetData(const StructGameInfo& game);
  void Created() override;

 private:
  void OnOpenURLClick(Control&);

  Child<Image> _image{this, "banner"};
  Child<Button> _openURLBtn{this, "banner"};
  Child<Button> _downloadBtn{this, "download"};
  std::string m_storePage;
};

}  // namespace QVMoreGames
