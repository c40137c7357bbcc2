#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "engine/scene/scenes.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/plugins/pricing/pricing_plugin.h"

namespace {

/// Opens the menu and there the panel that leads to the inbox and to the news.
class NewsShow final : public Component {
 public:
  void Start() override { StartRoutine(OpenMenu()); }

 private:
  Routine OpenMenu() {
    while (!PricingPlugin::Instance()->IsInitialized()) co_await NextFrame();  // the prices say whether there are news
    static Event<>::Token s_opened;
    s_opened = UpperMenu::OnMenuOpened.Add([] {
      UpperMenu::OnMenuOpened.Remove(s_opened);
      ScreenCalls::Menu().ShowCustomPopUp(ePopupType::COMMUNICATION_POPUP);
    });
    Scenes::Load("Menu3Dscene");
  }
};

const RegisterComponent<NewsShow> s_class;

}  // namespace
