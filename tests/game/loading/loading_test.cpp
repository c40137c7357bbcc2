// The scene "Loading", and the picture that stays on the way back to the menu.

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/world.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/loading/loading_common.h"
#include "game/robots/robots_info.h"
#include "game/state/globals_saved.h"
#include "game/state/scene_change.h"
#include "tests/engine/content/content_pack.h"

namespace {

using enum eLoadingType;

void Frame(int count = 1) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

/// The photograph at or below an object, by its name.
std::string PosterIn(const char* name) {
  Object* place = FindObject(name);
  const Image* image = place ? place->GetBelow<Image>() : nullptr;
  return image && image->GetPicture() ? image->GetPicture()->name : "";
}
std::string TextOf(const char* name) {
  Object* label = FindObject(name);
  return label ? label->Get<Label>()->Text() : "";
}

class LoadingScreen : public testing::Test {
 protected:
  LoadingScreen() {
    pack.Write("scenes/Hall.xml", "<Scene><Object name='hall'/></Scene>");
    Globals::CurrTutorialState = eTutorialStates::MODESEL_ALLMODES_UNLOCK;
  }
  void Go(eLoadingType kind, const std::string& scene = "Hall") {
    ChangeScene(kind, scene);
    Frame(2);
  }
  ContentPack pack;
};

TEST_F(LoadingScreen, ShowsThePictureOfItsKind) {
  struct Case {
    eTutorialStates tutorial;
    eLoadingType kind;
    const char* poster;
  };
  for (const Case& test : {Case{eTutorialStates::MODESEL_ALLMODES_UNLOCK, LOADING3, "legend"},
                           Case{eTutorialStates::MODESEL_ALLMODES_UNLOCK, LOADING12, "hero"},
                           Case{eTutorialStates::MODESEL_ALLMODES_UNLOCK, NONE, "duel"},
                           Case{eTutorialStates::MODESEL_ALLMODES_UNLOCK, static_cast<eLoadingType>(40), "duel"},
                           Case{eTutorialStates::TITLE_GAME_INTRODUCTION, LOADING3, "hero"},
                           Case{eTutorialStates::TITLE_GAME_INTRODUCTION, NONE, "duel"}}) {
    Globals::CurrTutorialState = test.tutorial;
    Go(test.kind);
    EXPECT_EQ(PosterIn("CurrLoadingScreen"), test.poster) << NameOf(test.kind);
  }
}

TEST_F(LoadingScreen, TellsWhatRobotsAndElementsAreWorth) {
  Go(LOADING3);
  EXPECT_EQ(TextOf("legend_gold_rank"), "") << "the catalogue is not there yet";
  CRobotsInfo::Instance().LoadNow();
  Go(LOADING3);
  EXPECT_EQ(TextOf("legend_gold_rank"), "* 88");
  Go(LOADING2);
  EXPECT_EQ(TextOf("byor_bronze_rank"), "* 39");
  Go(LOADING10);
  EXPECT_EQ(TextOf("c1_text") + TextOf("c4_text"), "2 %5 %");
}

TEST_F(LoadingScreen, GoesOnToTheNextScene) {
  Globals::LoadingTipsCnt = 42;
  Time::SetScale(0);  // a fight that was left in its pause
  Go(LOADING1);
  EXPECT_EQ(int(Globals::LoadingTipsCnt), 1);
  Frame(7);
  EXPECT_FALSE(FindObject("hall"));
  Frame(4);
  EXPECT_TRUE(FindObject("hall"));

  Go(LOADING1, "../scenes/nowhere");
  Frame(11);
  EXPECT_EQ(Scenes::CurrentName(), "Menu3Dscene");
}

TEST_F(LoadingScreen, LetsThePlayerAnswerWhatThePhoneAsks) {
  Go(LOADING1);
  Frame(3);
  EXPECT_FALSE(Taps::ArePaused()) << "he can't even quit";
}

TEST_F(LoadingScreen, StaysOnTheWayBackToTheMenu) {
  MakeFromTemplate("menuprefabs/loading_common");
  MakeFromTemplate("menuprefabs/loading_common");  // the first scene once more
  Go(LOADING6);
  EXPECT_FALSE(FindObject("overlay")) << "only the menu takes so long";
  Go(LOADING3, "Menu3Dscene");
  EXPECT_EQ(PosterIn("art_holder"), "legend");
  Frame(11);
  EXPECT_EQ(Scenes::CurrentName(), "Menu3Dscene");
  EXPECT_EQ(PosterIn("art_holder"), "legend");
  EXPECT_FALSE(FindObject("common_loading_image"));
  Loading_common::Deactive();
  EXPECT_FALSE(FindObject("overlay"));
  Loading_common::Deactive();

  Globals::eCurrLoadingType = LOADING12;
  Loading_common::ActiveLoadingScreen();
  EXPECT_EQ(PosterIn("overlay"), "hero");
}

}  // namespace
