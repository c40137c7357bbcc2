#include "game/menu/base_screen.h"

#include <gtest/gtest.h>

#include "engine/app/platform.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/ui/label.h"
#include "game/state/labels/utility_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/upper_game.h"
#include "tests/engine/content/content_pack.h"

namespace {

class TestScreen : public BaseScreen {};

class TextsTest : public testing::Test {
 protected:
  TextsTest() {
    AddLogReader([this](LogLevel level, std::string_view line) {
      if (level == LogLevel::Warning) m_warnings += std::string(line) + "\n";
    });
  }
  void WriteTable(const std::string& name, std::string_view text) {
    m_pack.Write("HalvaneGamesData/game_variable_api_files/cdn_files_android/localization/" + name, text);
  }
  static TestScreen* StartScreen(const char* name, const char* label) {
    auto* screen = Object::Make(name)->Add<TestScreen>();
    Object::Make(label, screen->object)->Add<Label>()->SetText("own");
    World::Get().RunFrame(0.1);
    return screen;
  }
  static std::string LabelOf(const BaseScreen* screen) { return screen->object->GetBelow<Label>(true)->Text(); }

  ContentPack m_pack;
  std::string m_warnings;
};

TEST_F(TextsTest, ATableIsReadLineByLine) {
  WriteTable("english.txt",
             "# comment~1\r\n"
             "two~A {0}^line \r\n"
             "sized~Small~1.2\n"
             "word~Text~large\n"
             "two~Again\n"
             "empty~\n"
             "no field\n"
             "version~?\n"
             "broken~{0} of {x}\n"
             "changed~Old\n");
  WriteTable("english_dynamic.txt", "changed~New~0.8\nadded~More\n");
  StartScreen("screen", "two");

  EXPECT_EQ(BaseScreen::GetValueText("two"), "A {0}^line");
  EXPECT_EQ(BaseScreen::GetValueText("two", 5), "A 5\nline");
  EXPECT_EQ(BaseScreen::GetFontSizeofText("two"), 0);
  EXPECT_FLOAT_EQ(BaseScreen::GetFontSizeofText("sized"), 1.2f);
  EXPECT_EQ(BaseScreen::GetValueText("word"), "NULL");
  EXPECT_EQ(BaseScreen::GetValueText("empty"), "");
  EXPECT_EQ(BaseScreen::GetValueText("no field"), "NULL");
  EXPECT_EQ(BaseScreen::GetValueText("version"), Utility::GetAPKVersion());
  EXPECT_EQ(BaseScreen::GetValueText("broken", 5), "{0} of {x}") << "a broken place shows the text as it is";
  EXPECT_EQ(BaseScreen::GetValueText("changed"), "New");
  EXPECT_FLOAT_EQ(BaseScreen::GetFontSizeofText("changed"), 0.8f);
  EXPECT_EQ(BaseScreen::GetValueText("added"), "More");
  EXPECT_EQ(BaseScreen::GetValueText("unknown", 1), "NULL");
  EXPECT_EQ(UpperGame::GetValueText("added"), "More") << "the lower parts of the game ask here too";
  EXPECT_NE(m_warnings.find("Key already define once word\n"), std::string::npos) << m_warnings;
  EXPECT_NE(m_warnings.find("Key already define once two\n"), std::string::npos) << m_warnings;
}

TEST_F(TextsTest, AllOpenScreensChangeTheirLanguage) {
  Platform::SetLanguage("German");
  const BaseScreen* first = StartScreen("screen", "yes_text");
  const BaseScreen* second = StartScreen("screen", "cancel_text");
  const BaseScreen* other = StartScreen("screen", "no such key");
  EXPECT_EQ(LabelOf(first), "Ja");
  second->object->SetActive(false);

  BaseScreen::m_eSelectedLanguage = eLangauges::Russian;
  BaseScreen::LoadResourcesforFont(false, true);
  BaseScreen::ChangeLangauge(eLangauges::Russian);
  EXPECT_EQ(LabelOf(first), "Да");
  EXPECT_EQ(LabelOf(second), "Отмена") << "hidden, and with the name of another screen";
  EXPECT_EQ(LabelOf(other), "own");
  EXPECT_EQ(CustomPlayerPref::GetInt("CurrentLangauge"), 10);
}

TEST_F(TextsTest, TheDeviceDecidesWhereTheSaveDoesNot) {
  Platform::SetLanguage("Korean");
  for (const auto& [saved, expected] : {std::pair(0, eLangauges::Koriean), std::pair(6, eLangauges::Koriean),
                                        std::pair(99, eLangauges::Koriean), std::pair(2, eLangauges::Spanish)}) {
    CustomPlayerPref::SetInt("CurrentLangauge", saved, true);
    BaseScreen::SelectDefaultLangauge();
    EXPECT_EQ(BaseScreen::m_eSelectedLanguage, expected) << saved;
  }
  Platform::SetLanguage("Portuguese");
  CustomPlayerPref::SetInt("CurrentLangauge", 0, true);
  BaseScreen::SelectDefaultLangauge();
  EXPECT_EQ(BaseScreen::m_eSelectedLanguage, eLangauges::English);
}

}  // namespace
