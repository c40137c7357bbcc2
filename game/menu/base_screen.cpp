#include "game/menu/base_screen.h"

#include "engine/scene/scenes.h"
#include "engine/ui/widget.h"
#include "game/sound/music_controller.h"
#include "game/sound/sound_manager.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"

// Layouts that only need their texts take it as it is.
static const RegisterComponent<BaseScreen> s_class;

namespace {

bool IsOneOf(std::string_view screen, std::initializer_list<std::string_view> names) {
  return std::ranges::any_of(names, [&](std::string_view name) { return Globals::Equals(screen, name); });
}

void MoveBy(Object* place, float x, float y) {
  if (place) place->SetPosition(place->Position() + glm::vec3(x, y, 0));
}

}  // namespace

void BaseScreen::Start() {
  if (auto* widget = object->Get<Widget>()) widget->LayoutNow();
  FindPlaces();
  if (Globals::IsIPhoneX) FitTallScreen();
  if (!SoundMangerHandle) SoundMangerHandle = SoundManager::Find();
  if (!MusicControllerHandle) {
    const Object* music = FindObject("MusicController");
    MusicControllerHandle = music ? music->Get<MusicController>() : nullptr;
  }
  if (!AreTextsLoaded()) SelectDefaultLangauge();
  ChangSpriteTextObject();
}

void BaseScreen::FindPlaces() {
  const std::pair<Ref<Object>*, const char*> places[] = {
      {&m_LT, "LT"}, {&m_CT, "CT"}, {&m_RT, "RT"}, {&m_LM, "LM"}, {&m_CM, "CM"},
      {&m_RM, "RM"}, {&m_LB, "LB"}, {&m_CB, "CB"}, {&m_RB, "RB"},
  };
  for (const auto& [place, name] : places) *place = object->FindChild(name);
  if (m_LM && m_RM) relativeWidth = m_RM->Position().x - m_LM->Position().x;
}

void BaseScreen::FitTallScreen() {
  const std::string& name = object->Name();
  if (IsOneOf(name,
              {"userdata", "popup_message_screen", "pvp_pleasewait_screen", "HUD", "pvp_returning_user_popup",
               "pvp_welcomeback_screen", "pvp_login_screen", "ByorstarterPackPopUp", "AssetDownload_Downloading"})) {
    const float inward = Globals::fIPhoneXOffsetX;
    for (Object* left : {m_LT.Get(), m_LB.Get()}) MoveBy(left, inward, 0);
    for (Object* right : {m_RT.Get(), m_RB.Get()}) MoveBy(right, -inward, 0);
    if (!Globals::Equals(name, "HUD")) {
      MoveBy(m_LM, inward, 0);
      MoveBy(m_RM, -inward, 0);
    }
    MoveBy(m_CB, 0, Globals::fIPhoneXOffsetY);
  } else if (Scenes::CurrentName() != "TagTeamScene" && !Globals::Equals(name, "game_events_screen")) {
    object->SetLocalScale({Globals::fIPhoneXScaleFactor, Globals::fIPhoneXScaleFactor, 1});
  }
}
