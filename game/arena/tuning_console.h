#pragma once
#include <span>

#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "engine/render/debug_gui.h"

class CrowdManager;
class GameCamera;
class InGameController;
class NewAIController;

/// Developers' windows over a fight: they try out the camera, the computer's skill, the speed, the gauges, the
/// audience, the robots' health and the two small games. Two taps on the opponent's bar open them in development
/// builds. The computer stands still until they are closed.
class TuningConsole final : public Component, public DebugScreen {
 public:
  void Created() override;
  void Start() override;
  void DrawDebug() override;

 private:
  struct Window {
    const char* name;  // in the main list
    void (TuningConsole::*draw)();
  };
  static std::span<const Window> Windows();

  void ConsoleWindow();
  void CameraConsoleWindow();
  void AIDifficultyConsoleWindow();
  void WeakStanceAndGlobalTimeScaleConsoleWindow();
  void BlockOptionConsoleWindow();
  void BattleGuageConsoleWindow();
  void CrowdSettingsConsoleWindow();
  void HealthBarWindow();
  void RipOffQTEventsConsoleWindow();
  void SpecialMoveQTEventsConsoleWindow();
  void getValuesRequired();
  Routine LoadGUISkins();

  // Widgets one below the other; a place counts in tenths of the screen's height.
  DebugGui::Rect At(float row) const;
  void Slide(float row, float& value, float low, float high, const std::string& label) const;
  bool Close(float row, const char* text);

  Ref<InGameController> IGMRef;
  Ref<GameCamera> GameCam;
  Ref<NewAIController> AI;
  Ref<CrowdManager> CrowdManagerRef;
  float PlayerHealth = 0;
  float OpponentHealth = 0;

  const Window* m_open = nullptr;  // none: the main list

  // Plain until they are loaded.
  std::shared_ptr<DebugSkin> OrangeGUISkin;
  std::shared_ptr<DebugSkin> MetalGUISkin;
  std::shared_ptr<DebugSkin> AmigaGUISkin;  // for those who want another look
};
