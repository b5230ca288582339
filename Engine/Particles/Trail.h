#pragma once

#include "Engine/Drawing/Renderer.h"

#include <deque>

namespace Corvalenta
{
// A band that shows for a while where its node has been.
class Trail final : public Renderer
{
public:
    void Fields(FieldVisitor& visit) override;

    void Clear() { _places.clear(); }
    // Stops or continues the trail. After stopping, the existing band fades away; continuing starts a new band at the
    // node's position.
    void SetGrowing(bool isGrowing);

    Bounds LocalBounds() const override { return {}; }
    void Draw(DrawList& frame) const override;

    void OnDisabled() override;
    void OnLateUpdate() override;

private:
    struct Place
    {
        double Time;
        Vector3 Position;
        bool IsLast = false; // whether a band ends here, so that the next place starts a new one
    };

    float _seconds = 0.5f; // for which a place stays visible
    float _width = 0.3f;   // in units, at the node; the band narrows towards its end
    Color _color = Color::White;
    bool _isGrowing = true;

    std::deque<Place> _places; // the oldest first
};
}
