namespace Vantro.Client.Core;

public class LateUpdateTaskRuntimeSet : RuntimeSet<IPeriodicLate>
{
    /// <summary>Seconds in which every member should have its turn.</summary>
    [Stored] public float DefaultCallingInterval;
}
