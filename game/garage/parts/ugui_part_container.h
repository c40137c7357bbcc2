#pragma once
#include <functional>

#include "engine/ui/controls/toggle.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

struct PartKey;

/// Shows one part of a built robot: its picture in the colour of its grade, where it comes from, its rank and stage. In
/// a list it can be chosen; the layout `Ugui_PartContainer` makes one.
///
/// It joins its list when it starts. One that is turned on by the code that made it is shown as chosen and tells
/// nobody.
class Ugui_PartContainer final : public Component {
 public:
  using Callback = std::function<void(const PartKey& part)>;

  /// Makes another part of it. Without a callback it is a picture. Tiles of the player's copies show these as they are
  /// now.
  void EnablePartContainer(const PartKey& part, Callback callback = {});
  /// A lock lies over the tile and keeps the taps from it.
  void UnHideLock(bool isLocked) { transLock->SetActive(isLocked); }
  void ShowRankVal(int rank);
  Toggle& GetToggleBtn() { return *container_bg; }

  void Start() override;

 private:
  void OnContainerBtnClicked(Control& toggle);

  std::function<void()> m_report;

  Child<Toggle> container_bg{this, "container_bg"};
  Child<Image> partLeague{this, "partLeague"};
  Child<Image> part_img{this, "part_img"};
  Child<Label> txtLeagueIcon{this, "txtLeagueIcon"};
  Child<Label> txtCat{this, "txtCat"};
  Child<Label> robotRank{this, "robotRank"};
  Child<Label> partStage{this, "partStage"};
  Child<Object> transLock{this, "transLock"};
};
