#pragma once
#include <glm/mat4x4.hpp>
#include <memory>

#include "engine/render/draw_list.h"

class Camera;
class RenderTexture;
struct ShaderPass;

/// One picture of one camera, from the lamps to the tone step.
class CameraPicture {
 public:
  CameraPicture(Camera& camera, const std::shared_ptr<RenderTexture>& target);
  ~CameraPicture();
  CameraPicture(const CameraPicture&) = delete;
  CameraPicture& operator=(const CameraPicture&) = delete;

  void Draw();
  /// The camera that draws at this moment, or none.
  static Camera* Current();

 private:
  std::vector<std::function<void()>> TellThoseSeen();
  void Collect();
  void SetLamps();
  void SetView();
  /// Draws all things whose order lies in the range through their pass of that role.
  void DrawThings(std::string_view role, int fromOrder, int toOrder);
  void DrawScene(bool isClear);
  /// It fills its target pixel by pixel.
  bool IsWhole() const;
  /// Lies over no earlier picture and goes to the screen, so its effects may do the tone step.
  bool IsFinalPicture() const;
  /// The camera's effects one after the other; gives back the last one's picture, in the screen's colours if
  /// `m_hasTone` is set then.
  std::shared_ptr<RenderTexture> ApplyEffects(std::shared_ptr<RenderTexture> light);
  /// The last step, onto the target.
  void Show(const std::shared_ptr<RenderTexture>& picture);

  Camera& m_camera;
  const std::shared_ptr<RenderTexture> m_target;
  CameraPicture* const m_outer;  // draws this one for a mirror or a screen in its own picture
  const glm::ivec4 m_area;       // of the target, in pixels
  const glm::ivec2 m_size;       // of the picture before it is stretched over that area
  glm::mat4 m_clipFromWorld{1};
  bool m_isMirrored = false;
  bool m_hasTone = false;
  DrawList m_list;
};
