using System.Globalization;
using Vantro.Client.Localization;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.Navigation;

/// <summary>A planet's name, in the colour and with the sign of what it is good for.</summary>
public class NavigationPlanetWidget : PoiWidget<PlanetIconData>
{
    const string colorDatabaseString = "navigation_planet_color_{0}";

    public enum PlanetTypes
    {
        Mission, Starbase, HomeStarbase, NonInteractive, Mining, TerritoryEmbassy
    }

    [Stored] SceneObject _planetRootObj;
    [Stored] TextLocalizer _nameTextLocalizer;
    [Stored] Label _planetNameUIText;
    [Stored] ColourDatabase _colorDatabase;

    /// <summary>By the type that shows.</summary>
    [Stored] SceneObject[] _icons = [];

    CachedService<StarbaseService> _starbaseService;
    PlanetTypes _planetType;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _planetRootObj.SetActive(!Context.Capturable);
        if (Context.Capturable)
            return;

        _planetType = GetPlanetType();
        RefreshPlanetType();
        _nameTextLocalizer.SetIdentifierParams(Context.Name);
    }

    PlanetTypes GetPlanetType() =>
        Context.Mineable ? PlanetTypes.Mining
        : Context.Missions ? PlanetTypes.Mission
        : !Context.PlayerContainer ? Context.TerritoryEmbassy ? PlanetTypes.TerritoryEmbassy : PlanetTypes.NonInteractive
        : Context.ID == _starbaseService.Service?.GetStarbaseAddress().Planet ? PlanetTypes.HomeStarbase : PlanetTypes.Starbase;

    void RefreshPlanetType()
    {
        var name = string.Format(CultureInfo.InvariantCulture, colorDatabaseString, (int)_planetType);
        if (_colorDatabase.GetEntryForIdentifier(name) is { } entry)
            _planetNameUIText.Color = entry.Asset;
        for (var i = 0; i < _icons.Length; i++)
            _icons[i].SetActive(i == (int)_planetType);
    }
}
