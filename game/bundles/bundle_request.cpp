/*
 * Opens an asset bundle from the cache, or fetches it into a temporary file and opens that. The
 * constructor picks the way; both lead to State::Open or State::Fail, which set the isDone that
 * the accessors read. The callback of the fetch holds the state only weakly, so an answer that
 * comes after the request has gone finds nothing to open.
 */
#include "game/bundles/bundle_request.h"

#include "game/assets/asset_bundle.h"
#include "game/bundles/ab_utility.h"

namespace fs = std::filesystem;

struct BundleRequest::State {
  BundleSource source;
  bool usesCache;
  fs::path arriving;  // what is fetched; gone with this when the cache doesn't take it
  std::optional<HttpCall> call;
  std::unique_ptr<AssetBundle> bundle;
  std::string error;
  bool isDone = false;

  ~State() {
    // After Kept has moved the file into the cache nothing is left under this path, and the error
    // code swallows that.
    std::error_code none;
    if (!arriving.empty()) fs::remove(arriving, none);
  }

  void Fetch(const std::shared_ptr<State>& self) {
    static int s_last = 0;
    arriving = BundleCache::TemporaryFolder() / fmt::format("{}.ab3d", ++s_last);
    HttpRequest request = RequestFor(source.address);
    request.saveTo = arriving;
    request.sizeLimit = std::numeric_limits<int32_t>::max();
    call = Send(std::move(request), [wanted = std::weak_ptr(self)](const HttpResponse& response) {
      const auto state = wanted.lock();
      if (state) response.IsSuccess() ? state->Open(state->arriving) : state->Fail(response.error);
    });
  }

  // A file that fails to open is removed, also when it is the cache's own, so the next request
  // fetches it afresh instead of failing on it again.
  void Open(const fs::path& file) {
    try {
      bundle = std::make_unique<AssetBundle>(usesCache ? Kept(file) : file);
      isDone = true;
    } catch (const std::exception& failure) {
      std::error_code none;
      fs::remove(file, none);
      Fail(failure.what());
    }
  }

  /// Its place in the cache, where only what can be opened gets in.
  fs::path Kept(const fs::path& file) const {
    const fs::path place = BundleCache::FileOf(source);
    if (file != place) {
      // Opened and closed again just as a trial: when it throws, the rename is not reached and the
      // cache stays as it was.
      AssetBundle{file};
      fs::create_directories(place.parent_path());
      fs::rename(file, place);
    }
    return place;
  }

  void Fail(std::string reason) {
    error = std::move(reason);
    isDone = true;
  }
};

HttpRequest RequestFor(const std::string& address) {
  if (!address.starts_with("file://")) return {.url = address};
  return {.url = FileAddress(ABUtility::GetFilepathWithoutProtocol(address)), .mayReadFiles = true};
}

BundleRequest::BundleRequest(const BundleSource& source, Cache cache) : m_state(std::make_shared<State>()) {
  m_state->source = source;
  m_state->usesCache = cache == Cache::Use;
  if (m_state->usesCache && BundleCache::Holds(source)) {
    m_state->Open(BundleCache::FileOf(source));
  } else {
    m_state->Fetch(m_state);
  }
}

BundleRequest::~BundleRequest() {
  // A bundle that came from the cache has no call to abort.
  if (m_state->call && !m_state->isDone) m_state->call->Abort();
}

bool BundleRequest::IsDone() const { return m_state->isDone; }
float BundleRequest::Progress() const {
  if (m_state->isDone) return 1;
  return m_state->call ? m_state->call->Progress() : 0;
}
const std::string& BundleRequest::Error() const { return m_state->error; }
AssetBundle* BundleRequest::Bundle() const { return m_state->bundle.get(); }
