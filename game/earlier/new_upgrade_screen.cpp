#include "game/garage/upgrade/new_upgrade_screen_ugui.h"

class NewUpgradeScreen final : public NewUpgradeScreen_UGUI {};

static const RegisterComponent<NewUpgradeScreen> s_class;
