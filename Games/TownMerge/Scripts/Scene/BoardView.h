#pragma once

#include "Engine/Cameras/CameraDrag.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"

#include <optional>
#include <vector>

namespace Corvalenta::TownMerge
{
class TownMergeEngine;

// Moves the camera back as the land grows, so that all of it fits between the mission panel and the crates, and also on
// screens that are narrower than the one the board was framed for. The player's own dragging and zooming is kept.
class BoardView final : public Component
{
public:
    using Companions = WithCompanions<CameraDrag>;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

private:
    void StepBack(float factor);
    // Multiplies the distance that the player has chosen, and fits it to the screen.
    void ScaleDistance(float factor);

    // By the player's level, as a multiple of the authored distance. The last entry also counts for higher levels.
    std::vector<float> _distanceByLevel;
    Vector3 _pivot{0}; // the point that keeps its place on the screen

    Ref<TownMergeEngine> _engine;
    std::optional<float> _shownDistance; // also such a multiple
    // The factor by which a narrow screen lengthens the distance that the player has chosen.
    float _narrowness = 1;
};
}
