#include "game/online/my_face_book.h"

#include "device/social_network.h"
#include "engine/content/content_check.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/net/http.h"
#include "engine/net/network.h"
#include "engine/render/material.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/picture.h"
#include "engine/storage/preferences.h"
#include "engine/ui/utf8.h"
#include "game/state/save/save_keys.h"
#include "game/state/upper_game.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/project_manager.h"
#include "game/utils/text_format.h"

namespace {

/// "True": the player lets the game post for him. Beside the save, since it belongs to this device.
constexpr const char* kMayPost = "IsAutherizeForPublish";

FriendInfo InfoOf(const SocialNetwork::Profile& person) {
  return {.id = std::string(Trimmed(person.id)),
          .first_name = person.firstName,
          .last_name = person.lastName,
          .picURL = person.pictureUrl,
          .email = person.email};
}

void LogPost(const char* what, const std::string& error) {
  if (!error.empty()) LogWarning("{} was not posted: {}", what, error);
}

// ---- What friends read ----

std::string Text(const char* key) { return UpperGame::GetValueText(key); }

/// For a ticket that opens the tier behind this one.
std::string FightPassText(int tier) {
  const auto name = [](int number) { return UpperGame::GetValueText(fmt::format("{}_shortname_text", number)); };
  return FormatText(Text("fight_pass_request_text"), {name(tier), name(tier + 1)});
}

std::string QuestionFor(eTicketType type) {
  switch (type) {
    case eTicketType::battery:
      return Text("battery_request_text");
    case eTicketType::uw2ticket:
      return FightPassText(0);
    case eTicketType::hlx1ticket:
      return FightPassText(1);
    case eTicketType::hlx2ticket:
      return FightPassText(2);
    case eTicketType::freerobot:
      return Text("invite_freerobot_request_text");
    default:
      return {};
  }
}

std::string AnswerFor(eTicketType type) {
  if (type == eTicketType::undefined) return {};
  if (type == eTicketType::battery) return Text("battery_response_text");
  return Text(type == eTicketType::freerobot ? "freerobot_response_text" : "fight_pass_response_text");
}

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"battery_request_text", "battery_response_text", "fight_pass_request_text",
                           "fight_pass_response_text", "invite_freerobot_request_text", "freerobot_response_text",
                           "0_shortname_text", "1_shortname_text", "2_shortname_text", "3_shortname_text"}) {
    check.Wants("text", text);
  }
});

}  // namespace

MyFaceBook& MyFaceBook::Instance() {
  static MyFaceBook instance;
  return instance;
}

// ---- Login ----

MyFaceBook::MyFaceBook() {
  mySelf.id = SocialNetwork::UserId();
  if (NetworkReachability() == Reachability::None) return;
  SocialNetwork::Starts().Ask({}, [this](bool) {
    if (IsSessionValid()) FetchProfile(false, {});
    LogAppLaunched();
    if (!DeviceInfoManager::GetAdvertiserId().empty()) LogIDFAEvent();
    LogDeviceIDEvent();
  });
}

bool MyFaceBook::IsInitialized() { return SocialNetwork::IsStarted(); }
bool MyFaceBook::IsSessionValid() { return SocialNetwork::IsLoggedIn(); }
std::string MyFaceBook::accessToken() { return SocialNetwork::AccessToken(); }

void MyFaceBook::Login(LoginCallback callback) {
  const bool isNearlyOver = IsProfileAwaited();
  loginSucceededCallback = std::move(callback);
  if (isNearlyOver) return;
  m_bIsSessionReady = false;  // also where the last session has ended by itself
  const auto logIn = [this] {
    SocialNetwork::Logins().Ask({{"public_profile", "email"}}, [this](SocialNetwork::LoginResult result) {
      if (result == SocialNetwork::LoginResult::SUCCESS) return LoginSuccess();
      const LoginCallback failed = loginSucceededCallback;  // it may log in again
      if (failed && !m_bIsSessionReady) failed(false);
    });
  };
  if (IsInitialized()) return logIn();
  SocialNetwork::Starts().Ask({}, [logIn](bool) { logIn(); });
}

void MyFaceBook::LoginSuccess() {
  const bool mayPost = Preferences::Shared().GetString(kMayPost) == "True";
  if (std::exchange(m_bIsSessionReady, true) && mayPost) return;  // the answer to another login at the same time
  Preferences::Shared().SetString(kMayPost, "True");
  mySelf.id = SocialNetwork::UserId();
  FetchProfile(false, [this] {
    if (const LoginCallback succeeded = std::exchange(loginSucceededCallback, {})) succeeded(IsSessionValid());
  });
}

