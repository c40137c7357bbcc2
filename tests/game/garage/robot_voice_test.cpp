#include "engine/audio/microphone.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"
#include "game/garage/voice/record_robot_vo_screen.h"
#include "game/menu/popup_type.h"
#include "game/robots/custom_robot_handler.h"
#include "game/sound/sav_wav.h"
#include "game/state/purse/user_data.h"
#include "tests/game/home/home_test.h"

namespace {

/// Two built robots; the one in slot 1 is selected.
class RobotVoice : public HomeTest {
 protected:
  void SetUp() override {
    HomeTest::SetUp();
    std::vector<float> words(44100, 0.5f);
    WriteFile(DataFolder() / "words.wav", Sound("words", std::move(words), 1, 44100).ToWav());
    Microphone::UseFile(DataFolder() / "words.wav");
    for (const int slot : {0, 1}) Select(slot);
  }
  static void Select(int slot) {
    auto robot = std::make_shared<CustomRobotData>();
    robot->m_custom_robot_slot = slot;
    robot->m_custom_robot_part_info.fill("hexley");
    CustomRobotHandler::Instance().SaveCustomRobot(robot);
    UserData::Instance().SetPlayerRobotName(robot->CustomRobotName());
  }
  static void Open() {
    Menu().ShowCustomPopUp(ePopupType::RECORD_ROBOT_VO_POPUP);
    Frame(3);
  }
  static Control& Find(const char* name) { return Menu().Screen<RecordRobotVOScreen>()->object->Need<Control>(name); }
  static bool HasVoice(int slot) { return SavWav::FileExist("Robot_IntroVO_" + std::to_string(slot)); }
};

TEST_F(RobotVoice, IsSavedByOkAloneAndBelongsToOneRobot) {
  Open();
  EXPECT_FALSE(Find("listen_button").IsInteractable());
  Find("record_button").Tap();
  Seconds(1);
  EXPECT_FALSE(Find("name_input_btn").IsInteractable());
  Menu().HandleBackKey();
  EXPECT_FALSE(Microphone::IsRecording());
  Open();
  EXPECT_TRUE(Find("name_input_btn").IsInteractable());
  Find("ok_button").Tap();
  EXPECT_FALSE(HasVoice(1)) << "nothing was confirmed";

  Open();
  Find("record_button").Tap();
  Seconds(3.2f);
  Find("ok_button").Tap();
  EXPECT_TRUE(HasVoice(1));
  Select(0);
  Open();
  EXPECT_FALSE(Find("listen_button").IsInteractable());
  Find("ok_button").Tap();
  EXPECT_FALSE(HasVoice(0));
}

TEST_F(RobotVoice, IsReplacedOnlyWhenThePlayerSaysSo) {
  SavWav::Save("Robot_IntroVO_1", Sound("old", std::vector<float>(100, 0.1f), 1, 44100));
  const auto size = [] { return std::filesystem::file_size(DataFolder() / "Robot_IntroVO_1.wav"); };
  const auto old = size();
  for (const char* answer : {"no_button", "yes_button"}) {
    Open();
    Find("record_button").Tap();
    Seconds(3.2f);
    Find("ok_button").Tap();
    EXPECT_EQ(size(), old);
    Press(answer);
  }
  EXPECT_GT(size(), old);
}

TEST_F(RobotVoice, NamesHoldOnlyWhatTheSaveCanTake) {
  EXPECT_EQ(RecordRobotVOScreen::ValidateUserName("A|b, c*"), "Abc");
  Open();
  Menu().Screen<RecordRobotVOScreen>()->object->Need<TextField>("name_input_btn").SetValue(" ,, ");
  Find("ok_button").Tap();
  EXPECT_EQ(CustomRobotHandler::Instance().GetCustomRobotInfo(1)->m_custom_robot_display_name, "PLAYER BOT");
}

}  // namespace
