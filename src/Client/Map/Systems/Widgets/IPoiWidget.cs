namespace Vantro.Client.Core.Systems;

/// <summary>A label that knows what can be tapped below it.</summary>
public interface IPoiWidget
{
    POI? Poi { get; set; }
}
