#include "game/gallery/demo_ui.h"

#include "engine/render/picture.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "game/moregames/qv_more_game_manger.h"

namespace QVMoreGames {

static const RegisterComponent<DemoUI> s_class;

constexpr double kLookAgain = 0.5;  // seconds

void DemoUI::Created() {
  QVMoreGameManger::Initialize(MOREGAMES_ORIENTATION::LANDSCAPE);
  MoreGamesButton->object->SetActive(false);
  MoreGamesButton->clicked.Add([](Control&) { QVMoreGameManger::Instance().ShowMoreGames(); });
}

void DemoUI::Enabled() {
  QVMoreGameManger::OnInitilise.Add(this, &DemoUI::LookForGames);
  QVMoreGameManger::OnMoreGameClose.Add(this, &DemoUI::SetButtonImage);
}

void DemoUI::Disabled() {
  QVMoreGameManger::OnInitilise.Remove(this, &DemoUI::LookForGames);
  QVMoreGameManger::OnMoreGameClose.Remove(this, &DemoUI::SetButtonImage);
}

/// At the first start their pictures are still on the way.
void DemoUI::LookForGames() {
  if (!QVMoreGameManger::Instance().bIsMoreGameInitilized()) return In<&DemoUI::LookForGames>(kLookAgain);
  SetButtonImage();
  QVMoreGameManger::Instance().ShowMoreGamesOnLaunch();
}

void DemoUI::SetButtonImage() {
  MoreGamesButton->object->SetActive(true);
  MoreGamesButton->object->Need<Image>("icon").SetPicture(QVMoreGameManger::Instance().GetMoreGamePreviewImage());
}

}  // namespace QVMoreGames
