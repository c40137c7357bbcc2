#pragma once
#include <optional>
#include <string>

#include "engine/net/http.h"

/// Fetches a text and stores it as a file: the list of the asset bundles.
class ABTextFileCreator {
 public:
  ABTextFileCreator() = default;
  ~ABTextFileCreator();
  ABTextFileCreator(const ABTextFileCreator&) = delete;
  ABTextFileCreator& operator=(const ABTextFileCreator&) = delete;

  /// Starts the request. `a_fileName` is put behind the folder as it is, and begins with "/". Under that name the
  /// preferences keep the version of the file that is stored.
  void InitilizeDownload(const std::string& a_directory, const std::string& a_fileName, const std::string& a_url,
                         const std::string& a_version);
  bool IsDoneStatus() const;
  /// Empty while the request runs and when it succeeded.
  std::string ErrorStatus() const;
  const std::string& GetURL() const { return m_url; }

  /// Stores the text if it is a list of asset bundles. False: it isn't there, is none or can't be stored, and the
  /// earlier file stays with its version.
  bool CreateAndSaveXMLResource();
  /// The same for any text.
  bool CreateAndSaveTextResource();

 private:
  std::optional<std::string> Text() const;
  bool Store(const std::string& text) const;

  std::string m_directory;
  std::string m_fileName;
  std::string m_url;
  std::string m_version;
  mutable std::optional<HttpCall> m_www;
};
