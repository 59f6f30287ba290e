namespace Vantro.Orvex.Starbase;

/// <summary>What a module is called, what it is for, and how far it has risen.</summary>
public class ModuleInfoWidget : Widget<ModuleData>
{
    [Stored(Optional = true)] TextLocalizer? _name;
    [Stored(Optional = true)] TextLocalizer? _description;
    [Stored] TextLocalizer _level;

    /// <summary>Chosen by the kind of building.</summary>
    [Stored] ImageSelector _buildingTypeImage;

    protected override void OnDidBindContext() => SetData();

    protected override void SetWidgetData() => SetData();

    protected override void ClearWidgetData()
    {
        foreach (var label in new[] { _name, _description, _level })
        {
            if (label != null)
                label.ClearIdentifierParams();
        }

        _buildingTypeImage.ClearIdentifierParams();
    }

    void SetData()
    {
        if (_name != null)
            _name.SetIdentifierParams(m_context.ModuleID);
        if (_description != null)
            _description.SetIdentifierParams(m_context.ModuleID);
        _level.SetTextParameters(m_context.CurrentLevel);
        _buildingTypeImage.SetIdentifierParams((int)BuildingTypes.Of(m_context.ConfigData.Type));
    }
}
