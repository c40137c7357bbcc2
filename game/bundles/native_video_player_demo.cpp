#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/input/input.h"
#include "engine/render/screen.h"
#include "game/bundles/native_video.h"

namespace {

/// Tries the phone's video player out, on a phone that has one.
class NativeVideoPlayerDemo final : public Component {
 public:
  void Start() override {
    NativeVideo& video = NativeVideo::Instance();
    video.PlayVideo("narrative_in");
    video.ShowOverlayText("XXAB download in progress ...", "XXDoupbe tap to skip video");
    In<&NativeVideoPlayerDemo::Test>(2);
  }
  void Update() override {
    if (Input::IsBackPressed()) NativeVideo::Instance().hide();
  }
  void Paused(bool paused) override { paused ? NativeVideo::Instance().Pause() : NativeVideo::Instance().Resume(); }
  void VideoFinished() {
    NativeVideo::Instance().VideoFinished();
    LogInfo("Video Finished");
  }

 private:
  void Test() {
    const float width = static_cast<float>(Screen::Width()), height = static_cast<float>(Screen::Height());
    NativeVideo::Instance().SetOverlayText2("Hi Test", width / 2, height / 2, width / 2);
  }
};

const auto s_class =
    RegisterComponent<NativeVideoPlayerDemo>().Operation("VideoFinished", &NativeVideoPlayerDemo::VideoFinished);

}  // namespace
