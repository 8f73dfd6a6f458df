#include "engine/ui/text/DistanceField.h"

#include <algorithm>
#include <cmath>

namespace torvane {
namespace {

constexpr float kFar = 1e20f;

// Squared distances to the nearest of the given squared distances along one line, by the lower envelope of the
// parabolas that stand on its points.
class LineTransform {
public:
    explicit LineTransform(int length)
        : m_values(size_t(length)), m_starts(size_t(length) + 1), m_points(size_t(length)) {}

    void Run(float* line, int length, int stride) {
        for (int i = 0; i < length; ++i) m_values[size_t(i)] = line[i * stride];
        int top = 0;
        m_points[0] = 0;
        m_starts[0] = -kFar;
        m_starts[1] = kFar;
        for (int i = 1; i < length; ++i) {
            float start = Crossing(i, m_points[size_t(top)]);
            while (top > 0 && start <= m_starts[size_t(top)]) {
                --top;
                start = Crossing(i, m_points[size_t(top)]);
            }
            if (start <= m_starts[size_t(top)]) {
                m_points[size_t(top)] = i;
                continue;
            }
            ++top;
            m_points[size_t(top)] = i;
            m_starts[size_t(top)] = start;
            m_starts[size_t(top) + 1] = kFar;
        }
        for (int i = 0, k = 0; i < length; ++i) {
            while (m_starts[size_t(k) + 1] < static_cast<float>(i)) ++k;
            const int point = m_points[size_t(k)];
            const auto gap = static_cast<float>(i - point);
            line[i * stride] = gap * gap + m_values[size_t(point)];
        }
    }

private:
    // Where the parabola on i gets lower than the one on k.
    float Crossing(int i, int k) const {
        const auto x = static_cast<float>(i);
        const auto y = static_cast<float>(k);
        return (m_values[size_t(i)] - m_values[size_t(k)] + x * x - y * y) / (2 * (x - y));
    }

    std::vector<float> m_values;
    std::vector<float> m_starts;
    std::vector<int> m_points;
};

void Transform(std::vector<float>& grid, int width, int height) {
    LineTransform line(std::max(width, height));
    for (int x = 0; x < width; ++x) line.Run(grid.data() + x, height, width);
    for (int y = 0; y < height; ++y) line.Run(grid.data() + y * width, width, 1);
}

} // namespace

FontFace::Bitmap ToDistanceField(const FontFace::Bitmap& shape, int spread) {
    if (shape.width == 0 || shape.height == 0) return {};
    FontFace::Bitmap field{.width = shape.width + 2 * spread,
                           .height = shape.height + 2 * spread,
                           .left = shape.left - spread,
                           .top = shape.top + spread};
    const auto size = static_cast<size_t>(field.width) * static_cast<size_t>(field.height);
    std::vector<float> outside(size, kFar);
    std::vector<float> inside(size, 0);
    for (int y = 0; y < shape.height; ++y) {
        for (int x = 0; x < shape.width; ++x) {
            const float cover = static_cast<float>(shape.pixels[size_t(y * shape.width + x)]) / 255;
            if (cover <= 0) continue;
            // A pixel that is half covered lies on the outline, one that is covered more a little inside of it.
            const float gap = 0.5f - cover;
            const auto at = static_cast<size_t>((y + spread) * field.width + x + spread);
            outside[at] = gap > 0 ? gap * gap : 0;
            inside[at] = cover >= 1 ? kFar : gap < 0 ? gap * gap : 0;
        }
    }
    Transform(outside, field.width, field.height);
    Transform(inside, field.width, field.height);
    field.pixels.resize(size);
    for (size_t i = 0; i < size; ++i) {
        const float distance = std::sqrt(inside[i]) - std::sqrt(outside[i]);
        field.pixels[i] =
            static_cast<uint8_t>(std::clamp(128 + distance * 128 / static_cast<float>(spread), 0.0f, 255.0f));
    }
    return field;
}

} // namespace torvane