void MyFaceBook::FetchProfile(bool withFriends, std::function<void()> onEnd) {
  SocialNetwork::Profiles().Ask({withFriends}, [this, withFriends, onEnd](const auto& profile) {
    if (profile && IsSessionValid()) {
      mySelf = InfoOf(*profile);
      m_circle.lstFacebookFriend.Clear();
      m_circle.lstFacebookFriend[mySelf.id] = mySelf;
      for (const auto& person : profile->friends) m_circle.lstFacebookFriend[Trimmed(person.id)] = InfoOf(person);
      if (!mySelf.id.empty()) IntroducePlayer(withFriends);
    }
    if (onEnd) onEnd();
  });
}

void MyFaceBook::IntroducePlayer(bool withFriends) {
  SubmitProfile(!withFriends);
  if (Preferences::Shared().GetString(PlayerPrefData::Key_FACEBOOK_ID).empty()) OnScoresWanted();
  if (withFriends) return GetFBPlayingFrined();
  const std::string person = fmt::format("{};{};{};{}", mySelf.id, mySelf.first_name, mySelf.last_name, mySelf.email);
  UpperGame::SendEvent("FB_Id", person, "", "", "");
}

void MyFaceBook::Logout() {
  SocialNetwork::LogOut();
  Preferences::Shared().SetString(kMayPost, "False");
  m_bIsSessionReady = false;
  mySelf = {};
}

// ---- What he shows others ----

void MyFaceBook::FacebookImagePosting(std::string png, std::function<void(const std::string& error)> callback) {
  SocialNetwork::PicturePosts().Ask({std::move(png)}, [callback = std::move(callback)](const std::string& error) {
    LogPost("The picture", error);
    if (callback) callback(error);
  });
}

void MyFaceBook::FacebookAchievementSharing(const std::string& achUrl) {
  const ProjectManager* project = ProjectManager::GetInstance();
  SocialNetwork::AchievementPosts().Ask({project ? project->facebookAppId : "", achUrl},
                                        [](const std::string& error) { LogPost("The achievement", error); });
}

void MyFaceBook::FacebookWallPostingPopup(const std::string& wUrl, const std::string& title, const std::string& msg,
                                          const std::string& url) {
  SocialNetwork::LinkPosts().Ask({.url = wUrl, .title = title, .description = msg, .pictureUrl = url}, {});
}

void MyFaceBook::LoadPicture(const std::string& id, Object* target) const {
  if (const FriendInfo* person = m_circle.lstFacebookFriend.Find(id)) LoadFBPictureWithURL(person->picURL, target);
}

void MyFaceBook::LoadFBPictureWithURL(const std::string& url, Object* target) {
  constexpr size_t kLargestFile = 4 << 20;  // bytes
  Send({.url = url, .sizeLimit = kLargestFile}, [target = Ref(target)](const HttpResponse& answer) {
    const std::shared_ptr<Picture> picture = answer.IsSuccess() ? Picture::Decode(answer.body) : nullptr;
    auto* renderer = picture && target ? target->Get<MeshRenderer>() : nullptr;
    if (Material* material = renderer ? renderer->OwnMaterial() : nullptr) material->SetTexture("_MainTex", picture);
  });
}

// ---- Help among friends ----

void MyFaceBook::SendRequestToFriends(eTicketType requestType, std::optional<Requests> friends,
                                      std::function<void(int count)> callback) {
  constexpr size_t kLongestTitle = 45;  // letters
  friendRequestSucceededCallback = std::move(callback);
  m_eRequestType = requestType;
  lstResponses = std::move(friends);
  const std::string message = lstResponses ? AnswerFor(requestType) : QuestionFor(requestType);
  const std::string title = ToUtf8(FromUtf8(message).substr(0, kLongestTitle));
  SocialNetwork::FriendRequests().Ask({.title = title, .message = message},
                                      [this](const std::vector<std::string>& ids) { RequestToFriendsSuccess(ids); });
}

void MyFaceBook::RequestToFriendsSuccess(const std::vector<std::string>& ids) const {
  if (ids.empty()) return;
  if (friendRequestSucceededCallback) friendRequestSucceededCallback(static_cast<int>(ids.size()));
  lstResponses ? SendTicketResponse(ids) : SendTicketRequest(ids);
}
