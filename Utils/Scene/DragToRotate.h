#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/UI/PointerHandlers.h"

namespace Corvalenta::Utils
{
// Turns a node while a finger that drags this element moves. The further to the side the finger is from where it
// touched down, the faster the node turns. Not used at present.
class DragToRotate final : public Component, public IDragHandler
{
public:
    void Fields(FieldVisitor& visit) override;

    void OnDragBegin(const PointerEvent& event) override {}
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override {}

private:
    float _rotationSpeed = 2; // degrees per second and pixel
    Ref<Node> _objectToRotate;
};
}
