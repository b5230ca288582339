#pragma once

#include "Engine/Drawing/Material.h"
#include "Games/ZazerOrivuv/Scripts/Config/ZazerOrivuvLevels.h"
#include "Games/ZazerOrivuv/Scripts/Stack/Ring.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::ZazerOrivuv
{
// The tower of rings above the goal. Its top ring lies at its origin.
class Stack final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    // Builds the level and returns its number of rings: `stackHeight`, unless the level is an authored one.
    int Setup(int levelIndex, int stackHeight);

    // From the top down, dead ones included.
    const std::vector<Ref<Ring>>& Rings() const { return _rings; }
    // Of the soft segments; the first of the list where they have colors of their own.
    const Material& RingMaterial() const { return _ringMaterial; }
    Color HardColor() const { return _hardColor; }
    void SetHardColor(Color color);

    void SetRotateSpeed(float multiplier) { _rotateSpeed = _defaultRotateSpeed * multiplier; }
    void StopSpinning() { _spin = false; }
    void ClearRingsAboveCurrent(const Ring& currentRing);

private:
    int CreateStack(int levelIndex, int stackHeight);
    int CreateCustomStack(int levelIndex);
    void CreateRandomizedStack(int levelIndex, int stackHeight);
    // A hidden ring. Its soft segments take `softColor`, or else the level's material.
    Ring& CreateRing(int levelIndex, const RingSet& set, float segmentRotation, const std::vector<bool>& softSlots,
                     std::string name, std::optional<Color> softColor = {});
    void Append(Ring& ring, const RingSet& set, float yaw);
    void PlaceGoal(const RingSet& set);
    void ShowNearRings();

    Asset<ZazerOrivuvLevels> _levels;
    Ref<Node> _goalRing;
    std::vector<Material> _softMaterials;
    float _defaultRotateSpeed = 48; // degrees per second
    bool _spin = true;
    // Living rings that are shown. Those below are out of sight, and would cost their colliders in every frame.
    int _shownRings = 20;

    std::vector<Ref<Ring>> _rings;
    Material _ringMaterial;
    Color _hardColor = Color::Black;
    float _rotateSpeed = 0;
};
}
