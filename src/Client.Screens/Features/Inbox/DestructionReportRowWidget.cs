/*
 * Shows one ship lost to a hazard as a row of the inbox. Binding sets the time, the fleet's name
 * with its tooltip, and the type icon; SetWidgetData sets the new state, the system and the cause.
 * The hazard and its level aren't read from the report but looked up by its system id. The pin
 * opens that system in space.
 */
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Inbox;

/// <summary>A ship that a hazard has destroyed: which, where, and by what. The pin leads there.</summary>
public class DestructionReportRowWidget : Widget<IBattleResultHeader>
{
    static readonly int StateHash = NameHash.Of("State");

    [Stored] TextLocalizer _fleetName;
    [Stored] TimerWidget _timerWidget;
    [Stored] BattleReportTypeIconWidget _battleReportTypeIconWidget;
    [Stored] Animator _animator;
    [Stored] TextLocalizer _destroyedSystemName;
    [Stored] TextLocalizer _destructionCauseType;
    [Stored] GenericButtonWidget _locationPin;
    [Stored] HazardLocaleSettings _hazardLocaleSettings;
    [Stored] TooltipTrigger _tooltip;

    static GameWorldManager World => GameWorldManager.Instance;

    protected override void OnCreated()
    {
        BattleResultEvents.NewStateChangedEvent += NewStateChangedEventHandler;
        _locationPin.SubscribeToOnClick(OnLocationButtonPressed);
    }

    protected override void OnDidBindContext()
    {
        _timerWidget.BindDataContext(null, m_context.BattleTimeContext);
        SetFleetInfo();
        _battleReportTypeIconWidget.BindDataContext(null, m_context);
    }

    protected override void OnAboutToReleaseContext()
    {
        _timerWidget.ReleaseDataContext();
        _battleReportTypeIconWidget.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        _animator.SetInteger(StateHash, m_context.IsNew ? 1 : 0);
        if (m_context.BattleType == BattleType.HAZARD)
            _destroyedSystemName.SetIdentifierParams(m_context.SystemId);
        // The cause stays unset when the world knows no hazard for the system.
        if (GetHazardSpec() is { } hazard)
            _destructionCauseType.SetContext(_hazardLocaleSettings.GetHazardTextContextByType(hazard, true));
    }

    HazardSpec? GetHazardSpec() => World.GetSystemHazard(m_context.SystemId);

    /// <summary>
    /// An unknown system gives level 0, for which SetupTooltip finds no entry, so no tooltip is
    /// built.
    /// </summary>
    int GetHazardLevel() => World.TryGetGalaxyNode(m_context.SystemId, out var node) ? node.HazardLevel : 0;

    void SetFleetInfo()
    {
        var fleet = LocalPlayer.FindFleet(m_context.PlayerFleetId);
        // The label needs a fleet that the player still has, with an index other than -1.
        // Otherwise it is hidden and no tooltip is made.
        _fleetName.SceneObject.SetActive(fleet is { Index: not -1 });
        if (fleet is not { Index: not -1 })
            return;
        _fleetName.SetIdentifierParams(fleet.Index);
        SetupTooltip(fleet);
    }

    /// <summary>What the hazard did to this ship, and why its armour didn't hold.</summary>
    void SetupTooltip(FleetPlayerData fleet)
    {
        var (spec, level) = (GetHazardSpec(), GetHazardLevel());
        var mitigation = fleet.GetStat(StatType.HazardBaseMitigation);
        // Levels count from 1 and the list from 0, so level 3 reads entry 2. ElementAtOrDefault
        // gives null for level 0 or one beyond the list, which keeps the plain indexing further
        // down within its range.
        _tooltip.Enabled = spec != null && mitigation != null && spec.Levels.ElementAtOrDefault(level - 1) != null;
        if (!_tooltip.Enabled || spec == null || mitigation == null || _hazardLocaleSettings.GetHazardTextContextByType(spec, false) is not { } header)
        {
            Debug.LogError("Null value in hazard spec or ship hazard mitigation, unable to build tooltip");
            return;
        }

        _tooltip.Header = new LocaleTextContext(header) { TextParameters = [level] };
        // The order of these values has to match the places in the explanation's text. The last is
        // the damage at this level before mitigation: a base damage of 100 and a strength of 2
        // give 200.
        _tooltip.Description = new LocaleTextContext(_hazardLocaleSettings.HazardDetailedExplanation)
        {
            TextParameters =
            [
                spec.BaseDamage, spec.Rate, level, _hazardLocaleSettings.GetHazardTextContextByType(spec, true), spec.Levels[level - 1].Strength, mitigation.CurrentValue,
                SpecManager.Instance.GetHazardTypeMitigation(fleet, spec), spec.BaseDamage * spec.Levels[level - 1].Strength
            ]
        };
    }

    /// <summary>
    /// The system has to be found first, since the view is opened by the node's address and not by
    /// the system id.
    /// </summary>
    void OnLocationButtonPressed()
    {
        if (!World.TryGetGalaxyNode(m_context.SystemId, out var node))
        {
            Debug.LogError("Attempted to view a null location");
            return;
        }

        // A point of interest still waiting to be selected is cleared before the view moves to the
        // system. This is skipped while there is no navigation section to ask.
        if (NavigationSectionManager.Initialized)
            NavigationManager.Current.ClearPoiToSelect();
        FleetsManager.Instance.OnViewLocationInSpace(node.Address, Vector3.Zero, false, ZoomLevels.Near, 0, true);
    }

    void NewStateChangedEventHandler(IBattleResultHeader header)
    {
        // Each row hears of every report's change and leaves those of other rows alone.
        if (!ReferenceEquals(header, m_context))
            return;
        _battleReportTypeIconWidget.BindDataContext(null, header);
        RefreshAppearance();
    }
}
