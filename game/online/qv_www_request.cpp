/*
 * Fetches pictures and small files, with one download for all who want the same player's picture.
 * `Start` answers from `s_textures`, or else puts a request that has a key into `s_waiting` and
 * starts a routine unless one for that key is waiting already. The result comes back through
 * `Success` or `Failure`, which answer the whole group for a key, or just this request when it has
 * none.
 */
#include "game/online/qv_www_request.h"

#include <algorithm>

#include "engine/render/texture.h"
#include "game/online/qv_async_multiplayer.h"
#include "game/online/qv_extern_declarations.h"

QV_WWWRequest::QV_WWWRequest(std::string url, std::string userName, OnSuccess success, OnFailure failure)
    : url(std::move(url)),
      m_textureKey(std::move(userName)),
      m_success(std::move(success)),
      m_failure(std::move(failure)) {}

void QV_WWWRequest::Start() {
  if (SharedTexture known = GetTexture(m_textureKey)) {
    m_textureKey.clear();
    if (m_success) m_success(known);
    return;
  }
  // Asked before this request joins the queue, where it would find itself.
  const bool isOnItsWay = GetMatchingRequest(m_textureKey) != nullptr;
  // Waiting in vain, it would hold up all later ones for this picture.
  if (!callingComponent) return Answer(nullptr, "Downloads can't run yet");
  // A request that waits for another's download needs no address of its own.
  if (!isOnItsWay && url.empty()) return Answer(nullptr, "There is no address to download from");
  if (!m_textureKey.empty()) s_waiting.push_back(shared_from_this());
  if (!isOnItsWay) callingComponent->StartRoutine(QV_AsyncMultiplayer::WWWLoadData(shared_from_this()));
}

void QV_WWWRequest::Success(const Loaded& loaded) {
  if (m_textureKey.empty()) {
    Answer(&loaded, "");
  } else if (const SharedTexture* texture = std::get_if<SharedTexture>(&loaded)) {
    // Stored before anyone is answered, so that a callback which asks again can find it.
    AddTexture(*texture, m_textureKey);
    AnswerAll(&loaded, "");
  } else {
    AnswerAll(nullptr, "The answer is no picture");
  }
}

void QV_WWWRequest::Failure(const std::string& error) {
  if (m_textureKey.empty()) {
    Answer(nullptr, error);
  } else {
    AnswerAll(nullptr, error);
  }
}

void QV_WWWRequest::Answer(const Loaded* loaded, const std::string& error) {
  // The outcome is settled before the callbacks run, so one that looks at this request sees it.
  bIsCompleted = true;
  bIsSuccess = loaded != nullptr;
  m_textureKey.clear();
  if (loaded && m_success) m_success(*loaded);
  if (!loaded && m_failure) m_failure(error);
}

void QV_WWWRequest::AnswerAll(const Loaded* loaded, const std::string& error) {
  // Not after `Clear`: who waits now has a download of his own.
  if (std::ranges::find(s_waiting, this, [](const auto& other) { return other.get(); }) == s_waiting.end()) return;
  // They leave the queue first: whoever is answered may ask again.
  const auto first = std::stable_partition(s_waiting.begin(), s_waiting.end(),
                                           [&](const auto& other) { return other->m_textureKey != m_textureKey; });
  // The copies keep the requests alive once the queue lets go of them. With A1, B, A2 waiting and
  // picture A done, B stays and A2 is answered before A1.
  const std::vector<std::shared_ptr<QV_WWWRequest>> answered(first, s_waiting.end());
  s_waiting.erase(first, s_waiting.end());
  for (auto request = answered.rbegin(); request != answered.rend(); ++request) (*request)->Answer(loaded, error);
}

QV_WWWRequest::SharedTexture QV_WWWRequest::GetTexture(const std::string& userName) {
  const auto known = s_textures.find(userName);
  return known == s_textures.end() ? nullptr : known->second;
}

void QV_WWWRequest::AddTexture(SharedTexture texture, const std::string& key) {
  if (key.empty() || !texture || texture->Width() <= 0 || texture->Height() <= 0) return;
  QV_ExternDeclarations::NativeLog(QV_AsyncMultiplayer::log_prefix + ("AddTexture " + key));
  s_textures[key] = std::move(texture);
}

void QV_WWWRequest::DeleteTexture(const std::string& key) { s_textures.erase(key); }

std::shared_ptr<QV_WWWRequest> QV_WWWRequest::GetMatchingRequest(const std::string& userName) {
  // Requests without a key never queue, and so never share a download.
  if (userName.empty()) return nullptr;
  const auto found = std::ranges::find(s_waiting, userName, [](const auto& request) { return request->m_textureKey; });
  return found == s_waiting.end() ? nullptr : *found;
}

void QV_WWWRequest::Clear() {
  s_textures.clear();
  s_waiting.clear();
}
