using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Notifications;

/// <summary>What each faction sells that the player can buy. Whoever has looked at a faction's wares sees no badge for them until the next day; gifts are always told.</summary>
public class FactionsPipManager : HideablePips
{
    public const string FactionsPipsHideTimeName = "factions_{0}_pips_hide_time";

    const PipType NoPip = 0;

    /// <summary>The three that rule stars have small ids on servers of their own.</summary>
    static readonly (long[] Ids, PipType Paid, PipType Free, string Key)[] s_factions =
    [
        ([2064723306, 1], PipType.FactionsAmaryn, PipType.FactionsAmarynFree, "amaryn"),
        ([4153667145, 2], PipType.FactionsVarkesh, PipType.FactionsVarkeshFree, "varkesh"),
        ([669838839, 3], PipType.FactionsSolvane, PipType.FactionsSolvaneFree, "solvane"),
        ([2113010081], PipType.FactionsVorsk, PipType.FactionsVorskFree, "vorsk"),
        ([2143656960], PipType.FactionsRogue, PipType.FactionsRogueFree, "rogue"),
        ([1874961561], PipType.FactionsTavrani, PipType.FactionsTavraniFree, "tavrani"),
        ([4138978039], PipType.FactionsExQuenmar, PipType.FactionsExQuenmarFree, "ex-quenmar"),
        ([572431661], PipType.FactionsOmbrel, PipType.FactionsOmbrelFree, "ombrel")
    ];

    readonly Dictionary<PipType, bool> _canCountPipTypes = s_factions.ToDictionary(static faction => faction.Paid, static _ => true);
    CachedService<ShopService> _shopService;

    /// <summary>Hidden when the player comes home.</summary>
    PipType? _selectedPipToClear;

    static PipManager Pips => Hub.PipManager;

    public override void Initialize()
    {
        Hear(ref ShopEvents.BundleListReadyEvent, BundleListReadyEventHandler);
        Hear(ref ShopEvents.BundlesStateChangedEvent, BundlesStateChangeEventHandler);
        Hear(ref LifecycleManagerEvents.GameSessionStartedEvent, GameSessionStartedEventHandler);
        Hear(ref SectionManager.Leaving, OnLeaveSection);
    }

    protected override void Clear()
    {
        _selectedPipToClear = null;
        foreach (var type in _canCountPipTypes.Keys.ToList())
            _canCountPipTypes[type] = true;
    }

    public override void TryClearPipsForType(PipType pipType, bool force)
    {
        base.TryClearPipsForType(pipType, force);
        _selectedPipToClear = pipType;
    }

    public override void DismissPipsForType(PipType pipType)
    {
        base.DismissPipsForType(pipType);
        _canCountPipTypes[pipType] = false;
    }

    public override void GetPrefsNameForType(PipType pipType, ref string prefsName) =>
        prefsName = System.Array.Find(s_factions, faction => faction.Paid == pipType) is { Key: { } key } ? string.Format(FactionsPipsHideTimeName, key) : "";

    /// <summary>Gifts have no say in this.</summary>
    public bool CanShowPipsForType(PipType pipType) => _canCountPipTypes.GetValueOrDefault(pipType);

    public PipType GetPipType(long factionId, bool isBundleFree)
    {
        var found = System.Array.Find(s_factions, faction => faction.Ids.Contains(factionId));
        if (found.Ids != null)
            return isBundleFree ? found.Free : found.Paid;
        Debug.LogError("Faction ID not supported: " + factionId);
        return NoPip;
    }

    public void FetchBundles() => Pips.PipScheduler.FetchOffers(ShopCategory.Factions, Refresh, OnFetchBundlesError);

    static void OnFetchBundlesError(GSError? error) => Debug.LogErrorFormat("Unable to retrieve bundles: {0}", error?.Message);

    void GameSessionStartedEventHandler()
    {
        LifecycleManagerEvents.GameSessionStartedEvent -= GameSessionStartedEventHandler;
        CheckCanCountPips(_canCountPipTypes, true);
        if (_shopService.HasService && _shopService.Required.GetBundlesFromCache(ShopCategory.Factions) is not { Count: > 0 })
            FetchBundles();
    }

    void BundleListReadyEventHandler(ShopCategory category, IList<Bundle> bundles)
    {
        if (category == ShopCategory.Factions)
            CheckAndRefresh();
    }

    void BundlesStateChangeEventHandler(List<Bundle> bundles)
    {
        if (bundles.Exists(static bundle => bundle?.Category == ShopCategory.Factions.Key))
            CheckAndRefresh();
    }

    void CheckAndRefresh()
    {
        CheckCanCountPips(_canCountPipTypes, false);
        Refresh();
    }

    void Refresh()
    {
        foreach (var (_, paid, free, _) in s_factions)
        {
            if (_canCountPipTypes[paid])
                Pips.ClearPipCount(paid);
            Pips.ClearPipCount(free);
        }

        foreach (var bundle in _shopService.Service?.GetBundlesFromCache(ShopCategory.Factions) ?? [])
        {
            if (!bundle.CanBePurchased() || bundle.FactionsID <= 0 || !FactionsManager.Instance.TryGetFaction(bundle.FactionsID, out var faction) || !faction.Discovered)
                continue;
            var isFree = bundle.Tokens is { Cost.Amount: 0 };
            if (GetPipType(bundle.FactionsID, isFree) is var type and not NoPip && (isFree || CanShowPipsForType(type)))
                Pips.AddPipCount(type);
        }
    }

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (status.NextSection is SectionID.Starbase_Interior or SectionID.Starbase_Exterior && _selectedPipToClear is { } seen)
        {
            _selectedPipToClear = null;
            DismissPipsForType(seen);
        }

        return CheckFeedback.Ok;
    }
}
