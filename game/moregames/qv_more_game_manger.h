#pragma once
#include <optional>
#include <vector>

#include "engine/core/enum_names.h"
#include "engine/core/object.h"
#include "game/home/upper_home.h"
#include "game/moregames/struct_game_info.h"

namespace QVMoreGames {

NAMED_ENUM(MOREGAMES_ORIENTATION, LANDSCAPE, POTRIATE)
/// Whose icon the buttons show that lead here: of any game, or of one after the other.
NAMED_ENUM(MOREGAMES_THUMBNAIL_LOGIC, RANDOM, STATIC)

/// "MoreGames/MoreGameConfig.txt".
struct QVMoreGameConfig {
  MOREGAMES_THUMBNAIL_LOGIC m_ThumbnailLogic = MOREGAMES_THUMBNAIL_LOGIC::RANDOM;
  int m_MoreGameOnLaunchSessionCnt = 0;  ///< the screen opens by itself each time after so many launches; 0: never
  void Describe(Members& m) {
    m("m_ThumbnailLogic", m_ThumbnailLogic)("m_MoreGameOnLaunchSessionCnt", m_MoreGameOnLaunchSessionCnt);
  }
};

/// Shows the maker's other games: those of the news whose names begin with "MR_". Screens with a button for it ask here
/// for its picture. It lives as long as the program.
class QVMoreGameManger final : public Component {
 public:
  /// The list of games is there.
  static inline Event<> OnInitilise;
  static constexpr Event<>& OnMoreGameClose = UpperHome::OnMoreGamesClosed;

  static void Initialize(MOREGAMES_ORIENTATION orientation);
  /// Made when it is first asked for.
  static QVMoreGameManger& Instance();

  /// There are games, and all their pictures. Each call looks again for those that were missing.
  bool bIsMoreGameInitilized();
  /// The icon of the game that `ShowMoreGames` will begin with. None without games.
  std::shared_ptr<Picture> GetMoreGamePreviewImage();
  void ShowMoreGames();
  /// For a host's start: opens the screen if this launch is one of those after which it opens by itself.
  void ShowMoreGamesOnLaunch();
  bool bIsMoreGamePopupOn() const { return m_ObjMoreGames; }
  /// Of the host; it is off while the screen is open.
  void SetGUICamera(Object* camera) { m_ObjUICamera = camera; }

  // ---- For the screen ----
  const std::vector<StructGameInfo>& GameInfoList() const { return m_MoreGameInfo; }
  /// Buttons that show one game after the other go on to the next one.
  void SetMoreGameShown(int index);
  void Close();

  void Describe(Members& m) override;
  void Created() override;
  void Start() override;
  void Destroyed() override;

 private:
  void OnConnectivityChange(bool isOnline);
  void AskForGames();
  void ReadConfig();
  void ReadNews(const std::vector<QVPlugins::NewsFeedPlugin::NewsFeed>& newsFeeds);
  int CurrentMoreGameIndex();

  Ref<Object> m_objMoreGamesVTemplate, m_objMoreGamesHTemplate;
  Ref<Object> m_ObjMoreGames;  // while it is open
  Ref<Object> m_ObjUICamera;
  std::vector<StructGameInfo> m_MoreGameInfo;  // in the order of the news
  QVMoreGameConfig m_MoreGameConfig;
  std::optional<int> m_CurMoreGameIndex;  // once it was read
  int CurrentSelMoreGameIndex = 0;
};

}  // namespace QVMoreGames
