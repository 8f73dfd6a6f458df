#include "engine/platform/SoundClip.h"

#include <cstdint>
#include <cstring>
#include <stdexcept>

namespace torvane {
namespace {

// A little-endian number in the file; 0 behind its end.
template <class T>
T Number(const std::string& bytes, size_t offset) {
    T value = 0;
    if (offset + sizeof(T) <= bytes.size()) std::memcpy(&value, bytes.data() + offset, sizeof(T));
    return value;
}

// The sample rate stands in the first page, the count of all samples in the last one.
double OggSeconds(const std::string& bytes) {
    const size_t header = bytes.find("\x01vorbis");
    const size_t lastPage = bytes.rfind("OggS");
    if (header == std::string::npos || lastPage == std::string::npos) return 0;
    const auto rate = Number<uint32_t>(bytes, header + 12);
    const auto samples = Number<int64_t>(bytes, lastPage + 6);
    return rate > 0 && samples > 0 ? static_cast<double>(samples) / rate : 0;
}

double WaveSeconds(const std::string& bytes) {
    if (!bytes.starts_with("RIFF")) return 0;
    const auto bytesPerSecond = Number<uint32_t>(bytes, 28);
    for (size_t chunk = 12; chunk + 8 <= bytes.size();) {
        const auto size = Number<uint32_t>(bytes, chunk + 4);
        if (bytes.compare(chunk, 4, "data") == 0) return bytesPerSecond > 0 ? double(size) / bytesPerSecond : 0;
        if (size >= bytes.size() - chunk) return 0;
        // Each begins at an even place.
        chunk += 8 + size + size % 2;
    }
    return 0;
}

} // namespace

std::shared_ptr<const SoundClip> SoundClip::Read(const std::string& path, std::string bytes) {
    const double seconds = bytes.starts_with("OggS") ? OggSeconds(bytes) : WaveSeconds(bytes);
    if (seconds <= 0) throw std::runtime_error(path + " is no sound");
    auto clip = std::make_shared<SoundClip>();
    clip->path = path;
    clip->bytes = std::move(bytes);
    clip->seconds = seconds;
    return clip;
}

} // namespace torvane
