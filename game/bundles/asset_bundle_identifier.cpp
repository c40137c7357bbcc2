/*
 * Holds one callback until the bundles are there. SetBundleIdentifier runs it at once or stores it
 * in place of an earlier one, and Complete calls it once.
 */
#include "game/bundles/asset_bundle_identifier.h"

#include "game/bundles/ab_config.h"

namespace {

eBundleIdentifier s_lastId = eBundleIdentifier::COUNT;
std::function<void()> s_waiting;

}  // namespace

void AssetBundleIdentifier::SetBundleIdentifier(eBundleIdentifier a_bundleIdentifier,
                                                std::function<void()> a_delegate) {
  if (ABConfig::buildFor == BUILDTYPE::BUILDTYPE_WITHOUTAB) {
    if (a_delegate) a_delegate();
  } else if (a_bundleIdentifier != s_lastId) {
    s_lastId = a_bundleIdentifier;
    s_waiting = std::move(a_delegate);
  }
}

void AssetBundleIdentifier::Complete() {
  // Emptied before the call, so that the callback can register a new one without losing it.
  if (s_waiting) std::exchange(s_waiting, {})();
}
