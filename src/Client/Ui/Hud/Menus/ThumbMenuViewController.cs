using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Armadas;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.TerritoryCapture;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.HUD;

/// <summary>A column of buttons into other sections. It glows while the alliance fights for something together.</summary>
public class ThumbMenuViewController : ViewController<ThumbMenuContext>, IDataContextProvider
{
    [Stored] BaseListContainer _subActionWidgets = null!;
    [Stored(Optional = true)] NotificationPipWidgetHelper? _pipWidget;
    [Stored(Optional = true)] SceneObject? _vfxContainer;
    [Stored(Optional = true)] Graphic? _vfx;
    [Stored] Color _attackingColor = Color.White;
    [Stored] Color _defendingColor = Color.White;
    [Stored] Color _takeoverColor = Color.White;

    bool _takeoverActive;
    bool _armadaActive;
    bool _defendingArmadaActive;

    protected override void OnCreated()
    {
        base.OnCreated();
        canvasController.DidHideEvent += OnDidHide;
        canvasController.AboutToRefreshEvent += OnAboutToRefresh;
        if (_vfxContainer == null)
            return;

        ArmadaEvents.AllianceAttackingArmadasUpdatedEvent += UpdateArmadas;
        ArmadaEvents.AllianceDefendingArmadasUpdatedEvent += UpdateArmadas;
        TerritoryCaptureEvents.TerritoryTakeoverUpdatedEvent += OnTakeoverUpdated;
        TerritoryCaptureEvents.TerritoriesRetrievedEvent += UpdateTakeover;
        TerritoryCaptureEvents.AllianceTerritorySlotsUpdatedEvent += OnSlotsUpdated;
        AllianceEvents.AllianceKickedEvent += OnAllianceLeft;
        AllianceEvents.AllianceLeftEvent += OnAllianceLeft;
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

    void OnDidHide(IVisibilityHandler screen, object context) => _subActionWidgets.ClearContents();

    void UpdateArmadas()
    {
        _defendingArmadaActive = ArmadaManager.Instance.GetAllianceDefendingArmadas() is { Count: > 0 };
        _armadaActive = _defendingArmadaActive || ArmadaManager.Instance.GetAllianceAttackingArmadas() is { Count: > 0 };
        Glow();
    }

    void UpdateTakeover()
    {
        _takeoverActive = AllianceManager.Instance.GetLocalAllianceProfileId() != 0 && TerritoryCaptureManager.Instance.IsAllianceInActiveTakeover();
        Glow();
    }

    void OnTakeoverUpdated(TerritoryTakeover takeover) => UpdateTakeover();

    void OnSlotsUpdated(AllianceTerritorySlots slots) => UpdateTakeover();

    void OnAllianceLeft()
    {
        _takeoverActive = false;
        Glow();
    }

    void Glow()
    {
        _vfxContainer!.SetActive(_armadaActive || _takeoverActive);
        if (_vfx != null && (_armadaActive || _takeoverActive))
            _vfx.Color = _takeoverActive ? _takeoverColor : _defendingArmadaActive ? _defendingColor : _attackingColor;
    }
}
