#include "game/garage/legend/legend_robot_selection_screen_ugui.h"

class LegendRobotSelectionScreen final : public LegendRobotSelectionScreen_UGUI {};

static const RegisterComponent<LegendRobotSelectionScreen> s_class;
