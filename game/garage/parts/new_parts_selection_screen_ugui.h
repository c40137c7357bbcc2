#pragma once
#include <array>

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/taps.h"
#include "game/garage/parts/part_filter_buttons.h"
#include "game/garage/parts/part_info_panel.h"
#include "game/garage/parts/parts_tutorial.h"
#include "game/menu/named_panel.h"

/// Which parts the store lists: those for sale, or the player's own.
NAMED_ENUM(eScreenSection, STORE, OWNED)
struct PartFilters {
  eScreenSection section = eScreenSection::STORE;
  eBodyPartType part = eBodyPartType::HEAD;
  eLeague league = eLeague::BRONZE;
  eElement element = eElement::NONE;
};

/// The parts store: the player builds a robot, or rebuilds one. He sees it in 3D, tries parts on, buys them with coins
/// or cash and puts on what he has. Whoever opens it says in `MainController` which robot it is; `Workbench` has the
/// rules. New players build their first robot here.
class NewPartsSelectionScreen_UGUI : public NamedPanel<eUGUIScreenPanels::NewPartsSelectionScreenPanel> {
 public:
  /// What the player has chosen to see outlives the screen.
  static inline PartFilters filters;
  /// There are parts that he has not seen among his own yet.
  static inline bool bShowOwnedBadge = false;

  // ---- As a screen ----
  void ShowScreen(int index, int subIndex) override;
  void UpdateScreen() override;
  void HandleBackKey();
  /// A deal that was open over this screen may have made the robot stronger.
  void OnDealBought();

  void Created() override;
  void Start() override;
  void Enabled() override;
  void Disabled() override;
  void Update() override;

 protected:
  // ---- What the earlier menu does in another way ----
  /// What the lists begin with. Whoever was away for a moment finds his choice again.
  virtual PartFilters FirstFilters() const;
  virtual void UpdateStarterPackDetails();
  /// A part was put on, and is saved.
  virtual void FinishPutOn();
  /// Whether the player leaves in spite of parts that he only tries on.
  virtual void ReportAnswer(bool leaves);
  /// To the next screen, when the old one has cleared up.
  virtual void GoOn();

  Child<Object> StarterPackDealsButton{this, "StarterPackDealsButton"};

 private:
  // ---- The robot ----
  static bool TakeRobot();
  static void ShowRobot();
  void UpdateCustomRobotInfo();

  // ---- Filters and lists, see new_parts_lists.cpp ----
  void ShowFilters();
  void PlaceList();
  void ShowParts();
  void OnPartReceived();
  std::vector<Ugui_PartContainer*> MakeTiles(size_t count);
  void CallbackSectionSelected(eScreenSection section, bool isOn);
  void CallbackPartTypeSelected(eBodyPartType part, bool isOn);
  void OnFilterChosen(eLeague league, eElement element);
  void OnPartSelected(const PartKey& part);
  void ShowPartInfo(const PartKey& part);
  void HidePartInfo();
  void CallbackInfoBtnClicked();
  void SetInfoSection(bool isShown);

  // ---- Buying and putting on, see new_parts_purchase.cpp ----
  void BuyPart(bool withCash);
  void CallbackEquipBtnClicked();
  void ShowTrialsOnRobot();

  // ---- Ways out, see new_parts_ways_out.cpp ----
  /// The menu photographs a robot a quarter of a second after it was saved, and only then may its look change again.
  static constexpr double kPhotoSeconds = 0.26;
  static void CallbackConvertBtnClicked();
  void CallbackNavBtnClicked(const std::string& button, const std::string& screen);
  void LeaveTo(const std::string& screen);
  void AskBeforeLeavingTo(const std::string& screen);
  void Leave(const std::string& screen);
  void DestroyScreenElements();

  // ---- The first robot, see new_parts_first_robot.cpp ----
  static void CreateTutorialRobot();
  static void GiveCoinsForParts();
  void AdvanceTutorial(eTutorialStates next, const std::string& event = {});
  void CallbackOverlayBgClicked();
  void LeaveWithFirstRobot();

  std::array<Ref<Toggle>, 6> m_partButtons;  // by eBodyPartType
  std::string m_nextScreen;
  std::array<TapBlock, 2> m_untouchable;  // while he leaves

  Child<Label> m_txtRobotName{this, "m_txtRobotName"};
  Child<Label> m_txtRobotRank{this, "m_txtRobotRank"};
  Child<Object> m_incremented_arrow{this, "m_incremented_arrow"};
  Child<Label> m_txtProjectedRank{this, "m_txtProjectedRank"};

  Child<Toggle> m_btnStore{this, "m_btnStore"};
  Child<Toggle> m_btnOwned{this, "m_btnOwned"};
  Child<Object> m_transOwnedBadge{this, "m_transOwnedBadge"};
  Child<PartFilterButtons> m_filterButtons{this, "m_transLeagueSection"};
  Child<Object> m_transScrollSection{this, "m_transScrollSection"};
  Child<ScrollList> m_scrollParts{this, "m_scrollParts"};
  Child<Label> m_txtNoPartsOwned{this, "m_txtNoPartsOwned"};

  Child<PartInfoPanel> m_transPartInfoBg{this, "m_transPartInfoBg"};
  Child<Button> m_btnSilverBuy{this, "m_btnSilverBuy"};
  Child<Button> m_btnGoldBuy{this, "m_btnGoldBuy"};
  Child<Button> m_btnEquip{this, "m_btnEquip"};

  Child<Button> m_btnConvert{this, "m_btnConvert"};
  Child<Button> m_btnMoves{this, "m_btnMoves"};
  Child<Button> m_btnPaint{this, "m_btnPaint"};

  Child<Toggle> m_btnInfo{this, "m_btnInfo"};  // on: the information is hidden
  Child<Button> m_btnOffInformation{this, "m_btnOffInformation"};
};
