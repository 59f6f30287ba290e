namespace Vantro.Client.UI;

/// <summary>Which lock the buttons of a job follow: the same for all that raise, clear or listen to it.</summary>
public static class JobSemaphores
{
    public static long GetSemaphoreIdentifier(this IJob job) => job.Id;
}
