namespace Vantro.Client.Core.Collections;

/// <summary>Ships that wait for their model.</summary>
public class SystemViewShipRuntimeSet : RuntimeSet<SystemViewShip>;
