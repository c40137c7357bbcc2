#include "device/ad_consent.h"

using namespace AdConsent;

PhoneService<Player, Outcome>& AdConsent::Updates() {
  static PhoneService<Player, Outcome> service([](const Player&) { return Outcome(); });
  return service;
}

PhoneService<FormRequest, Outcome>& AdConsent::Forms() {
  static PhoneService<FormRequest, Outcome> service([](const FormRequest&) { return Outcome(); });
  return service;
}
