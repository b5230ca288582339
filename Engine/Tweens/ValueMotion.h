/*
 * Blends a value from a start to an end and writes it through a pair of access functions.
 * ValueMotion fills in the steps of Motion: Begin settles the start, Play asks WayAt for the share
 * of the way and writes the value there. Without a path, the overload of Mix for the value's type
 * gives that value.
 */
#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Tweens/Motion.h"

#include <glm/common.hpp>

namespace Corvalenta::Detail
{
// Gives exactly `from` at 0 and `to` at 1. Eases that leave this range lead beyond the ends.
inline float Mix(float from, float to, float way)
{
    // With from + (to - from) * way, rounding could miss `to` at 1. Here one of the two terms is
    // zero at each end.
    return from * (1 - way) + to * way;
}
inline double Mix(double from, double to, float way)
{
    return from * (1.0 - way) + to * way;
}
inline int Mix(int from, int to, float way)
{
    // Blended as double, because float holds whole numbers exactly only up to 2^24. From 10 to 20
    // at 0.33, about 13.3 becomes 13.
    return RoundToInt(Mix(static_cast<double>(from), static_cast<double>(to), way));
}
inline Vector2 Mix(Vector2 from, Vector2 to, float way)
{
    return glm::mix(from, to, way);
}
inline Vector3 Mix(Vector3 from, Vector3 to, float way)
{
    return glm::mix(from, to, way);
}
inline Vector4 Mix(Vector4 from, Vector4 to, float way)
{
    return glm::mix(from, to, way);
}
inline Quaternion Mix(Quaternion from, Quaternion to, float way)
{
    // To take the shorter arc, slerp may end at the negated quaternion: the same rotation, but not
    // equal to `to`.
    return way == 1 ? to : glm::slerp(from, to, way);
}
inline Color Mix(Color from, Color to, float way)
{
    return {Mix(from.R, to.R, way), Mix(from.G, to.G, way), Mix(from.B, to.B, way), Mix(from.A, to.A, way)};
}

// How a value is read and written.
template <class T>
struct ValueAccess
{
    std::function<T()> Get;
    std::function<void(const T&)> Set;
};

// Changes a value. The way from its start to its end is straight unless a path is given.
template <class T>
class ValueMotion final : public Motion
{
public:
    using Path = std::function<T(const T& from, const T& to, float way)>;

    ValueMotion(const Object* target, ValueAccess<T> access, T to, double seconds, Path path)
        : Motion(target, Ease::OutQuad),
          _access(std::move(access)),
          _path(std::move(path)),
          _to(std::move(to)),
          _seconds(seconds)
    {
    }

    void SetStart(T from)
    {
        // The value jumps to `from` at once, before the motion is first played.
        _from = std::move(from);
        _isStartGiven = true;
        Write(0);
    }

private:
    double PassLength() const override { return _seconds; }

    void Begin() override
    {
        try
        {
            // Reading here instead of in the constructor lets changes made before Begin count.
            _from = _isStartGiven ? _from : _access.Get();
        }
        catch (...)
        {
            Fail();
        }
    }

    void Play(double position) override { Write(WayAt(position)); }

    void PrepareAgain(bool restoresValue) override
    {
        if (restoresValue)
        {
            Play(0);
        }
    }

    void Write(float way)
    {
        try
        {
            _access.Set(_path ? _path(_from, _to, way) : Mix(_from, _to, way));
        }
        catch (...)
        {
            Fail();
        }
    }

    ValueAccess<T> _access;
    Path _path;
    T _from{};
    T _to;
    double _seconds;
    bool _isStartGiven = false;
};
}
