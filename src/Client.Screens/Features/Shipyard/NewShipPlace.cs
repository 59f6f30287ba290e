namespace Vantro.Orvex.ShipConstruction;

/// <summary>Where a new ship goes. An empty drydock takes it by itself, else it can't fly yet.</summary>
public static class NewShipPlace
{
    const string Category = "ship_construction";

    /// <summary>What a ship without a drydock waits for; null while one is empty.</summary>
    public static LocaleTextContext? WhatItWaitsFor()
    {
        if (StarbaseManager.Instance.OrNull() is not { } station || station.GetEmptyDrydockModuleData() != null)
            return null;

        // A player had rather change ships than wait for days until a drydock can be built.
        return station.GetNextUnbuiltDrydockModuleData() is { } next && next.GetActionStatus(ActionType.Upgrade) != ActionStatus.Ready_Requirement
            ? Of("new_ship_needs_dock", next)
            : new LocaleTextContext("new_ship_needs_place", Category);
    }

    public static LocaleTextContext Of(string words, ModuleData drydock) =>
        new(words, Category) { TextParameters = [new LocaleTextContext("starbase_module_{0}_name", "starbase_modules") { IdentifierParameters = [drydock.ModuleID] }] };

    /// <summary>Warns before the ship is ordered, if it can be.</summary>
    public static void Warn(TextLocalizer label)
    {
        var words = StarbaseManager.IsShipHangarFull() ? null : WhatItWaitsFor();
        label.SceneObject.SetActive(words != null);
        if (words != null)
            label.SetContext(words);
    }
}
