namespace Vantro.Orvex.Officers;

/// <summary>Tells as much as can be said of somebody of whom only the id is known.</summary>
public class OfficerIdInfoDataContext
{
    public OfficerIdInfoDataContext()
    {
    }

    public OfficerIdInfoDataContext(OfficerIdInfoDataContext other) =>
        (LocaId, Rarity, OfficerPower, AssignedFleetIndex) = (other.LocaId, other.Rarity, other.OfficerPower, other.AssignedFleetIndex);

    public long LocaId { get; set; } = -1;
    public RarityState Rarity { get; set; } = RarityState.Common;
    public int OfficerPower { get; set; } = -1;

    /// <summary>-1 for whoever serves on no ship.</summary>
    public int AssignedFleetIndex { get; set; } = -1;
}

/// <summary>An officer in a line: name, strength, rarity and fleet.</summary>
public class OfficerIdInfoWidget : Widget<OfficerIdInfoDataContext>
{
    [Stored] TextLocalizer _officerName;
    [Stored] TextLocalizer _officerPowerText;
    [Stored] TextLocalizer _officerRarityText;
    [Stored] ColourSelector _officerRarityTextColour;
    [Stored] SceneObject _assignedFleetObj;
    [Stored] TextLocalizer _assignedFleetText;
    [Stored] ColourSelector _bracesImgColour;
    [Stored(Optional = true)] ColourSelector? _bgImageColour;

    protected override void SetWidgetData()
    {
        _assignedFleetObj.SetActive(m_context.AssignedFleetIndex != -1);
        _assignedFleetText.SetIdentifierParams(m_context.AssignedFleetIndex);
        _officerName.SetIdentifierParams(m_context.LocaId);
        _officerPowerText.SetTextParameters(m_context.OfficerPower);
        object rarity = (int)m_context.Rarity;
        _officerRarityText.SetIdentifierParams(rarity);
        foreach (var colour in (ColourSelector?[])[_officerRarityTextColour, _bracesImgColour, _bgImageColour])
        {
            if (colour != null)
                colour.SetIdentifierParams(rarity);
        }
    }
}
