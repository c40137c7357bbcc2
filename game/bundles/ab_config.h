#pragma once
#include <string>

enum class PLATFORM { PLATFORM_NONE, PLATFORM_EDITOR, PLATFORM_ANDROID, PLATFORM_IOS, PLATFORM_AMAZON };

/// Whether the app loads its content from asset bundles that it downloads itself.
enum class BUILDTYPE { BUILDTYPE_WITHAB, BUILDTYPE_WITHOUTAB };

/// How this build downloads asset bundles. The values stay as they are while the game runs; only tests change them.
namespace ABConfig {

inline BUILDTYPE buildFor = BUILDTYPE::BUILDTYPE_WITHOUTAB;
/// Chooses the server among those that `LoadAssetBundles` knows.
inline PLATFORM platform = PLATFORM::PLATFORM_EDITOR;
/// The server has a folder for each maker of graphics chips.
inline bool bUseGPUSpecificAB = false;
/// Bundles end in `BundleCache`, and not as plain files.
inline bool bUseCachedAB = true;
/// Bundles come as files, which go on after an interruption, and the server is asked for their sizes.
inline bool bEnableResumeFunctionality = false;

/// Seconds from an error to the next attempt.
inline float fAutoRetryTime = 1.5f;
/// Whoever answers there proves that the internet is back. Without an address the phone's own word counts.
inline std::string NetCheckWebAddress;
/// Of the bundle of data that "AssetDataScene" fetches; without a "/" at its end.
inline std::string DataServerAddress;
/// Milliseconds without progress that end the request for a bundle.
inline int NetworkTimeout = 20000;
/// Bytes that a download keeps in memory before it writes them.
inline int DownloadBufferSize = 1 << 20;

/// The phone's own player shows it while bundles are downloaded, the other one when none is missing.
inline std::string NativeVideoName = "qvvideo";
inline std::string NonNativeVideoName = "game_video.mp4";
// What the downloader advises its screens to show. The present ones decide by themselves.
inline bool ShowRealProgress = false;
inline bool ShowProgressBar = false;

}  // namespace ABConfig
