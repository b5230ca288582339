#include "Engine/Content/Template.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Component.h"
#include "Games/RiviRuzozu/Scripts/Level/LevelPieces.h"
#include "Games/RiviRuzozu/Scripts/Sea.h"
#include "Games/RiviRuzozu/Scripts/Stats/AboveZero.h"

#include <algorithm>

// The buoys and scenery around the sea of a level, whatever its size. They have no effect on the rules.
namespace Corvalenta::RiviRuzozu
{
// Shows a level's border as a line of buoys. The border's node is stretched to its length; the buoys are not.
class BuoyLine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void OnStart() override
    {
        const float length = GetNode().LocalScale().x;
        Node& line = Node::Create("Buoys", &GetNode());
        line.SetLocalScale({1 / std::max(length, 1.0f), 1, 1});

        const int count = std::max(RoundToInt(length / _spacing), 1);
        for (int i = 0; i <= count; ++i)
        {
            const float x = length * (static_cast<float>(i) / static_cast<float>(count) - 0.5f);
            _buoys[static_cast<std::size_t>(i) % _buoys.size()].Instantiate(line).SetLocalPosition({x, 0, 0});
        }
    }

private:
    std::vector<Template<Node>> _buoys; // used in turns
    float _spacing = 2;
};

COMPONENT(BuoyLine, Component, _buoys, As<AboveZero<float>>(_spacing))

// Scenery of one kind, in a row around the sea or scattered over it.
struct SceneryBand
{
    std::vector<Template<Node>> Things;
    float Spacing = 10;
    // From the border to the row. Without a distance the things are scattered over the sea.
    std::optional<float> Distance;
    float Scatter = 0;    // how far a thing may lie off its place
    Vector2 Scales{1, 1}; // the smallest and the largest

    void Fields(FieldVisitor& visit);
};

FIELDS(SceneryBand, Things, As<AboveZero<float>>(Spacing), Distance, Scatter, Scales)

// Adds scenery to the level on the same node, the same way each time.
class LagoonScenery final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void OnCreated() override
    {
        const LevelBehaviour& level = *Get<LevelBehaviour>();
        _random.Seed(static_cast<std::uint64_t>(_seed));
        for (const SceneryBand& band : _bands)
        {
            if (band.Distance)
            {
                Surround({level.LevelArea.Min - *band.Distance, level.LevelArea.Size + 2 * *band.Distance}, band);
            }
            else
            {
                Strew(level.LevelArea, band);
            }
        }
    }

private:
    void Surround(const Rect& ring, const SceneryBand& band)
    {
        const Vector2 corners[] = {ring.PointAt({0, 0}), ring.PointAt({1, 0}), ring.PointAt({1, 1}),
                                   ring.PointAt({0, 1})};
        for (int side = 0; side < 4; ++side)
        {
            const Vector2 from = corners[side];
            const Vector2 to = corners[(side + 1) % 4];
            const float count = std::ceil(glm::distance(from, to) / band.Spacing);
            for (float i = 0; i < count; ++i)
            {
                Place(glm::mix(from, to, i / count), band);
            }
        }
    }

    void Strew(const Rect& area, const SceneryBand& band)
    {
        for (float y = band.Spacing / 2; y < area.Size.y; y += band.Spacing)
        {
            for (float x = band.Spacing / 2; x < area.Size.x; x += band.Spacing)
            {
                Place(area.Min + Vector2{x, y}, band);
            }
        }
    }

    void Place(Vector2 place, const SceneryBand& band)
    {
        const Pose pose{FromSea(place + _random.InCircle() * band.Scatter), FromEuler(0, _random.Float(0, 360), 0)};
        Node& thing = _random.Pick(band.Things).Instantiate(GetNode(), pose);
        // Don't scale the height, so that the flat layers of neighbouring things blend into each other.
        const float scale = _random.Float(band.Scales.x, band.Scales.y);
        thing.SetLocalScale({scale, 1, scale});
    }

    std::vector<SceneryBand> _bands;
    int _seed = 0;

    Random _random{0};
};

COMPONENT(LagoonScenery, Component, _bands, _seed)
}
