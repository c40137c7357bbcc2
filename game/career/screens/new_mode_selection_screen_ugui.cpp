#include "game/career/screens/new_mode_selection_screen_ugui.h"

#include "engine/content/content_check.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/image.h"
#include "game/assets/asset_bundles.h"
#include "game/career/mode_ways.h"
#include "game/career/screens/tag_mode_unlock_popup_ugui.h"
#include "game/career/tier_looks.h"
#include "game/career/tournament.h"
#include "game/career/upper_career.h"
#include "game/effects/showroom/dealer_camera_controller.h"
#include "game/home/upper_home.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/internet_cheker.h"

namespace {

const auto s_class =
    RegisterComponent<NewModeSelectionScreen_UGUI>()
        .Operation("HandleBackKey", &NewModeSelectionScreen_UGUI::HandleBackKey)
        .Operation("ShowQuitConfirmationPopup", &NewModeSelectionScreen_UGUI::ShowQuitConfirmationPopup);

using enum eMODESEL_TUTORIALSTATES;
using namespace Globals;

constexpr const char* kNoEventPicture = "LiveEventHorzImages/le_image_1";
const ContentQuestions s_questions([](ContentCheck& check) { check.WantsAsset<Picture>(kNoEventPicture); });

SavedValue<int> bIsChallngeModeUnlocked("Key_bIsChallngeModeUnlocked");
SavedValue<int> bIsLEUnlocked("bIsLEUnlocked");
SavedValue<int> AreLeaguesToBeAnnounced("AreLeaguesToBeAnnounced");  // the player was offline when they opened

/// Where the player came from: also after he has been in one of the modes.
std::string s_back = ScreenNames::TITLE;

bool AreEventsOpen() { return ModeWays::IsOpen(eGameModes::LIVE_EVENTS); }

/// Not while its card says "Soon" or "Offline", nor when only those run that he can't enter yet.
bool IsEventToFightIn() {
  const auto isForHim = [](const UpperCareer::LiveEvent& event) { return event.isRunning && !event.isLocked; };
  return AreEventsOpen() && InternetCheker::bInternetAvailable() &&
         std::ranges::any_of(UpperCareer::GetLiveEvents(), isForHim);
}

}  // namespace

void NewModeSelectionScreen_UGUI::Start() {
  LiveEventAutoScroll->EnableLooping(false);
  BindButtons();
  TagModeUnlockPopup_UGUI::OnPopupClose.Add(this, &NewModeSelectionScreen_UGUI::OnUnlockPopupClosed);
  InternetCheker::OnInternetConnectivityStatusChange.Add(this, &NewModeSelectionScreen_UGUI::OnConnectivityChange);
  HidePanel();
}

void NewModeSelectionScreen_UGUI::Destroyed() {
  TagModeUnlockPopup_UGUI::OnPopupClose.Remove(this, &NewModeSelectionScreen_UGUI::OnUnlockPopupClosed);
  InternetCheker::OnInternetConnectivityStatusChange.Remove(this, &NewModeSelectionScreen_UGUI::OnConnectivityChange);
}

void NewModeSelectionScreen_UGUI::ShowScreen(int, int) {
  const std::string previous = ScreenCalls::Menu().PreviousScreenName();
  if (previous == ScreenNames::TITLE || previous == ScreenNames::NEW_OWNED_ROBOT_SCREEN) s_back = previous;
  ShowPanel();
  IsPvPBtnClicked = false;
}

void NewModeSelectionScreen_UGUI::ShowPanel() {
  ScreenCalls::ShowPanels({eUGUIScreenPanels::GenericBGPanel, eUGUIScreenPanels::UserDataPanel});
  object->SetActive(true);
  BaseScreen::ChangSpriteTextObject(object);
  UpdateScreen();
}

void NewModeSelectionScreen_UGUI::HideScreen() {
  MainController& menu = ScreenCalls::Menu();
  if (menu.m_objCamController) menu.m_objCamController->ContinueCameraController();
  HidePanel();
}

std::string NewModeSelectionScreen_UGUI::GetBackScreenName() { return s_back; }

void NewModeSelectionScreen_UGUI::UpdateScreen() {
  m_objtimer_strip->SetActive(!UpperHome::ProcessTimeBasedChallenges().empty());
  UpdateLocks();
  ShowTutorial();
  if (IsTagModeUnlocked < Earned && ModeWays::IsOpen(eGameModes::TAG_MODE)) IsTagModeUnlocked = Earned;
  m_btnTagLock->object->SetActive(IsTagModeUnlocked < Earned);
  UpdateAllModeProgress();
  CreateLiveEventsScrollList();
  In<&NewModeSelectionScreen_UGUI::AnnounceNext>(0);
}

