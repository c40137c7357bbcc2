#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/controls/toggle.h"
#include "game/garage/paint/color_pack_tile.h"
#include "game/garage/paint/paint_buy_section.h"
#include "game/menu/named_panel.h"
#include "game/robots/robot_color_pack_info.h"

class PlayerRobotInfo;

/// The garage screen on which the player paints the selected robot: three colours beside each other, and one finish for
/// all. Each choice shows at once on the robot in 3D. Colours of packs that the robot doesn't own can be tried on; they
/// stay only if the player buys the pack before he leaves.
class PaintShopScreen_UGUI : public NamedPanel<eUGUIScreenPanels::PaintShopScreenPanel> {
 public:
  // ---- As a screen ----
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  void UpdateScreen() override;
  void ShowPanel() override { object->SetActive(true); }
  bool OnBackButtonPressed() override;
  std::string GetBackScreenName() override;
  void HandleBackKey();

  /// The player has seen a video to its end: the pack for which he watched it is his.
  void AddFreePaintReward();

  void Created() override;
  void Start() override;
  void Update() override;

 protected:
  /// The three places with their colours, marked when these are the robot's to keep, and its finish.
  virtual void ShowPlaces();
  /// In which the list glides to the chosen colour.
  virtual float SecondsToCurrent() const { return 0; }

  eRobotBodyColorOptions m_eCurrBodyColorOption = eRobotBodyColorOptions::MAIN_COLOR;
  Child<Object> m_places{this, "m_places"};

 private:
  /// A pack for a place of a robot. The player may look at other colours or leave before a video ends.
  struct Offer {
    std::string robotName;
    eRobotBodyColorOptions place = eRobotBodyColorOptions::MAIN_COLOR;
    COLOR_PACK_ID pack = COLOR_PACK_ID::DEFAULT_COLOR;
  };

  /// Colours that a robot was only trying on when the player went on by the top bar, maybe for money to buy them.
  struct Trials {
    std::string robotName;
    std::vector<SelectedColorInfo> colors;
    eTextureType finish = eTextureType::METALLIC;  ///< a stock robot without paint loses it meanwhile
  };

  /// The choice in the place being painted.
  SelectedColorInfo& Current() const;
  void LoadColorPacks();
  void Refresh();
  void ScrollToCurrent();

  // ---- What the player chooses ----
  void CallbackColorTypeSelected(Control& place);
  void CallbackTextureTypeSelected(Control& finish);
  void CallbackColorSelected(COLOR_PACK_ID pack, int color);
  void CallbackResetBtnClicked();
  void CallbackTapToContinue();
  void ShowTutorial(bool isOn);

  // ---- Ways out ----
  void LeaveTo(const char* screenName);
  void CallBackUnpurchaseColor(bool isYes);
  void SavePaint() const;
  void OpenNextScreen() const;

  // ---- The shop, see paint_shop_purchases.cpp ----
  void CallbackBuyButtonClicked();
  void CallbackCloseBuySection();
  void Buy();
  void Give(const Offer& offer);
  void CallbackVideoPlayBtnClicked();

  struct Tile {
    const ColorPack* pack;
    ColorPackTile* tile;
  };
  std::vector<Tile> m_listColorPacks;
  std::string NextScreenName;          // after the question about unbought colours
  std::optional<Offer> m_offer;        // while the buy section is open
  std::optional<Offer> m_videoReward;  // for a video that the player watches
  TapBlock m_untouchable;              // while the buy section slides in
  Trials m_trials;                     // until he comes back

  Child<Label> m_txtRobotName{this, "m_txtRobotName"};
  Child<Label> m_txtRobotRank{this, "m_txtRobotRank"};
  Child<Button> m_btnBuild{this, "m_btnBuild"};
  Child<Button> m_btnMoves{this, "m_btnMoves"};
  Child<Object> m_transColorSection{this, "m_transColorSection"};
  Child<Object> m_transColorHeaderSection{this, "m_transColorHeaderSection"};
  Child<Object> m_finishes{this, "m_finishes"};
  Child<PaintBuySection> m_transBuySection{this, "m_transBuySection"};
  Child<ScrollList> m_objColorScrollList{this, "m_objColorScrollList"};
  Child<Object> refColorContainer{this, "refColorContainer"};
  Child<Button> DEFAULT_COLOR{this, "DEFAULT_COLOR"};

  Child<Button> m_transTutorialBg{this, "m_transTutorialBg"};
  Child<Object> m_transColorTutorial{this, "m_transColorTutorial"};
};
