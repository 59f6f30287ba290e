using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Armadas;
using Vantro.Orvex.AssetViewer;
using Vantro.Orvex.Combat;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Navigation.Armadas;
using Vantro.Orvex.Scanning;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using static Vantro.Orvex.Navigation.NavigationInteractionUIContext;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>An armada that gathers: whom it will attack, whether those who have come are strong enough, who they are, and how the chosen fleet can take part.</summary>
public partial class ArmadaObjectViewerWidget : ObjectViewerBaseWidget
{
    [Stored] NavigationArmadaSettings _sharedSettings = null!;
    [Stored] ArmadaViewerLocaleSettings _localeSettings = null!;
    [Stored] TargetNameWidget _targetUserProfileWidget = null!;
    [Stored] ProgressBarWidget _strength = null!;
    [Stored] TimerWidget _attackCountdownTimer = null!;
    [Stored] TextLocalizer _sizeLabel = null!;
    [Stored] ArmadaFleetListWidget _armadaFleetListWidget = null!;
    [Stored] GenericButtonWidget _informationButton = null!;

    /// <summary>A small one beside another button, a large one without.</summary>
    [Stored] GenericButtonWidget[] _shareButtons = [];

    /// <summary>In the colour of the armada.</summary>
    [Stored] Graphic[] _coloured = [];

    /// <summary>{0} is the kind of armada.</summary>
    [Stored] LocaleTextContext _aboutTitle = new();
    [Stored] LocaleTextContext _about = new();

    readonly ProgressData _strengths = new();
    ArmadaAttack? _armadaAttack;
    BattleTargetData? _battleTargetData;

    /// <summary>As texts know it.</summary>
    int Kind => _armadaAttack switch
    {
        { Target.Type: ArmadaTargetType.AllianceStation } => 3,
        { IsMtaCombat: true } => 2,
        { Target.Category: FleetArmadaCategory.Solo } => 1,
        _ => 0
    };

    public override void Show()
    {
        Let(ArmadaManager.Instance.GetArmadaWithId(CanvasContext.Poi.ID));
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

        ArmadaManager.Instance.ClearAllianceArmadaNewFlag(armada.Id);
        _battleTargetData = ArmadaManager.Instance.GetBattleTargetDataForArmada(armada);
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
        ScanningManager.Instance.ReleaseBattleTargetData();
    }

    /// <summary>Follows another armada, or none.</summary>
    void Let(ArmadaAttack? armada)
    {
        if (_armadaAttack is { } former)
        {
            former.DirtyFlagsObservable.Unsubscribe(OnFleetsChanged);
            former.TimerDataContext.DirtyFlagsObservable.Unsubscribe(OnTimeChanged);
            BattleTargetData.Updated -= Refresh;
            DeploymentEvents.OnCoursePlannedEvent -= OnCoursesChanged;
            DeploymentEvents.OnCourseStartEvent -= OnCoursesChanged;
            ArmadaEvents.SystemArmadasRemovedEvent -= OnArmadasRemoved;
            _joinButton.UnsubscribeFromOnClick(OnJoinClicked);
            _instantStartButton.UnsubscribeFromOnClick(OnInstantStartClicked);
            _informationButton.UnsubscribeFromOnClick(ShowInformation);
            foreach (var button in _shareButtons)
                button.UnsubscribeFromOnClick(Share);
        }

        _armadaAttack = armada;
        if (armada == null)
            return;

        armada.DirtyFlagsObservable.Subscribe(OnFleetsChanged);
        armada.TimerDataContext.DirtyFlagsObservable.Subscribe(OnTimeChanged);
        BattleTargetData.Updated += Refresh;
        DeploymentEvents.OnCoursePlannedEvent += OnCoursesChanged;
        DeploymentEvents.OnCourseStartEvent += OnCoursesChanged;
        ArmadaEvents.SystemArmadasRemovedEvent += OnArmadasRemoved;
        _joinButton.SubscribeToOnClick(OnJoinClicked);
        _instantStartButton.SubscribeToOnClick(OnInstantStartClicked);
        _informationButton.SubscribeToOnClick(ShowInformation);
        foreach (var button in _shareButtons)
            button.SubscribeToOnClick(Share);
        _joinButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(FleetsManager.SetCourseCategoryHash, FleetsManager.Instance.GetSelectedFleetData()?.Index ?? 0);
    }

    /// <summary>What others fly is known only roughly before.</summary>
    static void ScanFleets(ArmadaAttack armada)
    {
        if (armada.CurrentEligibleFleets.Count > 0)
            ScanningManager.Instance.QuickScanFleetMulti(FleetsManager.Instance.GetSelectedFleetID(), [.. armada.CurrentEligibleFleets.Select(static fleet => fleet.ID)],
                new CallbackContainer<List<QuickScanFleetDataJSON>>(_ => armada.RaiseEligibleFleetsDirtyFlag(), null, CallbackErrorHandling.Ignore));
    }

    void Refresh()
    {
        if (_armadaAttack is not { } armada)
            return;

        var colour = _sharedSettings.GetColorsForArmada(armada).Pin;
        foreach (var graphic in _coloured)
            graphic.Color = colour with { A = graphic.Color.A };
        _targetUserProfileWidget.ShowTargetOf(DataProvider, armada);
        _sizeLabel.SetTextParameters(armada.CurrentEligibleFleets.Count, armada.FleetCapacity);
        _strengths.MaxValue = _battleTargetData?.TotalTargetFleetStats?.GetStat(StatType.TotalStrength)?.CurrentValue ?? 0;
        _strengths.CurrentValue = armada.GetStat(StatType.TotalStrength).CurrentValue;
        _strength.Present(DataProvider, _strengths);
        ShowOffer();
    }

    void ShowInformation()
    {
        LocaleTextContext Of(LocaleTextContext text) => new(text) { IdentifierParameters = [Kind] };
        MessageBox.Show(MessageBoxContext.Message(Of(_aboutTitle), Of(_about)));
    }

    void Share() => ArmadaManager.Instance.PrepareMessageToShareArmadaInChat(_armadaAttack!, _localeSettings, null);

    void OnFleetsChanged(int flags) => Refresh();

    /// <summary>A fleet that could still have come is too late now.</summary>
    void OnTimeChanged(int flags) => ShowOffer();

    void OnCoursesChanged(List<CourseData> courses)
    {
        if (courses.Exists(static course => course?.FleetID == FleetsManager.Instance.GetSelectedFleetID()))
            Refresh();
    }

    void OnArmadasRemoved(ICollection<ArmadaAttack> armadas, bool skipAnimation)
    {
        if (_armadaAttack is { } own && armadas.Any(armada => armada.Id == own.Id))
            HideAllViewers();
    }
}