void NewModeSelectionScreen_UGUI::UpdateLocks() {
  const bool isOnline = InternetCheker::bInternetAvailable();
  m_btnChallengesLock->object->SetActive(false);
  m_transPvpOffline_bg->SetActive(!isOnline);
  m_btnPvpLock->object->SetActive(isOnline && !ModeWays::IsOpen(eGameModes::PVP));
  m_btnTag->SetInteractable(ModeWays::IsThere(eGameModes::TAG_MODE));
  m_btnPvp->SetInteractable(ModeWays::IsThere(eGameModes::PVP));
}

void NewModeSelectionScreen_UGUI::OnConnectivityChange(bool /*isOnline*/) {
  if (!IsActive() || BYORTutorialModeActive) return;  // the tutorial has locks of its own
  UpdateLocks();
  CreateLiveEventsScrollList();
}

void NewModeSelectionScreen_UGUI::UpdateAllModeProgress() {
  const Tournament& tournament = Tournament::Instance();
  const int tier = tournament.CurrentProgressedTier();
  m_region_text->SetText(TierName(tier));
  m_region_prog_text->SetText(fmt::format("{}  {} / {}", BaseScreen::GetValueText("fight_text"),
                                          tournament.PlayerProgressionFightIndex() + 1,
                                          tournament.GetTotalFights(tier)));
}

// ---- Live events ----

void NewModeSelectionScreen_UGUI::CreateLiveEventsScrollList() {
  BaseScreen::ReloadDynamicLangDataFile();
  LiveEventAutoScroll->object->Need<ScrollList>().Clear();
  const bool isOnline = InternetCheker::bInternetAvailable();
  const bool isOpen = AreEventsOpen();
  const std::vector<UpperCareer::LiveEvent> events =
      isOnline ? UpperCareer::GetLiveEvents() : std::vector<UpperCareer::LiveEvent>();
  const bool isLocked = !isOpen && isOnline;
  m_btnLELock->object->SetActive(isLocked);
  m_btnLESel->object->SetActive(!isLocked);
  m_transOffline_bg->SetActive(events.empty() && !isLocked);
  LiveEventAutoScroll->EnableLooping(isOpen && !events.empty());
  if (events.empty()) {
    m_LE_offline_text->SetText(BaseScreen::GetValueText(isOnline ? "comingsoon_text" : "offline_text"));
    AddEvent("container_1_0", AssetBundles::LoadResource<Picture>(kNoEventPicture), nullptr, nullptr);
    if (isOnline && !IsWaiting<&NewModeSelectionScreen_UGUI::AwaitLiveEvents>()) {
      In<&NewModeSelectionScreen_UGUI::AwaitLiveEvents>(1);
    }
    return;
  }
  for (size_t i = 0; i < events.size(); ++i) {
    const UpperCareer::LiveEvent& event = events[i];
    AddEvent(fmt::format("container_{}_{}", i + 1, i), event.picture,
             event.isRunning    ? "active_event_text"
             : event.isUpcoming ? "upcoming_event_text"
                                : nullptr,
             event.isRunning ? "running" : "upcoming");
  }
}

void NewModeSelectionScreen_UGUI::AwaitLiveEvents() {
  if (!IsActive()) return;
  if (!UpperCareer::GetLiveEvents().empty()) return CreateLiveEventsScrollList();
  In<&NewModeSelectionScreen_UGUI::AwaitLiveEvents>(1);
}

void NewModeSelectionScreen_UGUI::AddEvent(const std::string& name, std::shared_ptr<Texture> picture,
                                           const char* statusKey, const char* statusSkin) {
  ScrollList& list = LiveEventAutoScroll->object->Need<ScrollList>();
  Object* item = Object::Copy(*refLEContainer, list.Holder());
  list.widget.LayoutNow();
  item->Need<Widget>().rules.width = list.widget.Size().x;
  item->SetName(name);
  item->SetActive(true);
  item->Need<Image>("picture").SetPicture(std::move(picture));
  auto& status = item->Need<Label>("status");
  status.object->SetActive(statusKey != nullptr);
  if (!statusKey) return;
  status.SetText(BaseScreen::GetValueText(statusKey));
  Skins::Apply(*status.object, statusSkin);
}

// ---- Tutorial and news ----

