#include "Engine/Content/ICheckedAsset.h"
#include "Engine/Content/Template.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Json/Json.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Random/Random.h"
#include "Games/GrowthEater/Scripts/Level/GrowthEaterEdibleBlock.h"

#include <algorithm>
#include <limits>
#include <map>
#include <vector>

namespace Corvalenta::GrowthEater
{
// A belt of scenery around the map, outside the fence.
struct SceneryBelt
{
    // Distance from the fence; pieces that are higher than this would hide an eater who stands at the fence.
    float Distance = 3;
    float Spacing = 4;
    float MostTurn = 0; // in degrees
    std::vector<Template<Node>> Pieces;

    void Fields(FieldVisitor& visit);
};

FIELDS(SceneryBelt, Distance, Spacing, MostTurn, Pieces)

// Creates a map from a few numbers. Blocks stand in rows and rings, small ones near the start and large ones further
// out, with a fence and scenery around them. The same seed always gives the same map. Existing children of the node
// keep their places free.
class TownLayout final : public Component, public ICheckedAsset
{
public:
    void Fields(FieldVisitor& visit) override;
    void Check() const override;
    void OnCreated() override;

private:
    using Model = Template<GrowthEaterEdibleBlock>;

    struct Plot
    {
        Vector3 Center;
        float Radius;
    };

    void PlaceBlocks();
    // Places some equal blocks together, in a ring or in one or two rows.
    void PlaceClump(const Model& model, int count, float nearest, float farthest);
    // Reserves room for a circle and returns its middle. On a full map, circles may overlap. `nearest` and `farthest`
    // are the wanted distances from the middle of the map.
    Vector3 ClaimPlot(float radius, float nearest, float farthest);
    // `side` turns things that are placed at the back of the map (+z) to one of its four sides.
    void PlaceFence(Quaternion side);
    void PlaceBelt(const SceneryBelt& belt, Quaternion side);

    int _seed = 0;
    float _halfWidth = 10;      // from the middle of the map to the fence
    std::vector<int> _counts;   // number of blocks of each size, the smallest size first
    std::vector<Model> _models; // models of the same size take turns
    Template<Node> _rug;        // lies below a ring; the template is 1 wide
    Template<Node> _fence;      // the template is 2 long
    std::vector<SceneryBelt> _belts;
    Ref<Node> _scenery;
    Ref<Node> _field;       // the ground inside the fence; the template is 1 wide
    Ref<Node> _countryside; // the belts stand at the height of this node

