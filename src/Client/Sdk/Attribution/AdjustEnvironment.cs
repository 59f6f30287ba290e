namespace Halvane;

public enum AdjustEnvironment
{
    Sandbox, Production
}
