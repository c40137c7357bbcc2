#include "game/moregames/qv_more_game_manger.h"

#include "engine/core/random.h"
#include "engine/render/picture.h"
#include "engine/scene/template.h"
#include "engine/storage/preferences.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/upper_menu.h"
#include "game/moregames/more_game_screen.h"
#include "game/plugins/news/news_feed_manager.h"
#include "game/plugins/plugins_manager.h"
#include "game/state/internet_cheker.h"
#include "game/utils/debug.h"
#include "game/utils/qv_json_helper.h"

namespace QVMoreGames {

namespace {

using QVPlugins::NewsFeedPlugin::NewsFeed;
namespace NewsFeedManager = QVPlugins::NewsFeedPlugin::NewsFeedManager;
using QVUtils::Diagnostics::Debug::LogFormat;

const RegisterComponent<QVMoreGameManger> s_class;

constexpr const char* kName = "QVMoreGamesManger";
constexpr const char* CURRENT_MOREGAME_INDEX = "QV_MG_INDEX";
constexpr const char* MOREGAME_LAUNCH_COUNT = "QV_MG_LAUCH_CNT";

MOREGAMES_ORIENTATION m_MoreGamesOrientation = MOREGAMES_ORIENTATION::POTRIATE;
Ref<QVMoreGameManger> s_instance;

/// Questions don't start it: only `Initialize` does.
const bool s_answers = [] {
  UpperMenu::IsMoreGamesPopupOn = [] { return s_instance && s_instance->bIsMoreGamePopupOn(); };
  UpperHome::IsMoreGamesReady = [] { return s_instance && s_instance->bIsMoreGameInitilized(); };
  UpperHome::ShowMoreGames = [] { QVMoreGameManger::Instance().ShowMoreGames(); };
  UpperHome::GetMoreGamesPicture = []() -> std::shared_ptr<Texture> {
    return QVMoreGameManger::Instance().GetMoreGamePreviewImage();
  };
  return true;
}();

}  // namespace

void QVMoreGameManger::Initialize(MOREGAMES_ORIENTATION orientation) {
  m_MoreGamesOrientation = orientation;
  Instance();
}

QVMoreGameManger& QVMoreGameManger::Instance() {
  if (s_instance) return *s_instance;
  const auto found = AssetBundles::LoadResource<Template>(kName);
  Object* made = found ? Object::Copy(found->Root()) : Object::Make(kName);
  made->SetName(kName);
  return *made->GetOrAdd<QVMoreGameManger>();
}

void QVMoreGameManger::Describe(Members& m) {
  m("m_objMoreGamesVTemplate", m_objMoreGamesVTemplate)("m_objMoreGamesHTemplate", m_objMoreGamesHTemplate);
}

void QVMoreGameManger::Created() {
  object->MakePersistent();
  s_instance = this;
}

void QVMoreGameManger::Start() {
  ReadConfig();
  AskForGames();
  InternetCheker::OnInternetConnectivityStatusChange.Add(this, &QVMoreGameManger::OnConnectivityChange);
}

void QVMoreGameManger::Destroyed() {
  InternetCheker::OnInternetConnectivityStatusChange.Remove(this, &QVMoreGameManger::OnConnectivityChange);
}

/// The game may have started without a network.
void QVMoreGameManger::OnConnectivityChange(bool isOnline) {
  if (isOnline && m_MoreGameInfo.empty()) AskForGames();
}

void QVMoreGameManger::AskForGames() {
  NewsFeedManager::GetUpdatedNewsFeedList([self = Ref(this)](const NewsFeedManager::NewsFeeds& newsFeeds) {
    if (self && newsFeeds && !newsFeeds->empty()) self->ReadNews(*newsFeeds);
  });
}

void QVMoreGameManger::ReadConfig() {
  const std::string text = PluginsManager::GetFileData("MoreGames/MoreGameConfig.txt").value_or("");
  if (const auto config = QVJsonHelper::Deserialize<QVMoreGameConfig>(text)) m_MoreGameConfig = *config;
}

void QVMoreGameManger::ReadNews(const std::vector<NewsFeed>& newsFeeds) {
  m_MoreGameInfo.clear();
  for (const NewsFeed& feed : newsFeeds) {
    if (!feed.feedName.starts_with("MR_")) continue;
    auto game = QVJsonHelper::Deserialize<StructGameInfo>(feed.callOfAction);
    if (!game) continue;  // the helper has logged it
    LogFormat("MoreGame Name : {0} Index : {1} StoerURL : {2}", feed.feedName, feed.position,
              game->m_GooglePlayStoreLink);
    game->feed = feed;
    game->LoadPictures();
    m_MoreGameInfo.push_back(std::move(*game));
  }
  In<&QVMoreGameManger::ReadConfig>(1);  // a newer one may have been downloaded meanwhile
  OnInitilise();
}

bool QVMoreGameManger::bIsMoreGameInitilized() {
  for (StructGameInfo& game : m_MoreGameInfo) {
    game.LoadPictures();
    if (!game.m_Image || !game.m_Icon) return false;
  }
  return !m_MoreGameInfo.empty();
}

// ---- Which game comes first ----

int QVMoreGameManger::CurrentMoreGameIndex() {
  if (!m_CurMoreGameIndex) m_CurMoreGameIndex = Preferences::Shared().GetInt(CURRENT_MOREGAME_INDEX, 0);
  const bool isThere = *m_CurMoreGameIndex >= 0 && *m_CurMoreGameIndex < static_cast<int>(m_MoreGameInfo.size());
  return isThere ? *m_CurMoreGameIndex : 0;
}

std::shared_ptr<Picture> QVMoreGameManger::GetMoreGamePreviewImage() {
  if (m_MoreGameInfo.empty()) return nullptr;
  const bool isAnyGame = m_MoreGameConfig.m_ThumbnailLogic != MOREGAMES_THUMBNAIL_LOGIC::STATIC;
  CurrentSelMoreGameIndex =
      isAnyGame ? Random::Range(0, static_cast<int>(m_MoreGameInfo.size())) : CurrentMoreGameIndex();
  return m_MoreGameInfo[static_cast<size_t>(CurrentSelMoreGameIndex)].m_Icon;
}

void QVMoreGameManger::SetMoreGameShown(int index) {
  if (m_MoreGameConfig.m_ThumbnailLogic != MOREGAMES_THUMBNAIL_LOGIC::STATIC || m_MoreGameInfo.empty()) return;
  // The number of games stands for the first one from now on.
  m_CurMoreGameIndex =
      std::min(std::max(m_CurMoreGameIndex.value_or(0), index) + 1, static_cast<int>(m_MoreGameInfo.size()));
  Preferences::Shared().SetInt(CURRENT_MOREGAME_INDEX, *m_CurMoreGameIndex);
}

// ---- The screen ----

void QVMoreGameManger::ShowMoreGames() {
  const bool isTall = m_MoreGamesOrientation == MOREGAMES_ORIENTATION::POTRIATE;
  const Ref<Object>& form = isTall ? m_objMoreGamesVTemplate : m_objMoreGamesHTemplate;
  if (m_ObjMoreGames || !form) return;
  for (StructGameInfo& game : m_MoreGameInfo) game.LoadPictures();
  if (m_ObjUICamera) m_ObjUICamera->SetActive(false);
  m_ObjMoreGames = Object::Copy(*form);
  m_ObjMoreGames->SetName(form->Name());
  m_ObjMoreGames->SetActive(true);
  m_ObjMoreGames->Need<MoreGameScreen>().ShowMoreGames(CurrentSelMoreGameIndex);
  SetMoreGameShown(CurrentSelMoreGameIndex);
}

void QVMoreGameManger::ShowMoreGamesOnLaunch() {
  static bool bOnceOnLaunch = false;
  if (std::exchange(bOnceOnLaunch, true)) return;
  const int wanted = m_MoreGameConfig.m_MoreGameOnLaunchSessionCnt;
  const int launches = Preferences::Shared().GetInt(MOREGAME_LAUNCH_COUNT, 0) + 1;
  const bool isDue = wanted > 0 && launches >= wanted;
  Preferences::Shared().SetInt(MOREGAME_LAUNCH_COUNT, isDue ? 0 : launches);
  if (isDue) ShowMoreGames();
}

void QVMoreGameManger::Close() {
  if (!m_ObjMoreGames) return;
  if (m_ObjUICamera) m_ObjUICamera->SetActive(true);
  m_ObjMoreGames->Destroy();
  m_ObjMoreGames = nullptr;
  OnMoreGameClose();
  // The banners are large; they are loaded again when somebody asks for them.
  for (StructGameInfo& game : m_MoreGameInfo) game.m_Image = nullptr;
}

}  // namespace QVMoreGames
