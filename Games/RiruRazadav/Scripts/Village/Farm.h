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

// A field on a block of land. Its crop grows faster with more workers. The coins are paid by an event in the animation
// clip of the harvest.
class Farm final : public Component, public IClipEventHandler
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnClipEvent(const ClipEvent& event) override;
    void OnDestroyed() override { ReleaseWorkers(); }

    void Setup(Block& block, Village& village);
    // The place where the workers stand.
    Vector3 GetModelPosition() const { return _model->Position(); }
    bool CanJoinHarvest() const;
    void StartHarvesting(RiruRazadavCharacter& character);
    // Takes a worker off the farm. Without any workers left the farm is removed.
    void RemoveCharacter(const RiruRazadavCharacter& character);
    // Removes the farm at once, without paying for its crop.
    void RemoveFarm();

private:
    Task<> Harvest();
    Task<> GrowCrop();
    // Prepares another crop. Only the first worker stays for it.
    Task<> Replant();
    void ReleaseWorkers(std::size_t staying = 0);
    void AddCoin();

    Ref<Node> _model;
    Ref<Node> _cropModel;
    Ref<ClipPlayer> _anim;
    Ref<Node> _coin; // where the coins begin to fly

    Ref<Block> _myBlock;
    Ref<Village> _village;
    std::vector<Ref<RiruRazadavCharacter>> _workingCharacters;
    bool _harvesting = false;
};
}
