#pragma once
#include <memory>
#include <string>

namespace torvane {

// A sound file as it stands on the disk, with its length, which is known without any sound device.
class SoundClip {
public:
    static constexpr const char* kEndings[] = {".ogg", ".wav"};
    // Throws for what is neither Ogg Vorbis nor a wave file.
    static std::shared_ptr<const SoundClip> Read(const std::string& path, std::string bytes);

    std::string path;
    std::string bytes;
    double seconds = 0;
};

} // namespace torvane
