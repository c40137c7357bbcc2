// The maker's web pages that the game opens in the browser, as content/services/pages.json has them. One of them
// deletes the account of the player whom the game names in its address.
#include <fmt/format.h>
#include <httplib.h>

#include <nlohmann/json.hpp>

#include "engine/content/content_files.h"
#include "engine/storage/encoding.h"
#include "services/backend/owners.h"
#include "services/backend/players.h"
#include "services/encryption.h"
#include "services/queued_transaction.h"
#include "services/request_json.h"
#include "services/service.h"
#include "services/service_content.h"

using nlohmann::json;

namespace {

std::string ForHtml(const std::string& text) {
  std::string html;
  for (const char letter : text) {
    letter == '&'   ? html += "&amp;"
    : letter == '<' ? html += "&lt;"
    : letter == '"' ? html += "&quot;"
                    : html += letter;
  }
  return html;
}

std::string Filled(std::string text, std::string_view mark, const std::string& value) {
  for (size_t at = 0; (at = text.find(mark, at)) != text.npos; at += value.size()) text.replace(at, mark.size(), value);
  return text;
}

void Show(httplib::Response& response, const std::string& name, const std::string& player = {},
          const std::string& form = {}) {
  const json page = ReadServiceContent("pages.json").at(name);
  std::string text;
  for (const std::string line : page.at("text")) text += fmt::format("<p>{}</p>\n", ForHtml(line));
  std::string html = ContentFiles::Read("services/page.html").value_or("{text}");
  html = Filled(html, "{title}", ForHtml(page.at("title")));
  html = Filled(html, "{text}", Filled(text, "{player}", ForHtml(player)) + form);
  response.set_content(html, "text/html; charset=utf-8");
}

/// The user name in what the game has encrypted; empty when the game didn't. Every copy of the game could name anybody:
/// only those on his devices know a digest of their keys.
std::string PlayerIn(Database& database, const std::string& data) {
  try {
    const json document = ReadRequest(DecryptFromGame(FromBase64(data)));
    const json& accounts = document.at("devData").at("UserManagementData");
    const std::string name = accounts.value("Fenwright", ""), device = accounts.value("Custom", "");
    return Owners::HasDevice(database, Players::Find(database, "username", name), device) ? name : "";
  } catch (const std::exception&) {
    return {};
  }
}

/// Asks first. Only the answer, which comes as a form, deletes anything.
void DeleteAccount(const std::filesystem::path& databaseFile, const httplib::Request& request,
                   httplib::Response& response) {
  Database database(databaseFile);
  const std::string data = request.get_param_value("data"), name = PlayerIn(database, data);
  const int64_t player = Players::Find(database, "username", name);
  if (!player) return Show(response, "no-account");
  if (request.method == "POST") {
    QueuedTransaction transaction(database);
    Players::Remove(database, player);
    transaction.Commit();
    return Show(response, "account-deleted", name);
  }
  Show(response, "delete-account", name,
       fmt::format(
           "<form method=\"post\" action=\"/deactivateAccount/\"><input type=\"hidden\" name=\"data\" value=\"{}\">"
           "<button>Delete account</button></form>",
           ForHtml(data)));
}

const Service s_pages([](const ServiceHost& host) {
  for (const char* name : {"support-kdm", "privacy-policy", "dock-derby", "night-line", "cold-wing"}) {
    host.http.Get(fmt::format("/{}/", name),
                  [name](const httplib::Request&, httplib::Response& response) { Show(response, name); });
  }
  const auto deleteAccount = [file = host.databaseFile](const httplib::Request& request, httplib::Response& response) {
    DeleteAccount(file, request, response);
  };
  host.http.Get("/deactivateAccount/", deleteAccount);
  host.http.Post("/deactivateAccount/", deleteAccount);
});

}  // namespace
