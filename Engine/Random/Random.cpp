/*
 * Draws 64 bits at a time from a seeded state and shapes them into numbers, points and choices.
 * Whole numbers go through `DrawInt` and fractions through `Unit`, which points and weighted
 * choices build on. Both take queued answers first, and those leave the state untouched.
 */
#include "Engine/Random/Random.h"

#include <algorithm>
#include <bit>
#include <cassert>
#include <cmath>
#include <fmt/format.h>
#include <stdexcept>

namespace Corvalenta
{
namespace
{
// Spreads neighboring seeds over the whole state (SplitMix64).
uint64_t NextOfSeed(uint64_t& seed)
{
    uint64_t mixed = seed += 0x9e3779b97f4a7c15;
    mixed = (mixed ^ (mixed >> 30)) * 0xbf58476d1ce4e5b9;
    mixed = (mixed ^ (mixed >> 27)) * 0x94d049bb133111eb;
    return mixed ^ (mixed >> 31);
}

// The queue must not be empty.
template <class T>
T TakeFirst(std::deque<T>& queue)
{
    const T first = queue.front();
    queue.pop_front();
    return first;
}

float Weight(float weight)
{
    return std::max(weight, 0.0f);
}
}

void Random::Seed(uint64_t seed)
{
    // The four values come from different inputs of a one-to-one mixing, so they cannot all be 0,
    // a state that `Draw` would never leave. Queued answers stay.
    std::ranges::generate(_state, [&seed] { return NextOfSeed(seed); });
}

// xoshiro256**
uint64_t Random::Draw()
{
    const uint64_t result = std::rotl(_state[1] * 5, 7) * 9;
    const uint64_t shifted = _state[1] << 17;
    _state[2] ^= _state[0];
    _state[3] ^= _state[1];
    _state[1] ^= _state[2];
    _state[0] ^= _state[3];
    _state[2] ^= shifted;
    _state[3] = std::rotl(_state[3], 45);
    return result;
}

int Random::DrawInt(int64_t from, int64_t count)
{
    // An empty or reversed range thus gives `from`.
    count = std::max<int64_t>(count, 1);
    if (!_queuedInts.empty())
    {
        const int answer = TakeFirst(_queuedInts);
        if (answer < from || answer >= from + count)
        {
            throw std::out_of_range(fmt::format("queued {}, asked for {} to {}", answer, from, from + count - 1));
        }
        return answer;
    }
    // Draw() / 2^64 is a number from 0 to 1, with 1 excluded. Multiplied by `count` and rounded down:
    const auto offset = static_cast<unsigned __int128>(Draw()) * static_cast<uint64_t>(count) >> 64;
    // A draw of 2^63 with a count of 6 gives the offset 3.
    return static_cast<int>(from + static_cast<int64_t>(offset));
}

int Random::Int(int from, int to)
{
    // 64 bits, because the distance between two ints can exceed an int.
    return DrawInt(from, int64_t{to} - from);
}

int Random::IntInclusive(int from, int to)
{
    return DrawInt(from, int64_t{to} - from + 1);
}

float Random::Unit()
{
    // 24 bits are what a float holds; more could round up to 1.
    return _queuedUnits.empty() ? static_cast<float>(Draw() >> 40) * 0x1p-24f : TakeFirst(_queuedUnits);
}

float Random::Float(float from, float to)
{
    const float value = from + (to - from) * Unit();
    // Rounding can reach `to`, so the result steps back by one float. If both bounds are equal, it
    // stays as it is.
    return value == to ? std::nextafter(to, from) : value;
}

// Tries points in the surrounding square until one lies in the circle, which keeps them evenly
// spread. Each try takes two units.
Vector2 Random::InCircle()
{
    Vector2 point;
    do
    {
        point.x = Float(-1, 1);
        point.y = Float(-1, 1);
    } while (glm::dot(point, point) > 1);
    return point;
}

Vector3 Random::InSphere()
{
    Vector3 point;
    do
    {
        point.x = Float(-1, 1);
        point.y = Float(-1, 1);
        point.z = Float(-1, 1);
    } while (glm::dot(point, point) > 1);
    return point;
}

Vector3 Random::OnSphere()
{
    Vector3 point;
    do
    {
        // Close to the center, a direction is imprecise or missing.
        point = InSphere();
    } while (glm::dot(point, point) < 1e-6f);
    return Normalized(point);
}

int Random::WeightedIndex(std::span<const float> weights)
{
    assert(!weights.empty());
    float total = 0;
    for (const float weight : weights)
    {
        total += Weight(weight);
    }
    if (total == 0)
    {
        return Int(0, static_cast<int>(weights.size()));
    }

    // With weights 1, -2 and 3 the total is 4. A draw of 2.5 passes the first, leaving 1.5, skips
    // the second and ends at index 2.
    float rest = Float(0, total);
    int lastPossible = 0;
    for (int i = 0; i < static_cast<int>(weights.size()); ++i)
    {
        if (Weight(weights[i]) > 0)
        {
            lastPossible = i;
            if (rest < weights[i])
            {
                break;
            }
            rest -= weights[i];
        }
    }
    // If rounding lets the draw outlast all weights, this is the last index with a positive one.
    return lastPossible;
}

void Random::QueueInts(std::initializer_list<int> answers)
{
    _queuedInts.insert(_queuedInts.end(), answers);
}

void Random::QueueUnits(std::initializer_list<float> answers)
{
    _queuedUnits.insert(_queuedUnits.end(), answers);
}
}
