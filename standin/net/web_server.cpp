/*
 * Wraps the HTTP library: the constructor sets it up and takes the port, and start() installs the
 * handler and begins to listen on a thread. Requests become a WebRequest, and send() turns the
 * handler's WebReply into a response. Up to four requests run at once, so the handler must stand
 * being called from several threads.
 */
#include "standin/net/web_server.h"

#include <fmt/core.h>
#include <httplib.h>

#include <thread>

#include "core/log.h"

namespace brimhold::standin {
namespace {

constexpr int kThreads = 4;
constexpr std::size_t kLongestBody = 1 << 20;
constexpr const char* kFile = "application/octet-stream";
constexpr const char* kPage = "text/html; charset=utf-8";

void send(WebReply reply, httplib::Response& response) {
    response.status = reply.status;
    const char* contentType = reply.isPage ? kPage : kFile;
    // The default `bytesSent` is the largest size there is, so ordinary replies leave here. An
    // empty body counts as whole even with `bytesSent` 0.
    if (reply.bytesSent >= reply.body.size()) {
        response.set_content(reply.body, contentType);
        return;
    }
    // The header announces the full size, but the provider writes less and returns false, which
    // makes the library break the connection. With a body of 1000 and `bytesSent` 500, the client
    // waits for 500 bytes that never come. The lambda copies the reply because it runs after
    // send() has returned.
    response.set_content_provider(reply.body.size(), contentType,
                                  [reply](std::size_t, std::size_t, httplib::DataSink& sink) {
                                      sink.write(reply.body.data(), reply.bytesSent);
                                      return false;
                                  });
}

}  // namespace

struct WebServer::Parts {
    httplib::Server server;
    int port = 0;
    std::thread listener;
};

WebServer::WebServer(int port) : parts_(std::make_unique<Parts>()) {
    httplib::Server& server = parts_->server;
    // The library takes ownership of the pool and deletes it.
    server.new_task_queue = [] { return new httplib::ThreadPool(kThreads); };
    server.set_tcp_nodelay(true);
    server.set_payload_max_length(kLongestBody);
    // A connection that is kept open would hold a thread, and the server's end, for seconds.
    server.set_keep_alive_max_count(1);
    server.set_keep_alive_timeout(2);
    // The library's own options would let a second server share the port.
    server.set_socket_options([](socket_t socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    server.set_exception_handler(
        [](const httplib::Request& request, httplib::Response& response, std::exception_ptr what) {
            response.status = 500;
            try {
                std::rethrow_exception(std::move(what));
            } catch (const std::exception& error) {
                log::error("stand-in: {} failed: {}", request.path, error.what());
            }
        });
    if (port == 0) {
        parts_->port = server.bind_to_any_port("127.0.0.1");
    } else if (server.bind_to_port("127.0.0.1", port)) {
        parts_->port = port;
    }
    // A fixed port that could not be bound leaves 0 here, and a failed search for a free one gives
    // -1.
    if (parts_->port <= 0) {
        throw std::runtime_error(fmt::format("cannot listen on port {}", port));
    }
}

WebServer::~WebServer() {
    // If start() was never called there is no thread, and joining one would throw.
    if (parts_->listener.joinable()) {
        parts_->server.stop();
        parts_->listener.join();
    }
}

int WebServer::port() const {
    return parts_->port;
}

void WebServer::start(Handler handler) {
    httplib::Server& server = parts_->server;
    // A GET passes on its path alone, so the handler sees an empty body and hash.
    server.Get(".*", [handler](const httplib::Request& request, httplib::Response& response) {
        send(handler({.path = request.path}), response);
    });
    // Reading the body here keeps the library from decoding it, and from limiting forms to 8 kB.
    server.Post(".*", [handler](const httplib::Request& request, httplib::Response& response,
                                const httplib::ContentReader& read) {
        WebRequest post{
            .isPost = true, .path = request.path, .hash = request.get_header_value("Hash")};
        // A multipart body is not read, and the handler gets an empty one.
        if (!request.is_multipart_form_data()) {
            read([&](const char* bytes, std::size_t size) {
                post.body.append(bytes, size);
                return true;
            });
        }
        send(handler(post), response);
    });
    // The port was bound in the constructor, so a port in use is reported there to the caller and
    // not lost on this thread.
    parts_->listener = std::thread([&server] { server.listen_after_bind(); });
    // Stopping does nothing until the server runs.
    while (!server.is_running()) {
        std::this_thread::yield();
    }
}

}  // namespace brimhold::standin
