#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/UI/PointerHandlers.h"

namespace Corvalenta
{
class ScrollView;
class UIGroup;
}

namespace Corvalenta::Application
{
// A header that moves up together with the scrolled content below it, until only its lower edge is visible. From there
// on it stays in place, and shows its small version instead of the main one.
class CollapsingHeader final : public Component, public IDragHandler
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    // A touch that stops the gliding list presses no button of the header either, as long as the header moves with it.
    // Drags are left to the list.
    bool OnTouch(const PointerEvent& event) override;
    void OnDragBegin(const PointerEvent& event) override { event.PassOn(); }
    void OnDrag(const PointerEvent& event) override {}
    void OnDragEnd(const PointerEvent& event) override {}

private:
    void FollowAnchor();
    void ShowVersion(bool isSmall);

    Ref<ScrollView> _scrollRect;
    Ref<Node> _topAreaAnchor; // part of the scrolled content: the place of the header's pivot
    Ref<Node> _topAreaMin;    // fixed on the screen: the header moves no further up than this
    Ref<UIGroup> _topAreaMainVersionCanvasGroup;
    Ref<UIGroup> _topAreaSmallVersionCanvasGroup;

    Property<bool> _isTopAreaSmall{false};
};
}
