#pragma once
#include <backend/BufferDescriptor.h>
#include <backend/PixelBufferDescriptor.h>
#include <memory>
#include <span>
#include <vector>

namespace torvane {

// Hands numbers over to the renderer's own thread, which lets go of them when they have arrived.
template <class T>
filament::backend::BufferDescriptor Upload(std::vector<T> values) {
    auto kept = new std::vector<T>(std::move(values));
    return {kept->data(), kept->size() * sizeof(T),
            [](void*, size_t, void* user) { delete static_cast<std::vector<T>*>(user); }, kept};
}

template <class T>
filament::backend::PixelBufferDescriptor UploadPixels(std::vector<T> values, filament::backend::PixelDataFormat format,
                                                      filament::backend::PixelDataType type) {
    auto kept = new std::vector<T>(std::move(values));
    return {kept->data(),
            kept->size() * sizeof(T),
            format,
            type,
            [](void*, size_t, void* user) { delete static_cast<std::vector<T>*>(user); },
            kept};
}

// The same for what changes every frame, without an allocation once enough buffers go round.
class UploadPool {
public:
    template <class T>
    filament::backend::BufferDescriptor Upload(std::span<const T> values) {
        std::unique_ptr<Buffer> buffer = Take();
        const auto* bytes = reinterpret_cast<const std::byte*>(values.data());
        buffer->bytes.assign(bytes, bytes + values.size_bytes());
        Buffer* sent = buffer.release();
        return {sent->bytes.data(), sent->bytes.size(),
                [](void*, size_t, void* user) {
                    std::unique_ptr<Buffer> arrived(static_cast<Buffer*>(user));
                    if (const auto free = arrived->free.lock()) free->push_back(std::move(arrived));
                },
                sent};
    }

private:
    struct Buffer {
        std::vector<std::byte> bytes;
        // Gone when the pool ends while the buffer is on its way.
        std::weak_ptr<std::vector<std::unique_ptr<Buffer>>> free;
    };

    std::unique_ptr<Buffer> Take() {
        if (m_free->empty()) return std::make_unique<Buffer>(Buffer{{}, m_free});
        std::unique_ptr<Buffer> buffer = std::move(m_free->back());
        m_free->pop_back();
        return buffer;
    }

    std::shared_ptr<std::vector<std::unique_ptr<Buffer>>> m_free =
        std::make_shared<std::vector<std::unique_ptr<Buffer>>>();
};

} // namespace torvane
