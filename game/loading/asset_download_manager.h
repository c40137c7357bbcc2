#pragma once
#include "engine/core/event.h"
#include "engine/core/routine.h"

class AssetDownload_Downloading;

/// Sees to it that the asset packs are there before the player needs them. When the menu opens for the first time it
/// looks which are missing and shows the popup of the download; the menu opens after it, or when a new player goes on
/// without waiting. Screens whose content lies in packs ask `IsDownloadComplete`, and show the popup again if they
/// must.
class AssetDownload_Manager {
 public:
  static AssetDownload_Manager& Instance();

  /// All packs are here and open. Not kept: each start of the game looks again.
  bool IsDownloadComplete() const;
  /// The first call begins the download. Later ones open the menu's first screen, or show the popup of the download.
  void CheckForAssetOnDemand(bool showDownloadingUI);
  bool IsDownloadPopUpActive() const;

  /// Someone who waits for the end of the download in place of the menu's first screen.
  static inline Event<> DownloadCompleteCallbackForOldUser;

  // ---- For the downloader ----
  /// Once. With a retry button it can come back after that was pressed.
  void ShowNoInternetConnectionPopUp();
  void HideNoInternetConnectionPopUp();

 private:
  AssetDownload_Manager();
  static Task StartDownload();
  static Task AllowNoInternetPopup();  // after a while
  void OnDownloadCompleteCalback();
  void OnFirstFTUECompleteCallback();

  bool m_isDownloadComplete = false;
  bool m_isDownloadStarted = false;
  bool m_isNoInternetPopupShowed = false;  // or must not come again yet
  bool m_isNoInternetPopupUp = false;
};
