// The arena's side of a fight: places, camera, menu, decorations.
#include "game/arena/init_game.h"

#include "engine/content/content_check.h"
#include "engine/render/cube_map.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "game/arena/in_game_controller.h"
#include "game/assets/asset_bundles.h"
#include "game/fight/animation_controller.h"
#include "game/fight/game_camera.h"
#include "game/fight/game_state_machine.h"
#include "game/menu/base_screen.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/game_debug.h"
#include "game/state/globals.h"

using enum ePlayerType;

namespace {

const RegisterComponent<InitGame> s_class;

/// On which flat shadows lie, for shaders that draw them.
constexpr const char* kFloorHeight = "fPlaneLocY";

/// Fights take place in these, some by chance, and one in a dream.
const ContentQuestions s_questions([](ContentCheck& check) {
  std::vector<std::string> arenas = Globals::arenaNames;
  arenas.emplace_back("panaromic_center_dream");
  for (const std::string& arena : arenas) {
    check.WantsAsset<SceneFile>("scenes/" + arena);
    check.WantsAsset<CubeMap>("arena_cubemaps/" + arena);
  }
  for (const char* made : {"controller_prefabs/ingame_menu", "prefabs3D/specialcamera", "countdown/countdown",
                           "arena_decoration/halloween", "arena_decoration/christmas"}) {
    check.WantsAsset<Template>(made);
  }
});

/// As the arena has it for itself, or as all have it.
void Decorate(const std::string& festival) {
  for (const std::string& name : {Scenes::CurrentName() + "_" + festival, festival}) {
    const auto decoration = AssetBundles::LoadResource<Template>("arena_decoration/" + name);
    if (!decoration) continue;
    Object::Copy(decoration->Root());
    return;
  }
}

}  // namespace

void InitGame::Created() {
  GameStateMachine::SetState(GameState::Init);
  // Whatever way the player has taken out of the teams' menus.
  Globals::isTagMode = FightAnalysisData::Instance().m_eFightModePlayed == eGameModes::TAG_MODE;
  if (!FindPlaces()) {
    LogError("{}: a fight needs the marks \"Player\" and \"Opponent\"", Scenes::CurrentName());
    return;
  }
  if (const Object* camera = FindObject("Game Camera")) m_objGameCamera = camera->Get<GameCamera>();
  // Its display must be there before the robots, whose health and gauges fill the bars.
  if (Object* menu = MakeFromTemplate("controller_prefabs/ingame_menu")) {
    menu->SetName("ingame_menu");
    m_objIGMenu = menu->Get<InGameController>();
  }
  InstantiateGame();
  if (Globals::bHalloweenFestivalFlag) Decorate("halloween");
  if (Globals::bIsChristmaxFestivalFlag) Decorate("christmas");
  BaseScreen::LoadResourcesforFont(true, false);
}

bool InitGame::FindPlaces() {
  // At the intros of a single fight the robots stand crossed: each has the light and the room of the other's place.
  At(USER_ROBOT).m_transIntroSpawnObject = FindObject(Globals::isTagMode ? "PlayerIntro" : "OpponentIntro");
  At(OPPONENT_ROBOT).m_transIntroSpawnObject = FindObject(Globals::isTagMode ? "OpponentIntro" : "PlayerIntro");
  At(USER_ROBOT).m_transSpawnObject = FindObject("Player");
  At(OPPONENT_ROBOT).m_transSpawnObject = FindObject("Opponent");
  m_transArenaShowCasePosition = FindObject("ArenaShowCasePosition");
  const Object* floor = At(USER_ROBOT).m_transSpawnObject;
  if (floor) ShaderValues::Global().SetFloat(kFloorHeight, floor->Position().y);
  return floor && At(OPPONENT_ROBOT).m_transSpawnObject;
}

AnimationEvents* InitGame::GetPlayerAnimEvent() const {
  return m_objIGMenu && m_objIGMenu->m_acPlayer ? m_objIGMenu->m_acPlayer->animevent.Get() : nullptr;
}
AnimationEvents* InitGame::GetOppAnimEvent() const {
  return m_objIGMenu && m_objIGMenu->m_acOpponent ? m_objIGMenu->m_acOpponent->animevent.Get() : nullptr;
}

void InitGame::InitPawnShadows(const Object& root, float floorHeight) {
  for (MeshRenderer* mesh : root.GetAllBelow<MeshRenderer>(true)) {
    for (const auto& material : mesh->Materials()) material->SetFloat(kFloorHeight, floorHeight);
  }
}
