#include "game/gallery/phone_show.h"

#include "engine/core/log.h"
#include "engine/core/object.h"
#include "game/utils/android_util.h"
#include "game/utils/device_info_android.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_android_native_manager.h"
#include "game/utils/qv_progress_bar_circle.h"
#include "game/utils/qv_unity_manager.h"

static const RegisterComponent<PhoneShow> s_class;

void PhoneShow::Start() {
  QVAndroidNativeManager::Initilize();
  DeviceInfoAndroid::Initialize();
  const ProjectManager* project = ProjectManager::GetInstance();
  const std::string facts =
      fmt::format("Folder: {}\nDevice: {}\nGame: {}\nBuild: {}", QVUnityManager::GetQVPluginsDataFolderPath(),
                  DeviceInfoManager::GetDeviceUniqueIdentifier(), project ? project->GameId() : "not configured",
                  DeviceInfoManager::GetBuildVersion());
  LogInfo("{}", facts);
  m_facts->SetText(facts);

  QVProgressBar_Circle::ShowProgressBar(ProgressBarPosition::RIGHT_BOTTOM);
  AndroidUtil::ShowToast("This is a toast", ToastDuration::LENGTH_LONG);
  AndroidUtil::ShowSystemDialog("Phone", "Which button do you press?", "Right", "Middle", "Left",
                                [label = Ref<Label>(m_facts), facts](DialogButton button) {
                                  LogInfo("Pressed: {}", NameOf(button));
                                  QVProgressBar_Circle::HideProgressBar();
                                  label->SetText(facts + "\nPressed: " + NameOf(button));
                                });
}
