// The backend's clock.
#include "services/backend/backend.h"

static const BackendService s_timer({{"GET timer/current_time", [](const BackendCall& call) -> BackendJson {
                                        return {{"timestamp", call.now}};
                                      }}});
