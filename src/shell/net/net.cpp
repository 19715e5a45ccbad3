/*
 * Carries a request from its signing to the sender's handler. The body is built and signed once,
 * then posted as often as the connection breaks; a reply has to pass the digest, the parser and
 * the server's flags before its content is read. What passes is granted or refused, and the
 * sender's hooks are preferred to the popups shown here. A shared Call keeps the order and the
 * bytes alive through callbacks, pauses and popups. The sequence number and the pending equipment
 * changes belong to full requests, not to light ones.
 */
#include "shell/net/net.h"

#include "core/crypto.h"
#include "core/log.h"
#include "core/settings.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "engine/net/http.h"
#include "shell/build.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/net/loading_overlay.h"
#include "shell/net/retries.h"
#include "shell/net/session.h"
#include "shell/net/verdict.h"
#include "shell/popups/popups.h"
#include "texts/lib_net.h"

namespace brimhold {
namespace {

namespace words = text::lib_net;

constexpr Millis kTimeout = 15'000;

constexpr int kErrorWithMessage = 1;
constexpr int kErrorFatal = 2;

}  // namespace

// What any reply may hold beside its content.
struct Net::Flags : Verdict {
    ReplyFlag notice;
    ReplyFlag fault;
    std::optional<int> serverError;  // The number of the fault.
    ReplyFlag maintenance;
    ReplyFlag sessionOver;

    void fields(Fields& f) {
        Verdict::fields(f);
        notice = ReplyFlag(f.find("_notice_"));
        maintenance = ReplyFlag(f.find("_maintenence_"));
        sessionOver = ReplyFlag(f.find("session_error"));
        const Json& error = f.find("_error_");
        fault = ReplyFlag(error);
        // A number is kept as the kind of fault; true is no number here and counts as 1 when
        // raised. So 2 is fatal, while 7 only lets the sender go on.
        if (error.number() && !error.isBool()) {
            serverError = error.asInt();
        } else if (fault.isRaised()) {
            serverError = kErrorWithMessage;
        }
    }
};

struct Net::Call {
    // Runs one of the sender's hooks. False when there is none, or the sender is gone.
    template <class Hook, class... Args>
    bool tell(const Hook& hook, const Args&... args) const {
        if (!hook || !sender.active()) {
            return false;
        }
        hook(args...);
        return true;
    }

    // Nobody waits for a background request whose sender is gone, so its failure troubles no one.
    bool isAbandoned() const { return order.light && !sender.active(); }

    static Action wayOn(const CallRef& call) {
        // Holds the call itself, so the order is still there when the player closes a popup much
        // later.
        return [call] { call->tell(call->order.setbacks.wayOn); };
    }

