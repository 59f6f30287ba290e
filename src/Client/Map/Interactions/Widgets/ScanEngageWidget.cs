/*
 * Fills the panel for a tapped fleet or station from the shared navigation context. SetWidgetData
 * sets the buttons by InvalidRadialState, then ShowStation or ShowFleet adds the owner and the
 * shield or strength details, depending on the Poi's type. The strength widget reads one
 * CombatThreatContext that lives as long as this widget and is overwritten for each fleet. Timers
 * go through Bind, which replaces whatever they showed before.
 */
#nullable disable
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.PlayerProfile;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

/// <summary>What can be done about another fleet or station: whose it is, how strong, how far, and why it can't be attacked.</summary>
public class ScanEngageWidget : MapPanelWidget
{
    const string Texts = "navigation";

    /// <summary>For trying out: every target is as dangerous as this.</summary>
    public static ThreatLevel OverrideThreatLevel = ThreatLevel.Unknown;

    [Stored] Animator _animator;
    [Stored] SceneObject _worthlessIconTapReticule;
    [Stored] Button _engageButton;
    [Stored] Button _scanButton;
    [Stored(Optional = true)] Button _invalidStateButton;
    [Stored] SceneObject _scanArm;
    [Stored(Optional = true)] TextLocalizer _invalidStateButtonText;
    [Stored(Optional = true)] TimerWidget _engagingTimer;
    [Stored(Optional = true)] SceneObject _shieldedInfoArea;
    [Stored(Optional = true)] TimerWidget _shieldedTimerWidget;
    [Stored(Optional = true)] UserProfileDataWidget _playerInfoWidget;
    [Stored(Optional = true)] SceneObject _fleetStrengthObject;
    [Stored(Optional = true)] CombatThreatWidget _fleetStrengthWidget;

    /// <summary>
    /// Changed in place and never replaced, so new values need a RefreshAppearance on the strength
    /// widget to be seen.
    /// </summary>
    readonly CombatThreatContext _threatContext = new();

    public Button EngageButton => _engageButton;
    public Button ScanButton => _scanButton;
    public Button InvalidStateButton => _invalidStateButton;

    protected override bool IsFollowing => m_context.InputInteractionType is InputInteractionType.TapShowScanEngageEnemyFleet
        or InputInteractionType.TapShowScanEngageEnemyStarbase or InputInteractionType.QuickScanEnemyStarbase;

    protected override void OnDidBindContext()
    {
        if (_fleetStrengthWidget != null)
            _fleetStrengthWidget.BindDataContext(DataProvider, _threatContext);
    }

    protected override void OnAboutToReleaseContext()
    {
        if (_playerInfoWidget != null)
            _playerInfoWidget.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        var state = m_context.InvalidRadialState;
        _scanArm.SetActive(!m_context.DisableQuickScan);
        // The engage button and the invalid state button exclude each other: None shows the first,
        // any other state the second.
        _engageButton.SceneObject.SetActive(state == InvalidRadialState.None);
        _worthlessIconTapReticule.SetActive(m_context.WorthlessTarget);
        if (_invalidStateButton != null)
            _invalidStateButton.SceneObject.SetActive(state != InvalidRadialState.None);
        // A state without a text of its own leaves the label as it was; for None that doesn't
        // show, since its button is hidden.
        if (_invalidStateButtonText != null && TextOf(state) is { } reason)
            _invalidStateButtonText.SetContext(new LocaleTextContext(reason, Texts));

        if (m_context.Poi != null && m_context.Poi.InteractableType == InteractableType.Starbase)
            ShowStation(m_context.Poi);
        else if (m_context.Poi != null && m_context.Poi.InteractableType == InteractableType.Fleet)
            ShowFleet(m_context.Poi);
        // A pattern with not in front of the brackets: the strength is hidden for the three types
        // listed and shown for the rest.
        if (_fleetStrengthObject != null)
            _fleetStrengthObject.SetActive(m_context.InputInteractionType is not (InputInteractionType.HideAll
                or InputInteractionType.TapShowScanEngageEnemyStarbase or InputInteractionType.TapEmptySpace));

        ShowBy(_animator, false);
        if (_engagingTimer != null)
            Bind(_engagingTimer, new TimerDataContext((int)m_context.TimeToPosition));
    }

