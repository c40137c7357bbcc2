#pragma once
#include <functional>
#include <vector>

enum class ePopupType : int;

/// The popups that a scene controller has open over its screens. The controller tells it of each that it opens and
/// closes, so no popup needs to know what lies below it. Nobody else writes `Globals::isCustomPopUpActive`.
class OpenPopups {
 public:
  /// `isShown`: whether that popup is on the screen. Some leave it without asking anybody.
  explicit OpenPopups(std::function<bool(ePopupType)> isShown) : m_isShown(std::move(isShown)) {}
  ~OpenPopups() { Clear(); }

  /// In front of all others. It may still be about to appear.
  void Open(ePopupType type);
  void Close(ePopupType type);
  void Clear();
  /// Each frame: the screens learn that the last one has left without asking.
  void Update();
  /// What lies in front; NONE: no popup is there.
  ePopupType Front() const;

 private:
  std::function<bool(ePopupType)> m_isShown;
  std::vector<ePopupType> m_open;  // the last one lies in front
};
