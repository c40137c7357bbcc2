// The career's map in the earlier menu.
#include "device/native_library.h"
#include "engine/ui/label.h"
#include "game/career/chosen_fight.h"
#include "game/career/ladder.h"
#include "game/career/tournament.h"
#include "game/menu/earlier_menu.h"
#include "game/menu/popup_message_screen.h"
#include "tests/game/career/career_screens.h"

namespace {

using namespace ScreenNames;
using enum eGameModes;

class EarlierMap : public CareerScreens {
 protected:
  EarlierMap() { EarlierMenu::isOn = true; }
  static void OpenIn(eTutorialStates state) {
    Globals::BYORTutorialModeActive = true;
    Globals::CurrTutorialState = state;
    Open(CAREER_SCREEN);
  }
  static void Win(int fight) { Tournament::Instance().WinTournamentFight(0, fight); }
  static std::string Percent(const char* mode) { return Find(mode)->Need<Label>("progress_text").Text(); }
  static bool IsLocked(const char* mode) { return Find(mode)->Need("lock_img").IsActive(); }
  /// What the finger meets there.
  static bool CanTap(const char* name) {
    Frame(10);  // the screen has only just opened
    const Widget& widget = Find(name)->Need<Widget>();
    const Widget* met = Taps::WidgetAt(widget.ToScreen(widget.Size() * (0.5f - widget.rules.pivot)));
    return met && (met->object == widget.object || met->object->IsBelow(widget.object));
  }
  static int TutorialEnds() {
    return static_cast<int>(std::ranges::count_if(NativeLibrary::Calls(), [](const auto& call) {
      return call.operation == "_SendEvent" && call.arguments[0] == "Wallet_Balance";
    }));
  }
};

TEST_F(EarlierMap, ShowsTheTierAndHowFarThePlayerIsThere) {
  constexpr int kAll = 5;
  struct Case {
    eGameModes mode;
    int left;       // the tier at his last visit
    int tier, won;  // of the tournament
    int shown;
    const char *tournament, *ladder;
    bool isLocked;
  };
  for (int i = 0; i < 3; ++i) Ladder::IncrementLadderFight(1);
  for (const Case& each : {Case{TOURNAMENT, 0, 2, 2, 2, "40%", "0%", false},
                           {TOURNAMENT, 3, 2, 2, 3, "0%", "0%", true},
                           {LADDER, 1, 2, 2, 1, "100%", "25%", false},
                           {LADDER, 3, 2, 2, 3, "0%", "0%", true},
                           {FREESPARRING, 0, 2, 2, 0, "100%", "0%", false},
                           {TOURNAMENT, 1, 4, kAll, 1, "100%", "25%", false}}) {
    Tournament::Instance().EnterTier(each.tier);
    for (int fight = 0; fight < each.won; ++fight) Tournament::Instance().WinTournamentFight(each.tier, fight);
    ChosenFight::SetSelectedMode(each.mode);
    ChosenFight::SetSelectedTier(each.left);
    Open(CAREER_SCREEN);
    const std::string trace = fmt::format("{} from tier {}", NameOf(each.mode), each.left);
    EXPECT_EQ(ChosenFight::SelectedTier(), each.shown) << trace;
    EXPECT_TRUE(Find(fmt::format("m_btnTier{}", each.shown + 1))->Need<Control>().IsOn()) << trace;
    EXPECT_EQ(Percent("tournament_mode"), each.tournament) << trace;
    EXPECT_EQ(Percent("earn_mode"), each.ladder) << trace;
    EXPECT_EQ(Find("locked_section")->IsActive(), each.isLocked) << trace;
    EXPECT_EQ(Taps::ArePassing(Kit::Canvas), !each.isLocked) << trace;
  }
}

TEST_F(EarlierMap, LeadsOutOfALockedTier) {
  for (const char* way : {"m_btnTier1", "back_button", ""}) {
    ChosenFight::SetSelectedTier(0);
    Open(CAREER_SCREEN);
    EXPECT_TRUE(CanTap("m_btnTier2")) << "the lock is only a sign";
    Tap("m_btnTier2");
    EXPECT_FALSE(Taps::ArePassing(Kit::Canvas));
    *way ? Tap(way) : Menu().BackButtonPress();
    EXPECT_TRUE(Taps::ArePassing(Kit::Canvas)) << way;
    EXPECT_EQ(Menu().CurrentScreenName(), way == std::string("m_btnTier1") ? CAREER_SCREEN : MODE_SELECTION_SCREEN);
  }
}

TEST_F(EarlierMap, OpensItsModesInTheTutorial) {
  OpenIn(eTutorialStates::MODESEL_FORCE_INTRO);
  EXPECT_EQ(ChosenFight::SelectedMode(), FREESPARRING);
  EXPECT_TRUE(CanTap("m_btnRookie"));
  for (const char* later : {"m_btnPractice", "m_btnPro", "tournament_sel", "m_btnTier2"})
    EXPECT_FALSE(CanTap(later)) << later;

  OpenIn(eTutorialStates::MODESEL_TOURNAMENTINTRO_COMPLETE);
  EXPECT_EQ(ChosenFight::SelectedMode(), TOURNAMENT) << "he hasn't won yet";
  EXPECT_TRUE(IsLocked("freesparring_mode"));
  EXPECT_TRUE(IsLocked("earn_mode"));
  EXPECT_FALSE(Find("m_btnTier2")->Need<Control>().IsInteractable());
  Find("earn_mode")->Need<Control>("lock_img").Tap();
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive());
  Menu().BackButtonPress();

  Win(0);
  ChosenFight::SetSelectedMode(FREESPARRING);
  Open(CAREER_SCREEN);
  EXPECT_EQ(ChosenFight::SelectedMode(), FREESPARRING) << "he has chosen it";
  EXPECT_FALSE(IsLocked("freesparring_mode"));
  EXPECT_TRUE(IsLocked("earn_mode"));
}

TEST_F(EarlierMap, EndsTheTutorialOnce) {
  int ends = TutorialEnds();
  for (const char* way : {"earn_sel", "m_btnTutOverlay"}) {
    ChosenFight::SetSelectedMode(TOURNAMENT);
    OpenIn(eTutorialStates::MODESEL_ALLMODES_UNLOCK);
    EXPECT_TRUE(CanTap("earn_sel"));
    EXPECT_TRUE(Globals::BYORTutorialModeActive);
    Tap(way);
    EXPECT_FALSE(Globals::BYORTutorialModeActive) << way;
    EXPECT_FALSE(Find("m_btnTutOverlay")->IsActive()) << way;
    Tap("tournament_sel");
    Tap("earn_sel");
    Open(CAREER_SCREEN);
    EXPECT_EQ(TutorialEnds(), ++ends) << way;
  }
}

}  // namespace
