/*
 * Loads the index of ships and shows one of them at a time through the preview loader. Begin fills
 * _all and shows the first with a step of 0; after that GoOn moves on or back.
 */
using System.Collections;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>Goes through all ships of the game, one by one.</summary>
public sealed class PreviewSheet : Behaviour
{
    [Stored] AssetBundleResource _index = new();
    [Stored] ShipPreviewLoader _ships;
    [Stored] Label _title;

    ShipDefinition[] _all = [];
    int _shown;

    protected override void OnStarted() => StartRoutine(Begin());

    public void GoOn(int step)
    {
        // Holds until the index has come, and keeps the remainder below from dividing by zero.
        if (_all.Length == 0)
            return;

        // Adding the length lets a step of -1 wrap: from 0 among 20 ships it leads to 19.
        _shown = (_shown + step + _all.Length) % _all.Length;
        _ships.ReplaceShip(_all[_shown]);
        _title.Text = _all[_shown].Resource.Guid.Split('/')[^1].ToUpperInvariant();
    }

    IEnumerator Begin()
    {
        yield return WaitForLoadedResource.LoadAndWait(_index, SceneObject, bootStrapLoad: true);
        // Entries that share a Guid are shown once, by the first of them.
        _all = [.. ((ShipsIndex)_index.LoadedResource!).Entries.Cast<ShipDefinition>().DistinctBy(static ship => ship.Resource.Guid)];
        GoOn(0);
    }
}
