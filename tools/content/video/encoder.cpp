/*
 * Encodes a drawn screen and finished audio into an MP4 file with FFmpeg's libraries. writeVideo
 * makes one Track for each stream, then lets the caller draw picture after picture and feeds the
 * sound that belongs to each. Both tracks must exist before the header is written, as it describes
 * the streams, and both must be finished before the trailer.
 */
#include "tools/content/video/encoder.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswscale/swscale.h>
}

#include <fmt/core.h>

#include <array>
#include <stdexcept>

namespace brimhold::content {
namespace {

constexpr int kQuantiser = 3;  // 1 is the finest and 31 the coarsest
constexpr int kAudioBitRate = 96'000;

template <typename T>
using Owned = std::unique_ptr<T, void (*)(T*)>;

// FFmpeg reports failure as a negative number; this turns it into an exception with the library's
// own wording.
void check(int result) {
    if (result < 0) {
        std::array<char, AV_ERROR_MAX_STRING_SIZE> reason{};
        av_strerror(result, reason.data(), reason.size());
        throw std::runtime_error(fmt::format("cannot write the video: {}", reason.data()));
    }
}

Owned<AVFormatContext> openFile(const Path& file) {
    AVFormatContext* opened = nullptr;
    check(avformat_alloc_output_context2(&opened, nullptr, "mp4", file.c_str()));
    // Ownership is taken before the file is opened, so the context is freed even when opening
    // fails.
    Owned<AVFormatContext> format(opened, [](AVFormatContext* context) {
        avio_closep(&context->pb);
        avformat_free_context(context);
    });
    check(avio_open(&format->pb, file.c_str(), AVIO_FLAG_WRITE));
    return format;
}

// One stream of the file, with its encoder and the frame that feeds it.
class Track {
public:
    Track(AVFormatContext& format, AVCodecID id,
          const std::function<void(AVCodecContext&)>& configure)
        : format_(format),
          stream_(avformat_new_stream(&format, nullptr)),
          codec_(avcodec_alloc_context3(avcodec_find_encoder(id)),
                 [](AVCodecContext* codec) { avcodec_free_context(&codec); }),
          frame_(av_frame_alloc(), [](AVFrame* frame) { av_frame_free(&frame); }),
          packet_(av_packet_alloc(), [](AVPacket* packet) { av_packet_free(&packet); }) {
        // The settings must be in place before the encoder is opened, since that is when it reads
        // them.
        configure(*codec_);
        // MP4 keeps the encoder's setup once in its header, not in the stream. Opening the encoder
        // produces that setup, so the parameters are copied only afterwards.
        codec_->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
        check(avcodec_open2(codec_.get(), nullptr, nullptr));
        check(avcodec_parameters_from_context(stream_->codecpar, codec_.get()));
        stream_->time_base = codec_->time_base;

        // One frame serves both kinds of track: a picture has a size and no sample count, sound
        // the reverse, and av_frame_get_buffer allocates accordingly.
        frame_->format = stream_->codecpar->format;
        frame_->width = codec_->width;
        frame_->height = codec_->height;
        frame_->quality = codec_->global_quality;
        frame_->nb_samples = codec_->frame_size;
        frame_->ch_layout = codec_->ch_layout;
        check(av_frame_get_buffer(frame_.get(), 0));
    }

    void add(std::int64_t time, const std::function<void(AVFrame&)>& fill) {
        // The encoder may still hold the previous picture or sound; in that case the frame gets a
        // new buffer instead of overwriting it.
        check(av_frame_make_writable(frame_.get()));
        fill(*frame_);
        // The time counts in the encoder's time base: pictures for the one track, samples for the
        // other.
        frame_->pts = time;
        send(frame_.get());
    }

    // A null frame tells the encoder that no more will come, so it hands out the packets it held
    // back.
    void finish() { send(nullptr); }
    int samplesPerFrame() const { return codec_->frame_size; }

private:
    void send(const AVFrame* frame) {
        check(avcodec_send_frame(codec_.get(), frame));
        // One frame may yield no packet or several, so packets are taken until the encoder has
        // none ready.
        while (avcodec_receive_packet(codec_.get(), packet_.get()) == 0) {
            // The muxer may choose another time base for the stream when it writes the header, so
            // the times are converted.
            av_packet_rescale_ts(packet_.get(), codec_->time_base, stream_->time_base);
            packet_->stream_index = stream_->index;
            // The call takes over the packet's contents and leaves it blank for the next round.
            check(av_interleaved_write_frame(&format_, packet_.get()));
        }
    }

