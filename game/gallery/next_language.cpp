#include "engine/ui/controls/button.h"
#include "game/menu/base_screen.h"

namespace {

/// Makes a button of a gallery go through all languages, one at each tap.
class NextLanguage final : public Component {
 public:
  void Start() override { object->Need<Button>().clicked.Add(this, &NextLanguage::Speak); }

 private:
  void Speak(Control&) {
    const int next = static_cast<int>(BaseScreen::m_eSelectedLanguage) % static_cast<int>(eLangauges::Russian) + 1;
    BaseScreen::m_eSelectedLanguage = static_cast<eLangauges>(next);
    BaseScreen::LoadResourcesforFont(false, true);
    BaseScreen::ChangeLangauge(BaseScreen::m_eSelectedLanguage);
  }
};

const RegisterComponent<NextLanguage> s_class;

}  // namespace
