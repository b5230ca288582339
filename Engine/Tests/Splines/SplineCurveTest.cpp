/*
 * Checks curves whose places are named by a share of the length, from 0 at the start to 1 at the
 * end. Evaluate leads from a share to a place and Project from a place back to a share, so the two
 * are tested against each other along a winding track. The time that projections take and curves
 * without any length are covered as well.
 */
#include "Engine/Splines/SplineCurve.h"
#include "Engine/Testing/ProcessorTime.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
// Winding down like a slide, about 1,100 units long.
SplineCurve Slide()
{
    std::vector<SplinePoint> points;
    for (int i = 0; i <= 22; ++i)
    {
        // The points sway by 0, 12, 0, -12 and so on, while the track falls from 200 to 24 and
        // runs 1,034 ahead.
        const float side = i % 4 == 1 ? 12.0f : i % 4 == 3 ? -12.0f : 0.0f;
        points.push_back({{side, 200.0f - 8 * i, 47.0f * i}, 4.0f + i % 3, 5.0f * (i % 5)});
    }
    return SplineCurve(points);
}
}

TEST(SplineCurve, RunsThroughItsPointsWithTheirSizeAndRoll)
{
    const SplineCurve curve({{{0, 0, 0}, 1, 0}, {{0, 0, 10}, 3, 90}, {{0, 0, 30}, 2, 90}});
    // The points lie 10 and 20 apart, so the middle one is at a third of the length of 30.
    const SplineSample middle = curve.Evaluate(1.0f / 3);

    EXPECT_NEAR(curve.Length(), 30, 1e-4);
    EXPECT_LT(glm::distance(middle.Position, Vector3(0, 0, 10)), 1e-3);
    EXPECT_NEAR(middle.Size, 3, 1e-3);
    EXPECT_LT(glm::distance(middle.Rotation * Axis::Forward, Axis::Forward), 1e-3);
    // A roll of 90 degrees about the forward axis turns right into up.
    EXPECT_LT(glm::distance(middle.Rotation * Axis::Right, Axis::Up), 1e-3);
}

TEST(SplineCurve, SharesAreSharesOfTheTrueLength)
{
    // Unevenly spaced points: equal shares still lie equally far apart.
    const SplineCurve curve({{{0, 0, 0}}, {{1, 0, 2}}, {{20, 0, 3}}, {{22, 5, 40}}});
    const float step = curve.Length() / 1000;
    for (int i = 0; i < 1000; ++i)
    {
        const Vector3 from = curve.Evaluate(i / 1000.0f).Position;
        const Vector3 to = curve.Evaluate((i + 1) / 1000.0f).Position;
        ASSERT_NEAR(glm::distance(from, to), step, step * 0.01f) << i;
    }
}

TEST(SplineCurve, ProjectionFindsTheShareBack)
{
    const SplineCurve slide = Slide();
    for (int i = 0; i <= 1000; ++i)
    {
        const SplineSample sample = slide.Evaluate(i / 1000.0f);
        ASSERT_NEAR(slide.Project(sample.Position).Share, sample.Share, 1e-4) << i;

        // Also from beside the track, where a racer slides.
        const Vector3 beside = sample.Position + sample.Rotation * Vector3(2, 1, 0);
        // The tolerance is 20 times wider here: 0.002 of about 1,100 units is some 2 units.
        ASSERT_NEAR(slide.Project(beside).Share, sample.Share, 2e-3) << i;
    }
    // Places before the start and past the end get the shares 0 and 1.
    EXPECT_EQ(slide.Project({0, 200, -50}).Share, 0);
    EXPECT_EQ(slide.Project({0, 0, 2000}).Share, 1);
}

TEST(SplineCurve, AThousandProjectionsTakeLessThanTenMilliseconds)
{
    const SplineCurve slide = Slide();
    float sum = 0;
    const auto projectPointsAlongTheSlide = [&]
    {
        for (int i = 0; i < 1000; ++i)
        {
            // Adding up the shares, and testing the sum below, keeps the calls from being
            // optimized away.
            sum += slide.Project({5, 100, 1.034f * i}).Share;
        }
    };
    const double time = MeasureMilliseconds(/*runs=*/5, projectPointsAlongTheSlide);
    EXPECT_GT(sum, 0);
    EXPECT_LT(time, 10);
}

TEST(SplineCurve, DegenerateCurvesHaveSamplesToo)
{
    EXPECT_EQ(SplineCurve().Project({1, 2, 3}).Share, 0);
    EXPECT_EQ(SplineCurve({{{1, 2, 3}, 5}}).Evaluate(0.5f).Position, Vector3(1, 2, 3));
    // Two equal points make a length of 0, by which no share can be divided.
    EXPECT_EQ(SplineCurve({{{1, 2, 3}}, {{1, 2, 3}}}).Project({4, 4, 4}).Position, Vector3(1, 2, 3));
}
}
