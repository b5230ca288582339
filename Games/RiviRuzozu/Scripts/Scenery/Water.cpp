#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/MeshData.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Random/Random.h"
#include "Engine/Time/Clock.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftBehaviour.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftPiece.h"
#include "Games/RiviRuzozu/Scripts/Sea.h"
#include "Games/RiviRuzozu/Scripts/Stats/AboveZero.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <glm/gtc/matrix_transform.hpp>
#include <numbers>

// Wave crests and wakes, which make movement visible on open water. They have no effect on the rules.
namespace Corvalenta::RiviRuzozu
{
namespace
{
constexpr bool IsUnlit = true;

Matrix4 Flat(Vector3 position, Vector2 size)
{
    return glm::scale(glm::translate(Matrix4{1}, position), {size.x, 1, size.y});
}

// A flat strip between two edges. Only its upper side is drawn, because no camera sees the other.
std::shared_ptr<const MeshData> MakeStrip(const std::vector<Vector2>& near, const std::vector<Vector2>& far)
{
    std::vector<Vector3> points;
    std::vector<int> triangles;
    for (int i = 0; i < std::ssize(near); ++i)
    {
        points.insert(points.end(), {FromSea(near[i]), FromSea(far[i])});
        if (i > 0)
        {
            triangles.insert(triangles.end(), {2 * i - 2, 2 * i - 1, 2 * i, 2 * i, 2 * i - 1, 2 * i + 1});
        }
    }
    MeshData strip{.Points = std::move(points), .Normals = {}, .Triangles = std::move(triangles)};
    strip.Normals.assign(strip.Points.size(), Axis::Up);
    return std::make_shared<const MeshData>(std::move(strip));
}

// A wavy line of length 1 that gets thin towards both ends.
std::shared_ptr<const MeshData> MakeCrest()
{
    constexpr int Steps = 12;
    std::vector<Vector2> near;
    std::vector<Vector2> far;
    for (int i = 0; i <= Steps; ++i)
    {
        const float share = static_cast<float>(i) / Steps;
        const Vector2 middle{share - 0.5f, 0.06f * std::cos(share * 4 * std::numbers::pi_v<float>)};
        const Vector2 half{0, 0.008f + 0.045f * std::sin(share * std::numbers::pi_v<float>)};
        near.push_back(middle - half);
        far.push_back(middle + half);
    }
    return MakeStrip(near, far);
}
}

// Wave crests that swell, drift and vanish, wherever the camera looks.
class WaveCrests final : public Renderer
{
public:
    void Fields(FieldVisitor& visit) override;
    Bounds LocalBounds() const override { return {}; }

    void Draw(DrawList& frame) const override
    {
        const Camera* const camera = Camera::Main();
        if (!camera)
        {
            return;
        }
        // The far edge of the picture shows the widest part of the sea, so its corners give the range of x.
        const auto seen = [this, camera](Vector2 corner)
        {
            const Ray ray = camera->ViewportToRay(corner);
            const float distance = Plane{}.Hit(ray).value_or(-1);
            return Vector2Int{glm::floor(ToSea(ray.At(distance > 0 ? std::min(distance, _sight) : _sight)) / _spacing)};
        };
        const Vector2Int farLeft = seen({0, 1});
        for (int z = seen({0.5f, 0}).y - 1; z <= farLeft.y + 1; ++z)
        {
            for (int x = farLeft.x - 1, right = seen({1, 1}).x; x <= right + 1; ++x)
            {
                DrawCrest(frame, {x, z});
            }
        }
    }

private:
    void DrawCrest(DrawList& frame, Vector2Int cell) const
    {
        // Returns a number from 0 to 1 that seems random, but is always the same for this cell and salt.
        const auto scatter = [cell](float salt)
        { return Repeat(std::sin(glm::dot(Vector2{cell}, {12.9898f, 78.233f}) + salt) * 437.585f, 1); };

        const auto age = static_cast<float>(std::fmod(GetClock().Now() / _seconds + scatter(0), 1));
        const float swell = std::sin(age * std::numbers::pi_v<float>);
        const Vector2 place = (Vector2{cell} + 0.8f * Vector2{scatter(1), scatter(2)}) * _spacing + _drift * age;
        const float length = _length * (0.6f + 0.4f * scatter(3)) * std::sqrt(std::max(swell, 0.0f));
        AddSolid(frame, Flat(FromSea(place, GetNode().Position().y), {length, length * swell}), Color::White, IsUnlit)
            .Mesh = _crest;
    }

