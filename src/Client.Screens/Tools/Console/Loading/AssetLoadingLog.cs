using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>What the last change of the section has loaded, the slowest first.</summary>
public sealed class AssetLoadingLog : Behaviour
{
    const int Shown = 100;

    [Stored] FigureLines _lines;

    List<AssetLoadingEntry> _entries = [];

    protected override void OnEnabled()
    {
        Hear(ref AssetLoadingRecorder.OnAssetLoadingListUpdated, Show);
        AssetLoadingRecorder.TriggerForceRefresh();
    }

    public void Clear() => AssetLoadingRecorder.TriggerForceClear();

    /// <summary>Copies a table that spreadsheets read.</summary>
    public void Copy() => Clipboard.Text = string.Join('\n', [AssetLoadingEntry.CSVHeadding, .. _entries.Select(static entry => entry.ToString())]);

    void Show(List<AssetLoadingEntry> entries)
    {
        _entries = entries;
        _lines.Show(entries.OrderByDescending(static entry => entry.IsSectionChange).ThenByDescending(static entry => entry.LoadingEndTime - entry.LoadingStartTime)
            .Take(Shown).Select(Tell));
    }

    static (string Name, object? Value) Tell(AssetLoadingEntry entry) => entry.IsSectionChange
        ? ($"{entry.LeavingSection} to {entry.EnteringORCurrentSection}", "")
        : (entry.DetailPreview, entry.LoadingError ? "failed" : entry.LoadingTime);
}
