#pragma once

#include "Engine/Random/Random.h"
#include "Engine/Scene/Component.h"
#include "Games/GrowthEater/Scripts/GrowthEaterSession.h"
#include "Games/GrowthEater/Scripts/Level/GrowthEaterEdibleBlock.h"

#include <memory>
#include <string>

namespace Corvalenta::GrowthEater
{
// Marks a node whose children are scenery and cannot be eaten.
class EnvironmentParent final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
};

// Gives the eater a skin for this level that the player does not own. Gifts appear only in the first attempt at a
// level.
class SkinGift final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override;

    // `random` is the generator of the level.
    void Initialize(GrowthEaterSession& session, std::shared_ptr<Random> random);

private:
    void ChooseSkin(Random& random);

    bool _forceRandomSkin = false;
    std::string _skinId; // the preferred skin

    Ref<GrowthEaterSession> _session;
    const GrowthEaterSkinConfig* _usedSkinConfig = nullptr;
};

// A trigger around the eater. What he can eat inside gets an outline, unless it is tiny.
class GrowthEaterHighlightSphere final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override { SetInside(other, true); }
    void OnTriggerExit(Collider& other) override { SetInside(other, false); }

private:
    static void SetInside(const Collider& other, bool isInside);
};

// A block that can be scaled to an exact size. Not used at present.
class StarEdible final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    GrowthEaterEdibleBlock& EdibleBlock() const { return *_edibleBlock; }
    void SetSize(float size);

private:
    Ref<GrowthEaterEdibleBlock> _edibleBlock;
};

// Marks a node that only helps to edit levels, and removes it from the game. Not used at present.
class SizePrinter final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override { Destroy(GetNode()); }
};
}
