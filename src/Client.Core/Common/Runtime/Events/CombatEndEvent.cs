namespace Vantro.Client.Core;

/// <summary>A battle on the map is over; tells its id.</summary>
public class CombatEndEvent : RuntimeEvent<long>;