    Order order;
    // Guards the hooks only. The transfer runs in the net's own scope, so a reply is still read
    // and stored after the sender has gone.
    Task sender;
    // Every attempt sends the same bytes, by which the server knows a repeated request.
    HttpRequest request;
    int failures = 0;
};

std::string Net::aesEncode(std::string_view text) const {
    return brimhold::aesEncode(game_.settings.cipher_key, text);
}

std::string Net::aesDecode(std::string_view base64) const {
    return brimhold::aesDecode(game_.settings.cipher_key, base64);
}

void Net::decipherThumbnail(GameFriend& player) const {
    std::string& url = player.p_thumb_url;
    if (!url.starts_with("http://") && !url.starts_with("https://")) {
        url = aesDecode(url);
    }
}

void Net::reset() {
    // Cancelled requests do not reach receive(), which would have hidden the overlay, so that is
    // done below.
    scope_.cancelAll();
    seq_ = -1;
    game_.loadingOverlay.hide();
}

void Net::start(Scope& scope, Order order) {
    // The hash covers exactly these bytes with the salt behind them, so nothing may be added to
    // the body afterwards.
    const std::string body = Form(order.data).append(envelope(order.light)).text();
    HttpRequest request{.url = game_.session.gameDomain + order.url,
                        .headers = {{"Hash", sha1Hex(body + game_.settings.request_salt)},
                                    {"Content-Type", "application/x-www-form-urlencoded"},
                                    {"Accept-Language", "ko-KR"}},
                        .body = body,
                        .timeout = kTimeout};
    log::debug("request {}", order.url);
    attempt(std::make_shared<Call>(Call{std::move(order), scope.token(), std::move(request)}));
}

Form Net::envelope(bool light) const {
    const Session& session = game_.session;
    const PlatformUser& me = session.ruvozInfo.myInfo;
    Form form = light ? Form{{"user_id", session.user_id}}
                      : Form{{"did", me.did},
                             {"vid", me.vid},
                             {"uid", me.uid},
                             {"user_id", me.user_id},
                             {"_build_nation_", game_.texts.nation()}};
    if (session.p_idx) {
        form.add("p_idx", *session.p_idx).add("p_idx_hash", session.p_idx_hash);
    }
    if (!session.clientSession.empty()) {
        form.add("cl_session", session.clientSession);
    }
    if (!light && seq_ > -1) {
        form.add("_seq_", seq_);
    }
    form.add("isGuest", session.isGuest);
    form.add("market", game_.build.market).add("_build_ver_", kBuildVer);
    // Left out of light requests, because receive() does not clear the changes after those and
    // they would be sent twice.
    if (const Json changes = game_.data.equipmentChanges.report(); !changes.empty() && !light) {
        form.add("ci", changes);
    }
    return form;
}

void Net::attempt(const CallRef& call) {
    showLoading(*call);
    // Posting uses up a copy, so the next attempt still has the request. The callback goes into
    // the copy as well: stored in the call, it would make the call own itself.
    HttpRequest request = call->request;
    request.onDone = [this, call](const HttpResponse& response) { receive(call, response); };
    game_.http.post(scope_, std::move(request));
}

void Net::showLoading(const Call& call) {
    if (!call.order.light) {
        game_.loadingOverlay.show(call.order.loadingText);
    }
}

void Net::receive(const CallRef& call, const HttpResponse& response) {
    if (!call->order.light) {
        game_.loadingOverlay.hide();
    }
    if (response.failed()) {
        log::warn("{}: {}", call->order.url, response.error);
        retry(call);
        return;
    }
    if (response.body.empty()) {
        giveUp(*call, words::kNoReply);
        return;
    }
    // The status is not looked at: an error page has no digest.
    const auto text = checkDigest(game_.settings.reply_salt, response.body);
    if (!text) {
        giveUp(*call, words::kWrongDigest);
        return;
    }
    const std::optional<Json> reply = Json::parse(*text);
    // A server may write an empty record as an empty list. A bare value grants nothing.
    if (!reply || !(reply->isObject() || reply->isList())) {
        giveUp(*call, words::kNotJson);
        return;
    }
    const auto flags = readLeniently<Flags>(*reply, call->order.url);
    // Comes before the bookkeeping: a flagged reply leaves the sequence number and the equipment
    // changes as they are, so the changes go out with the next full request.
    if (handleFlags(call, flags)) {
        return;
    }
    if (!call->order.light) {
        // A reply without a number keeps the old one. Refused replies count here too, as the
        // refusal is looked at only afterwards.
        seq_ = (*reply)["_seq_"].asInt64(seq_);
        game_.data.equipmentChanges.clear();
    }
    if (flags.refused() && !call->order.readsRefusal) {
        refuse(call, flags.reason());
    } else {
        grant(call, *reply, flags);
    }
}

void Net::retry(const CallRef& call) {
    if (call->isAbandoned()) {
        return;
    }
    const Action again = [this, call] { attempt(call); };
    // The count runs on after a notice, so the remainder spaces the questions evenly: if the limit
    // were 3, failures 3 and 6 would ask, and 1, 2, 4 and 5 would retry after a pause.
    if (++call->failures % kAttemptsBeforeAsking != 0) {
        showLoading(*call);
        scope_.after(kRetryPause, again);
    } else if (call->order.setbacks.onFail) {
        call->tell(call->order.setbacks.onFail);
    } else {
        game_.popups.notice(scope_, words::kUnreachable, again);
    }
}

void Net::giveUp(const Call& call, TextId reason) {
    log::warn("{}: the reply is damaged", call.order.url);
    // A sender with an onFail hook gets no popup, even if it is gone by now and the hook does not
    // run.
    if (call.order.setbacks.onFail) {
        call.tell(call.order.setbacks.onFail);
    } else if (!call.isAbandoned()) {
        game_.popups.fatal(reason);
    }
}

bool Net::handleFlags(const CallRef& call, const Flags& flags) {
    const Action wayOn = Call::wayOn(call);
    // The first flag that matches decides, and true tells receive() to leave the content unread.
    // Both answers of a confirm popup lead on the same way, so the player cannot get stuck on it.
    if (flags.notice.isRaised()) {
        game_.popups.confirm(scope_, flags.notice.reason(flags.msg), wayOn, wayOn);
    } else if (flags.serverError == kErrorWithMessage) {
        game_.popups.confirm(scope_, flags.fault.reason(flags.msg), wayOn, wayOn);
    } else if (flags.serverError == kErrorFatal) {
        game_.popups.fatal(flags.fault.reason(flags.msg));
    } else if (flags.serverError) {
        wayOn();
    } else if (flags.maintenance.isRaised()) {
        game_.popups.fatal(flags.maintenance.reason(flags.msg));
    } else if (!call->order.light && flags.sessionOver.isRaised()) {
        game_.popups.fatal(flags.sessionOver.reason(
            flags.msg, std::array{words::kSessionOver, words::kStartAgain}));
    } else {
        return false;
    }
    return true;
}

void Net::refuse(const CallRef& call, const Words& reason) {
    // tell() is also false when the sender is gone, so the player still gets the reason as a
    // notice.
    if (!call->tell(call->order.setbacks.onRefused, reason.in(game_.texts))) {
        game_.popups.notice(scope_, reason, Call::wayOn(call));
    }
}

void Net::grant(const CallRef& call, const Json& reply, const Flags& flags) {
    Steps steps;
    try {
        if (call->order.needsConsent && !flags.error.isSaid()) {
            throw FieldError(call->order.url + ": no word of consent");
        }
        // The whole reply is read before anything is stored, so a FieldError from reading leaves
        // the data untouched.
        steps = call->order.accept(reply, flags.refused());
        steps.store();
    } catch (const FieldError& error) {
        log::warn("cannot read {}", error.what());
        if (!call->tell(call->order.setbacks.onFail)) {
            refuse(call, flags.error.reason(flags.msg, words::kUnexpectedReply));
        }
        return;
    }
    // Outside the try block, so that an error thrown by the handler is not taken for an unreadable
    // reply.
    call->tell(steps.handle);
}

}  // namespace brimhold
