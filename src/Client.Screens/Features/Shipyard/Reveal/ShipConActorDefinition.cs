namespace Vantro.Orvex.ShipConstruction;

public class ShipConActorDefinition : DynamicActorBase<ShipConActorIds>;
