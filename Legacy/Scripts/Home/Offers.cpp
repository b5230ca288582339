/*
 * Sells areas of the plot and random rewards through buttons that float above their objects.
 * Enabling a button ties it to its target, and a press pays with gems before anything is granted.
 * A bought area is unlocked through the grid manager, while a gacha goes through two steps: Summon
 * pays and shows the reward, and Close hands it over and saves. UIManager's CurrentCacha is shared
 * by all gachas and keeps a second one from starting in between.
 */
#include "Legacy/Scripts/Home/Offers.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/TypeTable.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Engine/UI/WorldToUI.h"
#include "Legacy/Scripts/Characters/CharacterPallette.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Home/GridManager.h"
#include "Legacy/Scripts/Home/Item.h"
#include "Legacy/Scripts/Home/UIManager.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Manager/RewardPallette.h"
#include "Legacy/Scripts/Units/NPC.h"
#include "Utils/Options/Contains.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::Legacy::Home
{
DERIVED_FIELDS(FloatingButton, Component, _priceText, _displayDistance)
REGISTER(SegmentButton)
REGISTER(GachaButton)
FIELDS(GroundSegment::ReqSegmentGroup, segments)
COMPONENT(GroundSegment, Component, _unlockID, _unlockPrice, _reqSegmentGroups, _segmentButton, _segmentIndicator)
COMPONENT(Gacha, Component, _summonCost, _rewards, Optional(_itemAnimator), _chest)

namespace
{
// Headwear is shown smaller and higher up than other rewards.
constexpr float HeadwearScale = 0.14699f;
constexpr Vector3 HeadwearPosition{0, 0.359f, 0};
}

void FloatingButton::OnCreated()
{
    // ButtonPressed is virtual, so the press reaches the method of the derived class.
    Get<Button>()->Clicked.Subscribe(this, &FloatingButton::ButtonPressed);
}

void FloatingButton::ShowOver(Node& target, int price)
{
    _target = target;
    _priceText->Set(price);
    GetNode().GetOrAdd<WorldAnchor>().Follow(target);
    // The button stays invisible until the caller scales it up, which has to happen after this
    // call.
    GetNode().SetLocalScale(0);
    // A moment later, when the button has got its place on the screen.
    Repeat(*this, 0.3, 1, [] { UIManager::Instance()->SortFloatingButtonsByYPosition(); });
}

void FloatingButton::OnUpdate()
{
    const Camera* camera = Camera::Main();
    if (_disabled || !_target || !camera)
    {
        return;
    }
    // With a distance of 15, a visible button fades out beyond 16 and a faded one comes back at
    // 15.
    const float distance = glm::distance(camera->GetNode().Position(), _target->Position());
    // A button fades out one unit farther away than it comes back, or it would flicker at the border.
    _far = distance > _displayDistance + (_far ? 0 : 1);
    const bool fades = _far || UIManager::Instance()->IsCovered(*Get<UIElement>());
    // The fade starts only when the state changes; otherwise it would be started again in each
    // frame.
    if (std::exchange(_faded, fades) != fades)
    {
        UIGroup& group = GetNode().GetOrAdd<UIGroup>();
        group.SetLettingTouchesThrough(fades);
        _fade = FadeTo(group, fades ? 0 : 1, 0.3);
    }
}

// ---- Areas ----

void SegmentButton::Enable(GroundSegment& segment)
{
    _segment = segment;
    GetNode().SetName("Buy " + segment.UnlockID());
    ShowOver(segment.GetNode(), segment.UnlockPrice());
    ScaleTo(*this, 1, 0.8);
}

void SegmentButton::ButtonPressed()
{
    // The flag is tested before the payment, so a second press while the button shrinks costs
    // nothing. SubtractGems returns false if the price was not paid, and the button then stays
    // usable.
    if (_disabled || !Manager::Instance()->SubtractGems(_segment->UnlockPrice()))
    {
        return;
    }
    _disabled = true;
    GridManager::Instance()->UnlockSegment(_segment->UnlockID());
    // The button may still be growing from Enable, which would work against the shrinking.
    KillTweens(*this);
    ScaleTo(*this, 0, 0.5).OnDone([this] { Destroy(GetNode()); });
}

bool GroundSegment::UnlockAble() const
{
    const auto isMet = [](const ReqSegmentGroup& group)
    { return std::ranges::all_of(group.segments, [](const auto& segment) { return segment->IsUnlocked(); }); };
    // The empty list needs its own test, because any_of is false for it. A group without segments,
    // on the other hand, counts as met.
    return _reqSegmentGroups.empty() || std::ranges::any_of(_reqSegmentGroups, isMet);
}

void GroundSegment::SetUnlocked(bool isUnlocked)
{
    _unlocked = isUnlocked;
    GetNode().SetActive(isUnlocked);
}

void GroundSegment::SetAsUnlockable()
{
    // Each call creates another button and indicator, so an area should be offered once; IsOffered
    // tells whether it has a button.
    _button = _segmentButton.Instantiate(UIManager::Instance()->FloatingButtonsParent());
    // The indicator gets no parent, because the area's own node is hidden until it is bought.
    _areaIndicator = _segmentIndicator.Instantiate(nullptr, {GetNode().Position()});
    ScaleTo(*_areaIndicator, 1, 1).From(0);
    _button->Enable(*this);
}

void GroundSegment::Unlock()
{
    // The node has to be active before its clip plays.
    SetUnlocked(true);
    Get<ClipPlayer>()->Play();
    // An area that is unlocked without having been offered has no indicator.
    if (_areaIndicator)
    {
        _areaIndicator->SetActive(false);
    }
}

// ---- Gachas ----

void GachaButton::Enable(Gacha& gacha)
{
    _gacha = gacha;
    GetNode().SetActive(true);
    ShowOver(gacha.GetNode(), gacha.SummonCost());
    _scale = ScaleTo(*this, 1, 1).Delayed(1);
}

void GachaButton::ScaleButtonTo(float scale, double seconds)
{
    _scale = ScaleTo(*this, scale, seconds);
}

void GachaButton::ButtonPressed()
{
    _gacha->Summon();
}

void Gacha::OnStart()
{
    _gachaButton = UIManager::Instance()->CreateGachaButton(_chest);
    // An earlier OnEnabled found no button and did nothing, so it is repeated now that there is
    // one.
    OnEnabled();
}

void Gacha::OnEnabled()
{
    if (_gachaButton)
    {
        _gachaButton->Enable(*this);
    }
}

void Gacha::OnDisabled()
{
    if (_gachaButton)
    {
        _gachaButton->GetNode().SetActive(false);
    }
}

void Gacha::OnDestroyed()
{
    if (_gachaButton)
    {
        Destroy(_gachaButton->GetNode());
    }
}

void Gacha::Summon()
{
    UIManager& ui = *UIManager::Instance();
    if (ui.CurrentCacha && ui.CurrentCacha->IsSummoning())
    {
        return;
    }
    if (_itemAnimator)
    {
        _itemAnimator->SetFlag("Open", true);
    }
    ui.CurrentCacha = *this;
    ui.GachaAnimator().GetNode().SetPosition(GetNode().Position());
    if (!Manager::Instance()->SubtractGems(_summonCost))
    {
        return;
    }
    // From here on, other calls to Summon return early until Close resets this.
    _isSummoning = true;
    // Close undoes this fade and the shrinking of the button.
    GridManager::Instance()->FadeOffCanvas(1);
    ui.GachaAnimator().SetTrigger("Summon");
    _gachaButton->ScaleButtonTo(0, 0.3);
    ShowReward(_rewards ? GetRandom().Pick((*_rewards)->Rewards) : Manager::Instance()->GetReward());
}

void Gacha::ShowReward(const Asset<Node>& reward)
{
    UIManager& ui = *UIManager::Instance();
    const Template<Node> kind(reward);
    const CharacterPallette& pallette = Manager::Instance()->GetCharacterVisuals().Pallette();
    // The conversion gives an empty asset if the reward is not an NPC, and the next cases are
    // tried.
    if (const Asset<NPC> companion(reward); companion)
    {
        // Kept until Close, where GiveReward passes it on.
        _newCompanion = companion;
        // Only the companion's model is shown, because a whole companion would walk away and fight.
        ui.ShowReward(Template<Node>(*reward->FindBelow("Model")), reward->Name(),
                      "Loyally accompanies you on your adventures!");
    }
    else if (Utils::Contains(pallette.PropsPlain, kind))
    {
        ui.ShowReward(kind, reward->Name(), "Stylish headwear for your hero!", HeadwearScale, HeadwearPosition);
    }
    else
    {
        // A reward that is neither companion, headwear nor hero is shown without a description.
        const bool isHero = std::ranges::count(pallette.Characters, kind, &CharacterPallette::Character::model) > 0;
        ui.ShowReward(kind, reward->Name(), isHero ? "A new hero to play with!" : nullptr);
    }
}

void Gacha::Close()
{
    // Clears the flag while testing it, so a second call cannot give the reward twice.
    if (!std::exchange(_isSummoning, false))
    {
        return;
    }
    if (_itemAnimator)
    {
        _itemAnimator->SetFlag("Open", false);
    }
    UIManager::Instance()->GachaAnimator().SetTrigger("Close");
    GridManager::Instance()->FadeInCanvas(1);
    _gachaButton->ScaleButtonTo(1, 0.7);
    GiveReward();
    // A chest is used up: the item that contains it is removed from its cell. This comes after the
    // last use of the button and before saving, so the saved plot no longer has the chest.
    if (const Item* item = _chest ? GetNode().GetAbove<Item>(Search::All) : nullptr; item && item->ParentCell())
    {
        GridManager::Instance()->ClearItem(*item->ParentCell());
    }
    GridManager::Instance()->SaveHomeState();
}

void Gacha::GiveReward()
{
    if (_newCompanion)
    {
        // Emptied as it is handed over, or a later reward of another kind would give the same
        // companion again.
        Manager::Instance()->AddGachaRewardCompanion(std::exchange(_newCompanion, {}));
    }
}
}
