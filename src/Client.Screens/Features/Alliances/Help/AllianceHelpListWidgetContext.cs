namespace Vantro.Orvex.Alliances;

public enum HelpAction
{
    /// <summary>Another member's job.</summary>
    SpeedUp,

    /// <summary>The player's own job, for which help could be asked.</summary>
    AskForHelp
}

/// <summary>A job that the player can help with, or wants help with.</summary>
public class AllianceHelpListWidgetContext
{
    public string JobID = "";
    public int Position;
    public JobType TaskType;

    /// <summary>Empty for the player's own.</summary>
    public string RequesterName = "";
    public required ITimerData TimeRemainingContext;
    public HelpAction HelpActionType;

    /// <summary>Helped already, or asked already.</summary>
    public bool IsDone;

    // How many have helped and may help is known for the player's own jobs only.
    public int NumberOfHelpers;
    public int MaximumNumberOfHelpers;
}
