/*
 * Builds a poster with two sides and turns it round on a tap. Make hangs both sides below the
 * poster and lets the button of either one start a turn. Update then squeezes the poster's width
 * to nothing, switches the back on or off, and widens it again. m_way carries the turn from 0 to 1
 * and rests at 1 between turns, where Update has nothing to do.
 */
#include "game/earlier/turning_poster.h"

#include "engine/content/content_check.h"
#include "engine/core/clock.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/button.h"
#include "game/menu/base_screen.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"

namespace {

const RegisterComponent<TurningPoster> s_class;

constexpr const char* kFront = "menuprefabs/inapp/poster_front";
constexpr const char* kBack = "menuprefabs/inapp/poster_back";
constexpr float kTurnsPerSecond = 8;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* side : {kFront, kBack}) check.WantsAsset<Template>(side);
});

}  // namespace

void TurningPoster::Make(Object& poster, const std::string& text) {
  Object* front = CreateFromResource(kFront, &poster);
  Object* back = CreateFromResource(kBack, &poster);
  if (!front || !back) return;
  front->SetName("poster_front");
  front->SetSiblingIndex(1);  // before the picture, behind all other buttons
  auto* turning = poster.GetOrAdd<TurningPoster>();
  turning->m_back = back;
  back->Need<Label>("desc").SetText(text);
  back->SetName("poster_back");
  BaseScreen::ChangSpriteTextObject(back);
  back->SetActive(false);
  for (Object* side : {front, back}) side->Need<Button>().clicked.Add([turning](Control&) { turning->Turn(); });
}

void TurningPoster::Turn() {
  ScreenCalls::PlayTap();
  m_way = 0;
  m_tapBlock = TapBlock(this);
}

void TurningPoster::Update() {
  if (m_way >= 1) return;
  const float before = std::exchange(m_way, std::min(m_way + Time::Frame() * kTurnsPerSecond, 1.0f));
  // The back is switched in the one frame that crosses the middle, while the poster is narrow. At
  // 60 frames a second m_way grows by about 0.13, so a step from 0.4 to 0.53 switches it at a
  // width of 0.07.
  if (before < 0.5f && m_way >= 0.5f) m_back->SetActive(!m_back->IsSelfActive());
  object->SetLocalScale({std::abs(1 - 2 * m_way), 1, 1});
  if (m_way >= 1) m_tapBlock.Release();
}
