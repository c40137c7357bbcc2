#include "game/arena/tuning_console.h"

#include "engine/app/platform.h"
#include "engine/core/clock.h"
#include "engine/render/debug_skin.h"
#include "engine/render/screen.h"
#include "game/arena/crowd/crowd_manager.h"
#include "game/arena/in_game_controller.h"
#include "game/assets/qv_asset_on_demand.h"
#include "game/fight/animation_controller.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/console.h"
#include "game/fight/controls/action_button.h"
#include "game/fight/game_camera.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/mini_games/rip_off_bubbles.h"
#include "game/fight/mini_games/special_move_qte_handler.h"
#include "game/fight/new_ai_controller.h"
#include "game/fight/robot_health_system.h"
#include "game/state/globals.h"

using DebugGui::Button, DebugGui::Toggle;

static const RegisterComponent<TuningConsole> s_class;

// ---- Which window is there ----

std::span<const TuningConsole::Window> TuningConsole::Windows() {
  static constexpr Window kWindows[] = {
      {"Camera Settings", &TuningConsole::CameraConsoleWindow},
      {"AI Difficult Settings", &TuningConsole::AIDifficultyConsoleWindow},
      {"Global Time Setting", &TuningConsole::WeakStanceAndGlobalTimeScaleConsoleWindow},
      {"Block Option Settings", &TuningConsole::BlockOptionConsoleWindow},
      {"Instant Battle Guage Fill", &TuningConsole::BattleGuageConsoleWindow},
      {"Crowd Settings Console", &TuningConsole::CrowdSettingsConsoleWindow},
      {"Health Increment & Decrement", &TuningConsole::HealthBarWindow},
      {"Rip Off QT Events Settings", &TuningConsole::RipOffQTEventsConsoleWindow},
      {"Specail Move QT Events Settings", &TuningConsole::SpecialMoveQTEventsConsoleWindow},
  };
  return kWindows;
}

void TuningConsole::Created() {
  if (Platform::kIsDevelopmentBuild) Globals::bIsConsoleCheatEnabled = true;
}

void TuningConsole::Start() {
  IGMRef = object->Get<InGameController>();
  GameCam = FindComponent<GameCamera>();
  CrowdManagerRef = FindComponent<CrowdManager>();
  if (IGMRef && IGMRef->m_acOpponent) AI = IGMRef->m_acOpponent->m_objAIComponent;
  StartRoutine(LoadGUISkins());
}

Routine TuningConsole::LoadGUISkins() {
  for (const auto& [name, skin] : {std::pair("OrangeGUISkin", &OrangeGUISkin),
                                   {"MetalGUISkin", &MetalGUISkin},
                                   {"Amiga500GUISkin", &AmigaGUISkin}}) {
    auto load = QVAssetOnDemand::LoadAssetAsync<DebugSkin>(std::string("guiskins/") + name);
    co_await load;
    *skin = load.Get();
  }
}

void TuningConsole::DrawDebug() {
  if (!Console::bConsoleMenu || !IGMRef || !IGMRef->m_acPlayer || !IGMRef->m_acOpponent) return;
  const auto width = static_cast<float>(Screen::Width()), height = static_cast<float>(Screen::Height());
  const DebugGui::Rect window{width / 6, 0, width / 1.5f, height};
  DebugGui::Box(window);
  DebugGui::Wear(MetalGUISkin);
  DebugGui::BeginGroup(window);
  if (m_open) {
    (this->*m_open->draw)();
  } else {
    ConsoleWindow();
  }
  DebugGui::EndGroup();
}

void TuningConsole::ConsoleWindow() {
  Console::bConsoleOpened = true;
  float row = 0;
  for (const Window& window : Windows()) {
    const DebugGui::Rect place = At(row++);
    const bool isMissing = (window.draw == &TuningConsole::CameraConsoleWindow && !GameCam) ||
                           (window.draw == &TuningConsole::AIDifficultyConsoleWindow && !AI) ||
                           (window.draw == &TuningConsole::CrowdSettingsConsoleWindow && !CrowdManagerRef);
    if (!Toggle(place, false, window.name) || isMissing) continue;
    m_open = &window;
    getValuesRequired();
  }
  DebugGui::Wear(OrangeGUISkin);
  if (!Button(At(9), "  Close Console Menu")) return;
  Console::bConsoleMenu = Console::bConsoleOpened = false;
  IGMRef->ShowScreen(InGameScreenNames::HUDSCREEN);
}

void TuningConsole::getValuesRequired() {
  PlayerHealth = IGMRef->m_acPlayer->m_objHealthSystem->CurrentHealth();
  OpponentHealth = IGMRef->m_acOpponent->m_objHealthSystem->CurrentHealth();
}

// ---- The windows ----

void TuningConsole::CameraConsoleWindow() {
  Slide(1, GameCam->Theta_Deg, 0, 360, "Azimuth Degrees :");
  Slide(3, GameCam->Phi_Deg, -90, 90, "Inclination Degrees :");
  Slide(5, GameCam->yOffset, 0, 5, "Camera Height :");
  Slide(7, GameCam->rMin, 2, GameCam->rMax, "Min Camera Distance :");
  Close(9, "  Close Camera Console");
}

