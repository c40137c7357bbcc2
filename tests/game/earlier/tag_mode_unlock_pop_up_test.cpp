#include "game/earlier/tag_mode_unlock_pop_up.h"

#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "engine/scene/template.h"

namespace {

using enum eModeUnlockType;

TEST(TagModeUnlockPopUpTest, TellsWhatOpensEachMode) {
  BaseScreen::SelectDefaultLangauge();
  Object* popup = MakeFromTemplate("menu_scene_prefab/TagModeUnlockPopUp");
  World::Get().RunFrame(0.1);
  const auto show = [popup](eModeUnlockType type) {
    TagModeUnlockPopup_UGUI::m_ePopupType = type;
    popup->Call("ShowScreen");
    const Object &one = popup->Need("tag_or_pvp"), &both = popup->Need("tag_and_pvp");
    if (!one.IsActive()) return std::string(both.IsActive() ? "both" : "nothing");
    return one.Need<Label>("mode_lock_text").Text() + "|" + one.Need<Label>("mode_reward_text").Text();
  };
  EXPECT_EQ(show(TAG_LOCK), "Reach fight 1 of tier 2 in the tournament.|A team of robots in one fight.");
  EXPECT_EQ(show(LIVEEVENT_LOCK), "Live events|Win fight 4 of tier 1 in the tournament.");
  EXPECT_EQ(show(LIVEEVENT_UNLOCK), "|They run for a few days only and pay rare rewards.");
  EXPECT_TRUE(popup->Need("events_image").IsActive());
  EXPECT_FALSE(popup->Need("pvp_image").IsActive());
  EXPECT_EQ(show(TAG_PVP_UNLOCK), "both");
  EXPECT_EQ(show(PVP_UNLOCK), "Versus|Fight the robots of other players and climb the leagues.");
}

}  // namespace
