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

// The blocks that other features add to a game's page, side by side as pages. Each is as wide as the strip, and the
// strip as high as the highest.
class GameSelectionUIFeaturesContainer final : public Component
{
public:
    using Features = std::vector<std::shared_ptr<IGameSelectionGameFeature>>;

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // Replaces all pages.
    Task<> LoadFeatures(Features features, std::optional<std::string> focussedGameFeatureId, CancellationToken ct);
    // At once. Does nothing for a feature that has no page.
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
