#pragma once

#include "Engine/Drawing/MeshRenderer.h"

namespace Corvalenta::Application
{
// Lets the `MeshRenderer` of its node show every second facet of a cut stone. Two of them in different colors make a
// gem that glitters as it turns.
class GemFacets final : public Component
{
public:
    using Companions = WithCompanions<MeshRenderer>;

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    bool _isOtherHalf = false;
};
}
