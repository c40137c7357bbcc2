// The plugins' busy indicators: turning pictures, and a film of numbered ones.
#include "device/busy_indicator.h"
#include "device/java_class.h"

namespace {

template <BusyIndicator& (*Indicator)()>
JavaClass Class(const char* name) {
  return JavaClass(name)
      .Method("isImagesAlreadyInitialized", [] { return Indicator().HasPictures(); })
      .Method("showProgressBar",
              [](JavaObject, std::string position, int padding) {
                Indicator().position = position;
                Indicator().padding = padding;
                Indicator().isShown = true;
              })
      .Method("hideProgressBar", [](JavaObject) { Indicator().isShown = false; });
}

void SetSpinner(JavaObject, std::vector<std::string> turning, std::string still, std::vector<int> directions,
                int degrees) {
  BusySpinner().still = still;
  BusySpinner().turning.clear();
  for (size_t i = 0; i < turning.size(); ++i) {
    const bool isReverse = i < directions.size() && directions[i] == 1;
    BusySpinner().turning.push_back({turning[i], isReverse ? -degrees : degrees});
  }
}

void SetFilm(JavaObject, int seconds, std::string pictures) {
  BusyFilm().film.clear();
  BusyFilm().filmSeconds = seconds;
  std::istringstream names(pictures);
  for (std::string name; std::getline(names, name, ',');) BusyFilm().film.push_back(name);
}

const JavaClass s_spinner = Class<&BusySpinner>("com.halvanegames.plugins.progressbar.circle.ProgressBarCircleManager")
                                .Method("setImagesAndLayout", &SetSpinner);
const JavaClass s_film = Class<&BusyFilm>("com.halvanegames.plugins.progressbar.ProgressBarManager")
                             .Method("setImageAndLayoutForFrameProgressBar", &SetFilm);

}  // namespace
