using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>One fleet or station of a fight: a summary, or all that is known of it. When it is lost its place stays, empty.</summary>
public class TargetInfoWidget : TargetInfoWidgetBase<TargetDataContext>
{
    const int ShowCuttingBeamIcon = 1;
    const int HideCuttingBeamIcon = 0;

    static readonly int LoadingHash = NameHash.Of("Loading");
    static readonly int TargetHash = NameHash.Of("HasTarget");
    static readonly int InfoHash = NameHash.Of("EnableInfo");
    static readonly int IsASBTarget = NameHash.Of("IsASBTarget");
    static readonly int ShouldShowCuttingBeamAnimatorHash = NameHash.Of("ShouldShowCuttingBeam");

    [Stored] TextLocalizer _shipName;
    [Stored(Optional = true)] ShipClassWidget? _shipClass;
    [Stored(Optional = true)] TextLocalizer? _shipLevel;
    [Stored] TextLocalizer _enemyStarbaseName;
    [Stored] TextLocalizer _enemyAllianceStarbaseName;
    [Stored] TargetStatusWidget _targetStatusWidget;

    /// <summary>One for each seat on the bridge.</summary>
    [Stored] OfficerWidget?[] _bridgeOfficersWidgets = [];
    [Stored] AbstractStatWidget?[] _statWidgets = [];
    [Stored(Optional = true)] HullInfoWidget? _hullInfoWidget;
    [Stored] ShipOfficerStatsWidget _officerAbilitiesStatWidget;
    [Stored] Animator _stateAnimator;
    [Stored(Optional = true)] ScrollView? _scrollRect;

    /// <summary>Shows all the details of the target.</summary>
    [Stored(Optional = true)] VisibilityController? _visibilityController;
    [Stored] CanvasGroup _statBarsCanvasGroup;

    /// <summary>Among the details, which hide the ship itself.</summary>
    [Stored(Optional = true)] RenderTextureWidget? _picture;

    /// <summary>What hostiles are good at.</summary>
    [Stored] ShipBonusWidget?[] _buffIcons = [];
    [Stored] ActiveAbilityEffectsWidget _activeAbilityEffectsWidget;
    [Stored] AppliedCosmeticsInfoWidget _appliedCosmeticsInfoWidget;

    /// <summary>The greeting that the ship carries.</summary>
    [Stored] HailingFrequencyItemWidget _hailingFrequencyItemWidget;

    /// <summary>The wild machine aboard; gone when there is none.</summary>
    [Stored] ForbiddenTechSlotWidget _techSlotWidget;
    [Stored] ForbiddenTechSubtypeBarWidget _techSubtypeBarWidget;

    readonly LocaleTextContext _shipNameContext = new("ship_name_{0}", "ships");

    /// <summary>A giant is called as its hull is, and one name is enough.</summary>
    readonly LocaleTextContext _giantContext = new("ship_building_armadatarget", "ships");
    CanvasController? _canvasController;
    bool _showInfo;

    public override TargetData? UserTargetData => m_context?.TargetData;
    public override IStatData? StatProvider => m_context?.TargetData;

