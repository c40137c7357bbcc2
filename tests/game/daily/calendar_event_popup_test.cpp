// A player's first day in the calendar event, in the menu.
#include "engine/ui/controls/toggle.h"
#include "game/daily/event/calendar_event_manager.h"
#include "game/menu/popup_manager.h"
#include "game/state/globals.h"
#include "tests/game/daily/events_test.h"
#include "tests/game/home/home_test.h"

namespace {

class CalendarEventPopupTest : public HomeTest {
 protected:
  CalendarEventPopupTest() {
    const std::string folder = "HalvaneGamesData/game_variable_api_files/cdn_files_android/calendar_event/";
    m_pack.Write(folder + "calendar_events.txt", "spring,Special,,3-1-2027|00:00:00,3-6-2027|00:00:00,2,2,false");
    m_pack.Write(folder + "calendar_objectives.txt", "1,UPGRADE_ROBOT,calobj_upgrade_text,,null,null,null");
    m_pack.Write(folder + "spring.txt", "1,Currency,coin,100,1,3,Cash|5\n2,Legend,hexley-SILVER,1,1,3,Cash|5");
    SetClocks();
  }
  /// In the arrangement for special events; the other one has the same names.
  static Object& Find(const char* name) { return FindObject("special_layout")->Need(name); }
  static void Tap(const char* name) {
    ASSERT_TRUE(Find(name).IsActive()) << name;
    Find(name).Need<Control>().Tap();
    Frame();
  }

  ContentPack m_pack;
};

TEST_F(CalendarEventPopupTest, LeadsThroughTheDaysToTheGrandReward) {
  for (int i = 0; i < 300 && !CalendarEventManager::Instance().SelectedEvent(); ++i) Frame();
  Menu().QueuePopup(ePopupType::CALENDAR_EVENT_POPUP);
  Frame();
  Tap("overlay");
  Tap("day_1");
  EXPECT_FALSE(Find("overlay").IsActive());

  CalendarEventManager::Instance().CheckForUpgradeObjectives("Silver");
  Menu().ShowCustomPopUp(ePopupType::CALENDAR_EVENT_POPUP);
  EXPECT_FALSE(Find("close_btn").IsActive());
  Menu().HandleBackKey();
  const int coins = UserData::Instance().m_objBalance.Coins();
  Tap("claim_btn");
  Tap("claim_btn");
  EXPECT_EQ(UserData::Instance().m_objBalance.Coins(), coins + 100);

  CustomPlayerPref::SetString("spring_Calendar_Last_Participate_Date", "3/1/2027 1:00:00 AM", true);
  CustomPlayerPref::OnSaveReplaced();
  EXPECT_EQ(CustomPlayerPref::GetString("spring_status"), "C-UL");
  CalendarEventManager::Instance().CheckForUpgradeObjectives("Silver");
  Menu().ShowCustomPopUp(ePopupType::CALENDAR_EVENT_POPUP);
  Tap("claim_btn");
  Seconds(1);
  Tap("overlay");
  EXPECT_FALSE(PopupManager::Instance().PopupActive());
  EXPECT_FALSE(Globals::isCustomPopUpActive);
}

}  // namespace
