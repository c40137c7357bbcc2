#pragma once
#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

/// The news on the earlier menu's home screen: a picture of each item for a second, of which the last one stays, and a
/// badge with how many the player hasn't read. A tap opens the item. Any popup hides them, and they begin anew when it
/// has closed.
class HomeNews final : public Component {
 public:
  void Created() override;
  void LateUpdate() override;
  void Disabled() override { SetNewsFeedBanner(false); }

 private:
  static bool CanBeSeen();
  void SetNewsFeedBanner(bool isShown);
  Routine DisplayBanner();
  void DisplayCurrentBanner(int item);
  void UpdateNewsFeedBadge();
  void OnTapNewsFeed(Control&);

  int m_item = 0;

  Child<Button> BannerGroup{this, "BannerGroup"};
  Child<Image> nf_banner{this, "nf_banner"};
  Child<Object> nf_bannerbadge{this, "nf_bannerbadge"};
  Child<Label> badge_text{this, "badge_text"};
};
