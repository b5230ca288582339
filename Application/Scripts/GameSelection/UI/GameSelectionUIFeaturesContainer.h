#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/TweenSlot.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Corvalenta
{
class ScrollView;
class UIElement;
}

namespace Corvalenta::Application
{
class IGameSelectionGameFeature;

// Shows the parts that other features add to a game's page, as pages side by side. Each page is as wide as this
// element, which is as high as the highest page.
class GameSelectionUIFeaturesContainer final : public Component
{
public:
    using Features = std::vector<std::shared_ptr<IGameSelectionGameFeature>>;

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // Replaces all pages by those of `features`.
    Task<> LoadFeatures(Features features, std::optional<std::string> focussedGameFeatureId, CancellationToken ct);
    // Turns to the feature's page without an animation. Does nothing if the feature has no page.
    void SwitchToFeature(const std::string& featureId);
    void SnapToPage();
    void CancelSnapToPage() { _snap.Kill(); }

private:
    void ArrangePages();
    float PositionOfPage(int index) const;

    Ref<UIElement> _pagesContainer;
    Ref<ScrollView> _scrollRect;

    std::map<std::string, Ref<Node>> _features;
    TweenSlot _snap;
};
}
