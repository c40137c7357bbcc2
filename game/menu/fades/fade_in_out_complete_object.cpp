#include "game/menu/fades/fade_in_out_complete_object.h"

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "game/menu/fades/widget_alpha.h"

static const RegisterComponent<FadeInOutCompleteObject> s_class;

namespace {

void CollectTree(Object& root, std::vector<Ref<Object>>& parts) {
  parts.emplace_back(&root);
  for (Object* child : root.Children()) CollectTree(*child, parts);
}

}  // namespace

void FadeInOutCompleteObject::BeTransparent(Object* root, float duration, float delay, Callback callback) {
  Begin(root, {.alpha = 1, .target = 0, .delay = delay, .callback = std::move(callback)}, duration);
}

void FadeInOutCompleteObject::BeOpaque(Object* root, float duration, float delay, Callback callback) {
  Begin(root, {.alpha = 0, .target = 1, .delay = delay, .callback = std::move(callback)}, duration);
}

void FadeInOutCompleteObject::Loop(Object* root, float duration, float delay, Callback callback) {
  LoopBetween(root, 0, 1, duration, delay, std::move(callback));
}

void FadeInOutCompleteObject::LoopBetween(Object* root, float minimum, float maximum, float duration, float delay,
                                          Callback callback) {
  SetAlphaValuesForCompleteObject(root, 0);
  Begin(root,
        {.target = maximum,
         .delay = delay / 2,
         .callback = std::move(callback),
         .isLoop = true,
         .minimum = minimum,
         .maximum = maximum},
        duration);
}

void FadeInOutCompleteObject::Begin(Object* root, Fade fade, float duration) {
  if (!root) return;
  if (duration <= 0) {
    SetAlphaValuesForCompleteObject(root, fade.target);
    if (fade.callback) fade.callback();
    return;
  }
  fade.root = root;
  fade.speed = 1 / duration;
  CollectTree(*root, fade.parts);
  m_fades.push_back(std::move(fade));
}

void FadeInOutCompleteObject::RemoveLoops() {
  for (Fade& fade : m_fades) fade.isLoop = false;
}

void FadeInOutCompleteObject::Remove(const Object* root) {
  const auto found = std::ranges::find_if(m_fades, [&](const Fade& f) { return f.root.Get() == root && !f.isOver; });
  if (found != m_fades.end()) found->isOver = true;
}

void FadeInOutCompleteObject::SetAlphaValuesForCompleteObject(Object* root, float alpha) {
  if (!root) return;
  if (root->IsSelfActive()) SetWidgetAlpha(*root, alpha);
  for (Object* child : root->Children()) SetAlphaValuesForCompleteObject(child, alpha);
}

void FadeInOutCompleteObject::Update() {
  // Callbacks may begin new fades, which then wait for the next frame.
  const size_t count = m_fades.size();
  for (size_t i = 0; i < count; ++i) {
    if (const Callback callback = Advance(m_fades[i])) Guarded("FadeInOutCompleteObject", callback);
  }
  std::erase_if(m_fades, [](const Fade& fade) { return fade.isOver; });
}

FadeInOutCompleteObject::Callback FadeInOutCompleteObject::Advance(Fade& fade) {
  if (!fade.root) fade.isOver = true;
  if (fade.isOver) return {};
  if (fade.delay > 0) {
    fade.delay -= Time::Frame();
    return {};
  }
  const bool isThere = fade.alpha == fade.target;
  if (!isThere) {
    const float step = fade.speed * Time::Frame();
    fade.alpha =
        fade.alpha < fade.target ? std::min(fade.alpha + step, fade.target) : std::max(fade.alpha - step, fade.target);
  }
  for (Object* part : fade.parts) {
    if (part && part->IsSelfActive()) SetWidgetAlpha(*part, fade.alpha);
  }
  if (!isThere) return {};
  if (fade.isLoop) {
    const bool wasUp = fade.target == fade.maximum;
    fade.alpha = wasUp ? fade.maximum : fade.minimum;
    fade.target = wasUp ? fade.minimum : fade.maximum;
  } else {
    fade.isOver = true;
  }
  return std::exchange(fade.callback, {});
}
