#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/label.h"
#include "game/career/screens/mode_tutorial.h"
#include "game/home/auto_scroll_unity_ui.h"
#include "game/menu/i_screen.h"
#include "game/menu/i_ugui_screen.h"
#include "game/menu/screen_calls.h"

class Texture;

/// The hub from which the player enters every mode: the career, challenges, team fights, leagues and live events. It
/// opens them by his progress in the tournament, and tells him once.
class NewModeSelectionScreen_UGUI : public Component, public IScreen, public IUGUIScreen {
 public:
  // ---- As a screen ----
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  void UpdateScreen() override;
  std::string GetBackScreenName() override;

  // ---- As a panel ----
  eUGUIScreenPanels PanelName() const override { return eUGUIScreenPanels::NewModeSelectionPanel; }
  void ShowPanel() override;
  void HidePanel() override { object->SetActive(false); }
  bool IsActive() const override { return object->IsActive(); }

  // ---- For the menu's controller ----
  virtual void HandleBackKey() { ScreenCalls::Open(GetBackScreenName()); }
  /// The back key when the player is to fight for the first time.
  void ShowQuitConfirmationPopup() { ScreenCalls::AskWhetherToQuit(); }

  void Start() override;
  void Destroyed() override;

 protected:
  /// How far the team fights are opened, in the save.
  enum TagState { Locked, Earned, LeaguesAnnounced, Announced };
  /// Opens the next message of theirs that the player hasn't had, once he has come far enough for both. That of the
  /// leagues waits until he is online.
  virtual void AnnounceTeamsAndLeagues();

 private:
  void UpdateLocks();
  void OnConnectivityChange(bool isOnline);
  void UpdateAllModeProgress();
  void CreateLiveEventsScrollList();
  /// Which events there are is known only after the clock has been asked for.
  void AwaitLiveEvents();
  /// A picture with a tag; without a key there is no tag.
  void AddEvent(const std::string& name, std::shared_ptr<Texture> picture, const char* statusKey,
                const char* statusSkin);

  // ---- Ways into the modes, see mode_selection_buttons.cpp ----
  void BindButtons();
  void EnterCareer();
  void EnterChallenges();
  void EnterLiveEvents();

  // ---- Tutorial and news ----
  void ShowTutorial();
  void HideTutorial();
  void PointAt(Object* card, Object* arrow, const char* textKey);
  void OnUnlockPopupClosed();
  void AnnounceNext();

  eMODESEL_TUTORIALSTATES eModeSel_InternalTutStates = eMODESEL_TUTORIALSTATES::MODESEL_FIRST_ENTRY;
  TapBlock m_untouchable;  // but for the card that the tutorial points at

  Child<Button> m_btnCareer{this, "m_btnCareer"};
  Child<Button> m_btnChallenges{this, "m_btnChallenges"};
  Child<Button> m_btnTag{this, "m_btnTag"};
  Child<Button> m_btnPvp{this, "m_btnPvp"};
  Child<Button> m_btnLESel{this, "m_btnLESel"};
  // Over the buttons of modes that are still locked.
  Child<Button> m_btnChallengesLock{this, "m_btnChallengesLock"};
  Child<Button> m_btnTagLock{this, "m_btnTagLock"};
  Child<Button> m_btnPvpLock{this, "m_btnPvpLock"};
  Child<Button> m_btnLELock{this, "m_btnLELock"};
  Child<Object> m_transPvpOffline_bg{this, "m_transPvpOffline_bg"};
  Child<Label> m_region_text{this, "m_region_text"};
  Child<Label> m_region_prog_text{this, "m_region_prog_text"};
  Child<Object> m_objtimer_strip{this, "m_objtimer_strip"};
  Child<AutoScroll_UnityUI> LiveEventAutoScroll{this, "m_scrollEvents"};
  Child<Object> refLEContainer{this, "refLEContainer"};
  Child<Object> m_transOffline_bg{this, "m_transOffline_bg"};
  Child<Label> m_LE_offline_text{this, "m_LE_offline_text"};
  Child<Button> m_OverlayBG{this, "m_OverlayBG"};
  Child<Object> m_transSmallMax{this, "m_transSmallMax"};
  Child<Label> m_objSmallMaxText{this, "m_objSmallMaxText"};
  Child<Object> m_objcareer_arrow{this, "m_objcareer_arrow"};
  Child<Object> m_objchallenge_arrow{this, "m_objchallenge_arrow"};
};
