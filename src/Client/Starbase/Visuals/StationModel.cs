namespace Vantro.Orvex.Starbase;

/// <summary>Lets the model of any station look like a certain one.</summary>
public static class StationModel
{
    public static void Show(SceneObject model, int drydockCount, bool isShielded)
    {
        if (model.GetComponentInChildren<DrydockToggler>(includeInactive: true) is { } docks)
            docks.EnableDrydocks(drydockCount);
        if (model.GetComponentInChildren<BuildingFxHandle>(includeInactive: true) is { } handle)
            handle.SetData(true, isShielded);
    }
}
