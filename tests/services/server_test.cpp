#include "services/server.h"

#include <gtest/gtest.h>

#include "engine/net/http.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/database.h"

namespace {

TEST(Services, TellTheDate) {
  Server server(DataFolder());
  Database(DataFolder() / "services.db").Run("UPDATE clock SET offset = 951782400 + 86399 - unixepoch()");
  for (HttpMethod method : {HttpMethod::Head, HttpMethod::Get}) {
    HttpResponse response = SendAndWait({.url = server.Address() + "/date.txt", .method = method});
    EXPECT_TRUE(response.IsSuccess());
    std::string date = response.Header("date").value_or("");
    EXPECT_TRUE(date == "Tue, 29 Feb 2000 23:59:59 GMT" || date == "Wed, 01 Mar 2000 00:00:00 GMT") << date;
  }
}

TEST(Services, APortHasOneServer) {
  Server server(DataFolder());
  int port = std::stoi(server.Address().substr(server.Address().rfind(':') + 1));
  EXPECT_THROW(Server(DataFolder(), port), Server::PortInUse);
}

}  // namespace
