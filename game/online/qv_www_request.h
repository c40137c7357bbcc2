#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "engine/core/component.h"

class Texture;

/// A download of a player's picture or another small file. Pictures are kept under the player's user name, so that all
/// records that show him share one, and whoever asks while it is on its way waits for the same download. Always held by
/// a shared pointer. Main thread only.
class QV_WWWRequest : public std::enable_shared_from_this<QV_WWWRequest> {
 public:
  using SharedTexture = std::shared_ptr<Texture>;
  /// A picture, or the text of any other file.
  using Loaded = std::variant<SharedTexture, std::string>;
  using OnSuccess = std::function<void(const Loaded&)>;
  using OnFailure = std::function<void(const std::string& error)>;

  /// Without a user name the answer isn't kept.
  QV_WWWRequest(std::string url, std::string userName, OnSuccess success, OnFailure failure);

  /// Answers at once from what is kept, waits for a download that runs, or starts one. A request that can't be sent
  /// fails.
  void Start();
  // The download tells how it ended.
  void Success(const Loaded& loaded);
  void Failure(const std::string& error);

  const std::string url;
  bool bIsCompleted = false;  ///< answered by a download
  bool bIsSuccess = false;

  /// The component on which downloads run: the facade.
  static inline Ref<Component> callingComponent;
  static SharedTexture GetTexture(const std::string& userName);
  /// Nothing changes without a key, or a picture that has a size.
  static void AddTexture(SharedTexture texture, const std::string& key);
  static void DeleteTexture(const std::string& key);
  /// The first waiting request for that player's picture.
  static std::shared_ptr<QV_WWWRequest> GetMatchingRequest(const std::string& userName);
  /// Forgets all pictures, and the requests that wait, without an answer.
  static void Clear();

 private:
  void Answer(const Loaded* loaded, const std::string& error);
  void AnswerAll(const Loaded* loaded, const std::string& error);

  std::string m_textureKey;  // empty once it is answered
  OnSuccess m_success;
  OnFailure m_failure;

  static inline std::map<std::string, SharedTexture> s_textures;
  static inline std::vector<std::shared_ptr<QV_WWWRequest>> s_waiting;  // in the order of asking
};
