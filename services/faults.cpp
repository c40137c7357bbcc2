// All that can go wrong between the game and a server, each under an address of its own: for tests, and for trying a
// screen on a bad line.
#include <httplib.h>

#include <chrono>
#include <semaphore>
#include <thread>

#include "services/service.h"

static const Service s_faults([](const ServiceHost& host) {
  using httplib::Request;
  using httplib::Response;

  host.http.Get("/faults/status/(\\d{3})", [](const Request& request, Response& response) {
    response.status = std::stoi(request.matches[1]);
    response.set_content("status " + request.matches[1].str(), "text/plain");
  });

  host.http.Get("/faults/silence", [&isStopping = host.isStopping](const Request&, Response& response) {
    static std::counting_semaphore places(50);  // the server needs the others for real answers
    if (!places.try_acquire()) {
      response.status = 503;
      return;
    }
    constexpr int kLongest = 6000;  // a minute: the server doesn't notice when the client has gone
    for (int i = 0; i < kLongest && !isStopping; ++i) std::this_thread::sleep_for(std::chrono::milliseconds(10));
    places.release();
  });

  host.http.Get("/faults/cut", [](const Request&, Response& response) {
    response.set_content_provider(1000, "text/plain", [](size_t, size_t, httplib::DataSink& sink) {
      sink.write("only the first words", 20);
      return false;
    });
  });

  host.http.Get("/faults/redirect", [](const Request& request, Response& response) {
    response.set_redirect(request.get_param_value("to"));
  });

  // Marks its answer as that version.
  host.http.Get("/faults/etag/([\\w-]+)", [](const Request& request, Response& response) {
    response.set_header("ETag", "\"" + request.matches[1].str() + "\"");
    response.set_content("version " + request.matches[1].str(), "text/plain");
  });

  // Sends back what it got.
  host.http.Post("/faults/echo", [](const Request& request, Response& response) {
    response.set_content(request.body, request.get_header_value("Content-Type"));
  });
});
