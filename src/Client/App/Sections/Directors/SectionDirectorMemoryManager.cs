using System.Collections.Generic;
using System.Linq;
using static Vantro.Client.Sections.SectionDirectorBase;

namespace Vantro.Client.Sections;

/// <summary>
/// Lets sections go that would otherwise sleep for ever: one a change while the client uses too much memory, and all
/// inactive ones when the system warns that memory runs out.
/// </summary>
public class SectionDirectorMemoryManager
{
    static SectionDirectorMemoryManager? _instance;
    static readonly HashSet<SectionID> _alwaysKeepSections =
        [SectionID.Navigation_System, SectionID.Navigation_Galaxy, SectionID.Starbase_Exterior];

    readonly Dictionary<SectionID, SectionDirectorBase> SectionIDToBase = new();
    readonly List<SectionDirectorBase> _sectionsToUnload = new();
    bool _forceUnload;
    bool _deferredForceUnload;
    bool _didRecieveMemoryWarning;
    bool _unloadNeeded;

    static NativeStatsWrapper Stats => NativeStatsWrapper.Instance;
    static SectionManager Sections => Hub.SectionManager;

    SectionDirectorMemoryManager()
    {
        LifecycleManagerEvents.DidReceiveMemoryWarningEvent += LowMemoryCallback;
    }

    public static SectionDirectorMemoryManager Instance => _instance ??= new SectionDirectorMemoryManager();

    /// <summary>A warning holds until the game ends, so the next one in the same process begins without it.</summary>
    internal static void Forget()
    {
        if (_instance != null)
            LifecycleManagerEvents.DidReceiveMemoryWarningEvent -= _instance.LowMemoryCallback;
        _instance = null;
    }

    /// <summary>The client's memory in KB at the last warning; -1 before the first.</summary>
    public int LastReactiveMemoryUnload { get; set; } = -1;

    /// <summary>The client's memory in KB when it was last too much; -1 before.</summary>
    public int LastAdaptiveMemoryUnload { get; private set; } = -1;

    public List<SectionID> LastSectionsDropped { get; private set; } = new();

    /// <summary>True from the start of a change until its sections are deactivated.</summary>
    public bool SearchingForUnloadSection { get; private set; }

    // What the search no longer spares.
    public bool UnloadKeepAfterLoad { get; private set; }
    public bool UnloadNextSections { get; private set; }
    public bool UnloadPreinstantiate { get; private set; }

    public bool TryingToUnload => _unloadNeeded && _sectionsToUnload.Count == 0;

    static SectionStatus Status => Sections.Activation;

    public void RegisterSectionDirectorBase(SectionDirectorBase director)
    {
        if (!SectionIDToBase.TryAdd(director.MySectionId, director))
            Debug.LogErrorFormat("Multiple SectionDirectors registered with the same SectionID {0}. Existing: {1} New: {2}",
                director.MySectionId, SectionIDToBase[director.MySectionId], director);
    }

    public void UnRegisterSectionDirectorBase(SectionDirectorBase director)
    {
        if (ReferenceEquals(SectionIDToBase.GetValueOrDefault(director.MySectionId), director))
            SectionIDToBase.Remove(director.MySectionId);
    }

    public bool HasDirector(SectionID section) => SectionIDToBase.ContainsKey(section);

    public bool KeepSectionInMemory(SectionDirectorBase director)
    {
        if (_forceUnload)
            return _alwaysKeepSections.Contains(director.MySectionId);
        return SearchingForUnloadSection
            ? !TestForSectionUnload(director.SectionMemorySetting)
            : !_sectionsToUnload.Contains(director);
    }

    public bool AllowPreloading(SectionDirectorBase director) =>
        !_didRecieveMemoryWarning && (SearchingForUnloadSection ? UnloadNextSections : !_sectionsToUnload.Contains(director));

    public bool AllowPreInstantiate(SectionDirectorBase director) => !_didRecieveMemoryWarning && !_unloadNeeded;

    public bool TestForSectionUnload(MemorySetting setting) => setting switch
    {
        MemorySetting.KeepAfterLoad => UnloadKeepAfterLoad,
        MemorySetting.PreInstantiate => UnloadPreinstantiate,
        _ => true
    };

    public bool GetSectionState(SectionID id, ref State state, ref MemorySetting memorySetting)
    {
        var isKnown = SectionIDToBase.TryGetValue(id, out var director);
        state = isKnown ? director!.MyState : State.Sleeping;
        memorySetting = isKnown ? director!.SectionMemorySetting : MemorySetting.PreInstantiate;
        return isKnown;
    }

