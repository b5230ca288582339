#pragma once

#include "Engine/Drawing/Material.h"
#include "Games/ZazerOrivuv/Scripts/Config/ZazerOrivuvLevels.h"
#include "Games/ZazerOrivuv/Scripts/Stack/Ring.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::ZazerOrivuv
{
// The turning tower of rings above the goal. The top ring is at the origin of its node.
class Stack final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    // Builds the level, and returns its number of rings. That is `stackHeight` for a generated level.
    int Setup(int levelIndex, int stackHeight);

    // All rings from the top down, including broken ones.
    const std::vector<Ref<Ring>>& Rings() const { return _rings; }
    // The material of the soft segments. If they have colors of their own, this is the first of `_softMaterials`.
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
    // Creates an inactive ring. Its soft segments get `softColor` or, if there is none, the material of the level.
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
    // How many unbroken rings are active. Rings further down can't be seen, and their colliders would cost time in
    // every frame.
    int _shownRings = 20;

    std::vector<Ref<Ring>> _rings;
    Material _ringMaterial;
    Color _hardColor = Color::Black;
    float _rotateSpeed = 0;
};
}
