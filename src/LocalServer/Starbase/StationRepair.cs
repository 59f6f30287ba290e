using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Starbase;

/// <summary>Mends the guns of a station after a siege. It begins by itself and costs only time.</summary>
internal sealed class StationRepair(StationDefences defences, Ships ships, JobBook jobs, ServerClock clock) : IJobKind
{
    public JobType Type => JobType.StarbaseRepair;

    public bool EndsByItself => true;

    public void Start(Player owner)
    {
        var guns = ships.In(defences.GunsOf(owner));
        if (guns.Exists(gun => gun.Damage > 0) && jobs.Of(owner, Type).Count == 0)
        {
            jobs.Start(owner, new Job { Type = Type, Tier = 1, StarbaseRepairParams = new StarbaseRepairParams { PlatformId = guns[0].Id } }, ships.RepairTime(owner, guns));
        }
    }

    public void Finish(Player player, Job job) =>
        ships.In(defences.GunsOf(player)).ForEach(gun => ships.Store(gun with { Damage = 0, ShieldDamage = 0, Changed = clock.Moment }));
}