    /// <summary>
    /// Shows or hides the shield area by IsShieldActive, and binds the timer only while the shield
    /// is up. A null shield is logged and changes nothing.
    /// </summary>
    public void DisplayShieldData(StarbaseShieldData shield)
    {
        if (shield == null)
        {
            Debug.LogError("ScanEngageWidget::Starbase shield data null, returning");
            return;
        }

        // Area and timer are used together: if either is missing, neither is touched.
        if (_shieldedInfoArea == null || _shieldedTimerWidget == null)
            return;

        _shieldedInfoArea.SetActive(shield.IsShieldActive);
        if (shield.IsShieldActive)
            Bind(_shieldedTimerWidget, shield.TimerData);
    }

    /// <summary>
    /// Gives the text key for a state, or null for None and for states not listed, which the caller
    /// takes as no change.
    /// </summary>
    static string TextOf(InvalidRadialState state) => state switch
    {
        InvalidRadialState.Inaccessible => "navigation_inaccesible",
        InvalidRadialState.OutOfRange => "navigation_out_of_range",
        InvalidRadialState.Shielded => "navigation_station_shielded",
        InvalidRadialState.InBattle => "navigation_in_battle",
        _ => null
    };

    void ShowStation(POI poi)
    {
        // Shield data alone isn't enough: the state must also be Shielded, otherwise the area is
        // hidden so that the last station's timer doesn't stay.
        if (m_context is { ShieldData: { } shield, InvalidRadialState: InvalidRadialState.Shielded })
            DisplayShieldData(shield);
        else if (_shieldedInfoArea != null)
            _shieldedInfoArea.SetActive(false);
        if (_playerInfoWidget != null)
            _playerInfoWidget.BindDataContext(DataProvider, UserProfileManager.Instance.GetUserProfile(poi.StringID, null, false));
    }

    void ShowFleet(POI poi)
    {
        // Comes before the fleet is looked up, so a shield shown for a station goes away even when
        // the fleet is no longer there.
        if (_shieldedInfoArea != null)
            _shieldedInfoArea.SetActive(false);
        if (DeploymentManager.Instance.GetDeployedFleet(poi.ID) is not { } fleet)
            return;

        if (_playerInfoWidget != null)
            _playerInfoWidget.BindDataContext(DataProvider, fleet.User);
        // The threat level is relative to the player's selected fleet, so without one the strength
        // figures aren't updated.
        if (_fleetStrengthWidget == null || FleetsManager.Instance.GetSelectedFleetData() is not { } own)
            return;

        _threatContext.TotalPower = DeploymentManager.Instance.CalculateFleetTotalPower(poi.ID);
        // An override other than Unknown wins and skips the comparison. Otherwise the result of
        // CompareFleetData counts, and a null result becomes Unknown.
        _threatContext.ThreatLevel = OverrideThreatLevel != ThreatLevel.Unknown
            ? OverrideThreatLevel : DeploymentManager.Instance.CompareFleetData(own, fleet)?.ThreatLevel ?? ThreatLevel.Unknown;
        _threatContext.NumTargets = fleet.ShipLayout?.Count ?? 0;
        // Bound and refreshed only after the three values are set, since the widget reads them
        // from the context when it draws.
        _fleetStrengthWidget.BindDataContext(DataProvider, _threatContext);
        _fleetStrengthWidget.RefreshAppearance();
    }

    /// <summary>
    /// The order matters: the old timer data is released first, then the new is bound, and the
    /// refresh draws it. Both the engaging timer and the shield timer are changed this way.
    /// </summary>
    void Bind(TimerWidget widget, ITimerData time)
    {
        widget.ReleaseDataContext();
        widget.BindDataContext(DataProvider, time);
        widget.RefreshAppearance();
    }
}
