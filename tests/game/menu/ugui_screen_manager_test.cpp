#include "game/menu/ugui_screen_manager.h"

#include <gtest/gtest.h>

#include "engine/ui/canvas.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/widget.h"

namespace {

TEST(UGUIScreenManager, SignsOfLeaguesAndElements) {
  using Manager = UGUIScreenManager;
  EXPECT_EQ(Manager::GetSymbol(eLeague::BRONZE, eElement::FIRE), "<sprite=10>");
  EXPECT_EQ(Manager::GetSymbol(eLeague::ELEMENTAL, eElement::ICE), "<sprite=14>");
  EXPECT_EQ(Manager::GetSymbol(eLeague::ELEMENTAL, eElement::NONE), "");
}

TEST(UGUIScreenManager, ScrollsToTheItem) {
  Object* canvas = Object::Make("canvas");
  canvas->Add<Canvas>();
  Object* window = Object::Make("list", canvas);
  auto* list = window->Add<ScrollList>();
  window->Get<Widget>()->SetSize(100, 100);
  const auto add = [&] {
    Object* item = Object::Make("item");
    item->Add<Widget>()->SetSize(100, 50);
    list->Add(item);
  };
  add();
  UGUIScreenManager::ScrollToItem(list, 0);
  for (int i = 0; i < 10; ++i) add();
  window->Get<Widget>()->LayoutNow();
  UGUIScreenManager::ScrollToItem(list, 10);
  EXPECT_EQ(list->Position(), 0) << "the last one lies at the bottom";
  UGUIScreenManager::ScrollToItem(list, 0);
  EXPECT_EQ(list->Position(), 1);
}

}  // namespace
