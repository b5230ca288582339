/*
 * Gives a value for a level by a linear formula, an exponential one, or the larger or smaller of
 * both. Level index 0 yields A in both basic formulas.
 */
#pragma once

#include "Engine/Fields/Fields.h"

#include <cmath>

namespace Corvalenta::VerurAvivezer
{
struct LinearProgressionFormula
{
    double A = 0;
    double B = 0;

    double Evaluate(int levelIndex) const { return A + B * levelIndex; }
    void Fields(FieldVisitor& visit);
};

struct ExponentialProgressionFormula
{
    double A = 0;
    double B = 0;

    /* With A 10 and B 1.5, index 2 gives 22.5. */
    double Evaluate(int levelIndex) const { return A * std::pow(B, levelIndex); }
    void Fields(FieldVisitor& visit);
};

enum class Aggregator
{
    Max,
    Min
};

struct CombinedProgressionFormula
{
    VerurAvivezer::Aggregator Aggregator = Aggregator::Max;
    LinearProgressionFormula Linear;
    ExponentialProgressionFormula Exponential;

    double Evaluate(int levelIndex) const;
    void Fields(FieldVisitor& visit);
};
}
