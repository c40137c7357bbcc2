#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/render/renderer.h"
#include "engine/scene/scenes.h"
#include "game/gallery/lone_start.h"
#include "game/gallery/menu_show.h"
#include "game/menu/popup_manager.h"

namespace {

/// As `./run --scene` starts it.
void RunAlone(const std::string& scene) {
  AddLogReader([](LogLevel level, std::string_view line) {
    if (level != LogLevel::Info) ADD_FAILURE() << line;
  });
  LoneStart::RunFor(scene);
  Scenes::Load(scene);
  for (int i = 0; i < 60; ++i) World::Get().RunFrame(1.0 / 30);
}

class Gallery : public testing::TestWithParam<const char*> {};

TEST_P(Gallery, RunsWithoutComplaint) {
  RunAlone(GetParam());
  EXPECT_GT(FindComponents<Renderer>().size(), 30u);
}
INSTANTIATE_TEST_SUITE_P(All, Gallery,
                         testing::Values("gallery", "gallery_bout", "gallery_effects", "gallery_elements", "effects"));

/// The scenes that ARCHITECTURE.md names as examples and ways to look at something.
class NamedScene : public testing::TestWithParam<const char*> {};

TEST_P(NamedScene, RunsWithoutComplaint) {
  RunAlone(GetParam());
  EXPECT_FALSE(RootObjects().empty());
}
INSTANTIATE_TEST_SUITE_P(All, NamedScene,
                         testing::Values("hello", "phone", "earlier_menu", "gallery_challenge_result",
                                         "gallery_display", "gallery_fight", "gallery_models", "gallery_more_games",
                                         "gallery_result", "gallery_show", "gallery_teams", "character_customization",
                                         "port_ellery", "Menu3Dscene"));

/// As `./run --screen` opens it.
TEST(MenuShow, OpensAPopupOfTheTeamsByItsNameAlone) {
  MenuShow::Open("tag_help_popup");
  RunAlone("Menu3Dscene");
  EXPECT_TRUE(FindObject("TagLadderSelectionScreen"));
  EXPECT_TRUE(FindObject("tag_help_popup"));
  EXPECT_FALSE(PopupManager::Instance().PopupActive());
}

/// These tell of something that must have happened before.
class ToldPopup : public testing::TestWithParam<const char*> {};

TEST_P(ToldPopup, OpensWithSomethingToTell) {
  MenuShow::Open(GetParam());
  RunAlone("Menu3Dscene");  // it complains about one that closes again
}
INSTANTIATE_TEST_SUITE_P(MenuShow, ToldPopup,
                         testing::Values("ROBOT_DUPLICATION_POPUP", "FULL_UPGRADE_LEGEND_POPUP", "REWARDBOX_POPUP"));

}  // namespace
