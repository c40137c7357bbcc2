#pragma once
#include <string>

/// A screen of the menus, which a scene controller opens by its name (screen_names.h). Its component stands at the top
/// of the screen's layout; what a screen doesn't need it leaves as it is here.
class IScreen {
 public:
  virtual ~IScreen() = default;

  /// `index` and `subIndex` choose a tab, an item or a section, as each screen defines it.
  virtual void ShowScreen(int index, int subIndex) = 0;
  virtual void HideScreen() = 0;
  /// Where the back key leads. "NONE": nowhere, or the screen sees to it itself.
  virtual std::string GetBackScreenName() { return "NONE"; }

  /// Binds its widgets.
  virtual void GetAllHandler() {}
  /// Prepares its contents.
  virtual void InitScreen() {}
  /// Fills in what may have changed.
  virtual void UpdateScreen() {}
  // What it was shown with.
  virtual int GetIndex() { return 0; }
  virtual int GetSubIndex() { return 0; }
};
