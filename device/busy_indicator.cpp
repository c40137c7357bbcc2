#include "device/busy_indicator.h"

BusyIndicator& BusySpinner() {
  static BusyIndicator spinner;
  return spinner;
}

BusyIndicator& BusyFilm() {
  static BusyIndicator film;
  return film;
}
