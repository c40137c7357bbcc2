#pragma once

/// The download of the game's expansion file, which stores used to deliver apart from the app. This game comes whole,
/// so nothing is ever missing and no download starts.
namespace OBBDownloader {

inline bool IsOBBFileNotExist() { return false; }
inline bool StartOBBDownload() { return IsOBBFileNotExist(); }

}  // namespace OBBDownloader
