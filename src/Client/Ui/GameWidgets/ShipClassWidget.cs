namespace Vantro.Client.UI;

/// <summary>The class of a ship. The screen that places it says which.</summary>
public class ShipClassWidget : Widget<ShipStatsContext>
{
    [Stored] TextLocalizer _text;
    [Stored] bool _shortName;

    public void SetClassName(HullType type)
    {
        if (type is HullType.Destroyer or HullType.Survey or HullType.Explorer or HullType.Battleship or HullType.ArmadaTarget)
            _text.SetIdentifierParams(type.ToString().ToLowerInvariant());
        else
            _text.Identifier = _shortName ? "ship_building_short_unknown" : "ship_building_unknown";
    }

    /// <summary>What defends a station is no hull of its own.</summary>
    public void ShowClassOf(HullType type)
    {
        if (type == HullType.Defense)
            SetClassNameAsSentinel();
        else
            SetClassName(type);
    }

    public void SetClassNameAsSentinel() => _text.Identifier = _shortName ? "ship_building_sentinel_short" : "ship_name_60";
}
