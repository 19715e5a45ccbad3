// HTTP on loopback. The only file that includes the HTTP library is this one's.
#pragma once

#include <functional>
#include <memory>
#include <string>

namespace brimhold::standin {

struct WebRequest {
    bool isPost = false;
    std::string path;  // without the query
    std::string body;
    std::string hash;  // the header "Hash"
};

struct WebReply {
    int status = 200;
    std::string body;
    std::size_t bytesSent =
        std::string::npos;  // fewer than the body's: the connection breaks there
    bool isPage = false;    // HTML, which a browser shows rather than saves
};

class WebServer {
public:
    using Handler = std::function<WebReply(const WebRequest&)>;

    // Takes the port, any free one for 0. Throws std::runtime_error when it is in use.
    explicit WebServer(int port);
    // Waits for the requests that are under way.
    ~WebServer();

    int port() const;
    // From now on requests go to `handler`, on several threads.
    void start(Handler handler);

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};

}  // namespace brimhold::standin
