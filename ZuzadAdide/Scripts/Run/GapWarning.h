#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::ZuzadAdide
{
class Cell;
class Train;

// Marks the gap that the train will come to within two blocks. Where the track leads off the grid, its last piece is
// marked. The mark throbs.
class GapWarning final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

private:
    const Cell* FindGap() const;

    Ref<Train> _train;
    Ref<Node> _mark;
    float _time = 0; // seconds since the mark appeared
};
}
