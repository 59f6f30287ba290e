/*
 * Seats patrons, teaches them skills and compares what the client then works out with what the
 * local server works out, for ship figures as well as for building and research times. Server
 * state is changed through control commands or client requests and reaches the client by a full
 * sync or an answered request, so a comparison comes after one of these. The first test follows
 * one patron from arrival to leave; the second goes through the whole set of skills with two
 * patrons seated.
 */
using System;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Officers;
using Vantro.Networking.Core;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What patrons do for a player is the same on both sides, and ends with their stay.</summary>
public sealed class PatronTests : ClientBench
{
    /// <summary>
    /// The first two are officer ids, as the slot holds them once the officer is seated; Seat is
    /// the id of the slot.
    /// </summary>
    private const long Kolm = 1139027607, Imre = 469691140, Seat = 2201;

    /// <summary>Skills of a patron: one that helps during the stay, one that always does, and two orders of which one counts.</summary>
    private const long BattleDrill = 3111, WorkByNumbers = 3121, Strike = 3134, Hold = 3135;

    [Fact]
    public void APatronAndHisSkillsHelpWhileTheyShould()
    {
        Enter();
        Control("give officer kolm").Wait();
        Control("give officer imre").Wait();
        StepUntil(Sync(SyncLevel.Full));
        var fleet = Service<FleetService>().GetAllPlayerFleets().First(static fleet => fleet.HasShip);
        var ship = Host.Get<Ships>().In(fleet.ID)[0];
        // The figures without a patron are the base that later ones are measured against, also
        // after he has left.
        var alone = Compare();

        Do<bool>(answer => Service<DrevanerService>().RequestUpdateCommanderInSlot(Kolm, Seat, answer));
        var helped = Compare();
        Assert.True(helped.Firepower > alone.Firepower);
        var slot = Service<SlotService>().GetEntitySlotOfTypeById(Seat, SlotType.Drevaner, EntityType.Player);
        Assert.Equal(Kolm, slot!.SlotItemId);
        // A stay is to last four hours. The lower bound of 3.9 leaves six minutes for what has
        // passed since the seat was taken.
        Assert.InRange((slot.DrevanerSlotParams.CooldownExpiration.ToDateTime() - DateTimeUtils.UtcNow).TotalHours, 3.9, 4);

        foreach (var skill in new[] { BattleDrill, WorkByNumbers, Strike, Hold })
        {
            Control($"give research {skill} 3").Wait();
        }

        StepUntil(Sync(SyncLevel.Full));
        var taught = Compare();
        Assert.True(taught.Firepower > helped.Firepower);
        Assert.Equal(0.09, Bonus(ClientModifierType.ModStarbaseModuleConstructionSpeed), 6);
        // Hold is learned by now but not yet chosen in slot 3101, so the hull must still be the
        // bare one; once it is chosen the hull has to rise.
        Assert.Equal(alone.Hull, taught.Hull);
        Do<bool>(answer => Service<ResearchService>().RequestUpdateSkillInSlot(3101, Hold, answer));
        Assert.True(Compare().Hull > taught.Hull);

        // Nobody leaves before their time, also not for somebody else.
        Assert.Throws<Refusal>(() => Host.Get<PatronSeats>().Seat(Host.Get<AccountBook>().Find(ship.Owner)!, Seat, Imre));
        var isRefused = false;
        // Success fails the test and a refusal sets the flag, so the wait ends by the server's no
        // alone.
        Service<SlotService>().RequestClearEntitySlot(slot, EntityType.Player, new CallbackContainer<bool>(_ => Assert.Fail("He left."), _ => isRefused = true));
        StepUntil(() => isRefused);
        // Four hours are 14400 seconds, so 14500 takes the clock just past the end of the stay,
        // and the same request is granted.
        Control("clock 14500").Wait();
        Do<bool>(answer => Service<SlotService>().RequestClearEntitySlot(slot, EntityType.Player, answer));
        StepUntil(Sync(SyncLevel.Full));
        Assert.Equal((alone.Firepower, alone.Hull), (Compare().Firepower, Compare().Hull));
        // Firepower and hull are back at their first values, but the bonus on building outlasts
        // the patron: the sum is the same 0.09 as while he was seated.
        Assert.Equal(0.09, Bonus(ClientModifierType.ModStarbaseModuleConstructionSpeed), 6);

        // Steps the client, then checks that both sides agree on hull, shield and, within 0.6,
        // firepower before it gives back the server's figures. Thus each call is a test in itself.
        ShipFigures Compare()
        {
            Step(1, 2);
            var figures = Host.Get<ShipSpecs>().Of(ship);
            Assert.Equal((figures.Hull, figures.Shield), (fleet.GetStat(StatType.HullHP).CurrentValue, fleet.GetStat(StatType.ShieldHP).CurrentValue));
            Assert.Equal(figures.Firepower, fleet.GetStat(StatType.Attack).CurrentValue, 0.6);
            return figures;
        }

        // Adds up the active buffs of the type whose ids lie above 23000; others of that type are
        // left out of the sum.
        double Bonus(ClientModifierType type) => Service<BuffService>().GetAllActiveBuffsOfType(type).Where(static buff => buff.Id > 23000).Sum(static buff => buff.Value);
    }

