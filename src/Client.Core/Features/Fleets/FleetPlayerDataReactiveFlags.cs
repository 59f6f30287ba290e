namespace Vantro.OrvexServer.Models;

public static class FleetPlayerDataReactiveFlags
{
    public const int ACTION_ENABLED = 1;
    public const int ACTION_STATUS = 2;
    public const int ACTION_COST = 4;
    public const int ACTION_TIMER = 8;
    public const int ACTION_JOB = 16;
    public const int ACTION_REQUIREMENTS = 32;
    public const int ACTIONS = 62;
    public const int Length = 6;
    public const int Everything = -1;
}
