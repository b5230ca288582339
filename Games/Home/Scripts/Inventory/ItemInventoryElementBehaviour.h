#pragma once

#include "Application/Scripts/Items/IItemsController.h"
#include "Application/Scripts/Items/ItemId.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Color.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/PointerHandlers.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/Text.h"
#include "Games/Home/Scripts/Grid/GridConfigs.h"
#include "Games/Home/Scripts/Grid/GridController.h"

#include <optional>

namespace Corvalenta::Home
{
// The item in a slot of the bar: its model, its amount, and whether it is new.
class InventoryItemButtonBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // A call with the current id keeps the model.
    void SetItem(const Application::ItemId& id, Application::IItemsController& catalog,
                 GridItemConfigLoader& configLoader);
    void ClearItem();
    void SetAmount(std::optional<int> amount, bool withAnimation);
    void ShowNotification(bool isNewItem) { _notification->SetActive(isNewItem); }
    // Empty until both configurations have been loaded, and for an item that lacks one of them.
    const std::optional<GridController::ItemConfigs>& Configs() const { return _configs; }

private:
    Task<> Load(Application::ItemId id, Application::IItemsController& catalog, GridItemConfigLoader& configLoader,
                CancellationToken ct);

    Ref<ModelView> _itemContainer;
    Ref<Text> _amountText;
    Ref<Node> _notification;

    Application::ItemId _itemId;
    std::optional<GridController::ItemConfigs> _configs;
    CancellationSource _loading;
};

// What a slot without an item shows.
class InventoryItemPlaceholderBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Highlights the slot as the place where a held item would land. Nothing in the game calls this.
    void SetPendingItemDropState(bool isPendingItemDrop);

private:
    Ref<Image> _image;
    Color _defaultColor;
    Color _pendingItemDropColor;

    TweenSlot _currentTween;
};

// A slot of the bar. A drag on it scrolls the list, and is reported to the callbacks.
class ItemInventoryElementBehaviour final : public Component, public IDragHandler
{
public:
    class ICallbacks
    {
    public:
        // False if another finger drags a slot already, even this one. This drag is ignored then.
        virtual bool TryBeginDrag(ItemInventoryElementBehaviour& element) = 0;
        virtual void OnDragItem(ItemInventoryElementBehaviour& element, const GridController::ItemConfigs& configs,
                                Vector2Int screenPosition) = 0;
        virtual void OnDragEnd() = 0;

    protected:
        ~ICallbacks() = default;
    };

    struct SetupData
    {
        Application::IItemsController& Catalog;
        GridItemConfigLoader& ConfigLoader;
        ScrollView& ParentScrollRect;
        ICallbacks& Callbacks;
    };

    void Fields(FieldVisitor& visit) override;

    void Setup(const SetupData& data) { _setupData.emplace(data); }
    // Without an id, the slot shows its placeholder.
    void SetItemAndAmount(const std::optional<Application::ItemId>& itemId, std::optional<int> amount);
    void SetItem(const std::optional<Application::ItemId>& itemId);
    void SetNotification(bool hasNotification) { _itemButton->ShowNotification(hasNotification); }
    void SetDragScrollLock(bool isLocked) { _isDragScrollLocked = isLocked; }

    void SetPosition(Vector2 position);
    void MoveToPosition(Vector2 position);
    void PlayAppearAnimation();
    void PlayDisappearAnimation();
    void PlayBumpAnimation();
    bool IsPLayingDisappearAnimation() const { return _disappearing.IsActive(); }

    void OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;
    // A slot that is disabled during a drag would never hear of the drag's end, so it ends here.
    void OnDisabled() override;

private:
    Ref<InventoryItemButtonBehaviour> _itemButton;
    Ref<InventoryItemPlaceholderBehaviour> _itemPlaceholder;
    Ref<Node> _animationContainer;

    std::optional<SetupData> _setupData;
    std::optional<int> _finger; // the finger that drags this slot
    bool _isDragScrollLocked = false;
    std::optional<Vector2> _moveTarget;
    Tween _disappearing;
};
}
