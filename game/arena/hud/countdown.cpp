#include "game/arena/hud/countdown.h"

#include "engine/core/clock.h"
#include "engine/scene/template.h"
#include "game/effects/display/timer_animation.h"
#include "game/fight/game_state_machine.h"
#include "game/sound/sound_manager.h"
#include "game/state/fight_analysis_data.h"

namespace {

const RegisterComponent<Countdown> s_class;

constexpr double kGap = 0.2;  // seconds between two words
constexpr const char* kLastWord = "FIGHT";

}  // namespace

void Countdown::Describe(Members& m) {
  m("CountdownTime", CountdownTime)("scaleFactorPerFrame", scaleFactorPerFrame)("numbersText", numbersText);
}

void Countdown::play() {
  if (!SoundMangerHandle) SoundMangerHandle = SoundManager::Find();
  numberCount = currentFrame = 0;
  currentTime = CountdownTime;
  GenrateCountdownText();
}

void Countdown::ShowTimeLimit() {
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  if (fight.m_eFightModePlayed != eGameModes::LADDER || timer) return;
  timer = MakeFromTemplate("countdown/countdown_timer");
  if (!timer) return;
  ChangSpriteTextObject(timer);
  if (auto* text = timer->GetBelow<Label>()) text->SetText(fmt::format("{}.00", static_cast<int>(fight.m_fTimeLimit)));
  const Object* menu = FindObject("ingame_menu");
  auto* flight = timer->Get<TimerAnimation>();
  if (flight && menu) flight->hudClock = menu->FindDescendant<Label>("timer_value_right");
}

void Countdown::GenrateCountdownText() {
  if (numberCount >= numbersText.size()) return;
  ShowTimeLimit();
  const std::string& word = numbersText[numberCount];
  const bool isLast = word == kLastWord;
  number = MakeFromTemplate(isLast ? "countdown/countdown_fight" : "countdown/countdown_no", object);
  if (!number) return;
  ChangSpriteTextObject(number);
  if (auto* text = number->GetBelow<Label>()) text->SetText(isLast ? GetValueText("fight_text") : word);
  ScaleTo(currentFrame);
  PlaySoundOf(word);
}

void Countdown::PlaySoundOf(const std::string& word) {
  static const std::map<std::string, SoundEffect> kVoices = {{"3", SoundEffect::Countdown_3},
                                                             {"2", SoundEffect::Countdown_2},
                                                             {"1", SoundEffect::Countdown_1},
                                                             {kLastWord, SoundEffect::Countdown_Fight}};
  const auto voice = kVoices.find(word);
  if (SoundMangerHandle && voice != kVoices.end()) SoundMangerHandle->PlaySound(voice->second);
}

/// The time limit goes with the last word.
void Countdown::ScaleTo(size_t step) {
  const float size = scaleFactorPerFrame.at(step);
  number->SetLocalScale({size, size, 1});
  if (timer && numberCount + 1 == numbersText.size()) timer->SetLocalScale({size, size, 1});
}

void Countdown::Update() {
  const bool isPaused = GameStateMachine::State == GameState::GamePaused;
  for (const Ref<Object>& shown : {number, timer}) {
    if (shown) shown->SetActive(!isPaused);  // or it would lie over the pause menu
  }
  if (!number || pauseUpdate || isPaused) return;
  if (currentTime > 0) {
    currentTime -= Time::Frame();
    return;
  }
  currentTime = CountdownTime;
  if (++currentFrame < scaleFactorPerFrame.size()) return ScaleTo(currentFrame);
  currentFrame = 0;
  if (++numberCount < numbersText.size()) {
    StartRoutine(ShowNextAfterGap());
    return;
  }
  numberCount = 0;
  number->Destroy();
  const Ref<Object> limit = timer;
  if (const auto next = std::exchange(delegateActionAfterFadeOut, {})) next();
  auto* flight = limit ? limit->Get<TimerAnimation>() : nullptr;
  if (flight) flight->StartAnimation();
}

Routine Countdown::ShowNextAfterGap() {
  pauseUpdate = true;
  co_await Seconds(kGap);
  number->Destroy();
  GenrateCountdownText();
  pauseUpdate = false;
}
