#pragma once

#include "Application/Scripts/Chest/RewardChest.h"
#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta
{
class Animator;
class Button;
class Text;
}

namespace Corvalenta::Application
{
class SoundGeneratorBehaviour;

enum class ChestSendHomeResult
{
    WasSlotted = 0,
    // `Discarded` and `Purchased` are only possible if no slot was free.
    Discarded = 1,
    Purchased = 2
};

// The screen that presents a new chest. The player sends it home, where it waits in a slot, or pays to open it at once.
class ChestUnlockSlotsUIHandle final : public UIHandle
{
public:
    class ICallbacks
    {
    public:
        virtual void OnClaimButtonPress() = 0;
        // Returns whether the chest was opened.
        virtual Task<bool> ClaimInstantChest(CancellationToken ct) = 0;
        virtual Task<ChestSendHomeResult> ChestSentHome(CancellationToken ct) = 0;

    protected:
        ~ICallbacks() = default;
    };

    ChestUnlockSlotsUIHandle(int chestUnlockPremiumCost, bool showPurchaseOption, bool hasRoomAtHome,
                             ICallbacks& callbacks)
        : ChestUnlockPremiumCost(chestUnlockPremiumCost),
          ShowPurchaseOption(showPurchaseOption),
          HasRoomAtHome(hasRoomAtHome),
          Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "Application/ChestUnlockSlotUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const int ChestUnlockPremiumCost;
    const bool ShowPurchaseOption;
    const bool HasRoomAtHome;
    ICallbacks& Callbacks;
};

class ChestUnlockSlotsUIRoot final : public UIRoot<ChestUnlockSlotsUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Show(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;

    Task<> PlayCompletion(CancellationToken ct);
    Task<> AwaitChoice(CancellationToken ct);
    Task<> SendHome(CancellationToken ct);

    Ref<Animator> _animator;
    Ref<Text> _priceText;
    Ref<Button> _openNowButton;
    Ref<Button> _sendHomeButton;
    Ref<SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _chestCompletedClip;
    Asset<AudioClip> _chestSentHomeClip;
};
}
