#include "Engine/Drawing/DistanceField.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta
{
namespace
{
constexpr float Far = 1e10f;

// One step of a distance transform, which is applied to all columns and then to all rows. Each pixel j of a line has a
// squared distance f(j), and offers f(j) + (i - j)^2 to every pixel i. Seen along the line, the offers are parabolas.
// Two of them cross only once, so each is the lowest on one stretch at most, and a single walk finds these stretches.
class LineTransform
{
public:
    explicit LineTransform(int maxLength) : _values(maxLength), _roots(maxLength), _borders(maxLength + 1) {}

    // Replaces each f(i) by the lowest offer. The pixels of the line are `stride` numbers apart.
    void Apply(float* line, int stride, int length)
    {
        for (int i = 0; i < length; ++i)
        {
            _values[i] = line[i * stride];
        }
        int last = 0;
        _roots[0] = 0;
        _borders[0] = -Far;
        _borders[1] = Far;
        for (int i = 1; i < length; ++i)
        {
            float crossing = Crossing(i, _roots[last]);
            while (last > 0 && crossing <= _borders[last])
            {
                --last;
                crossing = Crossing(i, _roots[last]);
            }
            ++last;
            _roots[last] = i;
            _borders[last] = crossing;
            _borders[last + 1] = Far;
        }
        for (int i = 0, root = 0; i < length; ++i)
        {
            while (_borders[root + 1] < static_cast<float>(i))
            {
                ++root;
            }
            const auto distance = static_cast<float>(i - _roots[root]);
            line[i * stride] = _values[_roots[root]] + distance * distance;
        }
    }

private:
    // Where the parabolas of two pixels meet: f(a) + (p - a)^2 = f(b) + (p - b)^2, solved for p.
    float Crossing(int a, int b) const
    {
        const auto x = static_cast<float>(a);
        const auto y = static_cast<float>(b);
        return (_values[a] - _values[b] + x * x - y * y) / (2 * (x - y));
    }

    std::vector<float> _values;  // f
    std::vector<int> _roots;     // the pixels whose parabolas are the lowest somewhere, in their order
    std::vector<float> _borders; // where each of these parabolas begins to be the lowest
};

void ToSquaredDistances(std::vector<float>& grid, int width, int height)
{
    LineTransform transform(std::max(width, height));
    for (int x = 0; x < width; ++x)
    {
        transform.Apply(grid.data() + x, width, height);
    }
    for (int y = 0; y < height; ++y)
    {
        transform.Apply(grid.data() + y * width, 1, width);
    }
}
}

std::vector<std::uint8_t> ToDistanceField(std::span<const std::uint8_t> coverage, int width, int height, int reach)
{
    std::vector<float> toInside(coverage.size());
    std::vector<float> toOutside(coverage.size());
    for (std::size_t i = 0; i < coverage.size(); ++i)
    {
        const float share = static_cast<float>(coverage[i]) / 255;
        const float inner = std::max(0.0f, share - 0.5f);
        const float outer = std::max(0.0f, 0.5f - share);
        toInside[i] = share <= 0 ? Far : outer * outer;
        toOutside[i] = share >= 1 ? Far : inner * inner;
    }
    ToSquaredDistances(toInside, width, height);
    ToSquaredDistances(toOutside, width, height);

    std::vector<std::uint8_t> distances;
    distances.reserve(coverage.size() / 4);
    const auto distanceAt = [&](int x, int y)
    {
        const std::size_t i = static_cast<std::size_t>(y) * width + x;
        return std::sqrt(toOutside[i]) - std::sqrt(toInside[i]);
    };
    for (int y = 0; y + 1 < height; y += 2)
    {
        for (int x = 0; x + 1 < width; x += 2)
        {
            const float sum = distanceAt(x, y) + distanceAt(x + 1, y) + distanceAt(x, y + 1) + distanceAt(x + 1, y + 1);
            // A quarter of the sum is the mean, and half of that counts pixels of the field.
            const float value = 128 + sum / 8 * 127 / static_cast<float>(reach);
            distances.push_back(static_cast<std::uint8_t>(std::clamp(value, 0.0f, 255.0f)));
        }
    }
    return distances;
}
}
