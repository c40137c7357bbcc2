/*
 * Fetches a text over HTTP and turns the answer into a stored file. The owner starts the request
 * with InitilizeDownload, polls IsDoneStatus and then calls one of the two saving methods, which
 * both take the body from Text and write it through Store. Before the answer is in, or after a
 * failed request, saving returns false and writes nothing.
 */
#include "game/bundles/ab_text_file_creator.h"

#include <pugixml.hpp>

#include "engine/core/log.h"
#include "engine/storage/files.h"
#include "game/bundles/ab_utility.h"
#include "game/bundles/bundle_request.h"

ABTextFileCreator::~ABTextFileCreator() {
  if (m_www && !m_www->IsOver()) m_www->Abort();
}

void ABTextFileCreator::InitilizeDownload(const std::string& a_directory, const std::string& a_fileName,
                                          const std::string& a_url, const std::string& a_version) {
  m_directory = a_directory;
  m_fileName = a_fileName;
  m_url = a_url;
  m_version = a_version;
  m_www = Send(RequestFor(m_url));
}

bool ABTextFileCreator::IsDoneStatus() const { return m_www && m_www->IsOver(); }
std::string ABTextFileCreator::ErrorStatus() const { return IsDoneStatus() ? m_www->await_resume().error : ""; }

std::optional<std::string> ABTextFileCreator::Text() const {
  if (!IsDoneStatus()) return std::nullopt;
  // The check above has made sure that the call is over, so its answer is there to be taken.
  HttpResponse answer = m_www->await_resume();
  return answer.IsSuccess() ? std::optional(std::move(answer.body)) : std::nullopt;
}

bool ABTextFileCreator::CreateAndSaveXMLResource() {
  const auto text = Text();
  if (!text) return false;
  pugi::xml_document document;
  // pugixml parses a copy of the buffer, so the text stays as it was received and can be stored
  // unchanged below.
  const bool isWhole = document.load_buffer(text->data(), text->size());
  // A Wi-Fi that wants a login first answers with a page of its own.
  if (!isWhole || !document.child("Root").child("Asset_Bundles")) {
    LogWarning("{} is no list of asset bundles", UrlForLog(m_url));
    return false;
  }
  return Store(*text);
}

bool ABTextFileCreator::CreateAndSaveTextResource() {
  const auto text = Text();
  return text && Store(*text);
}

bool ABTextFileCreator::Store(const std::string& text) const {
  if (!WriteFile(m_directory + m_fileName, text)) return false;
  // Last, so that a version never stands for a file that isn't there.
  if (!m_version.empty()) ABUtility::SetStringPlayerPrefs(m_fileName, m_version);
  return true;
}
