/*
 * Drives FFmpeg's demuxer and codec as one pull loop. open() builds the whole chain or returns
 * null; nextFrame() then asks the codec for a frame and calls feed() for another packet whenever
 * it runs dry. frameTime() describes the frame that nextFrame() returned last, so it has to be
 * called before the next one is fetched. Once damaged_ is set, no more frames come until rewind()
 * succeeds.
 */
#include "engine/audio/media_decoder.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

#include <mutex>

namespace brimhold {

MediaDecoder::MediaDecoder() : packet_(av_packet_alloc()), frame_(av_frame_alloc()) {}

// Each of these calls accepts null, so a decoder that openTrack() left half built can be destroyed
// too.
MediaDecoder::~MediaDecoder() {
    av_frame_free(&frame_);
    av_packet_free(&packet_);
    avcodec_free_context(&codec_);
    avformat_close_input(&format_);
}

std::unique_ptr<MediaDecoder> MediaDecoder::open(const std::filesystem::path& file, Track track) {
    // Callers report a damaged file once; the library would do so for every packet. Its level is
    // one for all threads, which may open files at the same time.
    static std::once_flag quiet;
    std::call_once(quiet, av_log_set_level, AV_LOG_QUIET);
    std::unique_ptr<MediaDecoder> decoder(new MediaDecoder);
    return decoder->openTrack(file, track) ? std::move(decoder) : nullptr;
}

bool MediaDecoder::openTrack(const std::filesystem::path& file, Track track) {
    // Movies are downloaded, and some formats are playlists that would open other files.
    AVDictionary* options = nullptr;
    av_dict_set(&options, "format_whitelist", "ogg,caf,wav,mp3,flac,mov,matroska", 0);
    // The prefix keeps a colon in the path from being read as the name of a protocol.
    const std::string address = "file:" + file.string();
    const int opened = avformat_open_input(&format_, address.c_str(), nullptr, &options);
    av_dict_free(&options);
    if (opened < 0 || avformat_find_stream_info(format_, nullptr) < 0) {
        return false;
    }

    const AVMediaType type = track == Track::Sound ? AVMEDIA_TYPE_AUDIO : AVMEDIA_TYPE_VIDEO;
    const AVCodec* codec = nullptr;
    index_ = av_find_best_stream(format_, type, -1, -1, &codec, 0);
    if (index_ < 0) {
        return false;
    }
    codec_ = avcodec_alloc_context3(codec);
    codec_->pkt_timebase = format_->streams[index_]->time_base;
    return avcodec_parameters_to_context(codec_, format_->streams[index_]->codecpar) >= 0 &&
           avcodec_open2(codec_, codec, nullptr) >= 0;
}

const AVFrame* MediaDecoder::nextFrame() {
    while (!damaged_) {
        const int result = avcodec_receive_frame(codec_, frame_);
        if (result >= 0) {
            return frame_;
        }
        if (result == AVERROR_EOF) {
            break;
        }
        if (result == AVERROR(EAGAIN)) {
            feed();
        } else {
            damaged_ = true;
        }
    }
    return nullptr;
}

void MediaDecoder::feed() {
    const int result = av_read_frame(format_, packet_);
    if (result == AVERROR_EOF) {
        // An empty packet makes the codec hand out the frames that it still holds.
        damaged_ = avcodec_send_packet(codec_, nullptr) < 0;
        return;
    }
    // Packets of other tracks are dropped here, and nextFrame() simply asks again.
    damaged_ =
        result < 0 || (packet_->stream_index == index_ && avcodec_send_packet(codec_, packet_) < 0);
    av_packet_unref(packet_);
}

// With a time base of 1/90000, a start at 9000 and a stamp of 99000, the result is 90000 / 90000 *
// 1000 = 1000 ms. A missing stamp counts as 0.
Millis MediaDecoder::frameTime() const {
    const AVStream& stream = *format_->streams[index_];
    const auto ticks = [](std::int64_t stamp) {
        return stamp == AV_NOPTS_VALUE ? 0.0 : static_cast<double>(stamp);
    };
    return (ticks(frame_->best_effort_timestamp) - ticks(stream.start_time)) *
           av_q2d(stream.time_base) * 1000;
}

bool MediaDecoder::hasSound() const {
    return av_find_best_stream(format_, AVMEDIA_TYPE_AUDIO, -1, -1, nullptr, 0) >= 0;
}

void MediaDecoder::rewind() {
    damaged_ = avformat_seek_file(format_, index_, INT64_MIN, 0, INT64_MAX, 0) < 0;
    // Drops frames from the old position and ends the drained state, in which the codec would go
    // on reporting the end.
    avcodec_flush_buffers(codec_);
}

}  // namespace brimhold
