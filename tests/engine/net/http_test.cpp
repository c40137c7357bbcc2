#include "engine/net/http.h"

#include <dlfcn.h>
#include <gtest/gtest.h>
#include <httplib.h>
#include <netdb.h>
#include <netinet/in.h>
#include <openssl/ec.h>
#include <openssl/x509.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdlib>
#include <thread>

#include "engine/core/background_work.h"
#include "engine/core/world.h"
#include "engine/net/network.h"
#include "engine/net/udp.h"
#include "engine/storage/data_folder.h"
#include "services/server.h"

constexpr const char* kHostOfSilentNameServer = "silent.test";

/// Takes the place of the system's search for addresses in this whole program.
extern "C" int getaddrinfo(const char* host, const char* service, const addrinfo* wanted, addrinfo** found) {
  if (host && std::string_view(host) == kHostOfSilentNameServer) {
    std::this_thread::sleep_for(std::chrono::seconds(10));
    return EAI_AGAIN;
  }
  static const auto search = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
  return search(host, service, wanted, found);
}

namespace {

using enum HttpOutcome;

void RunFramesUntil(const std::function<bool()>& isOver) {
  auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(20);
  while (!isOver()) {
    ASSERT_LT(std::chrono::steady_clock::now(), deadline);
    World::Get().RunFrame(1 / 30.0);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
}

class Http : public testing::Test {
 protected:
  Http() { unsetenv("no_proxy"); }
  Server server{DataFolder()};
};

TEST_F(Http, TellsEveryOutcome) {
  setenv("http_proxy", "http://127.0.0.1:1", 1);  // nothing answers there, and this computer needs no proxy
  const std::string site = server.Address();
  const std::string longAddress = site + "/faults/status/200?" + std::string(5000, 'x');
  struct Case {
    HttpRequest request;
    HttpOutcome outcome;
    int status;
    std::string body;
  };
  const std::vector<Case> cases = {
      {{.url = site + "/faults/status/200"}, Success, 200, "status 200"},
      {{.url = site + "/faults/status/201"}, Success, 201, "status 201"},
      {{.url = site + "/faults/status/404"}, ProtocolError, 404, "status 404"},
      {{.url = site + "/faults/status/503", .saveTo = DataFolder() / "file"}, ProtocolError, 503, "status 503"},
      {{.url = site + "/faults/status/200", .method = HttpMethod::Head}, Success, 200, ""},
      {{.url = longAddress}, Success, 200, "status 200"},
      {{.url = site + "/faults/redirect?to=/faults/status/200"}, Success, 200, "status 200"},
      {{.url = site + "/faults/redirect?to=file:///etc/hostname", .mayReadFiles = true}, ConnectionError, 302, ""},
      {{.url = site + "/faults/silence", .silenceLimit = 1}, ConnectionError, 0, ""},
      {{.url = site + "/faults/silence", .timeout = 0.2}, ConnectionError, 0, ""},
      {{.url = site + "/faults/cut"}, ConnectionError, 200, ""},
      {{.url = site + "/faults/cut", .saveTo = DataFolder() / "file"}, ConnectionError, 200, ""},
      {{.url = site + "/faults/status/200", .sizeLimit = 5}, DataProcessingError, 200, ""},
      {{.url = site + "/faults/status/200", .saveTo = "/dev/null/file"}, DataProcessingError, 200, ""},
      {{.url = site + "/faults/status/200", .headers = {{"A", "b\r\nHost: c"}}}, ConnectionError, 0, ""},
      {{.url = site.substr(7) + "/faults/status/200"}, ConnectionError, 0, ""},
      {{.url = "http://127.0.0.1:1"}, ConnectionError, 0, ""},
      {{.url = "file:///etc/hostname"}, ConnectionError, 0, ""},
      {{.url = ""}, ConnectionError, 0, ""},
  };
  size_t answers = 0;
  for (const Case& c : cases) {
    Send(c.request, [&](const HttpResponse& response) {
      SCOPED_TRACE(c.request.url + ": " + response.error);
      EXPECT_EQ(response.outcome, c.outcome);
      EXPECT_EQ(response.status, c.status);
      EXPECT_EQ(response.body, c.body);
      EXPECT_EQ(response.IsSuccess(), response.error.empty());
      if (c.status == 404) EXPECT_EQ(response.Header("content-TYPE"), "text/plain");
      ++answers;
    });
  }
  EXPECT_TRUE(BackgroundWork::IsUnderWay());
  RunFramesUntil([&] { return answers == cases.size(); });
  EXPECT_FALSE(BackgroundWork::IsUnderWay());
  EXPECT_FALSE(std::filesystem::exists(DataFolder() / "file"));
}

TEST_F(Http, NoNetworkFailsInALaterFrame) {
  SetNetworkReachability(Reachability::None);
  EXPECT_EQ(SendAndWait({.url = server.Address() + "/date.txt"}).error, "no network");
  bool isAnswered = false;
  World::Get().RunFrame(1 / 30.0);
  Send({.url = server.Address() + "/date.txt"}, [&](const HttpResponse& response) {
    EXPECT_EQ(response.error, "no network");
    isAnswered = true;
  });
  EXPECT_FALSE(isAnswered);
  RunFramesUntil([&] { return isAnswered; });
}

TEST_F(Http, ASilentNameServerHoldsUpNobody) {
  const auto start = std::chrono::steady_clock::now();
  const std::string silent = kHostOfSilentNameServer;
  std::vector<HttpOutcome> outcomes;
  const auto note = [&](const HttpResponse& response) { outcomes.push_back(response.outcome); };
  Send({.url = "http://" + silent, .timeout = 0.2}, note);
  RunFramesUntil([&] { return outcomes.size() == 1; });
  Send({.url = server.Address() + "/faults/status/200"}, note);
  RunFramesUntil([&] { return outcomes.size() == 2; });
  EXPECT_EQ(outcomes, (std::vector{ConnectionError, Success}));
  EXPECT_EQ(AskByUdp(silent, 123, "question", 0.2).error, "the name server doesn't answer");
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));
}

