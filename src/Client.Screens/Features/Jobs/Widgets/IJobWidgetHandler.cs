namespace Vantro.Orvex.HUD;

/// <summary>Does what the player asks of a job. Whoever binds a <see cref="JobWidget"/> may be one.</summary>
public interface IJobWidgetHandler
{
    void RequestAction(JobActionType actionType, JobWidget jobWidget);
}