    public bool DropSectionIfSafe(SectionID id)
    {
        if (!SectionIDToBase.TryGetValue(id, out var director) ||
            director.SafeSectionExitDrop(Status, Sections.Storage) != CheckFeedback.SectionDropped)
            return false;

        Hub.ReclaimMemory();
        return true;
    }

    public bool PreloadSectionIfSafe(SectionID id) =>
        SectionIDToBase.TryGetValue(id, out var director) && director.SafeSectionPreload(Status, Sections.Storage);

    public void StartSectionChange()
    {
        if (_forceUnload && Hub.UI.LoadingManager != null)
            Hub.UI.LoadingManager.SetLoadingScreen(Status, TransitionType.DirectorNotInstantiated, TransitionMessagingType.Default);

        _sectionsToUnload.Clear(); // a cancelled change may have left some
        _unloadNeeded = !_forceUnload && !QualityManager.Instance.MemoryUsageWithinLimit();
        if (TryingToUnload)
            LastAdaptiveMemoryUnload = Stats.LastTrackedMemory.appMemoryUsageInKB;

        SearchingForUnloadSection = TryingToUnload;
        UnloadKeepAfterLoad = UnloadNextSections = UnloadPreinstantiate = false;
    }

    public void PreDeactivate() => SearchForSectionsToUnload();

    public void EndSectionChange()
    {
        if (_forceUnload || _unloadNeeded)
            LastSectionsDropped = Status.SectionsDropped.ToList();

        _sectionsToUnload.Clear();
        _unloadNeeded = false;

        _forceUnload = _deferredForceUnload;
        if (!_deferredForceUnload)
            return;

        _deferredForceUnload = false;
        ImmediatelyForceUnload();
    }

    /// <summary>Chooses one director, first among those that nobody would miss, then giving up one protection a pass.</summary>
    public void SearchForSectionsToUnload()
    {
        if (!SearchingForUnloadSection)
            return;

        do
        {
            foreach (var director in SectionIDToBase.Values.TakeWhile(_ => TryingToUnload))
                CheckIfSectionCanBeUnloaded(director, Status, director.AllowPreloading(),
                    director.MovingToSiblingSection(Status), director.IsCurrentSiblingSection(Status));
        }
        while (!IsReadyToDeactivateSections() && TryingToUnload);

        SearchingForUnloadSection = false;
    }

    public void CheckIfSectionCanBeUnloaded(
        SectionDirectorBase director, SectionStatus status, bool allowPreloading, bool movingToSibling, bool isCurrentSiblingSection)
    {
        var mine = director.MySectionId;
        var mayDrop = status.NextSection == SectionID.Reentry || !KeepSectionInMemory(director);
        if (!mayDrop || status.NextSection == mine || allowPreloading && status.SectionsToPreload.Contains(mine))
            return;

        var isFree = status.CurrentSection == mine
            ? !movingToSibling
            : !(movingToSibling && isCurrentSiblingSection) && IsInactive(director);
        if (isFree)
            _sectionsToUnload.Add(director);
    }

    /// <summary>Gives up the next protection; true when there was none left.</summary>
    public bool IsReadyToDeactivateSections()
    {
        if (UnloadPreinstantiate || !SearchingForUnloadSection)
            return true;

        UnloadPreinstantiate = UnloadNextSections;
        UnloadNextSections = UnloadKeepAfterLoad;
        UnloadKeepAfterLoad = true;
        return false;
    }

    public void LowMemoryCallback()
    {
        Stats.TrackMemory();
        LastReactiveMemoryUnload = Stats.LastTrackedMemory.appMemoryUsageInKB;
        _didRecieveMemoryWarning = true;

        _deferredForceUnload = Sections.IsSectionChangeInProgress;
        _forceUnload = !_deferredForceUnload;
        if (_forceUnload)
            ImmediatelyForceUnload();
    }

    public void ImmediatelyForceUnload()
    {
        if (!Sections.IsSectionChangeInProgress)
        {
            foreach (var director in SectionIDToBase.Values.Where(IsInactive).Where(d => !IsWanted(d.MySectionId)))
                director.DropSection();
        }

        Hub.ReclaimMemory();
    }

    static bool IsWanted(SectionID id) =>
        id == Status.CurrentSection || id == Status.NextSection || Status.SectionsToPreload.Contains(id);

    static bool IsInactive(SectionDirectorBase director) => director.MyState is State.PreLoaded or State.Sleeping or State.Idle;
}
