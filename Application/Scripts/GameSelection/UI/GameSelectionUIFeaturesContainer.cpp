/*
 * Fills a horizontal scroll view with a strip of pages, one for each feature that yields a node.
 * Loading empties the strip, loads the new pages at the same time, puts them in order and then
 * sizes them. After a drag the strip glides to the nearest page, and a new drag stops the glide.
 * Scroll positions are fractions, from 0 at the first page to 1 at the last.
 */
#include "Application/Scripts/GameSelection/UI/GameSelectionUIFeaturesContainer.h"

#include "Application/Scripts/GameSelection/IGameSelectionGameFeature.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UITweens.h"
#include "Utils/Scene/Nodes.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
constexpr double SnapSeconds = 0.2;

// The coroutine holds its own copy of the pointer, which keeps the feature alive until its page
// has loaded.
Task<Ref<Node>> LoadPage(std::shared_ptr<IGameSelectionGameFeature> feature, Node& parent, CancellationToken ct)
{
    co_return co_await feature->LoadAndInstantiate(parent, ct);
}
}

COMPONENT(GameSelectionUIFeaturesContainer, Component, _pagesContainer, _scrollRect)

void GameSelectionUIFeaturesContainer::OnCreated()
{
    _scrollRect->DragBegan.Subscribe(this, &GameSelectionUIFeaturesContainer::CancelSnapToPage);
    _scrollRect->DragEnded.Subscribe(this, &GameSelectionUIFeaturesContainer::SnapToPage);
}

Task<> GameSelectionUIFeaturesContainer::LoadFeatures(Features features,
                                                      std::optional<std::string> focussedGameFeatureId,
                                                      CancellationToken ct)
{
    _scrollRect->SetEnabled(false);
    Utils::DestroyChildren(_pagesContainer->GetNode());
    _features.clear();
    GetNode().SetActive(!features.empty());

    // Features of equal order are sorted by id, so their sequence does not depend on how the
    // caller listed them.
    std::ranges::stable_sort(features, {}, [](const auto& one) { return std::pair(one->Order(), one->FeatureId()); });
    std::vector<Task<Ref<Node>>> loads;
    for (const auto& feature : features)
    {
        loads.push_back(LoadPage(feature, _pagesContainer->GetNode(), ct));
    }
    const std::vector<Ref<Node>> pages = co_await WhenAll(std::move(loads));
    for (std::size_t i = 0; i < pages.size(); ++i)
    {
        if (pages[i])
        {
            // The loads run together and may add their nodes in another order. Moving each node to
            // the end in turn restores the sorted order.
            pages[i]->SetLastSibling();
            _features.emplace(features[i]->FeatureId(), pages[i]);
        }
    }
    ArrangePages();

    co_await NextFrame();
    _scrollRect->SetEnabled(true);
    if (focussedGameFeatureId)
    {
        SwitchToFeature(*focussedGameFeatureId);
    }
}

// Places the pages by their anchors, so that they fit when the window changes its width.
void GameSelectionUIFeaturesContainer::ArrangePages()
{
    const Node& strip = _pagesContainer->GetNode();
    const auto count = static_cast<float>(std::max(1, strip.ChildCount()));
    // Three pages give anchors from 0 to 3, a strip three times as wide as its parent. Page 1 then
    // spans 1/3 to 2/3 of it.
    _pagesContainer->SetAnchors({{0, 0}, {count, 1}});
    _pagesContainer->LayoutNow();
    float height = 0;
    for (Node* const node : strip.Children())
    {
        const auto index = static_cast<float>(node->SiblingIndex());
        UIElement& page = node->GetOrAdd<UIElement>();
        page.SetAnchors({{index / count, 1}, {(index + 1) / count, 1}});
        height = std::max(height, page.Size().y + page.GetMargin().Size().y);
    }
    Get<UIElement>()->SetHeight(height);
}

float GameSelectionUIFeaturesContainer::PositionOfPage(int index) const
{
    const int last = _pagesContainer->GetNode().ChildCount() - 1;
    // With four pages, page 1 lies at 1/3. A single page gives 0, which avoids dividing by zero.
    return last > 0 ? static_cast<float>(std::clamp(index, 0, last)) / static_cast<float>(last) : 0;
}

void GameSelectionUIFeaturesContainer::SwitchToFeature(const std::string& featureId)
{
    if (const auto page = _features.find(featureId); page != _features.end() && page->second)
    {
        _pagesContainer->LayoutNow();
        _scrollRect->SetHorizontalPosition(PositionOfPage(page->second->SiblingIndex()));
    }
}

void GameSelectionUIFeaturesContainer::SnapToPage()
{
    const Vector2 position = _scrollRect->Position();
    // With four pages, a position of 0.4 gives 1.2, which rounds to page 1. Positions beyond the
    // ends are clamped by PositionOfPage.
    const int nearest = RoundToInt(position.x * static_cast<float>(_pagesContainer->GetNode().ChildCount() - 1));
    _snap = ScrollTo(*_scrollRect, {PositionOfPage(nearest), position.y}, SnapSeconds).On(TimeBase::Unscaled);
}
}
