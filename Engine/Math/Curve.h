#pragma once

#include <optional>
#include <vector>

namespace Corvalenta
{
struct CurveKey
{
    float Time = 0;
    float Value = 0;

    // Slopes of the curve before and after the key. If one is unset, the curve heads straight for its neighbor on that
    // side. An infinite slope holds the value until the next key.
    std::optional<float> InTangent = std::nullopt;
    std::optional<float> OutTangent = std::nullopt;

    bool operator==(const CurveKey&) const = default;
};

// What a curve does before its first and after its last key.
enum class CurveEnds
{
    Hold,
    Loop,
    PingPong,
};

// A value over time, drawn by a designer. Times may be negative. Without keys the value is 0 everywhere.
class Curve
{
public:
    Curve() = default;
    explicit Curve(std::vector<CurveKey> keys, CurveEnds before = CurveEnds::Hold, CurveEnds after = CurveEnds::Hold);

    float Evaluate(float time) const;
    float operator()(float time) const { return Evaluate(time); }

    // In the order of their time.
    const std::vector<CurveKey>& Keys() const { return _keys; }
    CurveEnds Before() const { return _before; }
    CurveEnds After() const { return _after; }

    bool operator==(const Curve&) const = default;

private:
    float WithinKeys(float time) const;

    std::vector<CurveKey> _keys;
    CurveEnds _before = CurveEnds::Hold;
    CurveEnds _after = CurveEnds::Hold;
};
}
