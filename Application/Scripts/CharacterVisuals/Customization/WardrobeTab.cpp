/*
 * Keeps the tiles of one wardrobe tab in step with its selection. Setup must come first, as it
 * stores the shelf that the entries are read from. Tiles and the remove button write to Selection,
 * and each change of Previewed runs Highlight, which marks the matching tile.
 */
#include "Application/Scripts/CharacterVisuals/Customization/WardrobeTab.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"

#include <algorithm>

namespace Corvalenta::Application
{
COMPONENT(WardrobeTab, Component, _sectionType, _emptyText, _originText, _tabButton, _buttonContainer, _buttonPrefab,
          Optional(_removeButton), Optional(_blocker))

void WardrobeTab::Setup(WardrobeShelf shelf)
{
    _shelf = std::move(shelf);
    Selection.Previewed.Subscribe(this, &WardrobeTab::Highlight);
    if (_removeButton)
    {
        _removeButton->Setup(Selection);
    }
}

std::optional<WardrobeEntry> WardrobeTab::Find(const std::optional<std::string>& id) const
{
    const std::vector<WardrobeEntry> entries = Entries();
    const auto found = std::ranges::find_if(entries, [&](const WardrobeEntry& entry) { return entry.Id == id; });
    return found != entries.end() ? std::optional{*found} : std::nullopt;
}

void WardrobeTab::SetOpen(bool isOpen)
{
    _tabButton->SetOpen(isOpen);
    GetNode().SetActive(isOpen);
}

void WardrobeTab::SetWearable(bool isWearable)
{
    _isWearable = isWearable;
    _tabButton->SetWearable(isWearable);
    if (!isWearable)
    {
        // Selected is left as it is, so the piece comes back with the next avatar that can wear
        // it.
        Selection.Previewed.Set(std::nullopt);
    }
    _blocker->SetActive(!isWearable);
}

void WardrobeTab::Highlight()
{
    const std::optional<std::string>& previewed = Selection.Previewed;
    if (_removeButton)
    {
        _removeButton->SetSelectedState(!previewed);
    }
    for (const auto& [id, tile] : _tiles)
    {
        // An empty preview equals no id, so no tile is marked then.
        tile->SetSelectedState(id == previewed);
    }
}

Task<> WardrobeTab::LoadTiles(std::vector<WardrobeEntry> entries, CancellationToken ct)
{
    std::vector<Task<>> loads;
    for (WardrobeEntry& entry : entries)
    {
        loads.push_back(LoadTile(std::move(entry), ct));
    }
    co_await WhenAll(std::move(loads));
}

Task<> WardrobeTab::LoadTile(WardrobeEntry entry, CancellationToken ct)
{
    // Created before the wait, so that the tiles stand in the order of the entries and not in the
    // order in which their models arrive.
    CharacterItemButton& tile = _buttonPrefab.Instantiate(*_buttonContainer);
    tile.GetNode().SetName(entry.Id);
    const Asset<Node> model = co_await entry.Prefab.Load();
    if (!model)
    {
        Destroy(tile.GetNode());
        co_return;
    }
    tile.Setup(entry, Template<Node>{model}, Selection);
    // Highlight does not reach this tile until it is in `_tiles`, so a preview chosen during the
    // load has to be marked here.
    tile.SetSelectedState(Selection.Previewed == entry.Id);
    _tiles[entry.Id] = tile;
}

Task<> WardrobeTab::SelectInitial(CancellationToken ct)
{
    if (const std::optional<WardrobeEntry> worn = Find(_shelf.Current))
    {
        // Loaded before Previewed changes, because that change makes the screen load the same
        // prefab for the podium.
        const Asset<Node> model = co_await worn->Prefab.Load();
        model.KeepFor(*this);
        Selection.Selected.Set(worn->Id);
        Selection.Previewed.Set(worn->Id);
    }
}

CancellationToken WardrobeTab::BeginPreview()
{
    // The new source is stored before the old one is cancelled, so code that reacts to the cancel
    // already finds the new one.
    std::exchange(_preview, CancellationSource{DestructionToken()}).Cancel();
    return _preview.Token();
}
}
