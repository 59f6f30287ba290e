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

    /// <summary>The bit of a flag for things whose own bits stand in this order, too; 0 for a flag behind the last one.</summary>
    /// <param name="first">The thing's bit for <see cref="EnabledActions"/>.</param>
    /// <param name="last">The last of these flags that the thing ever tells of.</param>
    public static int InRow(int type, int first, int last) => int.IsPow2(type) && type <= last ? type * first : 0;
}
