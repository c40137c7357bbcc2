#pragma once
#include <string>

#include "engine/core/object.h"

class Label;

/// The loading picture that stays while one scene takes the place of another: on the way back to the menu it shows the
/// same picture as the loading screen before it, until the menu has built its screens. The first scene and the
/// loading scene hold it, and the first one that is made lives from then on. Without it nothing of this happens.
class Loading_common final : public Component {
 public:
  /// The next scene is the menu, and its loading screen has a picture of its own.
  static bool IsMenuLoadingChange();
  /// The menu begins to build itself: shows the usual picture, unless another one is up already.
  static void ActiveLoadingScreen();
  static void ActiveCommonLoading();
  /// A loading screen begins: puts its picture here as well if it leads back to the menu.
  static void ActiveFightEnd();
  static void ShowTip(const std::string& text);
  static void Deactive();

  void Created() override;

 private:
  void Show(bool isCommonImage);

  static inline Ref<Loading_common> instance;
  static inline Ref<Object> objLoading;  // the picture, named after its kind

  Child<Object> m_overlay{this, "overlay"};
  Child<Object> mComonLoadingImage{this, "common_loading_image"};
  Child<Object> m_artHolder{this, "art_holder"};
  Child<Label> m_tip{this, "loading_tip"};
};
