#pragma once

#include "Engine/Animation/AnimatedComponent.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta
{
class ClipPlayer;
}

namespace Corvalenta::RiruRazadav
{
class Block;
class RiruRazadavCharacter;
class Village;

// A field on a block of land. Its crop grows the faster the more people work on it, and the clip of its harvest pays.
class Farm final : public Component, public IClipEventHandler
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnClipEvent(const ClipEvent& event) override;
    void OnDestroyed() override { ReleaseWorkers(); }

    void Setup(Block& block, Village& village);
    // Where its workers stand.
    Vector3 GetModelPosition() const { return _model->Position(); }
    bool CanJoinHarvest() const;
    void StartHarvesting(RiruRazadavCharacter& character);
    // It ends with its last worker.
    void RemoveCharacter(const RiruRazadavCharacter& character);
    // At once, and without pay.
    void RemoveFarm();

private:
    Task<> Harvest();
    Task<> GrowCrop();
    // The first worker stays for another crop.
    Task<> Replant();
    void ReleaseWorkers(std::size_t staying = 0);
    void AddCoin();

    Ref<Node> _model;
    Ref<Node> _cropModel;
    Ref<ClipPlayer> _anim;
    Ref<Node> _coin;

    Ref<Block> _myBlock;
    Ref<Village> _village;
    std::vector<Ref<RiruRazadavCharacter>> _workingCharacters;
    bool _harvesting = false;
};
}
