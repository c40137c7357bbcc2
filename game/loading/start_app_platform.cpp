#include "game/loading/upper_start.h"
#include "game/plugins/firebase/qv_firebase.h"

/// Nobody waits for it: those who need it ask whether it is there.
static const bool s_answer = (
    UpperStart::StartAppPlatform = [] { QVPlugins::QVFirebase::Instance().Initialize(true); }, true);
