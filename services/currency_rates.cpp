// What one US dollar is in other currencies, as content/services/currency_rates.json has it.
#include <httplib.h>

#include <nlohmann/json.hpp>

#include "engine/storage/encoding.h"
#include "services/service.h"
#include "services/service_content.h"

static const Service s_currencyRates([](const ServiceHost& host) {
  host.http.Get("/currency-rates", [](const httplib::Request&, httplib::Response& response) {
    response.set_content(ToBase64(Pack(ReadServiceContent("currency_rates.json").dump())), "text/plain");
  });
});
