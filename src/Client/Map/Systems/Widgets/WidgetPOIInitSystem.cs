namespace Vantro.Client.Core.Systems;

/// <summary>Tells the label of each new entity what can be tapped there.</summary>
public class WidgetPOIInitSystem : RuntimeSystem
{
    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _entityTotalSet = null!;
    [Stored] UIEntityMappingSystem _mappingSystem = null!;

    public override int Priority => 4;

    public override void Update()
    {
        foreach (var entity in _entityTotalSet.AddedItems)
            if (_mappingSystem.GetWidget(entity) is IPoiWidget widget)
                widget.Poi = entity.Poi;
    }
}
