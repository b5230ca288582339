#pragma once

#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta
{
class Animator;
}

namespace Corvalenta::Application
{
class SoundGeneratorBehaviour;

// A chest shakes and bursts open. It takes no input and goes by itself; what was in it is shown from `WaitUntilHide`
// on.
class ChestPurchaseUIHandle final : public UIHandle
{
public:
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
    // Empty for a value that is no kind.
    std::optional<int> KindNumber() const;

    Ref<Animator> _animator;
    Ref<SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _chestOpenClip;
};
}
