#pragma once

#include "Application/Scripts/CharacterVisuals/Customization/PlayerCharacterCustomizationUIHandle.h"
#include "Application/Scripts/CharacterVisuals/Customization/WardrobeButtons.h"

#include <map>

namespace Corvalenta::Application
{
// The panel of one tab in the wardrobe: its tiles, and what the player has chosen among them.
class WardrobeTab final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    WardrobeSelection Selection;

    void Setup(WardrobeShelf shelf);

    // The kind of things that the tab offers, such as "Hats". Empty for the tab of the avatars.
    const std::string& SectionType() const { return _sectionType; }
    // The text for a player who wears nothing of this kind.
    const std::string& EmptyText() const { return _emptyText; }
    // The text that says where to get the things that the player does not own.
    const std::string& OriginText() const { return _originText; }
    Button& TabButton() const { return _tabButton->GetButton(); }
    std::vector<WardrobeEntry> Entries() const { return _shelf.AllSorted(); }
    // Empty if nothing is previewed, or nothing that the tab lists.
    std::optional<WardrobeEntry> Previewed() const { return Find(Selection.Previewed); }

    bool IsOpen() const { return GetNode().IsSelfActive(); }
    void SetOpen(bool isOpen);
    void SetWearable(bool isWearable);
    void ResetPreviewToSelection() { Selection.Previewed.Set(_isWearable ? Selection.Selected.Get() : std::nullopt); }

    // Adds all tiles at once, in the given order, and removes those whose models fail to load.
    Task<> LoadTiles(std::vector<WardrobeEntry> entries, CancellationToken ct);
    // Loads what the player wears now, then selects and previews it.
    Task<> SelectInitial(CancellationToken ct);

    // Returns a token for loading what is previewed next, and cancels the token that the previous call returned.
    CancellationToken BeginPreview();

private:
    std::optional<WardrobeEntry> Find(const std::optional<std::string>& id) const;
    Task<> LoadTile(WardrobeEntry entry, CancellationToken ct);
    void Highlight();

    std::string _sectionType;
    std::string _emptyText;
    std::string _originText;
    Ref<SectionButton> _tabButton;
    Ref<Node> _buttonContainer;
    Template<CharacterItemButton> _buttonPrefab;
    // `_removeButton` and `_blocker` are not set for the tab of the avatars.
    Ref<RemoveExtensionButton> _removeButton;
    Ref<Node> _blocker;

    WardrobeShelf _shelf;
    bool _isWearable = true;
    std::map<std::string, Ref<CharacterItemButton>> _tiles;
    CancellationSource _preview;
};
}
