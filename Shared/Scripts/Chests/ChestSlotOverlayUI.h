#pragma once

#include "Application/Scripts/ChestUnlockSlots/ChestSlots.h"
#include "Application/Scripts/ChestUnlockSlots/IChestUnlockSlotsController.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Corvalenta::Shared
{
// An unlock slot, and the node in the world above which the screen draws the slot's box.
struct ChestSlotPlace
{
    Application::IChestUnlockSlotHandle* Slot = nullptr;
    Ref<Node> Place;
};

// The boxes over the chests of a world. A game's screen builds on the template "Shared/ChestSlotOverlayUI".
class ChestSlotOverlayUIHandle final : public Application::UIHandle
{
public:
    class ICallbacks
    {
    public:
        // The player wants to start the timer of the slot's chest.
        virtual void OnStartOpen(Application::IChestUnlockSlotHandle& slot) = 0;
        // The player wants to open the chest, for gems if it is not free yet.
        virtual void OnOpenNow(Application::IChestUnlockSlotHandle& slot) = 0;
        // The player wants the box to be small again.
        virtual void OnClose(Application::IChestUnlockSlotHandle& slot) = 0;
        // Returns true if the advertisement was watched and the timer has been shortened.
        virtual Task<bool> OnWatchAd(Application::IChestUnlockSlotHandle& slot, CancellationToken ct) = 0;

    protected:
        ~ICallbacks() = default;
    };

    // All references must outlive the screen.
    struct Contents
    {
        // Slots that are added while the screen is open get boxes too, but starting their timers does not disable the
        // start buttons of the others.
        const std::vector<ChestSlotPlace>& ChestSlots;
        // The slot whose box is shown large, with its buttons. Null if all boxes are small.
        Stream<Application::IChestUnlockSlotHandle*> SelectedChestSlotItem;
        // Highlights the open button of the slot that is selected at that moment. While this is true the boxes stay
        // visible, even if `IsHidden` is true.
        ReadOnlyProperty<bool> IsOpenButtonHighlightRequired;
        Stream<bool> IsHidden;
        ReadOnlyProperty<bool> IsAdAvailable;
        Application::ITimeController& Time;
        Application::IHighlightController& Highlights;
        ICallbacks& Callbacks;
    };

    ChestSlotOverlayUIHandle(std::string key, Contents contents) : Shown(std::move(contents)), _key(std::move(key)) {}
    std::string_view AddressableKey() const override { return _key; }
    bool IsBlockingLowerUI() const override { return false; }

    const Contents Shown;

private:
    std::string _key;
};
}
