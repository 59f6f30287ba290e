using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>An armada that gathers: whom it will attack, whether those who have come are strong enough, who they are, and how the chosen fleet can take part.</summary>
public partial class ArmadaObjectViewerWidget : ObjectViewerBaseWidget
{
    /// <summary>Both strengths have room up to here. Shortened, 14,428 and 14,789 look nearly the same.</summary>
    const double FirstShortened = 1_000_000;

    static readonly int IsStrongEnough = NameHash.Of("IsStrongEnough");
    static readonly int IsThreat = NameHash.Of("IsThreat");

    [Stored] NavigationArmadaSettings _sharedSettings;
    [Stored] ArmadaViewerLocaleSettings _localeSettings;
    [Stored] TargetNameWidget _targetUserProfileWidget;
    [Stored] UserProfileWidget _leaderUserProfileWidget;

    /// <summary>Each is gone for whoever belongs to no alliance.</summary>
    [Stored] ImageSelector _leaderAllianceEmblemIcon;
    [Stored] ImageSelector _targetAllianceEmblemIcon;
    [Stored] ProgressBarWidget _strength;
    [Stored] TextLocalizer _strengthNumber;
    [Stored] TimerWidget _attackCountdownTimer;
    [Stored] TextLocalizer _sizeLabel;
    [Stored] ArmadaFleetListWidget _armadaFleetListWidget;
    [Stored] GenericButtonWidget _informationButton;

    /// <summary>A small one beside another button, a large one without.</summary>
    [Stored] GenericButtonWidget[] _shareButtons = [];

    /// <summary>These have the colour of the armada.</summary>
    [Stored] Graphic[] _coloured = [];

    /// <summary>These have the colour of its target.</summary>
    [Stored] Graphic[] _colouredTarget = [];

    /// <summary>{0} is the kind of armada.</summary>
    [Stored] LocaleTextContext _aboutTitle = new();
    [Stored] LocaleTextContext _about = new();
    [Stored] LocaleTextContext _aboutThreatTitle = new();
    [Stored] LocaleTextContext _aboutThreat = new();

    readonly ProgressData _strengths = new();
    ArmadaAttack? _armadaAttack;
    BattleTargetData? _battleTargetData;

    public override void Show()
    {
        Let(Armadas.GetArmadaWithId(CanvasContext.Poi!.ID));
        if (_armadaAttack != null)
            ContextChanged();
        else
            HideAllViewers();
        base.Show();
    }

    public override void FleetStateChanged() => Refresh();

    protected override AssetViewerConfig[] GetConfig(ref bool usingFallback) => [];

    protected override void ContextChanged()
    {
        base.ContextChanged();
        if (_armadaAttack is not { } armada || CanvasContext.Poi == null)
            return;

        Armadas.ClearAllianceArmadaNewFlag(armada.Id);
        _battleTargetData = Armadas.GetBattleTargetDataForArmada(armada);
        _attackCountdownTimer.Present(DataProvider, armada.TimerDataContext);
        _armadaFleetListWidget.Present(DataProvider, armada);
        ScanFleets(armada);
        Refresh();
    }

    protected override void Clear()
    {
        Let(null);
        _battleTargetData = null;
        _attackCountdownTimer.Drop();
        _armadaFleetListWidget.Drop();
        _targetUserProfileWidget.Drop();
        _leaderUserProfileWidget.Drop();
        Scanning.ReleaseBattleTargetData();
    }

    /// <summary>Follows another armada, or none.</summary>
    void Let(ArmadaAttack? armada)
    {
        if (_armadaAttack is { } former)
        {
            former.DirtyFlagsObservable.Unsubscribe(OnFleetsChanged);
            former.TimerDataContext.DirtyFlagsObservable.Unsubscribe(OnTimeChanged);
        }

        _armadaAttack = armada;
        if (armada == null)
            return;

        armada.DirtyFlagsObservable.Subscribe(OnFleetsChanged);
        armada.TimerDataContext.DirtyFlagsObservable.Subscribe(OnTimeChanged);
        Hear(ref BattleTargetData.Updated, Refresh);
        Hear(ref DeploymentEvents.OnCoursePlannedEvent, OnCoursesChanged);
        Hear(ref DeploymentEvents.OnCourseStartEvent, OnCoursesChanged);
        Hear(ref ArmadaEvents.SystemArmadasRemovedEvent, OnArmadasRemoved);
        Hear(ref ArmadaEvents.SystemArmadasUpdatedEvent, OnArmadasUpdated);
        OnClick(_joinButton, OnJoinClicked);
        OnClick(_instantStartButton, OnInstantStartClicked);
        OnClick(_informationButton, ShowInformation);
        foreach (var button in _shareButtons)
            OnClick(button, Share);
        _joinButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(FleetsManager.SetCourseCategoryHash, Fleets.GetSelectedFleetData()?.Index ?? 0);
        _instantStartButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(ArmadaManager.CreateArmadaCategoryHash);
    }

