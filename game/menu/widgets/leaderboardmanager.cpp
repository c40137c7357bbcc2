#include "game/menu/widgets/leaderboardmanager.h"

static const RegisterComponent<Leaderboardmanager> s_class;
