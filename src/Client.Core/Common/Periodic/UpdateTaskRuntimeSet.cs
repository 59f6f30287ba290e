namespace Vantro.Client.Core;

public class UpdateTaskRuntimeSet : RuntimeSet<IPeriodic>
{
    /// <summary>Seconds in which every member should have its turn.</summary>
    [Stored] public float DefaultCallingInterval;
}
