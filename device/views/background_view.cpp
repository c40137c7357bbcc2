// Covers the game with the phone's picture.
#include "device/background_picture.h"
#include "engine/app/window.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

BackgroundPicture& BackgroundPicture::Get() {
  static BackgroundPicture picture;
  return picture;
}

namespace {

Object* MakeView(const std::string& bytes) {
  Object* view = Object::Make("phone_background");
  view->MakePersistent();
  view->Add<Canvas>()->depth = 900;  // above the game, below the phone's dialogs
  auto* image = view->Add<Image>();
  image->widget.rules.anchor = Anchor{Align::Fill, Align::Fill};
  image->SetPicture(Picture::Decode(bytes));
  return view;
}

void Show() {
  static Ref<Object> view;
  const BackgroundPicture& picture = BackgroundPicture::Get();
  const bool isShown = picture.isShown && !picture.bytes.empty() && Window::IsOpen();
  if (isShown && !view) view = MakeView(picture.bytes);
  if (!isShown && view) view->Destroy();
}

const bool s_step = (AddFrameStep(FrameStage::Layout, -97, &Show), true);

}  // namespace
