#include "game/garage/paint/paint_shop_screen_ugui.h"

class PaintShopScreen final : public PaintShopScreen_UGUI {};

static const RegisterComponent<PaintShopScreen> s_class;
