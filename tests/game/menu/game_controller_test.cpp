#include "game/menu/game_controller.h"

#include <gtest/gtest.h>

#include "game/menu/main_controller.h"

namespace {

/// Stands for the controllers of later scenes: they are found by their class names.
class FakeController : public Component, public IGameController {
 public:
  int backPresses = 0;
  std::string PreviousScreenName() const override { return "NONE"; }
  std::string CurrentScreenName() const override { return m_screen; }
  void SetCurrentScreenName(const std::string& screenName) override { m_screen = screenName; }
  eGameControllers PreviousController() const override { return m_previous; }
  void SetPreviousController(eGameControllers controller) override { m_previous = controller; }
  bool IsActive() const override { return object->IsActive(); }
  void SetActive(bool isActive) override { object->SetActive(isActive); }
  void Show(const std::string&) override { ++shown; }
  bool OnBackButtonPressed() override {
    if (IsActive()) ++backPresses;
    return IsActive();
  }
  int shown = 0;

 private:
  std::string m_screen;
  eGameControllers m_previous = eGameControllers::MainController;
};
struct InAppController final : FakeController {
  eGameControllers Name() const override { return eGameControllers::InAppController; }
};
struct TagUIController final : FakeController {
  eGameControllers Name() const override { return eGameControllers::TagController; }
};

template <class T>
T* Make(bool isActive) {
  Object* object = Object::Make("controller");
  object->SetActive(isActive);
  return object->Add<T>();
}

TEST(GameController, SwitchesAndLeadsBack) {
  GameController& game = GameController::Instance();
  EXPECT_EQ(game.CurrentActiveController(), nullptr);
  game.Show();  // nothing to show, and no harm
  auto* menu = Make<MainController>(true);
  auto* store = Make<InAppController>(false);
  auto* team = Make<TagUIController>(false);
  EXPECT_EQ(game.CurrentActiveController(), menu);

  game.Show(eGameControllers::InAppController, "NONE");
  EXPECT_EQ(game.CurrentActiveController(), store);
  EXPECT_TRUE(menu->IsActive());
  EXPECT_EQ(store->PreviousController(), eGameControllers::MainController);

  game.Show(eGameControllers::TagController, "tag_map");
  EXPECT_FALSE(store->IsActive());
  EXPECT_EQ(team->CurrentScreenName(), "tag_map");
  EXPECT_EQ(team->PreviousController(), eGameControllers::InAppController);
  game.Show(eGameControllers::TagController, "");
  EXPECT_EQ(team->PreviousController(), eGameControllers::InAppController) << "shown again, it still leads back";
  EXPECT_EQ(team->CurrentScreenName(), "tag_map");

  game.OnBackButtonClicked();
  EXPECT_EQ(team->backPresses, 1);
  EXPECT_TRUE(game.BackFromDiffController);
  game.Show(eGameControllers::ProfileScreenController, "");
  EXPECT_EQ(game.CurrentActiveController(), team) << "there is no profile here";

  game.Show(eGameControllers::MainController, "title_screen");
  EXPECT_FALSE(game.BackFromDiffController);
  EXPECT_EQ(game.CurrentActiveController(), menu);
  EXPECT_EQ(menu->CurrentScreenName(), "title_screen");
  game.OnBackButtonClicked();
  EXPECT_EQ(team->backPresses + store->backPresses, 1) << "hidden controllers don't get it";
  EXPECT_FALSE(game.BackFromDiffController);

  game.Show(eGameControllers::InAppController, "");
  game.Show(eGameControllers::PVPController, "");
  EXPECT_EQ(game.CurrentActiveController(), menu) << "the way back to player fights ends in the menu";

  game.Show(eGameControllers::InAppController, "");
  store->object->DestroyNow();
  EXPECT_EQ(game.CurrentActiveController(), menu) << "nothing stays of a scene that is gone";
  EXPECT_EQ(game.Handle<InAppController>(), nullptr);
}

}  // namespace
