#pragma once

#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta
{
class Animator;
}

namespace Corvalenta::Application
{
class SoundGeneratorBehaviour;

// Shows a chest that shakes and bursts open. The screen takes no input and closes by itself. Callers show the content
// of the chest after `WaitUntilHide`.
class ChestPurchaseUIHandle final : public UIHandle
{
public:
    // At present, only common chests are shown.
    enum class ChestAnimationType
    {
        Common = 0,
        Epic = 1,
        Legendary = 2
    };

    explicit ChestPurchaseUIHandle(ChestAnimationType chestType) : ChestType(chestType) {}

    std::string_view AddressableKey() const override { return "Application/ChestPurchaseUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const ChestAnimationType ChestType;
};

class ChestPurchaseUIRoot final : public UIRoot<ChestPurchaseUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Show(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;
    Task<> Hide(CancellationToken ct) override;
    // The type of the chest as a number. Empty if the value is not one of the types.
    std::optional<int> KindNumber() const;

    Ref<Animator> _animator;
    Ref<SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _chestOpenClip;
};
}
