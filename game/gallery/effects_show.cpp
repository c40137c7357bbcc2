#include "game/gallery/effects_show.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/label.h"
#include "game/effects/display/auto_scroll_list.h"
#include "game/effects/display/key_effect.h"
#include "game/effects/display/number_counting.h"
#include "game/effects/motion/ripple_effect.h"
#include "game/effects/motion/rotate_object.h"
#include "game/effects/motion/scale_object.h"
#include "game/effects/motion/translate_and_fade.h"
#include "game/effects/motion/translate_item.h"
#include "game/effects/motion/value_tweeners.h"
#include "game/effects/showroom/animate_me.h"
#include "game/effects/showroom/dealer_camera_controller.h"
#include "game/sound/music_controller.h"
#include "game/sound/sav_wav.h"
#include "game/sound/single_microphone_capture.h"
#include "game/sound/sound_manager.h"
#include "game/state/globals.h"

namespace {

const RegisterComponent<EffectsShow> s_class;

constexpr char kVoice[] = "Robot_IntroVO_show";
constexpr double kSecondsBetweenPlays = 5;

template <class T>
T& On(Object& object) {
  return *Ref<T>(object.Get<T>());
}

}  // namespace

Object& EffectsShow::At(std::string_view name) const { return *Ref<Object>(object->FindDescendant(name)); }

void EffectsShow::Start() {
  ListSounds();
  ConnectVolumes();
  ConnectRecorder();
  On<MusicController>(*Ref(FindObject("MusicController"))).Play(eMusicType::THEME_MUSIC);
  // The robot stands to the right of the panels.
  On<DealerCameraController>(*Ref(FindObject("ArenaCamera")))
      .InitCameraController({0, 1.25f, 0}, -1.5f, -2, 1.5f, 1.5f, -21);

  On<RotateObject>(*object).GetLoop(&At("turned"), {0, 0, 360}, 4);
  On<RotateObject>(*object).GetLoopBetween(&At("swung"), {0, 0, 60}, 1);
  On<AutoScrollList>(At("pages")).InitAutoScroll();
  Every<&EffectsShow::PlayWidgets>(0, kSecondsBetweenPlays);
}

void EffectsShow::ListSounds() {
  SoundManager& sounds = *Ref<SoundManager>(SoundManager::Find());
  ScrollList& list = On<ScrollList>(At("sounds"));
  for (size_t i = 0; i < kSoundCount; ++i) {
    const auto effect = static_cast<SoundEffect>(i);
    On<Button>(*list.ItemAt(static_cast<int>(i))).SetText(NameOf(effect));
    if (sounds.GetSoundSpecs(effect)) continue;  // else it is one of the fights
    const std::string name = strSounds[i];
    sounds.LoadSFX(effect, (name.find("_vo_") == name.npos ? "sound/sfx/" : "sound/vo/") + name);
  }
  list.changed.Add([&list](Control& button) {
    SoundManager::Find()->PlaySound(static_cast<SoundEffect>(list.IndexOf(button.object)));
  });
}

void EffectsShow::ConnectVolumes() {
  Slider& effects = On<Slider>(At("sfx"));
  effects.SetValueSilently(Globals::gSFXVol);
  effects.changed.Add([&effects](Control&) { Globals::gSFXVol = effects.Value(); });
  effects.released.Add([&effects](Control&) {
    SoundManager::Find()->PlaySoundwithVolume(SoundEffect::Button_Tap_Slider, effects.Value());
  });
  Slider& music = On<Slider>(At("music"));
  music.SetValueSilently(Globals::gMusicVol);
  music.changed.Add([&music](Control&) { Globals::gMusicVol = music.Value(); });
}

void EffectsShow::ConnectRecorder() {
  m_capture = &On<SingleMicrophoneCapture>(*Ref(FindObject("microphoneCapture")));
  if (m_capture->IsFileExist(kVoice)) m_capture->AssignCurrentSound(SavWav::Load(kVoice));
  On<Button>(At("record")).clicked.Add([this](Control&) {
    m_capture->StartRoutine(m_capture->StartRecording("TempRecording"));
  });
  On<Button>(At("stop")).clicked.Add([this](Control&) { m_capture->StopRecording(); });
  On<Button>(At("play")).clicked.Add([this](Control&) { m_capture->StartRoutine(m_capture->PlayCurrentSound()); });
  On<Button>(At("save")).clicked.Add([this](Control&) {
    On<Label>(At("recorder")).SetText(m_capture->SaveFile(kVoice) ? "Voice: saved" : "Voice: nothing to save");
  });
}

void EffectsShow::PlayWidgets() {
  m_isForward = !m_isForward;
  On<ScaleObject>(*object).GetScalednBackToNormal(&At("scaled"), 1.8f, 0.5f, 0.3f);
  On<AnimateMe>(At("moved")).InitAnimation({-1, -0.6f, 0}, {1, -0.6f, 0}, true);
  TranslateItem& slid = On<TranslateItem>(At("slid"));
  m_isForward ? slid.InvokeFwdTransition() : slid.InvokeBkTransition();
  At("banner").SetActive(true);
  On<TranslateAndFade>(At("banner")).SetTranslateEffect({-6, 0, 0}, 3);
  TweenAlphaText::Begin(At("fading_text"), 2, m_isForward ? 0.1f : 1);
  TweenAlpha_UGUI::Begin(At("picture"), 2, m_isForward ? 0.1f : 1);
  On<TweenProgressFill>(At("lock_time")).PlayAnimation();
  On<RippleEffect>(At("ripple")).PlayEffect();
  On<NumberCounting>(At("count")).SetMaxNumber(m_isForward ? 25'000 : 0);

  Object* key = Object::Make("key", &At("keys"));
  key->Add<Label>()->SetText("+1");
  key->Add<KeyEffect>()->InitTranslateFadeParams(2, 2, 0.5f, {1, 0, 0});
}
