using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Jobs;

/// <summary>What comes of a kind of job when it is over. Found by its type.</summary>
internal interface IJobKind
{
    JobType Type { get; }

    /// <summary>Whether nobody has to collect it.</summary>
    bool EndsByItself => false;

    void Finish(Player player, Job job);
}
