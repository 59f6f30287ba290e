/*
 * Shows the solar system that the navigation camera looks at: its name, its ruling faction or
 * territory, and the faction's standing. ShowSystemInformation does the work; it runs on a change
 * of view, on enabling, and when the shown faction goes up or down a level. It first settles
 * _faction and _territory, of which at most one is non-null, and the texts, icons, state and click
 * target follow from these two. The state goes to a CenterStateViewController or to an Animator,
 * whichever is assigned.
 */
namespace Vantro.Orvex.HUD;

/// <summary>The name of the system on view, who rules there, and how they stand to the player. A click leads to their store, or to the embassy where alliances fight for the system.</summary>
public class FactionInformation : UiBehaviour
{
    static readonly int SystemInfoHash = NameHash.Of("SystemInfoState");

    [Stored] ImageSelector _factionIcon;
    [Stored(Optional = true)] ColourSelector? _factionColor;
    [Stored] TextLocalizer _sytemName;
    [Stored] TextLocalizer _factionName;
    [Stored] TextLocalizer _factionStanding;
    [Stored] ColourSelector[] _factionStandingColor = [];
    [Stored(Optional = true)] Button? _button;

    /// <summary>One of them shows the state: the HUD's middle, or an animator of its own.</summary>
    [Stored(Optional = true)] CenterStateViewController? _stateController;
    [Stored(Optional = true)] Animator? _animator;

    /// <summary>
    /// Each instance has its own template, because ShowStanding writes the tier's id into it.
    /// </summary>
    readonly LocaleTextContext _factionStandingTemplate = new("factions_rank_{0}", "factions") { OverrideBaseIdentifier = true };
    FactionsData? _faction;

    /// <summary>The territory, if no faction rules there.</summary>
    Territory? _territory;

    /// <summary>No faction rules the system that was shown last.</summary>
    public bool IsIndependent { get; private set; }
    static TerritoryCaptureManager Territories => TerritoryCaptureManager.Instance;

    protected override void OnCreated()
    {
        if (_stateController != null && _animator != null)
            Debug.LogError("FactionInformation::ShowSystemInformation – Both Animator and State Controller fields are assigned. This is not supported. Animator field replaces use of State Controller field for new implementations.");
    }

    protected override void OnEnabled()
    {
        Hear(ref NavigationCameraEvents.DidChangeViewEvent, ShowSystemInformation);
        Hear(ref FactionEvents.OnFactionLevelUpEvent, OnStandingChanged);
        Hear(ref FactionEvents.OnFactionLevelDownEvent, OnStandingChanged);
        OnClick(_button, OnClicked);
        if (_stateController != null)
            _stateController.SectionStateCheck += HandleSectionStateCheckDelegate;
        // Enabling needn't coincide with a change of view, so the current system is fetched at
        // once.
        ShowSystemOnView();
    }

    protected override void OnDisabled()
    {
        if (_stateController != null)
            _stateController.SectionStateCheck -= HandleSectionStateCheckDelegate;
    }