void NewModeSelectionScreen_UGUI::ShowTutorial() {
  HideTutorial();
  if (!BYORTutorialModeActive) {
    bIsChallngeModeUnlocked = 1;
    return;
  }
  // The garage does the same, but the player may come from home: without this, his tutorials would never end.
  if (CurrTutorialState == eTutorialStates::UPGRADE_FTUE_END) {
    CurrTutorialState = eTutorialStates::MODESEL_ALLMODES_UNLOCK;
  }
  eMODESEL_TUTORIALSTATES& step = eModeSel_InternalTutStates;
  step = ModeTutorial::Step();
  const bool isAtBeginning = step != INVALID && step != PREFIGHTSEL_FIGHTBTN && step != MODESEL_ALLMODES_UNLOCK;
  m_btnChallengesLock->object->SetActive(isAtBeginning);
  switch (step) {
    case MODESEL_FIRST_ENTRY:
    case MODESEL_FRESPARRING_INTRO:
      PointAt(m_btnCareer->object, m_objcareer_arrow, "mode_selection_step_1");
      break;
    case MODESEL_TOURNAMENT_INTRO:
      PointAt(m_btnCareer->object, m_objcareer_arrow, "mode_selection_step_2");
      CurrTutorialState = eTutorialStates::MODESEL_TOURNAMENTINTRO_COMPLETE;
      m_untouchable = TapBlock(this, Kit::Canvas);
      break;
    case MODESEL_ALLMODES_UNLOCK:
      // The rest follows when the popup has been closed.
      if (bIsChallngeModeUnlocked != 1) TagModeUnlockPopup_UGUI::Open(eModeUnlockType::CHALLENGE_UNLOCK);
      break;
    default:
      break;
  }
}

void NewModeSelectionScreen_UGUI::HideTutorial() {
  m_untouchable.Release();
  m_OverlayBG->object->SetActive(false);
  m_transSmallMax->SetActive(false);
  m_objcareer_arrow->SetActive(false);
  m_objchallenge_arrow->SetActive(false);
  ModeTutorial::PutBack(m_btnCareer->object);
  ModeTutorial::PutBack(m_btnChallenges->object);
}

void NewModeSelectionScreen_UGUI::PointAt(Object* card, Object* arrow, const char* textKey) {
  m_OverlayBG->object->SetActive(true);
  const bool canWait = card == m_btnChallenges->object;
  m_OverlayBG->SetInteractable(canWait);
  m_transSmallMax->Need("continue_text").SetActive(canWait);
  m_transSmallMax->SetActive(true);
  m_objSmallMaxText->SetText(BaseScreen::GetValueText(textKey));
  arrow->SetActive(true);
  ModeTutorial::Raise(card);
}

void NewModeSelectionScreen_UGUI::OnUnlockPopupClosed() {
  if (eModeSel_InternalTutStates == MODESEL_ALLMODES_UNLOCK && bIsChallngeModeUnlocked != 1) {
    bIsChallngeModeUnlocked = 1;
    PointAt(m_btnChallenges->object, m_objchallenge_arrow, "mode_selection_step_3");
  }
  In<&NewModeSelectionScreen_UGUI::AnnounceNext>(0);
}

/// One message after the other, each once.
void NewModeSelectionScreen_UGUI::AnnounceNext() {
  const bool isTelling = ScreenCalls::Menu().CurrentPopUpType() == ePopupType::TAG_MODE_UNLOCK_POPUP;
  if (isTelling || !IsActive()) return;
  if (bIsLEUnlocked == 1 || !IsEventToFightIn()) return AnnounceTeamsAndLeagues();
  bIsLEUnlocked = 1;
  TagModeUnlockPopup_UGUI::Open(eModeUnlockType::LIVEEVENT_UNLOCK);
}

void NewModeSelectionScreen_UGUI::AnnounceTeamsAndLeagues() {
  const bool isOnline = InternetCheker::bInternetAvailable();
  const int state = IsTagModeUnlocked;
  if (isOnline && (state == Earned || AreLeaguesToBeAnnounced == 1)) {
    AreLeaguesToBeAnnounced = 0;
    if (state == Earned) IsTagModeUnlocked = LeaguesAnnounced;
    TagModeUnlockPopup_UGUI::Open(eModeUnlockType::PVP_UNLOCK);
  } else if (state == Earned || state == LeaguesAnnounced) {
    if (state == Earned) AreLeaguesToBeAnnounced = 1;
    IsTagModeUnlocked = Announced;
    TagModeUnlockPopup_UGUI::Open(eModeUnlockType::TAG_UNLOCK);
  }
}