    float _spacing = 4; // there is one crest in each square of this size
    float _length = 1.5f;
    float _seconds = 4;          // how long a crest lives
    Vector2 _drift{0.6f, -0.4f}; // how far a crest moves in its life
    float _sight = 70;           // greatest distance from the camera

    std::shared_ptr<const MeshData> _crest = MakeCrest();
};

COMPONENT(WaveCrests, Renderer, As<AboveZero<float>>(_spacing), _length, _seconds, _drift, _sight)

// The foam behind a raft. Must sit on a node below the raft's.
class Wake final : public Renderer
{
public:
    void Fields(FieldVisitor& visit) override;
    Bounds LocalBounds() const override { return {}; }

    void OnLateUpdate() override
    {
        const double now = GetClock().Now();
        while (!_foam.empty() && _foam.front().Birth < now - _seconds)
        {
            _foam.pop_front();
        }

        const Vector2 place = ToSea(GetNode().ShownPosition());
        const Vector2 way = place - _lastPlace.value_or(place);
        if (!_lastPlace || glm::length(way) >= _spacing)
        {
            _lastPlace = place;
            Churn(place, Normalized(way), now);
        }
    }

    void Draw(DrawList& frame) const override
    {
        for (const Foam& foam : _foam)
        {
            const auto age = static_cast<float>(GetClock().Now() - foam.Birth) / _seconds;
            const Vector3 position = FromSea(foam.Place + foam.Spread * age, GetNode().Position().y);
            const Matrix4 disc =
                Flat(position, Vector2{foam.Size * (1 - age * age)}) * glm::scale(Matrix4{1}, {1, 0.01f, 1});
            AddSolid(frame, disc, Lerp(Color::White, _fadedColor, age), IsUnlit).Shape = Primitive::Cylinder;
        }
    }

private:
    struct Foam
    {
        Vector2 Place;
        Vector2 Spread; // the way that it drifts until it vanishes
        float Size;
        double Birth; // by `Clock::Now()`
    };

    // Adds foam behind the two outermost pieces, and at a random place between them.
    void Churn(Vector2 place, Vector2 heading, double now)
    {
        const std::vector<Cell> cells = GetNode().GetAbove<RaftBehaviour>(Search::Active)->Cells();
        if (cells.empty() || heading == Vector2{0})
        {
            return;
        }
        const Vector2 right{heading.y, -heading.x};
        const auto [port, starboard] =
            std::ranges::minmax(cells, {}, [right](Cell cell) { return glm::dot(Vector2{cell}, right); });
        const float between = _random.Unit();
        for (const float share : {0.0f, between, 1.0f})
        {
            const Vector2 side = right * (2 * share - 1);
            const Vector2 stern = place + glm::mix(Vector2{port}, Vector2{starboard}, share) + 0.4f * side;
            _foam.push_back({stern + 0.1f * _random.InCircle(), 0.7f * side, _random.Float(0.3f, 0.6f), now});
        }
    }

    float _seconds = 1;    // until foam has vanished
    float _spacing = 0.3f; // how far the raft moves between two additions of foam
    Color _fadedColor = Color::White;

    std::deque<Foam> _foam; // the oldest first
    std::optional<Vector2> _lastPlace;
    // A random generator of its own: how often the wake draws from it depends on the frame rate, which must not change
    // the game.
    Random _random{1};
};

COMPONENT(Wake, Renderer, _seconds, _spacing, _fadedColor)
}
