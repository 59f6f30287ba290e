namespace Vantro.Client.Core;

public static partial class Hub
{
    public static JobsManager JobsManager => JobsManager.Instance;
}
