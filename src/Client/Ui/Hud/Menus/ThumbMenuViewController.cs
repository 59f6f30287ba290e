using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>A column of buttons into other sections. While the alliance fights for something together, a sign says so and leads there.</summary>
public class ThumbMenuViewController : ViewController<ThumbMenuContext>, IDataContextProvider
{
    [Stored] BaseListContainer _subActionWidgets;
    [Stored(Optional = true)] NotificationPipWidgetHelper? _pipWidget;
    [Stored(Optional = true)] SceneObject? _vfxContainer;
    [Stored(Optional = true)] Graphic? _vfx;
    [Stored(Optional = true)] Button? _vfxButton;
    [Stored(Optional = true)] TextLocalizer? _vfxText;

    /// <summary>Counts down to the next armada's attack.</summary>
    [Stored(Optional = true)] TimerWidget? _vfxTimer;
    [Stored] LocaleTextContext _attackingText = new();
    [Stored] LocaleTextContext _defendingText = new();
    [Stored] LocaleTextContext _takeoverText = new();
    [Stored] Color _attackingColor = Color.White;
    [Stored] Color _defendingColor = Color.White;
    [Stored] Color _takeoverColor = Color.White;

    bool _takeoverActive;
    bool _armadaActive;
    bool _defendingArmadaActive;

    static ArmadaManager Armadas => ArmadaManager.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        canvasController.DidHideEvent += OnDidHide;
        canvasController.AboutToRefreshEvent += OnAboutToRefresh;
        if (_vfxContainer == null)
            return;

        if (_vfxButton != null)
            _vfxButton.Clicked.Add(GoThere);
        ArmadaEvents.AllianceAttackingArmadasUpdatedEvent += UpdateArmadas;
        ArmadaEvents.AllianceDefendingArmadasUpdatedEvent += UpdateArmadas;
        TerritoryCaptureEvents.TerritoryTakeoverUpdatedEvent += OnTakeoverUpdated;
        TerritoryCaptureEvents.TerritoriesRetrievedEvent += UpdateTakeover;
        TerritoryCaptureEvents.AllianceTerritorySlotsUpdatedEvent += OnSlotsUpdated;
        AllianceEvents.OwnAllianceChangedEvent += UpdateTakeover;
    }

    protected override void OnDidBindCanvasContext()
    {
        if (_pipWidget != null)
            _pipWidget.PipType = m_context.PipTypeMask;
        canvasController.RefreshAppearance();
        if (_vfxContainer == null)
            return;

        UpdateTakeover();
        UpdateArmadas();
    }

    void OnAboutToRefresh(IRefreshHandler screen)
    {
        if (m_context != null)
            _subActionWidgets.ClearAndGenerateContents(this, m_context.Property);
    }

    void OnDidHide(IVisibilityHandler screen, object? context) => _subActionWidgets.ClearContents();

    void UpdateArmadas()
    {
        _defendingArmadaActive = Armadas.GetAllianceDefendingArmadas() is { Count: > 0 };
        _armadaActive = _defendingArmadaActive || Armadas.GetAllianceAttackingArmadas() is { Count: > 0 };
        Glow();
    }

    void UpdateTakeover()
    {
        _takeoverActive = TerritoryCaptureManager.Instance.IsAllianceInActiveTakeover();
        Glow();
    }

    void OnTakeoverUpdated(TerritoryTakeover takeover) => UpdateTakeover();

    void OnSlotsUpdated(AllianceTerritorySlots slots) => UpdateTakeover();

    void Glow()
    {
        // Whoever is alone couldn't follow the sign.
        var isOn = (_armadaActive || _takeoverActive) && LocalPlayer.HasAlliance;
        _vfxContainer!.SetActive(isOn);
        if (!isOn)
            return;

        if (_vfx != null)
            _vfx.Color = _takeoverActive ? _takeoverColor : _defendingArmadaActive ? _defendingColor : _attackingColor;
        // A territory is fought for all the time, and an armada leaves in minutes.
        if (_vfxText != null)
            _vfxText.SetContext(_defendingArmadaActive ? _defendingText : _armadaActive ? _attackingText : _takeoverText);
        var armadas = _defendingArmadaActive ? Armadas.GetAllianceDefendingArmadas() : Armadas.GetAllianceAttackingArmadas();
        var next = armadas?.MinBy(static armada => armada.AttacksAt?.Seconds)?.TimerDataContext;
        _vfxTimer.SetShown(next != null);
        _vfxTimer.Present(this, next);
    }

    void GoThere() => (_defendingArmadaActive ? SectionID.Alliance_Armadas_Threats : _armadaActive ? SectionID.Alliance_Armadas : SectionID.TerritoryCapture_HUB).Enter();
}
