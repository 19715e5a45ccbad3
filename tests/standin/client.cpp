/*
 * Reaches the server by two roads. WireClient::post adds the envelope to a form, signs it, sends
 * it with libcurl and keeps the sequence and player identity from the reply for the next request.
 * play skips the wire and calls the handler on a Context that the caller already has. StandinTest
 * starts a server in a scratch folder and signs its client in.
 */
#include "tests/standin/client.h"

#include <curl/curl.h>

#include "core/crypto.h"
#include "standin/folders.h"
#include "standin/tables/specs.h"

namespace brimhold::standin {
namespace {

// libcurl's write callback: returning anything but the size received would abort the transfer. The
// unnamed argument is the item size, which libcurl sets to 1.
std::size_t append(char* bytes, std::size_t, std::size_t size, void* text) {
    static_cast<std::string*>(text)->append(bytes, size);
    return size;
}

RawReply exchange(const std::string& url, const std::string& body, const std::string& hash) {
    RawReply reply;
    CURL* curl = curl_easy_init();
    curl_slist* headers = curl_slist_append(nullptr, ("Hash: " + hash).c_str());
    curl_easy_setopt(curl, CURLOPT_URL, url.c_str());
    curl_easy_setopt(curl, CURLOPT_PROXY, "");
    curl_easy_setopt(curl, CURLOPT_PATH_AS_IS, 1L);
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, append);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &reply.body);
    if (!body.empty()) {
        curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers);
        // libcurl does not copy the body, so it must live until the transfer is over.
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, body.c_str());
    }
    if (curl_easy_perform(curl) == CURLE_OK) {
        long status = 0;
        curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
        reply.status = static_cast<int>(status);
    }
    // The handle refers to the header list, so it goes first. The list is freed even when no
    // header was sent.
    curl_easy_cleanup(curl);
    curl_slist_free_all(headers);
    return reply;
}

}  // namespace

RawReply httpGet(const Server& server, const std::string& path) {
    return exchange(server.url() + path, "", "");
}

// The request's own Context works on the same account, and storeStates writes its states back. A
// Refusal thrown by the handler passes to the caller and skips that step.
Json play(Context& c, std::string_view path, const std::string& form) {
    Context request(c.world, c.account, Form(form), c.random, c.clock);
    Json reply = c.world.areas.find(path)->handler(request);
    request.storeStates();
    return reply;
}

WireClient::WireClient(Server& server)
    : settings(Settings::load(server.clientConfig())), server_(server) {}

Json WireClient::post(const std::string& path, const std::string& form) {
    std::string body = fmt::format("{}&user_id={}&_build_nation_={}", form, user_id, nation);
    if (!p_idx.isNull()) {
        body += fmt::format("&p_idx={}&p_idx_hash={}", p_idx.asText(), p_idx_hash);
    }
    if (!sequence_.isNull()) {
        body += "&_seq_=" + sequence_.asText();
    }
    // The hash covers the body exactly as sent, so every field must be added before this. An empty
    // form gives "&user_id=1234&_build_nation_=en" at first.
    const RawReply raw =
        exchange(server_.url() + path, body, sha1Hex(body + settings.request_salt));
    const auto text = checkDigest(settings.reply_salt, raw.body);
    const Json reply = text ? Json::parse(*text).value() : Json();
    if (reply.has("_seq_")) {
        sequence_ = reply["_seq_"];
    }
    if (reply.has("p_idx_hash")) {
        p_idx = reply["p_idx"];
        p_idx_hash = reply["p_idx_hash"].text();
    }
    return reply;
}

Json WireClient::logIn() {
    return post("/game/login", "deviceID=abcdef");
}

Json WireClient::loginData() {
    const int version = specVersion(Tables(gameDataFolder()), languageOf(nation));
    return post("/game/main/varn_init_new", fmt::format("ver={}&s_data_load=0", version));
}

// The members are built in the order folder, server, client, since each needs the one before. The
// clock is set before the login, so that the account starts at kNoon.
StandinTest::StandinTest(AccountKind kind)
    : server(
          {.dataDir = folder.path(), .account = kind, .seed = 1, .cdnDir = folder.path() / "cdn"}) {
    server.setTime(kNoon);
    if (client.logIn().has("type")) {
        post("/game/login/settingPersonal", "user_name=Tester");
    }
}

Account StandinTest::account() {
    Account copy;
    server.withAccount([&](Context& c) { copy = c.account; });
    return copy;
}

}  // namespace brimhold::standin
