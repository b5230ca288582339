#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class ScrollView;
class UIGroup;
}

namespace Corvalenta::Application
{
// A header that rides up with what is scrolled below it, until only its lower end is left. There it stays, and shows
// its small version instead of the main one.
class CollapsingHeader final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    void FollowAnchor();
    void ShowVersion(bool isSmall);

    Ref<ScrollView> _scrollRect;
    Ref<Node> _topAreaAnchor; // in the content: where the header's pivot belongs
    Ref<Node> _topAreaMin;    // on the screen: where it stops
    Ref<UIGroup> _topAreaMainVersionCanvasGroup;
    Ref<UIGroup> _topAreaSmallVersionCanvasGroup;

    Property<bool> _isTopAreaSmall{false};
};
}
