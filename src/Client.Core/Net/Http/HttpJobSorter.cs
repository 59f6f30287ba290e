using System.Collections.Generic;
using System.Linq;

namespace Vantro.Networking.Core;

/// <summary>Among waiting requests the urgent ones go first. All else stays where it is: replies are delivered in this order.</summary>
public static class HttpJobSorter
{
    public static void Sort(List<HttpJob> jobs)
    {
        if (!jobs.Exists(job => job.State == HttpJobState.Queued && job.Request.Priority != HttpRequest.RequestPriority.NORMAL))
            return;
        using IEnumerator<HttpJob> waiting = jobs.Where(job => job.State == HttpJobState.Queued).OrderBy(job => job.Request.Priority).ToList().GetEnumerator();
        for (int i = 0; i < jobs.Count; i++)
            if (jobs[i].State == HttpJobState.Queued && waiting.MoveNext())
                jobs[i] = waiting.Current;
    }
}
