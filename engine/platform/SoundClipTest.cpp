/*
 * Builds small wave and Ogg files byte by byte and checks the length that reading gives, or that
 * it throws.
 */
#include "engine/platform/SoundClip.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

std::string LittleEndian(uint64_t value, int bytes) {
    std::string text;
    for (int i = 0; i < bytes; ++i, value >>= 8) text += static_cast<char>(value & 0xFF);
    return text;
}

TEST(SoundClip, KnowsItsLengthWithoutADevice) {
    const std::string header = "RIFF" + LittleEndian(0, 4) + "WAVEfmt " + LittleEndian(16, 4) + LittleEndian(1, 2) +
                               LittleEndian(1, 2) + LittleEndian(8000, 4) + LittleEndian(16000, 4) + LittleEndian(0, 4);
    const std::string data = "data" + LittleEndian(4000, 4) + std::string(4000, '\0');
    // 4000 bytes of sound at 16000 a second make 0.25 seconds.
    EXPECT_DOUBLE_EQ(SoundClip::Read("beep", header + data)->seconds, 0.25);
    // The size of 3 leaves out the filler byte, which the reader must skip to find the next chunk.
    const std::string name = "LIST" + LittleEndian(3, 4) + "car" + '\0';
    EXPECT_DOUBLE_EQ(SoundClip::Read("named beep", header + name + data)->seconds, 0.25);
    // In 32 bits this size and the 8 bytes of the chunk's head add up to 0, so a reader that only
    // added them would never move on.
    const std::string endless = "LIST" + LittleEndian(0xFFFFFFF8, 4);
    EXPECT_THROW(SoundClip::Read("damaged", header + endless + data), std::runtime_error);

    const std::string page = "OggS" + LittleEndian(0, 2);
    const std::string ogg = page + LittleEndian(0, 20) + "\x01vorbis" + LittleEndian(0, 5) + LittleEndian(44100, 4) +
                            page + LittleEndian(66150, 8);
    // 66150 samples at 44100 a second.
    EXPECT_DOUBLE_EQ(SoundClip::Read("horn", ogg)->seconds, 1.5);
    EXPECT_THROW(SoundClip::Read("text", "no sound at all"), std::runtime_error);
}

} // namespace
} // namespace torvane
