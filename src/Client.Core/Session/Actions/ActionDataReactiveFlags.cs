namespace Vantro.Orvex.Actions;

/// <summary>What may change about the actions of a thing.</summary>
public static class ActionDataReactiveFlags
{
    public const int EnabledActions = 1;
    public const int ActionStatus = 2;
    public const int ActionCost = 4;
    public const int ActionTimeCost = 8;
    public const int Requirements = 16;
    public const int InstantCost = 32;
    public const int CanDoInstantAction = 64;
    public const int JobStatus = 128;
    public const int HelpStatus = 256;
    public const int Everything = 511;
}
