#include "game/arena/hud/button_config_list.h"

#include "engine/content/content_check.h"
#include "engine/content/text_file.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "game/arena/hud/control_config_info.h"
#include "game/sound/sound_manager.h"
#include "game/state/globals_saved.h"
#include "game/state/table_lines.h"

namespace {

const RegisterComponent<ButtonConfigList> s_list;
const RegisterComponent<ButtonConfigPicture> s_picture;

constexpr const char* kTable = "data/button_config_items";
constexpr float kScrollDelay = 0.4f;     // seconds
constexpr int kGroup = 3;                // of the radio buttons
constexpr glm::vec2 kScreen{1280, 720};  // points

/// The templates of the cards, in the order of `eButtonConfig`.
std::vector<std::string> Cards() {
  std::vector<std::string> cards;
  ReadTable(kTable, LoadText(kTable).value_or(""),
            [&cards](const TableLine& line) { cards.push_back("menuprefabs/options/button_config/" + line.Text(0)); });
  return cards;
}

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const std::string& card : Cards()) check.WantsAsset<Template>(card);
});

}  // namespace

void ButtonConfigList::Created() {
  auto& list = object->Need<ScrollList>();
  int number = 0;
  for (const std::string& card : Cards()) {
    // One whose card is missing keeps its place.
    Object* item = Object::Make(std::to_string(++number));
    item->Add<Widget>()->rules.flow = Flow::Column;
    if (const Object* made = MakeFromTemplate(card, item)) {
      made->Need<RadioButton>().GroupByNumber(kGroup);
      made->Need<Label>("config_No").SetText(item->Name());
    }
    list.Add(item);
  }
  list.changed.Add(this, &ButtonConfigList::Choose);
}

void ButtonConfigList::Enabled() { HighlightSelectedButtonConfig(0); }

void ButtonConfigList::Choose(Control& card) {
  SoundManager::Play(SoundEffect::Button_Tap);
  auto& list = object->Need<ScrollList>();
  const int place = list.IndexOf(list.ItemOf(&card));
  if (place < 0) return;
  Globals::gButtoConfigSelected = static_cast<eButtonConfig>(place);
  HighlightSelectedButtonConfig(kScrollDelay);
}

void ButtonConfigList::HighlightSelectedButtonConfig(float seconds) {
  auto& list = object->Need<ScrollList>();
  const int chosen = static_cast<int>(eButtonConfig(Globals::gButtoConfigSelected));
  for (int i = 0; i < list.Count(); ++i) {
    if (auto* card = list.ItemAt(i)->GetBelow<RadioButton>(true)) card->SetOnSilently(i == chosen);
  }
  list.ScrollToItem(chosen, seconds);
}

// ---- The picture ----

void ButtonConfigPicture::Describe(Members& m) { m("layout", layout); }

void ButtonConfigPicture::Created() {
  const ControlConfigInfo::ControlConfigData& places = ControlConfigInfo::Instance().Get(layout);
  const float size = object->Need<Widget>().rules.width.value_or(kScreen.x) / kScreen.x;
  const glm::vec2 corner = kScreen / 2.0f / kPointsPerWorldUnit;
  const auto put = [&](const char* control, float side, glm::vec2 place) {
    glm::vec2 at = (glm::vec2(side, -1) * corner + place) * size;
    if (ControlConfigInfo::IsMirrored(layout)) at.x = -at.x;
    object->Need(control).SetLocalPosition({at, 0});
  };
  put("stick", -1, places.AnalogControlPos);
  put("light", 1, places.LPControlPos);
  put("heavy", 1, places.HPControlPos);
  put("block", 1, places.BlockControlPos);
  put("special", 1, places.SPControlPos);
}
