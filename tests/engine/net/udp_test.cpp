#include "engine/net/udp.h"

#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

namespace {

TEST(Udp, TakesTheAnswerOrGivesUp) {
  int server = socket(AF_INET, SOCK_DGRAM, 0);
  sockaddr_in address = {};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  auto* general = reinterpret_cast<sockaddr*>(&address);
  socklen_t size = sizeof(address);
  ASSERT_EQ(bind(server, general, size), 0);
  getsockname(server, general, &size);
  const int port = ntohs(address.sin_port);

  UdpAnswer silence = AskByUdp("localhost", port, "question", 0.1);
  EXPECT_EQ(silence.error, "no answer in time");

  std::thread answering([server] {
    char question[100];
    sockaddr_in asker = {};
    socklen_t askerSize = sizeof(asker);
    for (int i = 0; i < 2; ++i) {  // the first one is still there
      recvfrom(server, question, sizeof(question), 0, reinterpret_cast<sockaddr*>(&asker), &askerSize);
    }
    sendto(server, "\0answer", 7, 0, reinterpret_cast<sockaddr*>(&asker), askerSize);
  });
  UdpAnswer answer = AskByUdp("127.0.0.1", port, "question", 10);
  answering.join();
  close(server);
  EXPECT_EQ(answer.data, std::string("\0answer", 7));
  EXPECT_EQ(answer.error, "");
  EXPECT_NE(AskByUdp("127.0.0.1", port, "question", 10).error, "");
}

}  // namespace
