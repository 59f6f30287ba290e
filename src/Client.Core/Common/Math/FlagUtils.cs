namespace Vantro.Client.Utils;

public static class FlagUtils
{
    /// <summary>Any of the flag's bits is enough.</summary>
    public static bool HasFlag(int flags, int flag) => (flags & flag) != 0;

    public static void AddFlag(ref int flags, int flag) => flags |= flag;

    public static void RemoveFlag(ref int flags, int flag) => flags &= ~flag;
}
