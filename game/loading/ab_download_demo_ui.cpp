#include "engine/core/members.h"
#include "engine/core/object.h"
#include "engine/render/debug_gui.h"
#include "game/bundles/ab_download_manager.h"
#include "game/bundles/load_asset_bundles.h"
#include "game/state/scene_change.h"

using enum ABUISTATE;

namespace {

/// The plainest screen of the older downloader: one line of text, and then the logo scene.
class ABDownloadDemoUI final : public Component, public DebugScreen {
 public:
  void Describe(Members& m) override { m("mLAB", mLAB)("mABDManager", mABDManager); }
  void Enabled() override { LoadAssetBundles::OnStateChanged.Add(this, &ABDownloadDemoUI::OnStateChanged); }
  void Disabled() override { LoadAssetBundles::OnStateChanged.Remove(this, &ABDownloadDemoUI::OnStateChanged); }
  void Start() override { mABDManager->Initialize(); }
  void Update() override {
    if (state == ABUISTATE_DOWNLOADING) msg = fmt::format("Downloading......{}", mLAB->GetProgress());
  }
  void DrawDebug() override { DebugGui::Label({100, 100, 500, 100}, msg); }

 private:
  void OnStateChanged(ABUISTATE s) {
    static const std::map<ABUISTATE, const char*> kTexts = {{ABUISTATE_ERROR, "Download Error......"},
                                                            {ABUISTATE_CANCEL, "Download failed......"},
                                                            {ABUISTATE_CONNECTING, "Connecting......"},
                                                            {ABUISTATE_CACHING, "Caching......"},
                                                            {ABUISTATE_COMPLETED, "Download Complete"}};
    state = s;
    if (const auto text = kTexts.find(state); text != kTexts.end()) msg = text->second;
    if (state == ABUISTATE_COMPLETED) ChangeScene(eLoadingType::LOADING1, "Video_Logo");
  }

  Ref<LoadAssetBundles> mLAB;
  Ref<ABDownloadManager> mABDManager;
  ABUISTATE state = ABUISTATE_NONE;
  std::string msg = "Default Msg";
};

const RegisterComponent<ABDownloadDemoUI> s_class;

}  // namespace
