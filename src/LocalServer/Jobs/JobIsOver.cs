using System;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Jobs;

internal sealed class JobIsOver(JobBook jobs, AccountBook accounts, GamePush push) : IDue
{
    public void FallDue(Subject subject, DateTime due)
    {
        if (jobs.EndByItself(subject, accounts.Find, out var owner))
        {
            push.AskToSync(owner);
        }
    }
}