/// Takes one request and sends its text back.
class Mirror {
 public:
  Mirror() : m_listener(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address = {};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    auto* general = reinterpret_cast<sockaddr*>(&address);
    socklen_t size = sizeof(address);
    bind(m_listener, general, size);
    listen(m_listener, 1);
    getsockname(m_listener, general, &size);
    m_port = ntohs(address.sin_port);
    m_thread = std::thread([this] {
      int connection = accept(m_listener, nullptr, nullptr);
      char text[10000];
      ssize_t size = recv(connection, text, sizeof(text), 0);
      std::string answer =
          "HTTP/1.0 200 OK\r\n\r\n" + std::string(text, static_cast<size_t>(std::max(size, ssize_t(0))));
      send(connection, answer.data(), answer.size(), 0);
      close(connection);
    });
  }
  ~Mirror() {
    shutdown(m_listener, SHUT_RDWR);  // nobody asked: the wait ends
    m_thread.join();
    close(m_listener);
  }
  std::string Host() const { return "127.0.0.1:" + std::to_string(m_port); }

 private:
  int m_listener;
  int m_port;
  std::thread m_thread;
};

TEST(HttpRequest, GoesOutAsGiven) {
  Mirror mirror;
  HttpRequest request =
      FormRequest("http://" + mirror.Host() + "/a/../b c?d=é&e=%20#f", {{"z", "1 & 2"}, {"a", ""}, {"z", "é"}});
  request.headers.insert(request.headers.begin(), {{"x-lower", "1"}, {"Accept", "text/plain"}, {"X-Empty", ""}});
  const std::string expected =
      "POST /a/../b%20c?d=%C3%A9&e=%20 HTTP/1.1\r\n"
      "Host: HOST\r\n"
      "x-lower: 1\r\n"
      "Accept: text/plain\r\n"
      "X-Empty:\r\n"
      "Content-Type: application/x-www-form-urlencoded\r\n"
      "Content-Length: 25\r\n\r\n"
      "z=1%20%26%202&a=&z=%C3%A9";
  std::string sent = SendAndWait(request).body;
  if (size_t host = sent.find(mirror.Host()); host != sent.npos) sent.replace(host, mirror.Host().size(), "HOST");
  EXPECT_EQ(sent, expected);
}

TEST(HttpRequest, RefusesACertificateThatNobodyKnows) {
  EVP_PKEY* key = EVP_EC_gen("P-256");
  X509* certificate = X509_new();
  X509_gmtime_adj(X509_getm_notBefore(certificate), -1000);
  X509_gmtime_adj(X509_getm_notAfter(certificate), 1000);
  X509_NAME_add_entry_by_txt(X509_get_subject_name(certificate), "CN", MBSTRING_ASC,
                             reinterpret_cast<const unsigned char*>("localhost"), -1, -1, 0);
  X509_set_issuer_name(certificate, X509_get_subject_name(certificate));
  X509_set_pubkey(certificate, key);
  X509_sign(certificate, key, EVP_sha256());
  httplib::SSLServer site(certificate, key);
  int port = site.bind_to_any_port("127.0.0.1");
  std::thread answering([&] { site.listen_after_bind(); });

  HttpResponse response = SendAndWait({.url = "https://localhost:" + std::to_string(port)});
  EXPECT_EQ(response.status, 0);
  EXPECT_NE(response.error.find("certificate"), std::string::npos) << response.error;

  site.stop();
  answering.join();
  X509_free(certificate);
  EVP_PKEY_free(key);
}

Task Ask(HttpRequest request, std::vector<HttpResponse>* answers) {
  answers->push_back(co_await Send(std::move(request)));
}

TEST_F(Http, RoutinesWaitForAnswersAndAbortedRequestsStillEnd) {
  std::vector<HttpResponse> answers;
  Ask({.url = server.Address() + "/faults/echo", .method = HttpMethod::Post, .body = std::string("a\0b", 3)}, &answers);
  EXPECT_TRUE(answers.empty());
  RunFramesUntil([&] { return answers.size() == 1; });
  EXPECT_EQ(answers[0].body, std::string("a\0b", 3));

  bool isEnded = false;
  HttpCall silent = Send({.url = server.Address() + "/faults/silence"}, [&](const HttpResponse& response) {
    EXPECT_EQ(response.outcome, ConnectionError);
    isEnded = true;
  });
  silent.Abort();
  RunFramesUntil([&] { return isEnded; });
}

TEST_F(Http, SavesWholeAnswersAsFiles) {
  auto file = DataFolder() / "100% #1?" / "file";
  SendAndWait({.url = server.Address() + "/faults/status/200", .saveTo = file});
  SendAndWait({.url = server.Address() + "/faults/cut", .saveTo = file});
  HttpResponse local = SendAndWait({.url = FileAddress(file.native()) + "?t=1", .mayReadFiles = true});
  EXPECT_EQ(local.status, 200);
  EXPECT_EQ(local.body, "status 200");
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator(file.parent_path()), {}), 1);
}

TEST(Url, KeepsSecretsOutOfLogs) {
  EXPECT_EQ(UrlForLog("https://me:word@host:1/a@b?key=1#c"), "https://host:1/a@b");
  EXPECT_EQ(UrlForLog("https://host?mail=a@b"), "https://host");
  EXPECT_EQ(UrlForLog("no address"), "no address");
}

}  // namespace