    Random _random{0};
    std::vector<Plot> _plots;
};

COMPONENT(TownLayout, Component, _seed, _halfWidth, _counts, _models, _rug, _fence, _belts, _scenery, _field,
          _countryside)

void TownLayout::Check() const
{
    if (std::ranges::any_of(_belts, [](const SceneryBelt& belt) { return belt.Spacing <= 0; }))
    {
        throw JsonError{"the spacing of a belt must be above 0, or the belt would never end"};
    }
}

void TownLayout::OnCreated()
{
    // Radii that stay free, around the place where the eater starts and around each child of the node but the scenery.
    constexpr float RoomForEater = 0.8f;
    constexpr float RoomForChild = 1.6f;
    constexpr float FieldBeyondFence = 1.5f; // on both sides together

    _random.Seed(_seed);
    _plots = {{Vector3{0}, RoomForEater}};
    for (const Node* child : GetNode().Children())
    {
        _plots.push_back({child->Position(), child == _scenery.Get() ? 0 : RoomForChild});
    }
    PlaceBlocks();
    const float fieldWidth = 2 * _halfWidth + FieldBeyondFence;
    _field->SetLocalScale({fieldWidth, 1, fieldWidth});
    for (const float yaw : {0.0f, 90.0f, 180.0f, 270.0f})
    {
        PlaceFence(FromEuler(0, yaw, 0));
        for (const SceneryBelt& belt : _belts)
        {
            PlaceBelt(belt, FromEuler(0, yaw, 0));
        }
    }
}

void TownLayout::PlaceBlocks()
{
    // For each size of blocks, the smallest first: how many stand together, and how far from the middle of the map, in
    // shares of its half width.
    constexpr int ClumpSizes[] = {8, 6, 4, 3, 2, 1};
    constexpr float Nearest[] = {0, 0.1f, 0.2f, 0.35f, 0.5f, 0.6f};
    constexpr float Farthest[] = {0.5f, 0.7f, 0.9f, 1, 1, 1};

    std::map<float, std::vector<Model>> bySize;
    for (const Model& model : _models)
    {
        bySize[model->Size()].push_back(model);
    }

    // Places some of the smallest blocks first, so that the player can see food from the start.
    constexpr float nearest = 0, farthest = 2;
    std::vector<int> left = _counts;
    for (std::size_t turn = 0; turn < 3 && !bySize.empty() && !left.empty() && left[0] >= ClumpSizes[0]; ++turn)
    {
        const std::vector<Model>& smallest = bySize.begin()->second;
        PlaceClump(smallest[turn % smallest.size()], ClumpSizes[0], nearest, farthest);
        left[0] -= ClumpSizes[0];
    }
    // Then places the others from the largest to the smallest, because large ones need the most room.
    for (int rank = static_cast<int>(std::min({_counts.size(), bySize.size(), std::size(ClumpSizes)})) - 1; rank >= 0;
         --rank)
    {
        const std::vector<Model>& models = std::next(bySize.begin(), rank)->second;
        for (int placed = 0, turn = 0; placed < left[rank]; placed += ClumpSizes[rank], ++turn)
        {
            PlaceClump(models[turn % models.size()], std::min(ClumpSizes[rank], left[rank] - placed),
                       Nearest[rank] * _halfWidth, Farthest[rank] * _halfWidth);
        }
    }
}

void TownLayout::PlaceClump(const Model& model, int count, float nearest, float farthest)
{
    const float gap = model->Size() * 1.15f; // from the middle of one block to that of the next
    const bool isRing = count >= 6 && _random.Chance(0.6f);
    const bool hasTwoRows = count > 3;
    const int columns = hasTwoRows ? (count + 1) / 2 : count;
    const float ringRadius = gap * static_cast<float>(count) / 6; // a circle is about 6 times as long as its radius
    const float radius =
        isRing ? ringRadius + gap / 2 : gap * (static_cast<float>(columns) + (hasTwoRows ? 0.5f : 0)) / 2;
    const Vector3 center = ClaimPlot(radius, nearest, farthest);
    const Quaternion turn = FromEuler(0, 90.0f * static_cast<float>(_random.Int(0, 2)), 0);
    if (isRing)
    {
        _rug.Instantiate(*_scenery, {center, FromEuler(0, _random.Float(0, 90), 0)})
            .SetLocalScale({radius * 1.7f, 1, radius * 1.7f});
    }

    for (int i = 0; i < count; ++i)
    {
        const Vector3 inRing = DirectionOfYaw(360.0f * static_cast<float>(i) / static_cast<float>(count)) * ringRadius;
        const Vector3 inRow = Vector3{i % columns - (columns - 1) / 2.0, 0, hasTwoRows ? i / columns - 0.5 : 0} * gap;
        Node& block = model.Instantiate(GetNode(), {center + turn * (isRing ? inRing : inRow), turn}).GetNode();
        const Bounds bounds = block.Get<Renderer>()->LocalBounds();
        block.GetOrAdd<BoxCollider>().SetShape({bounds.Center, bounds.Size()});
    }
}

Vector3 TownLayout::ClaimPlot(float radius, float nearest, float farthest)
{
    constexpr int Attempts = 400;
    constexpr float RoomAtFence = 0.3f;
    const float edge = _halfWidth - radius - RoomAtFence;
    Vector3 best{0};
    float bestRoom = -std::numeric_limits<float>::max();
    for (int attempt = 0; attempt < Attempts && bestRoom < 0; ++attempt)
    {
        // If there is no room between the two distances, the search goes further and further out.
        const float distance = _random.Float(nearest, farthest + _halfWidth * static_cast<float>(attempt) / Attempts);
        const Vector3 spot = glm::clamp(DirectionOfYaw(_random.Float(0, 360)) * distance, -edge, edge);
        float room = _halfWidth;
        for (const Plot& plot : _plots)
        {
            room = std::min(room, glm::distance(spot, plot.Center) - plot.Radius - radius);
        }
        if (room > bestRoom)
        {
            bestRoom = room;
            best = spot;
        }
    }
    _plots.push_back({best, radius});
    return best;
}

void TownLayout::PlaceFence(Quaternion side)
{
    // An invisible wall stops the eater, because the fence has no collider.
    Node& wall = Node::Create("Wall", _scenery.Get());
    wall.SetRotation(side);
    wall.Add<BoxCollider>().SetShape({{0, 10, _halfWidth + 5}, {2 * _halfWidth + 20, 22, 10}});
    for (float x = 1 - _halfWidth; x < _halfWidth; x += 2)
    {
        _fence.Instantiate(*_scenery, {side * Vector3{x, 0, _halfWidth + 0.1f}, side});
    }
}

void TownLayout::PlaceBelt(const SceneryBelt& belt, Quaternion side)
{
    // Each side includes its first corner, but not its last one, which belongs to the next side.
    const float reach = _halfWidth + belt.Distance;
    const int count = FloorToInt(2 * reach / belt.Spacing);
    for (int i = 0; i < count; ++i)
    {
        const Vector3 place{reach * (2.0f * static_cast<float>(i) / static_cast<float>(count) - 1), 0,
                            reach + _random.Float(-0.06f, 0.06f) * belt.Distance};
        const Pose pose{_countryside->ToWorldPoint(side * place), FromEuler(0, _random.Float(0, belt.MostTurn), 0)};
        _random.Pick(belt.Pieces).Instantiate(*_countryside, pose);
    }
}
}
