namespace Vantro.Orvex.ShipManagement;

/// <summary>A ship to choose, with its level and strength. The last row stands for one that isn't built yet.</summary>
public class ShipRowWidget : Widget<FleetPlayerData>
{
    const string Texts = "ship_management";

    [Stored] Label _title;
    [Stored] Label _detail;
    [Stored] TextLocalizer _value;
    [Stored] ShipTileWidget _tile;

    /// <summary>Stands in place of a picture.</summary>
    [Stored] SceneObject _sign;
    [Stored] NoShipsWidget _noShips;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _tile.Present(null, m_context.HasShip ? m_context : null);
        _tile.SetShown(m_context.HasShip);
        _sign.SetActive(!m_context.HasShip);
        _detail.SetShown(m_context.HasShip);
        _noShips.SetShown(!m_context.HasShip);
        _noShips.Present(null, m_context.HasShip ? null : Ship.EmptyShipObject);
        if (!m_context.HasShip)
        {
            _title.Text = Say(new LocaleTextContext("ship_dock_build", Texts));
            _value.OverrideLocalizedText("+");
            return;
        }

        var ship = m_context.Ship;
        _title.Text = Say(new LocaleTextContext("ship_name_{0}", "ships") { OverrideBaseIdentifier = true, IdentifierParameters = [ship.Hull?.IdRefs.LocaId ?? 0] });
        _detail.Text = Say(ship.ShipState == Ship.State.IsAssigned
            ? new LocaleTextContext("ship_dock_here", Texts)
            : new LocaleTextContext("level_with_number", Texts, [ship.Level]));
        _value.ClearTextOverride();
        _value.SetTextParameters(System.Math.Round(m_context.GetStat(StatType.TotalStrength).CurrentValue));
    }

    static string Say(LocaleTextContext text) => Localizer.Localise(text, false, TextLocalizer.TextCase.Default);
}
