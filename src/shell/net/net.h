// The one channel to the game server: signs requests, retries them, checks replies and their flags.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/time/signal.h"
#include "shell/language/text_id.h"
#include "shell/net/request.h"
#include "shell/toolkit/words.h"

namespace brimhold {

struct Game;
struct ChatLogin;
struct GameFriend;
struct HttpResponse;

class Net {
public:
    Net(Game& game, Clock& clock) : game_(game), scope_(clock) {}

    // Sends the request behind the loading overlay. A granted reply is read, then stored, then
    // handed to the handler; one that cannot be read gives a message and changes nothing.
    template <class Reply>
    void send(Scope& scope, Request<Reply> request, Handler<Reply> handler = {});

    // The field cipher, for profile pictures' addresses. Both give "" for what they cannot do.
    std::string aesEncode(std::string_view text) const;
    std::string aesDecode(std::string_view base64) const;
    // An address that is readable already stays: that of a search result may be.
    void decipherThumbnail(GameFriend& player) const;

    // Forgets the requests under way and the sequence number, for a new start.
    void reset();

    // Sent when a login has been granted. The chat opens its connection here, and closes it on
    // Lifecycle::onLeave.
    Signal<const ChatLogin&> onLogin;

private:
    // A request without its types. `accept` reads a reply and gives the two steps that follow; it
    // throws a FieldError when the reply lacks what it should bring.
    struct Steps {
        std::function<void()> store;
        std::function<void()> handle;
    };
    struct Order {
        std::string url;
        Form data;
        std::string loadingText;
        bool light = false;
        bool needsConsent = false;
        bool readsRefusal = false;
        Setbacks setbacks;
        std::function<Steps(const Json& reply, bool refused)> accept;
    };
    struct Flags;
    struct Call;
    using CallRef = std::shared_ptr<Call>;

    void start(Scope& scope, Order order);
    Form envelope(bool light) const;
    void attempt(const CallRef& call);
    void showLoading(const Call& call);
    void receive(const CallRef& call, const HttpResponse& response);
    void retry(const CallRef& call);
    void giveUp(const Call& call, TextId reason);
    bool handleFlags(const CallRef& call, const Flags& flags);
    void refuse(const CallRef& call, const Words& reason);
    void grant(const CallRef& call, const Json& reply, const Flags& flags);

    Game& game_;
    std::int64_t seq_ = -1;
    Scope scope_;
};

template <class Reply>
void Net::send(Scope& scope, Request<Reply> request, Handler<Reply> handler) {
    auto accept = [url = request.url, brings = std::move(request.brings),
                   store = std::move(request.store),
                   action = std::move(handler.action)](const Json& json, bool refused) {
        const auto reply = std::make_shared<const Reply>(fromJson<Reply>(json, Place(url)));
        if (!refused && !brings.isIn(*reply)) {
            throw Place(url).error("lacks what it should bring");
        }
        const auto with = [reply](const std::function<void(const Reply&)>& step) {
            return [reply, step] {
                if (step) {
                    step(*reply);
                }
            };
        };
        return Steps{.store = with(store), .handle = with(action)};
    };
    start(scope, {.url = std::move(request.url),
                  .data = std::move(request.data),
                  .loadingText = std::move(request.loadingText),
                  .light = request.light,
                  .needsConsent = request.needsConsent,
                  .readsRefusal = request.readsRefusal,
                  .setbacks = std::move(handler.setbacks),
                  .accept = std::move(accept)});
}

}  // namespace brimhold
