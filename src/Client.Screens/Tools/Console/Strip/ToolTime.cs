namespace Vantro.Client.Tools;

/// <summary>When a tool is of use; its button is there only then.</summary>
public enum ToolTime
{
    Always,

    /// <summary>The login asks who plays.</summary>
    Login,

    /// <summary>The player is in the game.</summary>
    Session
}
