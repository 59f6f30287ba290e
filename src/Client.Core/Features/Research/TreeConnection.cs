namespace Vantro.OrvexServer.Models;

/// <summary>How the lines between the projects of a research tree are drawn.</summary>
public static class TreeConnection
{
    /// <summary>Into a project. Down and up tell where the project that it comes from stands.</summary>
    public enum Incoming
    {
        None = 0, Down = 1, Up = 2, Straight = 3, StraightSplit = 4, StraightShort = 7
    }

    /// <summary>The line out of a project; a split one leads to several.</summary>
    public enum Outgoing
    {
        None = 0, Down = 1, Up = 2, Straight = 3, StraightSplit = 4, StraightSplitDown = 5, StraightSplitUp = 6, StraightShort = 7, StraightSplitBoth = 9
    }
}
