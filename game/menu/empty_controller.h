#pragma once
#include "engine/core/object.h"
#include "game/menu/i_game_controller.h"

/// Stands for a scene controller that is not built yet, like the store's: it shows the EmptyScreen below it, under the
/// top bar, and leads back to where the player came from. GameController takes it only while the scene has no other one
/// of that name.
class EmptyController final : public Component, public IGameController {
 public:
  eGameControllers Name() const override { return m_name; }
  std::string PreviousScreenName() const override;
  std::string CurrentScreenName() const override;
  void SetCurrentScreenName(const std::string& /*screenName*/) override {}
  eGameControllers PreviousController() const override { return m_previous; }
  void SetPreviousController(eGameControllers controller) override { m_previous = controller; }
  bool IsActive() const override { return object->IsActive(); }
  void SetActive(bool isActive) override { object->SetActive(isActive); }
  void Show(const std::string& screenName) override;
  bool OnBackButtonPressed() override;

  void Describe(Members& m) override;
  void Update() override;

 private:
  eGameControllers m_name = eGameControllers::InAppController;
  eGameControllers m_previous = eGameControllers::MainController;
};
