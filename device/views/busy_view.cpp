// Shows the phone's busy indicators in their corner of the screen.
#include "device/busy_indicator.h"
#include "engine/app/window.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"

namespace {

constexpr double kTurnsPerSecond = 60;

void SetPicture(const Object* object, const std::string& path) {
  if (auto* image = object ? object->Get<Image>() : nullptr) image->LoadPicture("streaming/" + path);
}

Anchor Place(const BusyIndicator& indicator) {
  const auto has = [&](const char* side) { return indicator.position.find(side) != std::string::npos; };
  const auto side = [&](const char* start, const char* end) {
    if (has(start)) return Align::Start;
    return has(end) ? Align::End : Align::Center;
  };
  return {side("LEFT", "RIGHT"), side("TOP", "BOTTOM"), glm::vec2(has("CENTER") ? 0 : indicator.padding)};
}

class BusyView {
 public:
  explicit BusyView(const BusyIndicator& indicator) : m_indicator(indicator) {}

  void Show() {
    if (!m_indicator.isShown || !Window::IsOpen()) {
      if (m_view) m_view->Destroy();
      m_turning.clear();
      return;
    }
    if (!m_view) Make();
    if (m_place) m_place->SetAnchor(Place(m_indicator));
    const double now = Time::Real();
    for (size_t i = 0; i < m_turning.size(); ++i) {
      // Seen from the front, turning to the right is a turn to smaller angles.
      const double degrees = std::fmod(now * kTurnsPerSecond * -m_indicator.turning[i].degrees, 360);
      m_turning[i]->SetLocalAngles({0, 0, degrees});
    }
    if (const size_t count = m_indicator.film.size()) {
      const double rounds = now / std::max(m_indicator.filmSeconds, 0.1);
      SetPicture(m_still, m_indicator.film[static_cast<size_t>((rounds - std::floor(rounds)) * count) % count]);
    }
  }

 private:
  void Make() {
    m_view = MakeFromTemplate("layouts/phone_busy");
    if (!m_view) return;
    m_view->MakePersistent();
    m_place = m_view->FindDescendant<Widget>("place");
    m_still = m_view->FindDescendant("still");
    if (!m_indicator.still.empty()) SetPicture(m_still, m_indicator.still);
    Object* pattern = m_view->FindDescendant("turning");
    if (!pattern) return;
    for (const BusyIndicator::Turning& turning : m_indicator.turning) {
      m_turning.emplace_back(Object::Copy(*pattern, pattern->Parent()));
      SetPicture(m_turning.back(), turning.picture);
    }
    pattern->Destroy();
  }

  const BusyIndicator& m_indicator;
  Ref<Object> m_view, m_still;
  Ref<Widget> m_place;
  std::vector<Ref<Object>> m_turning;
};

void ShowAll() {
  static BusyView spinner(BusySpinner()), film(BusyFilm());
  spinner.Show();
  film.Show();
}

const bool s_step = (AddFrameStep(FrameStage::Layout, -98, &ShowAll), true);

}  // namespace
