// The login calendar of the earlier menu.
#include "engine/render/screen.h"
#include "engine/ui/label.h"
#include "game/menu/earlier_menu.h"
#include "game/state/purse/user_data.h"
#include "tests/engine/content/content_pack.h"
#include "tests/game/home/home_test.h"
#include "tests/services/server_at_noon.h"

namespace {

class EarlierCalendar : public HomeTest {
 protected:
  EarlierCalendar() {
    EarlierMenu::isOn = true;
    setenv("ROBOT_BOXING_SERVICES", m_server.Address().c_str(), 1);  // so that the player is online
    const auto write = [this](const std::string& name, std::string_view text) {
      m_pack.Write("HalvaneGamesData/game_variable_api_files/cdn_files_android/calendar_data/" + name, text);
    };
    write("calendar_config.txt", "#\n\n01_01_2020,2,99999,week,special\n\n\n\n01_01_2020,2,99999,month,always\n");
    write("reward_boxes.txt", "trio,None,,0,Currency,coin,5,Steel,steel,2,Currency,cash,3\n");
    write("week.txt", "1,Box,trio\n2,Currency,coin,5\n");
    write("month.txt", "1,Steel,steel,4\n2,Steel,steel,5\n");
  }
  static std::string Text(const char* name) { return FindObject(name)->Need<Label>().PlainText(); }
  static std::vector<float> Places() {
    std::vector<float> places;
    for (const Object* card : FindObject("rewards")->Children()) places.push_back(card->LocalPosition().x);
    return places;
  }

  ServerAtNoon m_server;
  ContentPack m_pack;
};

TEST_F(EarlierCalendar, RewardsComeFromTheRightAndLeaveToTheLeftOnce) {
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const int steel = purse.Steel();
  Menu().ShowScreen(ScreenNames::CALENDAR_SCREEN, true);
  Frame();
  EXPECT_EQ(purse.Steel(), steel + 2) << "before anything moves";
  EXPECT_EQ(Places(), (std::vector<float>{20.125f, 40.25f, 60.375f}));
  EXPECT_EQ(Text("todays_calendar_day"), "Day 0");
  Seconds(1.5f);
  EXPECT_EQ(Places(), (std::vector<float>{-8.5f, 0, 8.5f}));

  Press("m_btnTapToCont");
  Press("m_btnTapToCont");
  EXPECT_EQ(purse.Steel(), steel + 2);
  Seconds(2);
  EXPECT_EQ(purse.Steel(), steel + 6) << "the primary calendar's";
  EXPECT_EQ(Places(), std::vector<float>{0});
  Press("m_btnTapToCont");
  Seconds(1);
  EXPECT_FALSE(FindObject("m_transRewardSection"));
  EXPECT_EQ(purse.Steel(), steel + 6);
  EXPECT_EQ(FindObject("special_0")->Need<Label>("calendar_day").PlainText(), "Day 0");
}

TEST_F(EarlierCalendar, RewardsComeFromOutsideOfWideScreensToo) {
  Screen::SetSize(2560, 1080);
  Menu().ShowScreen(ScreenNames::CALENDAR_SCREEN, true);
  Frame();
  EXPECT_GT(Places()[0], 10 * 2560.0f / 1080 + 2) << "half of the screen, and of a card";
}

}  // namespace