    AVFormatContext& format_;
    // Belongs to the format context, which therefore has to outlive the track.
    AVStream* stream_;
    Owned<AVCodecContext> codec_;
    Owned<AVFrame> frame_;
    Owned<AVPacket> packet_;
};

void configurePictures(AVCodecContext& codec, const Image& screen) {
    codec.width = screen.width();
    codec.height = screen.height();
    codec.pix_fmt = AV_PIX_FMT_YUV420P;
    codec.time_base = {1, kFramesPerSecond};
    codec.gop_size = kFramesPerSecond;
    // This flag asks for constant quality instead of a bit rate. The quality is given in lambda
    // units, hence the factor.
    codec.flags |= AV_CODEC_FLAG_QSCALE;
    codec.global_quality = kQuantiser * FF_QP2LAMBDA;
}

void configureSound(AVCodecContext& codec) {
    // Planar floats: each channel has its own plane, as copySamples fills them.
    codec.sample_fmt = AV_SAMPLE_FMT_FLTP;
    codec.sample_rate = kSampleRate;
    codec.time_base = {1, kSampleRate};
    codec.bit_rate = kAudioBitRate;
    av_channel_layout_default(&codec.ch_layout, 2);
}

void copySamples(const Audio& audio, std::size_t first, AVFrame& frame) {
    for (int i = 0; i < frame.nb_samples; ++i) {
        // The last frame is filled up with silence: of 1500 samples in frames of 1024, the second
        // frame holds 476 and then 548 silent ones.
        const Sample sample = first + i < audio.size() ? audio[first + i] : Sample{};
        reinterpret_cast<float*>(frame.data[0])[i] = sample.left;
        reinterpret_cast<float*>(frame.data[1])[i] = sample.right;
    }
}

}  // namespace

void writeVideo(const Path& file, const Audio& audio, const Image& screen,
                const std::function<void(double seconds)>& draw) {
    av_log_set_level(AV_LOG_ERROR);
    const auto format = openFile(file);
    Track pictures(*format, AV_CODEC_ID_MPEG4,
                   [&](auto& codec) { configurePictures(codec, screen); });
    Track sound(*format, AV_CODEC_ID_AAC, configureSound);
    const Owned<SwsContext> converter(
        sws_getContext(screen.width(), screen.height(), AV_PIX_FMT_RGB32, screen.width(),
                       screen.height(), AV_PIX_FMT_YUV420P, SWS_BILINEAR, nullptr, nullptr,
                       nullptr),
        sws_freeContext);
    check(avformat_write_header(format.get(), nullptr));

    std::size_t sample = 0;
    // The audio sets the length: pictures are drawn until its samples are used up, and empty audio
    // gives none.
    for (int number = 0; sample < audio.size(); ++number) {
        draw(static_cast<double>(number) / kFramesPerSecond);
        pictures.add(number, [&](AVFrame& frame) {
            // The screen has its colours packed in a single plane, so the other pointers stay
            // null.
            const std::array<const std::uint8_t*, 4> planes{
                reinterpret_cast<const std::uint8_t*>(screen.pixels())};
            const std::array<int, 4> strides{screen.width() * 4};
            sws_scale(converter.get(), planes.data(), strides.data(), 0, screen.height(),
                      frame.data, frame.linesize);
        });
        // Sound is sent up to the end of the current picture. With 1600 samples to a picture and
        // 1024 to a sound frame, the first picture takes the frames at 0 and 1024, and the second
        // those at 2048 and 3072.
        for (; sample < samplesIn((number + 1.0) / kFramesPerSecond);
             sample += sound.samplesPerFrame()) {
            sound.add(sample, [&](AVFrame& frame) { copySamples(audio, sample, frame); });
        }
    }
    pictures.finish();
    sound.finish();
    check(av_write_trailer(format.get()));
}

}  // namespace brimhold::content