    /// <summary>Marks the side that began a fight with a cutting beam.</summary>
    public bool ShouldShowCuttingBeam => m_context is { BattleType: BattleType.PVE_CUTTING_BEAM or BattleType.PVP_CUTTING_BEAM } battle
        && battle.TargetData.IsPlayer == battle.IsPlayerInitiator;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        RefreshAppearance();
    }

    public override void ToggleInfo(bool state)
    {
        if (m_context is { TargetData.TargetLost: true })
            TargetLostEventHandler();
        else
        {
            _showInfo = state;
            _stateAnimator.SetBoolSafe(InfoHash, state);
            ShowDetails(state);
            _picture.Present(DataProvider, state ? Depict(m_context?.TargetData) : null);
        }

        if (m_context != null && _strengthWidget != null)
            _strengthWidget.RefreshAppearance();
    }

    /// <summary>What the values have become.</summary>
    public void CompareStats(IStatData? compareSource)
    {
        foreach (var widget in _statWidgets)
        {
            if (widget == null)
                continue;
            widget.Compare(compareSource);
            widget.RefreshAppearance();
        }
    }

    public void SetStrengthWidget(ShipStrengthWidget widget) => _strengthWidget = widget;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        var target = m_context.TargetData;
        if (_canvasController == null)
            _canvasController = GetComponentInParent<CanvasController>(true);
        Hear(ref BattleTargetData.TargetLostEvent, TargetLostEventHandler);
        _stateAnimator.SetBoolSafe(IsASBTarget, target.IsAllianceStarbase);
        if (_scrollRect != null)
            _scrollRect.NormalizedPosition = new Vector2(0, 1);

        _targetStatusWidget.Present(DataProvider, target);
        foreach (var widget in _statWidgets)
            widget.Present(DataProvider, target);
        _officerAbilitiesStatWidget.Present(DataProvider, target);
        ShowBuffs(target);
        var fleet = target.IsBattle ? null : (IFleet?)target.FleetDeployedData ?? target.PlayerFleetData;
        _activeAbilityEffectsWidget.SetShown(fleet switch
        {
            FleetDeployedData deployed => deployed.HasAnyActiveStatusEffect(),
            FleetPlayerData own => own.HasActiveStatusEffects,
            _ => false
        });
        _activeAbilityEffectsWidget.Present(DataProvider, fleet);
        _hullInfoWidget.Present(DataProvider, target.Ship);
        _appliedCosmeticsInfoWidget.SetShown(target.HasVisibleCosmetics);
        _appliedCosmeticsInfoWidget.Present(DataProvider, target.TryGetCosmetics(out var looks) ? new AppliedCosmeticsInfoWidgetContext(looks) : null);
        var hail = looks != null && looks.TryGetValue((int)Cosmetic.CosmeticSlot.Hailing_Frequency, out var id) ? SpecManager.Instance.GetCosmetic(id) : null;
        _hailingFrequencyItemWidget.SetShown(hail != null);
        _hailingFrequencyItemWidget.Present(DataProvider, hail == null ? null : new HailingFrequencyItemContext(hail, false));
        var machine = target is { IsPlayer: true, PlayerFleetData: { } fleetOfPlayer }
            ? ForbiddenTechSlotContext.CreateContext(fleetOfPlayer.Ship, fleetOfPlayer.UiOrderIndex)
            : ForbiddenTechSlotContext.CreateContext(target.FleetDeployedData, 0);
        _techSlotWidget.SetShown(machine.State == ForbiddenTechSlotState.Equipped);
        _techSlotWidget.Present(DataProvider, machine);
        _techSubtypeBarWidget.Present(DataProvider, machine);
        ShowDetails(false);
        if (_canvasController != null)
            _canvasController.RefreshAppearance(SceneObject);
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        foreach (var widget in ((Widget?[])[_targetStatusWidget, _officerAbilitiesStatWidget, _hullInfoWidget, _activeAbilityEffectsWidget,
            _appliedCosmeticsInfoWidget, _hailingFrequencyItemWidget, _techSlotWidget, _techSubtypeBarWidget]).Concat(_bridgeOfficersWidgets).Concat(_statWidgets))
            widget.Drop();
        ToggleInfo(false);
    }

    protected override void SetWidgetData()
    {
        var target = m_context.TargetData;
        var isShip = target is { IsStarbase: false, IsAllianceStarbase: false, TargetLost: false };
        _statBarsCanvasGroup.Alpha = target.TargetLost ? 0 : 1;
        _enemyStarbaseName.SetShown(target is { IsStarbase: true, TargetLost: false });
        _enemyAllianceStarbaseName.SetShown(target is { IsAllianceStarbase: true, TargetLost: false });
        _shipName.SetShown(isShip && target.Hull != null);
        if (isShip && target.Hull is { } hull)
            _shipName.SetContext(hull.Type == HullType.ArmadaTarget ? _giantContext : new LocaleTextContext(_shipNameContext) { IdentifierParameters = [hull.IdRefs.LocaId] });
        if (_shipClass != null)
        {
            var isOfClass = isShip && target.Hull is { Type: not HullType.ArmadaTarget };
            _shipClass.SceneObject.SetActive(isOfClass);
            if (isOfClass)
                _shipClass.SetClassName(target.Hull!.Type);
        }

        if (_shipLevel != null)
        {
            _shipLevel.SetShown(target is { TargetLost: false, IsStarbase: false } && target.TargetLevel > 0 && (target.IsAllianceStarbase || target.User is { IsNPC: false }));
            _shipLevel.SetTextParameters(target.TargetLevel);
        }

        _stateAnimator.SetBoolSafe(TargetHash, !target.TargetLost);
        _stateAnimator.SetBoolSafe(LoadingHash, false);
        _stateAnimator.SetBoolSafe(InfoHash, _showInfo);
        _stateAnimator.SetIntegerSafe(ShouldShowCuttingBeamAnimatorHash, ShouldShowCuttingBeam ? ShowCuttingBeamIcon : HideCuttingBeamIcon);
        _targetStatusWidget.SetShown(!target.IsBattle);
        for (var i = 0; i < _bridgeOfficersWidgets.Length; i++)
        {
            // Nothing is known of hostiles' crews.
            var officer = target.Officers?.ElementAtOrDefault(i) is { Id: > 0 } known ? known : null;
            _bridgeOfficersWidgets[i].SetShown(officer != null);
            _bridgeOfficersWidgets[i].Present(DataProvider, officer);
        }
    }

    protected override void ClearWidgetData()
    {
        _targetStatusWidget.SetShown(false);
    }

    /// <summary>Players don't tell.</summary>
    void ShowBuffs(TargetData target)
    {
        ShipBonusWidget.Show(_buffIcons, target is { IsAllianceStarbase: false, User: not { IsPlayer: true }, FleetDeployedData: { } fleet } ? fleet.ShipPassiveBuffs : []);
    }

    static RenderTextureContext? Depict(TargetData? target) => target switch
    {
        null or { TargetLost: true } or { IsAllianceStarbase: true } => null,
        { IsStarbase: true } => new StarbaseRenderTextureContext { NumberOfDrydocks = target.DrydockCount, IsShielded = target.IsShielded },
        _ => new ShipRenderTextureContext
        {
            FleetDeployedData = target.FleetDeployedData, Ship = target.Ship, Health = target.StatComparison.GetStat(StatType.CurrentHullHP).NormalizedValue,
            InitialTransitionEnabled = true
        }
    };

    void ShowDetails(bool shown)
    {
        if (_visibilityController == null)
            return;
        if (shown)
            _visibilityController.Show(true);
        else
            _visibilityController.Hide(true);
    }

    /// <summary>Every target shares the event.</summary>
    void TargetLostEventHandler()
    {
        _showInfo = false;
        _picture.Drop();
        _stateAnimator.SetBoolSafe(TargetHash, m_context is { TargetData.TargetLost: false });
        _stateAnimator.SetBoolSafe(InfoHash, false);
        ShowDetails(false);
        if (m_context is { TargetData.TargetLost: true })
            _statBarsCanvasGroup.Alpha = 0;
    }
}
