#pragma once

#include "Engine/Math/Vector.h"

#include <cstdint>
#include <deque>
#include <initializer_list>
#include <span>
#include <utility>

namespace Corvalenta
{
// A random number generator that gives the same numbers for the same seed, on every machine and with every standard
// library. Upper bounds are excluded unless the name says otherwise; an empty range gives its lower bound.
class Random
{
public:
    explicit Random(uint64_t seed) { Seed(seed); }
    void Seed(uint64_t seed);
    // Returns an independent generator, seeded from this one. Numbers drawn from it don't change what this generator
    // gives next.
    Random Fork() { return Random{Draw()}; }

    int Int(int from, int to);
    int IntInclusive(int from, int to);
    // A number from 0 to 1; 1 itself is excluded.
    float Unit();
    float Float(float from, float to);
    // Returns true with this probability: never for 0, always for 1.
    bool Chance(float probability) { return Unit() < probability; }

    // Evenly distributed points inside a circle, inside a sphere or on the surface of a sphere, each of radius 1.
    Vector2 InCircle();
    Vector3 InSphere();
    Vector3 OnSphere();

    // Returns a random index, chosen in proportion to the weights. There must be at least one weight. Negative weights
    // count as 0; if all are 0, every index is equally likely.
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

    // For tests: the next whole numbers (`QueueInts`) or units (`QueueUnits`) that anybody draws take these values in
    // turn. It is an error if a whole number lies outside of the range that was asked for.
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
