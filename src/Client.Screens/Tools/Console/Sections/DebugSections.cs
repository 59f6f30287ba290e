/*
 * Looks at the section directors at most once per half second of real time and lists the sections
 * that have one, with two lines of memory figures and a count below. Look asks the directors'
 * manager about one section and writes the answer into a DebugSection that is kept per ID in
 * _known, so later looks update the same object. The public methods pass requests on to the hub,
 * the section manager or the directors, and Load also brings the next look forward.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using static Vantro.Client.Sections.SectionDirectorBase;

namespace Vantro.Client.Tools;

/// <summary>Every section that somebody directs: how far it is loaded, and buttons to load it, to let it go and to enter it.</summary>
public sealed class DebugSections : Behaviour, IDataContextProvider
{
    const double Pace = 0.5;

    /// <summary>
    /// Ordered once by name, since the order of the enum's values needn't be alphabetical; the list
    /// follows this order on each look.
    /// </summary>
    static readonly SectionID[] Sorted = [.. Enum.GetValues<SectionID>().OrderBy(static id => id.ToString(), StringComparer.Ordinal)];

    [Stored] SmartScroller _sections;
    [Stored] Label _memory;
    [Stored] Label _count;

    readonly Dictionary<SectionID, DebugSection> _known = [];
    double _nextLook;

    static SectionDirectorMemoryManager Directors => SectionDirectorMemoryManager.Instance;

    protected override void OnEnabled() => _nextLook = 0;

    protected override void OnUpdate()
    {
        if (Clock.RealTime < _nextLook)
            return;

        _nextLook = Clock.RealTime + Pace;
        // Look must run before _known is read, because it adds the missing entry. ToList ends the
        // query here, so the scroller and the count share one result and no director is asked
        // twice.
        var shown = Sorted.Where(Look).Select(id => _known[id]).ToList();
        _sections.Refill(this, shown);
        _memory.Text = $"Unload Threshold MB: {QualityManager.Instance.UnloadThreshold}     Last Adaptive Unload KB: {Directors.LastAdaptiveMemoryUnload}     Last Reactive Unload KB: {Directors.LastReactiveMemoryUnload}";
        _count.Text = $"{shown.Count} SectionDirectors present out of {Sorted.Length} possible";
    }

    public void ToggleSectionDebug() => GetComponent<ToolWindow>()!.Toggle();

    public void ReclaimMemory() => Hub.ReclaimMemory();

    public void CheckReferenceCounts()
    {
        foreach (var bundle in Hub.AssetBundles.AssetBundleManager.AssetBundleMasterIndexObject?.AssetBundles ?? [])
        {
            if (bundle.ReferencedCount != 0)
                Debug.LogErrorFormat("Found non zero reference count for {0}, {1}", bundle.AssetBundleFullName, bundle.ReferencedCount);
        }
    }

    public void BackToStarbaseExterior() => Enter(SectionID.Starbase_Exterior);

    public void Enter(SectionID id) => Hub.SectionManager.TriggerSectionChange(id, null, forcedSectionChange: true, isGoBackStep: true, allowSameSection: true);

    public void Load(DebugSection section)
    {
        // Decides by the state of the last look: NotLoaded is preloaded, and every other state is
        // dropped.
        if (section.State == State.NotLoaded)
            Directors.PreloadSectionIfSafe(section.Id);
        else
            Directors.DropSectionIfSafe(section.Id);
        _nextLook = 0;
    }

    bool Look(SectionID id)
    {
        if (!Directors.HasDirector(id))
            return false;

        if (!_known.TryGetValue(id, out var section))
            _known[id] = section = new DebugSection(id);
        section.WasUnloadedLast = Directors.LastSectionsDropped.Contains(id);
        // State and Memory are passed by ref, so they have to stay fields. On false the section is
        // left out of this look, but its entry stays in _known.
        return Directors.GetSectionState(id, ref section.State, ref section.Memory);
    }
}