    /// <summary>Whatever patrons can be taught makes the same of ships, costs and times on both sides.</summary>
    [Fact]
    public void EachSkillIsWorthTheSameOnBothSides()
    {
        Enter();
        foreach (var gift in new[] { "officer kolm", "officer adeyo", "officer imre" })
        {
            Control("give " + gift).Wait();
        }

        StepUntil(Sync(SyncLevel.Full));
        var fleet = Service<FleetService>().GetAllPlayerFleets().First(static fleet => fleet.HasShip);
        var ship = Host.Get<Ships>().In(fleet.ID)[0];
        var player = Host.Get<AccountBook>().Find(ship.Owner)!;
        var (patrons, skills) = (Service<DrevanerService>(), Service<SpecService>().GetResearchTreeSpecsOfType(ResearchTreeType.Drevaners));
        Assert.Equal(9, skills.Count);
        foreach (var skill in skills.SelectMany(static tree => tree.Projects).Where(static id => id > 0))
        {
            Control($"give research {skill} 3").Wait();
        }

        // Two can be here at a time, each with their choice.
        foreach (var (patron, seat, place, choice) in new[] { (Kolm, 2201L, 3101L, 3136L), (Imre, 2202, 3301, 3334) })
        {
            Do<bool>(answer => patrons.RequestUpdateCommanderInSlot(patron, seat, answer));
            Do<bool>(answer => Service<ResearchService>().RequestUpdateSkillInSlot(place, choice, answer));
        }

        StepUntil(Sync(SyncLevel.Full));
        Step(1, 2);
        var figures = Host.Get<ShipSpecs>().Of(ship);
        // Both arrays list the same figures in the same order and are compared by position. The
        // client's values are rounded, while on the server's side just the impulse is, so the
        // others must be whole numbers there.
        Assert.Equal(
            new[] { figures.Hull, figures.Shield, figures.Dodge, figures.Plating, figures.Absorption, figures.WarpRange, figures.Cargo, figures.SafeCargo, Math.Round(figures.Impulse) },
            new[] { StatType.HullHP, StatType.ShieldHP, StatType.Dodge, StatType.Plating, StatType.Absorption, StatType.WarpDistance, StatType.CargoMax,
                StatType.CargoProtected, StatType.ImpulseVelocity }
                .Select(type => Math.Round(fleet.GetStat(type).CurrentValue)));
        Assert.Equal(figures.WarpSpeed, fleet.GetStat(StatType.WarpSpeed).CurrentValue, 0.01);

        foreach (var type in new[]
        {
            ClientModifierType.ModStarbaseModuleConstructionSpeed, ClientModifierType.ModShipConstructionSpeed, ClientModifierType.ModTierUpSpeed, ClientModifierType.ModShipScrapSpeed,
            ClientModifierType.ModResearchSpeed, ClientModifierType.ModDrevanerCooldownSpeed, ClientModifierType.ModRepairTime,
        })
        {
            // The two enums share a name but not a type. The cast goes by number, so both must
            // number these members alike.
            var seconds = Host.Get<ActiveBuffs>().Time(player, (Orvex.LocalServer.Messages.GameServer.ClientModifierType)type, 100000);
            Assert.True(seconds < 100000, $"{type} is as it was.");
            // The server's time must be the base divided by the client's factor: a factor of 1.09
            // would make 91743 of 100000.
            Assert.Equal(seconds, Math.Round(100000 / BuffService.GetBuffBonus(Service<BuffService>().GetAllActiveBuffsOfType(type), 1)));
        }
    }
}
