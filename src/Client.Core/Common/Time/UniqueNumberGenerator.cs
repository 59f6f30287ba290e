namespace Vantro.Client.Core;

/// <summary>Counts up; unique within one run of the game.</summary>
public static class UniqueNumberGenerator
{
    static int lastGeneratedInteger;

    public static int GenerateUniqueInteger() => ++lastGeneratedInteger;
}
