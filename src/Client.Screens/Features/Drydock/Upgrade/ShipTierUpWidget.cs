using System.Linq;

namespace Vantro.Orvex.ShipManagement;

/// <summary>A ship at its tier beside the same ship at the next one.</summary>
public class ShipTierUpWidget : Widget<ShipUpgradeContext>
{
    [Stored] TextLocalizer _currentTier;
    [Stored] TextLocalizer _nextTier;
    [Stored] ActionElementWidget _actionGroupElement;
    [Stored] AbstractStatWidget _statGroupWidget;
    [Stored] ShipUpgradeLocaleSettings _localeSettings;
    [Stored] CanvasController _canvasController;

    protected override void OnDidBindContext()
    {
        _currentTier.SetContext(_localeSettings.CurrentTierLocaleContext);
        _nextTier.SetContext(_localeSettings.NextTierLocaleContext);
        Hear(ref _actionGroupElement.OnButtonClicked, ActionGroupElementOnOnButtonClicked);
        if (m_context.CurrentShip is { } ship)
            Compare(m_context.CurrentFleet!, ship);
    }

    protected override void OnAboutToReleaseContext()
    {
        _statGroupWidget.ReleaseComparedData();
        _statGroupWidget.Drop();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        if (m_context.CurrentShip is not { } ship)
            return;
        _currentTier.SetTextParameters(ship.Tier);
        _nextTier.SetTextParameters(ship.Tier + 1);
    }

    /// <summary>Shows what the tier changes, and leaves the rest.</summary>
    void Compare(FleetPlayerData fleet, Ship ship)
    {
        var next = ship.Tier + 1;
        if (ship.Hull?.ShipTierSpec?.TierStatModifiers.TryGetValue(next, out var change) != true)
        {
            Debug.LogErrorFormat("ShipTierUpWidget::OnDidBindContext – Cannot set up pop-up as there is no tier stat modifier found for tier {0} on hull {1}", next, ship.HullId);
            return;
        }

        var (now, then) = (new StatDataSnapshot(), new StatDataSnapshot());
        if (ship.Tier < ship.MaxTier)
        {
            now.AddStat(StatType.MaxLevel, ship.GetStat(StatType.MaxLevel, ship.Level, ship.Tier));
            then.AddStat(StatType.MaxLevel, ship.GetStat(StatType.MaxLevel, ship.Level, next));
        }

        foreach (var type in change!.StatModifiers.Keys.SelectMany(static id => StatDataUtilities.GetStatTypes(id) ?? []))
        {
            now.AddStat(type, fleet.GetStat(type, ship.Level, ship.Tier));
            then.AddStat(type, fleet.GetStat(type, ship.Level, next));
        }

        _statGroupWidget.Compare(then);
        _statGroupWidget.Present(DataProvider, now);
    }

    void ActionGroupElementOnOnButtonClicked(GenericButtonWidget button, ActionBehaviour requestedBehaviour) => _canvasController.Hide();
}
