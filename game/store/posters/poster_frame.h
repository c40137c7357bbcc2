#pragma once
#include <functional>
#include <string>

#include "engine/core/object.h"

class Button;
class InAppScreen;
class Picture;
enum class ePopupType : int;
struct PackFace;

/// What all posters of the store have in common: a frame, a title, and a button that buys.
class PosterFrame {
 public:
  /// `frame` and `art`, the picture behind all texts, are layouts in menuprefabs/inapp/. Each may be missing.
  explicit PosterFrame(const std::string& frame, const std::string& art = "");

  /// Null when there is no such frame.
  Object* poster = nullptr;
  explicit operator bool() const { return poster; }

  /// Another layout from that folder, below the object named `place`. Null without one.
  Object* Add(const std::string& layout, const char* place) const;
  void SetTitle(const std::string& title) const;
  void SetText(const char* label, const std::string& text) const;
  /// `image` is "art" or the name of another object. Without a picture the layout's own stays.
  void SetPicture(const char* image, const std::shared_ptr<Picture>& picture) const;
  /// A loaded one, cut out by the other one's alpha if that is there.
  static std::shared_ptr<Picture> LoadMasked(const std::string& picture, const std::string& mask);
  /// `index` tells the buttons of a section apart.
  void SetButton(const std::string& name, int index, const std::string& text, std::function<void()> onTap);
  /// It can't be tapped any more; an empty text leaves what stands there.
  void CloseButton(const std::string& text = "") const;
  /// Bought for good: the button says so.
  void ShowAsBought() const;
  /// All of a pack but its contents. `place` is its place in the list.
  void ShowPack(const PackFace& pack, int place, std::function<void()> onBuy);
  /// "discount_tag", "hot_selling_tag" or "new_item_tag", over the upper edge of the picture.
  void AddTag(const std::string& tag, const std::string& text) const;
  /// The sign at the picture opens a popup of the store that tells more. `place` is the product's in its section.
  void SetInformation(InAppScreen& screen, ePopupType popup, int place) const;
  /// The same for other screens.
  void SetInformation(std::function<void()> onTap) const;

 private:
  Button* m_button = nullptr;
};
