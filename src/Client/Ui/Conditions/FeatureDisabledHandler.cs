namespace Vantro.Client.UI;

/// <summary>Hides what a ship can do against the map's hazards while there are none.</summary>
public class FeatureDisabledHandler : Behaviour
{
    [Stored] SceneObject[] _hazardMitigationStatWidgets = [];

    protected override void OnEnabled()
    {
        var isThere = !GameWorldManager.Instance.IsHazardsFeatureDisabled();
        foreach (var widget in _hazardMitigationStatWidgets)
            widget.SetActive(isThere);
    }
}
