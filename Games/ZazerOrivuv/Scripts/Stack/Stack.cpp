/*
 * Builds the tower of a level from hand-made or generated patterns, then reveals and turns it
 * while the game runs. `_rings` goes from the top down, and its size gives the place of the next
 * ring and of the goal, so rings must be appended in order. New rings are inactive and get their
 * segment lists only when `ShowNearRings` activates them. The hard color is therefore stored here
 * and applied to each ring at that moment.
 */
#include "Games/ZazerOrivuv/Scripts/Stack/Stack.h"

#include "Engine/Content/Clone.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Time/Clock.h"
#include "Games/ZazerOrivuv/Scripts/Stack/StackGenerator.h"

#include <fmt/format.h>

namespace Corvalenta::ZazerOrivuv
{
namespace
{
constexpr float TwistPerRing = -3; // degrees
// How many rings of a generated stack follow each other before the next ones are turned by one more segment.
constexpr int RingsPerTurnedSlot = 25;

void Turn(Node& node, float degrees)
{
    // The stack turns by a small step in each frame; normalizing keeps the rounding errors from
    // adding up.
    node.SetLocalRotation(glm::normalize(node.LocalRotation() * FromEuler(0, degrees, 0)));
}

float NextHue(float hue)
{
    hue += 0.1f;
    // Past the end, the circle starts again at 0 and drops the remainder. The first ring gets 0.1,
    // as the step comes before the use.
    return hue > 1 ? 0 : hue;
}
}

COMPONENT(Stack, Component, _levels, _goalRing, _softMaterials, _defaultRotateSpeed, _spin, _shownRings)

int Stack::Setup(int levelIndex, int stackHeight)
{
    // The list must be empty before building, because its size decides the height of each new
    // ring.
    for (const Ref<Ring>& ring : std::exchange(_rings, {}))
    {
        Destroy(ring->GetNode());
    }
    // Remains in use if the level has no soft segment that may be recolored. Throws if the list of
    // materials is empty.
    _ringMaterial = _softMaterials.at(0);
    const int ringCount = CreateStack(levelIndex, stackHeight);
    for (int i = 0; i < ringCount; ++i)
    {
        // Comes on top of the yaw from `Append`, which sets the whole pose and would erase a twist
        // made earlier. Ring 10 turns by -30 degrees.
        Turn(_rings[i]->GetNode(), TwistPerRing * static_cast<float>(i));
    }
    ShowNearRings();
    SetRotateSpeed(1);
    return ringCount;
}

void Stack::OnUpdate()
{
    ShowNearRings();
    if (_spin)
    {
        Turn(GetNode(), _rotateSpeed * DeltaTime());
    }
}

void Stack::SetHardColor(Color color)
{
    // Kept for the rings not shown yet: they have no segments to color, so the loop below does
    // nothing for them.
    _hardColor = color;
    for (const Ref<Ring>& ring : _rings)
    {
        ring->SetHardColor(color);
    }
}

void Stack::ClearRingsAboveCurrent(const Ring& currentRing)
{
    for (const Ref<Ring>& ring : _rings)
    {
        // The current ring and those level with it stay. Dead rings are left out, or their
        // segments would start to fly again.
        if (!ring->Dead() && ring->Height() > currentRing.Height())
        {
            ring->Die();
        }
    }
}

int Stack::CreateStack(int levelIndex, int stackHeight)
{
    if (_levels->FindAuthored(levelIndex))
    {
        return CreateCustomStack(levelIndex);
    }
    CreateRandomizedStack(levelIndex, stackHeight);
    return stackHeight;
}

int Stack::CreateCustomStack(int levelIndex)
{
    const ZazerOrivuvLevelData& level = *_levels->FindAuthored(levelIndex);
    const RingSet& set = *level.RingSet;
    // Whole degrees leave a gap if the division has a remainder: seven segments get 51 degrees
    // each, and 3 stay open.
    const int wholeDegrees = 360 / set.SegmentsPerRing;
    float hue = 0;
    for (const int pattern : level.Stack)
    {
        std::optional<Color> color;
        if (level.RainbowColors)
        {
            hue = NextHue(hue);
            color = Color::FromHsv({hue, 0.3f, 0.8f});
        }
        Ring& ring =
            CreateRing(levelIndex, set, static_cast<float>(wholeDegrees), level.Rings[pattern].PositiveRingSegments,
                       fmt::format("Ring {}", _rings.size()), color);
        Append(ring, set, 0);
    }
    PlaceGoal(set);
    return static_cast<int>(_rings.size());
}

void Stack::CreateRandomizedStack(int levelIndex, int stackHeight)
{
    const RingSet& set = *_levels->RingSets[levelIndex % _levels->RingSets.size()];
    const float segmentRotation = 360.0f / static_cast<float>(set.SegmentsPerRing);
    const GeneratedStack plan = GenerateStack(levelIndex, stackHeight, set.SegmentsPerRing);
    // One template for each pattern, in the order that the numbers in `plan.Rings` refer to. The
    // templates are only cloned: they stay out of `_rings`, so they are neither shown nor counted.
    const Ring* const templates[] = {
        &CreateRing(levelIndex, set, segmentRotation, plan.Patterns[GeneratedStack::RingA], "Ring"),
        &CreateRing(levelIndex, set, segmentRotation, plan.Patterns[GeneratedStack::RingB], "Ring B"),
        &CreateRing(levelIndex, set, segmentRotation, plan.Patterns[GeneratedStack::AltRing], "Alt Ring")};

    for (int i = 0; i < stackHeight; ++i)
    {
        // Rings 0 to 24 get no extra turn, the next 25 one slot. With eight segments, ring 30 is
        // turned by 45 degrees here and by -90 through the twist in `Setup`.
        const int turnedSlots = i / RingsPerTurnedSlot;
        Append(Clone(*templates[plan.Rings[i]], &GetNode()), set, segmentRotation * static_cast<float>(turnedSlots));
    }
    PlaceGoal(set);
}

Ring& Stack::CreateRing(int levelIndex, const RingSet& set, float segmentRotation, const std::vector<bool>& softSlots,
                        std::string name, std::optional<Color> softColor)
{
    Node& node = Node::Create(std::move(name), &GetNode());
    // Must be inactive before it is filled, so that the ring collects its segments only when
    // shown. By then all slots are there, and a clone finds its own segments.
    node.SetActive(false);
    for (int slot = 0; slot < set.SegmentsPerRing; ++slot)
    {
        const bool isSoft = slot < std::ssize(softSlots) && softSlots[slot];
        Segment& segment = (isSoft ? set.SoftSegment : set.HardSegment).Instantiate(node);
        // Slots follow each other in the direction of negative yaw: of eight, slot 2 is at -90
        // degrees.
        segment.GetNode().SetLocalRotation(FromEuler(0, -segmentRotation * static_cast<float>(slot), 0));
        // A given color applies even to segments marked `DoNotRecolor`. Without one, the level's
        // material is used and remembered for `RingMaterial`.
        if (isSoft && softColor)
        {
            segment.SetColor(*softColor);
        }
        else if (isSoft && !segment.DoNotRecolor)
        {
            _ringMaterial = _softMaterials[levelIndex % _softMaterials.size()];
            segment.SetMaterial(_ringMaterial);
        }
    }
    return node.Add<Ring>();
}

void Stack::Append(Ring& ring, const RingSet& set, float yaw)
{
    // The size before adding is the ring's index: at a segment height of 1, the fourth ring is at
    // -3.
    ring.GetNode().SetLocalPose({{0, -set.SegmentHeight * static_cast<float>(_rings.size()), 0}, FromEuler(0, yaw, 0)});
    _rings.emplace_back(ring);
}

void Stack::PlaceGoal(const RingSet& set)
{
    // Directly below the last ring, so this has to run after all of them were appended.
    _goalRing->SetLocalPosition({0, -set.SegmentHeight * static_cast<float>(_rings.size()), 0});
}

void Stack::ShowNearRings()
{
    int living = 0;
    for (const Ref<Ring>& ring : _rings)
    {
        // Only living rings count, so each broken one lets another appear: with a limit of 20 and
        // three dead rings at the top, the first 23 are active.
        if (!ring->Dead() && ++living > _shownRings)
        {
            return;
        }
        if (!ring->GetNode().IsSelfActive())
        {
            // Activation comes first, because the color reaches only segments that the ring has
            // already collected.
            ring->GetNode().SetActive(true);
            ring->SetHardColor(_hardColor);
        }
    }
}
}
