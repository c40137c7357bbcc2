// The plugins' way to the phone's location. This device doesn't know where it is, so no update ever comes.
#include "device/java_class.h"

namespace {

const JavaClass s_location =
    JavaClass("com.halvanegames.plugins.location.QVFuseLocationService").Method("startLocationUpdates", [](JavaObject) {
    });

}  // namespace
