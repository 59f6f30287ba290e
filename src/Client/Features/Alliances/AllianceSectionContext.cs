using System.Collections;
using System.Collections.Generic;

namespace Vantro.Orvex.Alliances;

/// <summary>
/// What all screens of alliances look at. The manager keeps it up to date as long as somebody plays, so it remembers choices on the way
/// from one screen to the next.
/// </summary>
public class AllianceSectionContext : ITabBar, IReactiveResourceList
{
    readonly AllianceManager _owner;
    AllianceProfile? _profile;
    List<AllianceProfile>? _invites;
    List<ArmadaAttack>? _armadas;
    List<InventoryItem>? _allianceInventory;
    List<AllianceProfile>? _diplomaticAlliancesList;
    GenericHudResourcesData _genericHudResourcesData = new();
    int _tabIndex;

    AllianceSectionContext(AllianceManager owner) => _owner = owner;

    /// <summary>What has changed.</summary>
    public static class DirtyFlagsConsts
    {
        public const int ALLIANCE_PROFILE = 1;
        public const int SELECTED_TAB = 2;
        public const int LOADING_STATE = 4;
        public const int CONTRIBUTION_RESOURCES = 8;
        public const int INVITES = 16;
        public const int HELP_REQUESTS = 32;
        public const int ARMADAS = 64;
        public const int DIPLOMACY = 128;
        public const int INVENTORY = 256;
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    /// <summary>The alliance on the screen: the player's own, or another.</summary>
    public AllianceProfile? Profile
    {
        get => _profile;
        set
        {
            if (ReferenceEquals(_profile, value))
                return;
            _profile = value;
            TellUnlessPreparing(DirtyFlagsConsts.ALLIANCE_PROFILE);
        }
    }

    /// <summary>Holds what the player writes about an alliance before it is one.</summary>
    public AllianceProfile ScratchProfile { get; } = new();

    public void ClearForm() =>
        (ScratchProfile.Tag, ScratchProfile.Name, ScratchProfile.Slogan, ScratchProfile.Emblem, ScratchProfile.Privacy) = ("", "", "", 0, AlliancePrivacy.Public);

    /// <summary>What the player has written and the server hasn't taken: it waits in the field for another try.</summary>
    public string? UntakenAnnouncement { get; set; }

    /// <summary>How the alliance stands to the others of its kind. Null for as long as nobody knows.</summary>
    public FactionsData? FactionData { get; private set; }

    public List<AllianceProfile>? Invites
    {
        get => _invites;
        set
        {
            _invites = value;
            TellUnlessPreparing(DirtyFlagsConsts.INVITES);
        }
    }

    public List<ArmadaAttack>? Armadas
    {
        get => _armadas;
        set
        {
            _armadas = value;
            TellUnlessPreparing(DirtyFlagsConsts.ARMADAS);
        }
    }

    /// <summary>All that lies in the bank.</summary>
    public List<InventoryItem>? AllianceInventory
    {
        get => _allianceInventory;
        set
        {
            _allianceInventory = value;
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.INVENTORY);
        }
    }

    /// <summary>What the territories of the alliance offer. Null while nobody looks at them.</summary>
    public List<TerritoryCaptureServiceListData>? ServiceDataList { get; set; }

    /// <summary>Setting it sorts it: friends come first.</summary>
    public List<AllianceProfile>? DiplomaticAlliancesList
    {
        get => _diplomaticAlliancesList;
        set
        {
            value?.Sort(SortingPredicates.SortByDiplomacyRankDescending);
            _diplomaticAlliancesList = value;
            TellUnlessPreparing(DirtyFlagsConsts.DIPLOMACY);
        }
    }

    public GenericHudResourcesData ResourceList
    {
        get => _genericHudResourcesData;
        set
        {
            _genericHudResourcesData = value;
            UpdateResourceList();
        }
    }

    public int ResourceListFlag => DirtyFlagsConsts.CONTRIBUTION_RESOURCES;

    /// <summary>The player looks at the alliance as others see it.</summary>
    public bool ShouldUseViewProfileAnim { get; set; }

    /// <summary>How the list of members is sorted.</summary>
    public int CurrentSortIndex { get; set; }

    /// <summary>A section fills in what its screen will show. The screen hears of it at the end, once.</summary>
    public bool IsPreparingData { get; set => DirtyFlagsObservable.Set(ref field, value, DirtyFlagsConsts.LOADING_STATE); }

    public IList DataTabs { get; } = new List<GenericButtonContext>();
    public int Pip => 0;
    public PipTypeFilter[] Pips { get; private set; } = [];
    public InputAction[]? ShortcutInputActions => null;

    public int SelectedTabIndex
    {
        get => _tabIndex;
        set
        {
            if (_tabIndex == value)
                return;
            _tabIndex = value;
            TellUnlessPreparing(DirtyFlagsConsts.SELECTED_TAB);
        }
    }

    public static AllianceSectionContext GenerateContext(AllianceManager owner)
    {
        var context = new AllianceSectionContext(owner);
        var resources = PlayerResourcesManager.Instance;
        if (resources.GetMainHardCurrency() is { } currency)
            context._genericHudResourcesData = new GenericHudResourcesData(resources.GetDefaultHUDResources(softOnly: true, generation: 0, ignoreGeneration: true), currency);
        return context;
    }

    /// <summary>Each tab has a label and what its badge counts. The chosen one stays.</summary>
    public void CreateTabs(LocaleTextContext[] textContexts, PipTypeFilter[] pipTypes)
    {
        if (textContexts.Length != pipTypes.Length)
            return;

        Pips = pipTypes;
        DataTabs.Clear();
        foreach (var label in textContexts)
            DataTabs.Add(new GenericButtonContext { MainTextContext = label, LayoutType = ButtonLayoutType.LabelOnly, OverrideLabelConfiguration = true });
    }

    public void UpdateResourceList() => DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.CONTRIBUTION_RESOURCES);
    public void UpdateHelpRequests() => DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.HELP_REQUESTS);

    /// <summary>The player's rank allows more or less than before.</summary>
    public void UpdateRights() => DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.ALLIANCE_PROFILE | DirtyFlagsConsts.DIPLOMACY);
    public void UpdateArmadas() => DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.ARMADAS);

    public void UpdateReputationData()
    {
        if (_owner.GetAllianceConfig() is not { } config)
            return;
        if (FactionsManager.Instance.TryGetFaction(config.AllianceFactionId, out var faction))
            FactionData = faction;
        else
            Debug.LogErrorFormat("Couldn't find a faction for ID {0}", config.AllianceFactionId);
    }

    void TellUnlessPreparing(int flag)
    {
        if (!IsPreparingData)
            DirtyFlagsObservable.SetFlag(flag);
    }
}