void TuningConsole::AIDifficultyConsoleWindow() {
  const bool isPractice = AI->GetDifficulty() != 0;
  if (Toggle(At(3), isPractice, "Practice Mode") && !isPractice) AI->SetDiffculty(1);
  if (Toggle(At(6), !isPractice, "Hard Mode") && isPractice) AI->SetDiffculty(0);
  Close(7.5f, " Close AI Difficulty Console");
}

void TuningConsole::WeakStanceAndGlobalTimeScaleConsoleWindow() {
  Slide(2, Console::TimeScaleValue, 0.1f, 1.5f, "Global Time Scale ");
  // A fight that stands still takes the new scale when it goes on.
  if (Close(9, "Close") && GameStateMachine::GetState() == GameState::Fight_With_AI) {
    Time::SetScale(Console::TimeScaleValue);
  }
}

void TuningConsole::BlockOptionConsoleWindow() {
  using namespace Console;
  const bool isBackChosen = Toggle(At(1.5f), bBackButtonUsed, " Block on Back Button") && !bBackButtonUsed;
  const bool isButtonChosen = Toggle(At(3), bBlockButtonUsed, " Separate Block Button") && !bBlockButtonUsed;
  if (isBackChosen || isButtonChosen) {
    bBackButtonUsed = isBackChosen;
    bBlockButtonUsed = isButtonChosen;
    IGMRef->m_objBlockButton->object->SetActive(isButtonChosen);
  }
  Close(4.5f, " Close Block Option Console");
}

void TuningConsole::BattleGuageConsoleWindow() {
  constexpr float kFirstLevel = 100;
  DebugGui::Label(At(1), "Player Battle Guage Filling");
  if (Button(At(2), "Fill to 100%")) IGMRef->m_acPlayer->battleGauge->SetBattleGaugePoints(kFirstLevel);
  DebugGui::Label(At(3), "Oppponent Battle Guage Filling");
  if (Button(At(4), "Fill to 100%")) IGMRef->m_acOpponent->battleGauge->SetBattleGaugePoints(kFirstLevel);
  Close(6, "Close Battle Guage Instant Settings");
}

void TuningConsole::CrowdSettingsConsoleWindow() {
  Console::bCrowd2DEnabled = Toggle(At(1), Console::bCrowd2DEnabled, "Enable/Disable 2D Crowd");
  Console::bCrowd3DEnabled = Toggle(At(3), Console::bCrowd3DEnabled, "Enable/Disable 3D Crowd");
  Console::bCrowdStatic = Toggle(At(5), Console::bCrowdStatic, "Enable/Disable Static Crowd");
  CrowdManagerRef->EnableDisable2DCrowd(Console::bCrowd2DEnabled);
  CrowdManagerRef->EnableDisable3DCrowd(Console::bCrowd3DEnabled);
  CrowdManagerRef->EnableDisableStaticCrowd(Console::bCrowdStatic);
  Close(7, "Close Crowd Settings Console");
}

void TuningConsole::HealthBarWindow() {
  DebugGui::Label(At(1), "HEALTH SYSTEM");
  Slide(2, PlayerHealth, 0.1f, 100, "PlayerHealth =");
  Slide(5, OpponentHealth, 0.1f, 100, "OpponentHealth =");
  if (!Close(9, "Close")) return;
  IGMRef->m_acPlayer->m_objHealthSystem->SetCurrentHealth(PlayerHealth);
  IGMRef->m_acOpponent->m_objHealthSystem->SetCurrentHealth(OpponentHealth);
}

/// The time of the bubbles changes with the next fight.
void TuningConsole::RipOffQTEventsConsoleWindow() {
  DebugGui::Label(At(1), "Rip Off Quick Time Event Settings");
  Slide(2, RipOffBubbles::bubbleDisplayDurationBase, 0.25f, 3, "Bubble Display Duration = ");
  Slide(4, RipOffBubbles::m_fInterBubbleWaitTime, 0.05f, 2, "Inter Bubble Duration = ");
  Close(7, "Close");
}

void TuningConsole::SpecialMoveQTEventsConsoleWindow() {
  DebugGui::Label(At(0.5f), "Special_Move QTE Settings");
  Slide(2, SpecialMoveQTEHandler::m_fOppnSpeedBase, 0.1f, 100, "Opponent Speed=");
  Slide(4, SpecialMoveQTEHandler::m_fDamagePercent, 0, 100, "Damage Factor=");
  Close(7.5f, "Close");
}

// ---- Widgets ----

DebugGui::Rect TuningConsole::At(float row) const {
  const float unit = static_cast<float>(Screen::Height()) / 10, width = static_cast<float>(Screen::Width()) / 3;
  return {width / 2, row * unit, width, unit * 0.85f};
}

void TuningConsole::Slide(float row, float& value, float low, float high, const std::string& label) const {
  DebugGui::Label(At(row), fmt::format("{}{:.2f}", label, value));
  DebugGui::Rect place = At(row + 1);
  place.height /= 2;
  if (m_open->draw != &TuningConsole::CameraConsoleWindow) DebugGui::Wear(nullptr);
  value = DebugGui::Slider(place, value, low, high);
  DebugGui::Wear(MetalGUISkin);
}

bool TuningConsole::Close(float row, const char* text) {
  DebugGui::Wear(OrangeGUISkin);
  if (!Button(At(row), text)) return false;
  m_open = nullptr;
  return true;
}
