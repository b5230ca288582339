#pragma once

#include "Engine/Math/Vector.h"

#include <cstdint>
#include <deque>
#include <initializer_list>
#include <span>
#include <utility>

namespace Corvalenta
{
// Draws that are the same for the same seed on every machine and with every standard library.
// A bound is excluded unless the name says otherwise; an empty range gives its lower bound.
class Random
{
public:
    explicit Random(uint64_t seed) { Seed(seed); }
    void Seed(uint64_t seed);
    // A generator of its own: what it draws changes nothing for the owner of this one.
    Random Fork() { return Random{Draw()}; }

    int Int(int from, int to);
    int IntInclusive(int from, int to);
    // 0 included, 1 excluded.
    float Unit();
    float Float(float from, float to);
    // True with this probability: never for 0, always for 1.
    bool Chance(float probability) { return Unit() < probability; }

    // Points of a circle or sphere with radius 1, spread evenly.
    Vector2 InCircle();
    Vector3 InSphere();
    Vector3 OnSphere();

    // The index of one of the weights, of which there is at least one. Those below 0 count as 0; if all are 0, any
    // index is as likely as the next.
    int WeightedIndex(std::span<const float> weights);

    template <class List>
    auto& Pick(List& list)
    {
        return list[Int(0, static_cast<int>(std::size(list)))];
    }

    template <class List>
    void Shuffle(List& list)
    {
        for (int count = static_cast<int>(std::size(list)); count > 1; --count)
        {
            using std::swap;
            swap(list[Int(0, count)], list[count - 1]);
        }
    }

    // For tests: the next whole numbers and the next units take these values in turn, whoever draws them.
    // A whole number outside the range that was asked for is an error.
    void QueueInts(std::initializer_list<int> answers);
    void QueueUnits(std::initializer_list<float> answers);

private:
    uint64_t Draw();
    int DrawInt(int64_t from, int64_t count);

    uint64_t _state[4];
    std::deque<int> _queuedInts;
    std::deque<float> _queuedUnits;
};
}
