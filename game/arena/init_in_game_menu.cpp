#include "engine/content/content_check.h"
#include "engine/core/object.h"
#include "engine/scene/template.h"

namespace {

constexpr const char* kMenu = "menuprefabs/ingame_menu_960x640";

const ContentQuestions s_questions([](ContentCheck& check) { check.WantsAsset<Template>(kMenu); });

/// Brings the menu of a fight into a scene that has no `InitGame` to do it.
class InitInGameMenu final : public Component {
 public:
  void Created() override {
    // Everything in a fight looks for this name.
    if (Object* menu = MakeFromTemplate(kMenu)) menu->SetName("ingame_menu");
  }
};
const RegisterComponent<InitInGameMenu> s_class;

}  // namespace
