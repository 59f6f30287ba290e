using System.Collections.Generic;

namespace Vantro.Orvex.HUD;

/// <summary>Loads the fleet bar, and keeps its fleets and the chosen one up to date.</summary>
public class FleetBarShowAndLoad : HUDLoadAndShow<FleetBarContext>
{
    /// <summary>Somebody else decides whether the fleet's panel is open.</summary>
    public bool PanelLocked { get; set; }
    static FleetsManager Fleets => FleetsManager.Instance;

    protected override void OnCreated() => Subscribe();

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Unsubscribe();
    }

    public override void ClearInternalState()
    {
        base.ClearInternalState();
        Subscribe();
    }

    public override void SetToggleEnabled(bool enabled)
    {
        if (Context != null)
            Context.CanTogglePanel = enabled;
    }

    protected override void InitializeContext()
    {
        Context = FleetBarContext.CreateContext(Fleets.GetAllPlayerFleets());
        Context.SelectFleet(Fleets.GetSelectedFleetIndex());
    }

    void Subscribe()
    {
        Unsubscribe();
        FleetsManager.DidSelectPlayerFleetEvent += OnSelectPlayerFleet;
        FleetEvents.PlayerFleetsAddedEvent += PlayerFleetsAddedEventHandler;
    }

    void Unsubscribe()
    {
        FleetsManager.DidSelectPlayerFleetEvent -= OnSelectPlayerFleet;
        FleetEvents.PlayerFleetsAddedEvent -= PlayerFleetsAddedEventHandler;
    }

    void OnSelectPlayerFleet(FleetPlayerData fleet) => Context.OrNull()?.SelectFleet(fleet);

    void PlayerFleetsAddedEventHandler(List<FleetPlayerData> allFleetData, List<FleetPlayerData> newFleetData)
    {
        if (Context == null)
            return;

        // The chosen fleet may stand elsewhere in the list now.
        Context.UpdateFleets(allFleetData);
        Context.SelectFleet(Fleets.GetSelectedFleetIndex());
    }
}