    public void ShowSystemInformation(NodeAddress address)
    {
        (_faction, _territory) = (null, null);
        // Both fields are already null here, so while no solar system is on view a level change
        // matches no faction and redraws nothing.
        if (address.NodeDepth != NodeDepth.SolarSystem)
        {
            if (_stateController != null)
                _stateController.SetCenterState(SystemInfoState.Hide);
            return;
        }

        var isKnown = GameWorldManager.Instance.TryGetGalaxyNode(address, out var node);
        if (isKnown)
        {
            ShowName(node);
            _faction = SystemWords.FactionOf(node);
            if (_faction == null && Territories.TryGetTerritoryForSystem(node.ID, out var territory))
                _territory = territory;
        }

        // An ArtId of 0 or more counts as ruled. No faction, no RefId or a negative ArtId counts
        // as independent, and so does a system that isn't known.
        IsIndependent = _faction is not { RefId.ArtId: >= 0 };
        _factionName.SetContext(_territory == null ? SystemWords.NameOf(_faction) : Territories.Texts.GetTerritoryName(_territory.TerritoryId));
        _factionIcon.SetShown(_faction != null);
        _factionIcon.SetIdentifierParams(_faction?.RefId?.ArtId ?? -1);
        if (_factionColor != null)
            _factionColor.SetIdentifierParams(_faction?.RefId?.ArtId ?? -1);
        ShowStanding();
        // The order decides: wave defence hides the panel even where a faction rules, and isKnown
        // is tested first because node is usable only after a successful lookup. The null check on
        // _faction has to precede IsHostile, which calls into it.
        ShowState(isKnown && node.IsWaveDefense ? SystemInfoState.Hide
            : _faction == null ? SystemInfoState.InSytemViewSimple
            : IsHostile(node, _faction) ? SystemInfoState.InSytemViewHostile
            : SystemInfoState.InSytemViewNormal);
    }

    /// <summary>The map keeps what it shows from one of its views to the next.</summary>
    public bool HandleSectionStateCheckDelegate(SectionStatus status, SectionEnterPhases phase, SectionStorage storage, ref SystemInfoState state, ref bool recognised)
    {
        // Or-ing keeps a true that was set before this handler ran; state is left as it came in.
        recognised |= SectionSceneChangeController.IsNavigationSection(status.NextSection);
        return false;
    }

    void OnStandingChanged(long faction)
    {
        // With no faction shown the left side is null, which equals no id.
        if (_faction?.ID == faction)
            ShowSystemOnView();
    }

    void ShowSystemOnView()
    {
        // Outside the navigation section, or without a map, there is no address to read and
        // nothing is redrawn.
        if (SectionID.Navigation_System.IsCurrent && NavigationSectionManager.Instance is { NavigationManager: { } map })
            ShowSystemInformation(map.ViewData.ViewingAddress);
    }

    /// <summary>
    /// Without a behaviour spec for the node's influence the faction counts as not hostile; with
    /// one, its threat has to be above 0.
    /// </summary>
    static bool IsHostile(GalaxyNode node, FactionsData faction) =>
        SpecManager.Instance.TryGetFactionsBehaviourSpec((int)node.FactionInfluence, out var behaviour) && faction.GetThreat(behaviour) > 0;

    void ShowStanding()
    {
        var tier = _faction?.CurrentTierSpec;
        _factionStanding.SetShown(tier != null);
        if (tier == null)
            return;

        // The LocaId fills the {0}, so 3 gives factions_rank_3.
        _factionStandingTemplate.IdentifierParameters = [tier.IdRefs.LocaId];
        _factionStanding.SetContext(_factionStandingTemplate);
        // _faction can't be null here, since tier was read from it.
        foreach (var colour in _factionStandingColor)
            colour.SetIdentifierParams((int)_faction!.OverallFactionStanding);
    }

    void ShowState(SystemInfoState state)
    {
        if (_stateController != null)
            _stateController.SetCenterState(state);
        _animator.SetIntegerSafe(SystemInfoHash, (int)state);
    }

    void ShowName(GalaxyNode node)
    {
        _sytemName.SetContext(Territories.TryGetTerritoryForSystem(node.ID, out _) ? SystemWords.StarOf(node) : SystemWords.StarAndLevelOf(node));
    }

    void OnClicked()
    {
        // A territory is set only where no faction rules, so a ruled system leads to the store,
        // opened at its faction. With neither, the store opens without arguments.
        if (_territory != null)
        {
            SectionID.TerritoryCapture_Embassy.Enter(new TerritoryContext(_territory));
            return;
        }

        SectionID.Shop_MainFactions.Enter(_faction == null ? null : FactionMainSceneArgs.For(_faction.ID));
        AnalyticsSystem.PostTap("factions_main", "Center Factions HUD Button");
    }
}
