/*
 * Lets other threads queue work for the main thread, and passes the app's pauses on to listeners.
 * Created enters the component as the one instance and raises an atomic flag. The two Execute
 * functions look at that flag and not at the reference, so CreateInstance has to come before them.
 */
#include "game/utils/qv_unity_main_thread_helper.h"

#include "engine/core/log.h"
#include "engine/core/main_thread.h"
#include "engine/core/object.h"
#include "game/utils/debug.h"

namespace {

const RegisterComponent<QVUnityMainThreadHelper> s_class;

Ref<QVUnityMainThreadHelper> s_instance;
std::atomic<bool> s_isThere = false;  // the same for other threads

}  // namespace

QVUnityMainThreadHelper* QVUnityMainThreadHelper::CreateInstance() {
  // The return below relies on Created having run within Add, since that is where s_instance is
  // set.
  if (!s_instance) Object::Make("QVUnityMainThreadHelper")->Add<QVUnityMainThreadHelper>();
  return s_instance;
}

void QVUnityMainThreadHelper::Created() {
  object->MakePersistent();
  s_instance = this;
  s_isThere = true;
}
void QVUnityMainThreadHelper::Destroyed() {
  // A helper that a newer one has replaced leaves the flag up, because the newer one still serves.
  if (s_instance == this) s_isThere = false;
}

void QVUnityMainThreadHelper::ExecuteActionOnMainThread(std::function<void()> action) {
  if (s_isThere) return QueueOnMainThread(std::move(action));
  LogError("QVUnityMainThreadHelper->>ExecuteActionOnMainThread->>Not Initialized");
}

void QVUnityMainThreadHelper::ExecuteLogsOnMainThread(std::function<void()> action, const std::string& logMsg) {
  // In the editor the action runs at once, on the calling thread and before this function returns,
  // with or without a helper.
  if (QVUtils::Diagnostics::Debug::IsEditor()) return action();
  if (s_isThere) return QueueOnMainThread(std::move(action));
  LogError("QVUnityMainThreadHelper->>ExecuteOnMainThread->>Not Initialized");
  LogInfo("QV_Logger: {}", logMsg);
}

void QVUnityMainThreadHelper::Paused(bool paused) {
  const std::string name = "QVPlugins.Utilities.QVUnityMainThreadHelper";
  // Start and end enclose the pause event, both on the way into the background and on the way
  // back.
  OnApplicationPauseStart(name);
  OnApplicationPaused(paused);
  OnApplicationPauseEnd(name);
}
