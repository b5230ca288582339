#pragma once

#include "Engine/Cameras/CameraDrag.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"

#include <optional>
#include <vector>

namespace Corvalenta::TownMerge
{
class TownMergeEngine;

// Steps the camera back as the land grows, so that all of it lies between the meta screen and the crates, and on a
// screen that is narrower than the board was framed for. What the player has dragged and zoomed is kept.
class BoardView final : public Component
{
public:
    using Companions = WithCompanions<CameraDrag>;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

private:
    void StepBack(float factor);

    std::vector<float> _distanceByLevel; // as a multiple of the authored one; the last holds from there on
    Vector3 _pivot{0};                   // keeps its place on the screen

    Ref<TownMergeEngine> _engine;
    std::optional<float> _shownDistance;
};
}
