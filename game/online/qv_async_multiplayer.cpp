/*
 * Starts the online facade and keeps its one instance, the current player and the stored login.
 * Init makes the object, Start claims s_instance and asks for the server's time, and later calls
 * of Init report the state or ask for the time again. WWWLoadData fetches files for QV_WWWRequest.
 */
#include "game/online/qv_async_multiplayer.h"

#include "engine/core/object.h"
#include "engine/net/http.h"
#include "engine/render/picture.h"
#include "game/online/qv_player.h"
#include "game/online/qv_www_request.h"

static const RegisterComponent<QV_AsyncMultiplayer> s_class;

void QV_AsyncMultiplayer::Init() {
  if (!s_instance) {
    Object::Make("QV_AsyncMultiplayer")->Add<QV_AsyncMultiplayer>();
  } else if (!QV_ServerLayer::Instance().IsEnabled) {
    OnAsyncFailedEvent(-1, "ASYNC_DISABLED", "");
  } else if (!IsTimerInitialized()) {
    s_instance->GetCurrentTime("");
  } else {
    OnAsyncSuccessEvent(currentTimeInSeconds, "");
  }
}

void QV_AsyncMultiplayer::Created() { object->MakePersistent(); }

void QV_AsyncMultiplayer::Start() {
  // A second object removes itself before it touches anything shared.
  if (s_instance) return object->Destroy();
  s_instance = this;
  QV_ServerLayer::Init();
  if (!QV_ServerLayer::Instance().IsEnabled) return OnAsyncFailedEvent(-1, "ASYNC_DISABLED", "");
  QV_WWWRequest::callingComponent = this;
  Stored().Load();
  GetCurrentTime("");
}

void QV_AsyncMultiplayer::Destroyed() {
  // A surplus object is destroyed as well, and must not log out the player of the real one.
  if (s_instance == this) CurrentPlayer.reset();
}

StoredLogin& QV_AsyncMultiplayer::Stored() {
  static StoredLogin login;
  return login;
}

bool QV_AsyncMultiplayer::isPlayerValid() { return CurrentPlayer && !CurrentPlayer->userName.empty(); }

void QV_AsyncMultiplayer::Log(std::string_view text, QV_ExternDeclarations::LogType type) {
  QV_ExternDeclarations::NativeLog(log_prefix + std::string(text), type);
}

Routine QV_AsyncMultiplayer::WWWLoadData(std::shared_ptr<QV_WWWRequest> request) {
  // 4 << 20 is 4194304, or 4 MiB.
  constexpr size_t kLargestFile = 4 << 20;  // bytes: other players write these addresses
  const HttpResponse reply = co_await Send({.url = request->url, .sizeLimit = kLargestFile});
  Log("WWWLoadData " + UrlForLog(request->url));
  if (!reply.IsSuccess()) {
    request->Failure(reply.error);
  } else if (std::shared_ptr<Picture> picture = Picture::Decode(reply.body)) {
    request->Success(std::move(picture));
  } else {
    // What can't be decoded as a picture still counts as success and is passed on as raw bytes, so
    // the receiver has to check which kind it got.
    request->Success(reply.body);
  }
}