    /// <summary>What others fly is known only roughly before.</summary>
    static void ScanFleets(ArmadaAttack armada)
    {
        if (armada.CurrentEligibleFleets.Count > 0)
            Scanning.QuickScanFleetMulti(Fleets.GetSelectedFleetID(), [.. armada.CurrentEligibleFleets.Select(static fleet => fleet.ID)],
                new CallbackContainer<List<QuickScanFleetDataJSON>>(_ => armada.RaiseEligibleFleetsDirtyFlag(), null, CallbackErrorHandling.Ignore));
    }

    void Refresh()
    {
        if (_armadaAttack is not { } armada)
            return;

        if (armada.IsAttacking)
        {
            HideAllViewers();
            return;
        }

        _animator.SetBoolSafe(IsThreat, ArmadaDataContainer.IsThreat(armada.RelationType));
        Paint(_coloured, _sharedSettings.GetColorsForArmada(armada));
        Paint(_colouredTarget, _sharedSettings.GetColorsForArmadaTarget(armada));
        _targetUserProfileWidget.ShowTargetOf(DataProvider, armada);
        _leaderUserProfileWidget.Present(DataProvider, armada.Owner);
        ShowEmblem(_leaderAllianceEmblemIcon, EmblemOf(armada.Owner));
        ShowEmblem(_targetAllianceEmblemIcon, armada.TargetAllianceProfile?.Emblem ?? EmblemOf(armada.TargetUserProfile));
        _sizeLabel.SetTextParameters(armada.CurrentEligibleFleets.Count, armada.FleetCapacity);
        // A fleet in warp can't scan the target; what is seen of it from afar has to do then.
        _strengths.MaxValue = _battleTargetData?.TotalTargetFleetStats?.GetStat(StatType.TotalStrength)?.CurrentValue is > 0 and var scanned ? scanned
            : (armada.TargetLocationData as FleetDeployedData)?.Strength ?? 0;
        _strengths.CurrentValue = armada.GetStat(StatType.TotalStrength).CurrentValue;
        _strengthNumber.AbbreviateNumbers = Math.Max(_strengths.CurrentValue, _strengths.MaxValue) >= FirstShortened;
        _strength.Present(DataProvider, _strengths);
        _animator.SetBoolSafe(IsStrongEnough, _strengths.MaxValue > 0 && _strengths.CurrentValue >= _strengths.MaxValue);
        ShowOffer();
    }

    static void Paint(Graphic[] graphics, ArmadaColors colours)
    {
        foreach (var graphic in graphics)
            graphic.Color = colours.Pin with { A = graphic.Color.A };
    }

    static long? EmblemOf(UserProfile? user) => user is { HasAlliance: true, Alliance: { } alliance } ? alliance.Icon : null;

    static void ShowEmblem(ImageSelector place, long? emblem)
    {
        place.SceneObject.SetActive(emblem != null);
        if (emblem is { } id)
            place.SetIdentifierParams(id);
    }

    void ShowInformation()
    {
        LocaleTextContext Of(LocaleTextContext text) => new(text) { IdentifierParameters = [(int)_armadaAttack!.Kind] };
        MessageBox.Show(ArmadaDataContainer.IsThreat(_armadaAttack!.RelationType) ? MessageBoxContext.Message(_aboutThreatTitle, _aboutThreat) : MessageBoxContext.Message(Of(_aboutTitle), Of(_about)));
    }

    void Share() => Armadas.PrepareMessageToShareArmadaInChat(_armadaAttack!, _localeSettings, null);

    void OnFleetsChanged(int flags) => Refresh();

    /// <summary>A fleet that could still have come is too late now.</summary>
    void OnTimeChanged(int flags)
    {
        if (_armadaAttack is { } armada && (armada.TimerDataContext.TimerState == TimerStates.Complete || armada.IsMtaCombat && MultitargetArmadasManager.Instance.IsArmadaAboutToStart(armada)))
            HideAllViewers();
        else
            ShowOffer();
    }

    void OnCoursesChanged(List<CourseData> courses)
    {
        if (courses.Exists(static course => course?.FleetID == Fleets.GetSelectedFleetID()))
            Refresh();
    }

    void OnArmadasUpdated(ICollection<ArmadaAttack> armadas)
    {
        if (_armadaAttack is { } own && armadas.Any(armada => armada.Id == own.Id))
            Refresh();
    }

    void OnArmadasRemoved(ICollection<ArmadaAttack> armadas, bool skipAnimation)
    {
        if (_armadaAttack is { } own && armadas.Any(armada => armada.Id == own.Id))
            HideAllViewers();
    }
}
