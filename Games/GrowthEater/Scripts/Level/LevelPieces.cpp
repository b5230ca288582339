/*
 * Gives the small pieces of a map their behaviour. A gift passes through three steps: `Initialize`
 * ties it to the session, the start of the level chooses its skin, and contact with the eater puts
 * that skin into the state of the run. The highlight sphere only tells blocks whether they are
 * inside it.
 */
#include "Games/GrowthEater/Scripts/Level/LevelPieces.h"

#include "Engine/Fields/Fields.h"
#include "Games/GrowthEater/Scripts/Player/GrowthEaterPlayerVisual.h"

#include <algorithm>
#include <memory>

namespace Corvalenta::GrowthEater
{
COMPONENT(EnvironmentParent, Component)
COMPONENT(SizePrinter, Component)
COMPONENT(SkinGift, Component, _forceRandomSkin, _skinId)

void SkinGift::Initialize(GrowthEaterSession& session, std::shared_ptr<Random> random)
{
    if (session.Record().LevelAttempts > 0)
    {
        Destroy(GetNode());
        return;
    }
    _session = session;
    // The skin is chosen only when the level starts, because the player may still buy one in the menu.
    session.State().LevelStatus.Subscribe(this,
                                          [this, random](LevelStatus status)
                                          {
                                              // The check for an earlier choice keeps the skin the
                                              // same if the status becomes active again.
                                              if (status == LevelStatus::Active && !_usedSkinConfig)
                                              {
                                                  ChooseSkin(*random);
                                              }
                                          });
}

void SkinGift::ChooseSkin(Random& random)
{
    auto locked = _session->Config().Skins();
    // A skin of level 0 counts as not owned. Only the local list shrinks.
    std::erase_if(locked, [this](const GrowthEaterSkinConfig* skin) { return _session->GetSkinLevel(skin->ID) > 0; });
    if (locked.empty())
    {
        Destroy(GetNode());
        return;
    }
    const auto preferred = std::ranges::find(locked, _skinId, &GrowthEaterSkinConfig::ID);
    // A preferred skin that the player already owns is no longer in `locked`, so a random one
    // replaces it.
    _usedSkinConfig = _forceRandomSkin || preferred == locked.end() ? random.Pick(locked) : *preferred;
}

void SkinGift::OnTriggerEnter(Collider& other)
{
    // Until the level has started no skin is chosen, and contact has no effect.
    if (_session && _usedSkinConfig && other.Get<GrowthEaterPlayerVisual>())
    {
        _session->State().SelectedSkinId = _usedSkinConfig->ID;
        _session->State().UsingGiftedSkin = true;
        Destroy(GetNode());
    }
}

COMPONENT(GrowthEaterHighlightSphere, Component)

void GrowthEaterHighlightSphere::SetInside(const Collider& other, bool isInside)
{
    if (auto* const block = other.Get<GrowthEaterEdibleBlock>())
    {
        block->SetInPlayerHighlightSphere(isInside);
    }
}

COMPONENT(StarEdible, Component, _edibleBlock)

void StarEdible::SetSize(float size)
{
    Node& block = _edibleBlock->GetNode();
    // With a block of size 2, a wanted size of 3 multiplies the scale by 1.5.
    block.SetLocalScale(block.LocalScale() * (size / _edibleBlock->Size()));
}
}
