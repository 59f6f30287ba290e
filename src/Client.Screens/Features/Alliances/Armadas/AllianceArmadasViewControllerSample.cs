using System;
using Google.Protobuf.WellKnownTypes;

namespace Vantro.Orvex.Alliances;

/// <summary>Three armadas of members with names of all lengths.</summary>
public sealed class AllianceArmadasViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var context = AllianceSamples.Own();
        context.CreateTabs([new LocaleTextContext("list_tab_ours", "armadas"), new LocaleTextContext("list_tab_threats", "armadas")], [new PipTypeFilter(), new PipTypeFilter()]);
        context.Armadas = [Armada(1, "Layla Haddad", 7022, 4, ArmadaTargetType.Station), Armada(2, "Maximiliana von Hohenfels", 7023, 12, gate: 1, hull: 115), Armada(3, "عمر", 7021, 70, hull: 113)];
        return context;
    }

    static ArmadaAttack Armada(long id, string leader, long target, int minutes, ArmadaTargetType type = ArmadaTargetType.Fleet, long gate = 0, long hull = 0)
    {
        var now = DateTimeUtils.UtcNow;
        var armada = new ArmadaAttack
        {
            Id = id, FleetCapacity = 5, NodeAddress = new NodeAddress(1001 + id), CreatedAt = Timestamp.FromDateTime(now), AttacksAt = Timestamp.FromDateTime(now + TimeSpan.FromMinutes(minutes)),
            Target = new ArmadaTargetInfo { Type = type }, CurrentEligibleFleetsEstimatedCount = (int)id, MultiTargetArmadaAttackId = gate,
            TimerDataContext = new TimerDataContext(now, now + TimeSpan.FromMinutes(minutes))
        };
        armada.SetUserProfiles(new UserProfile { Name = leader, ProfileType = UserProfileDataType.OtherPlayer },
            new UserProfile { ProfileType = UserProfileDataType.Marauder, LocaId = target, IdRefs = new IdRefs { LocaId = target, ArtId = hull }, Level = 24 });
        return armada;
    }
}
