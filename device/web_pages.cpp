/*
 * Completes an address, checks it and hands it to the system's browser. Accepted addresses enter a
 * bounded list before that, so the list also holds pages that no browser showed. An offscreen or
 * missing window counts as success without a browser.
 */
#include "device/web_pages.h"

#include <SDL_error.h>
#include <SDL_misc.h>
#include <strings.h>

#include "engine/app/window.h"
#include "engine/core/log.h"
#include "engine/net/http.h"
#include "engine/net/network.h"

namespace {

constexpr size_t kRemembered = 100;

std::deque<std::string>& TheOpened() {
  static std::deque<std::string> opened;
  return opened;
}

bool IsWebAddress(const std::string& url) {
  const size_t scheme = url.find("://");
  if (scheme == url.npos || scheme + 3 == url.size()) return false;
  if (strcasecmp(url.substr(0, scheme).c_str(), "http") && strcasecmp(url.substr(0, scheme).c_str(), "https")) {
    return false;
  }
  // Read as unsigned, bytes above 127 pass; as signed ones they would count as below the space.
  return std::none_of(url.begin(), url.end(), [](unsigned char sign) { return sign <= ' ' || sign == 127; });
}

}  // namespace

bool OpenWebPage(const std::string& address) {
  const std::string url = WithServicesAddress(address);
  if (!IsWebAddress(url)) {
    LogWarning("{} is no address of a web page; it is not opened.", UrlForLog(url));
    return false;
  }
  TheOpened().push_back(url);
  if (TheOpened().size() > kRemembered) TheOpened().pop_front();
  LogInfo("Opens {}", UrlForLog(url));
  if (!Window::IsOpen() || Window::IsOffscreen()) return true;
  if (SDL_OpenURL(url.c_str()) == 0) return true;  // starts the browser without a shell
  LogWarning("There is no browser for {}: {}", UrlForLog(url), SDL_GetError());
  return false;
}

const std::deque<std::string>& OpenedWebPages() { return TheOpened(); }
