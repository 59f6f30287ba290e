/*
 * Reads the plans of all defended stars from waves.xml and compares them with the star map. The
 * constructor does everything in order: read, compare, check for faults, then build the message
 * for clients. After that nothing changes, and DefenceDesk looks plans up by system through At.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.WaveDefense;

/// <summary>content/server/waves.xml: where waves come, and what is in them.</summary>
internal sealed class WavePlans
{
    public WavePlans(LocalServerOptions options, StarMap map)
    {
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "waves.xml"));
        All = [.. file.Root.Elements("challenge").Select(line => Read(file, line, map))];
        // The other half of the comparison in Read: there a plan needs a defended star, here a
        // defended star needs a plan. Only the first one without is named.
        if (map.Systems.Find(star => star.IsDefended && !All.Any(plan => plan.Star == star)) is { } quiet)
        {
            file.Fault(file.Root, $"Nobody attacks system {quiet.Id}, which is there to be defended.");
        }

        // Stands after both comparisons so that it covers their faults, and before the message is
        // built from the plans.
        file.Check();
        Described = Describe();
    }

    public IReadOnlyList<WavePlan> All { get; }

    /// <summary>All that clients have to know of it in advance.</summary>
    public WaveDefenseStaticDataResponse Described { get; }

    /// <summary>
    /// Null where nothing is defended, which Join relies on to refuse.
    /// </summary>
    public WavePlan? At(long system) => All.FirstOrDefault(plan => plan.Star.Id == system);

    private static WavePlan Read(TableFile file, XElement line, StarMap map)
    {
        var star = map.Find(file.Read<long>(line, "star"));
        // Catches a star that the map doesn't know as well as one with nothing to defend.
        if (star is not { IsDefended: true })
        {
            file.Fault(line, "Nothing is defended at this star: it needs a WaveDefenseCentralEntity in galaxy.xml.");
        }

        return new WavePlan(
            file.Read<long>(line, "id"), star!, file.Read<int>(line, "level"), file.Read<int>(line, "players"), file.Read<int>(line, "fleets"), TimeSpan.FromSeconds(file.Read<int>(line, "countdown")),
            file.Read<int>(line, "hull"), file.Read<long>(line, "resource"), file.Read<long>(line, "amount"), [.. line.Elements("wave").Select(wave => ReadWave(file, wave))]);
    }

    /// <summary>
    /// Whatever isn't a hostile is read as a reward, so the order of elements within a wave matters
    /// only among their own kind.
    /// </summary>
    private static Wave ReadWave(TableFile file, XElement wave) => new(
        [.. wave.Elements("hostile")
            .Select(some => new Attackers(file.Read<long>(some, "loca"), file.Read<long>(some, "hull"), file.Read<int>(some, "amount"),
            file.Read<int>(some, "level"), file.Read<int>(some, "harm")))],
        [.. wave.Elements().Where(static thing => thing.Name != "hostile").Select(thing => Find.Read(file, thing))]);

    private WaveDefenseStaticDataResponse Describe()
    {
        var described = new WaveDefenseStaticDataResponse();
        foreach (var plan in All)
        {
            // Clients get every strength in advance, from no victory to 20, which makes 21 entries
            // for each plan. Plan 7 is described under the ids 700 to 720.
            for (var victories = 0; victories <= WavePlan.MostVictories; victories++)
            {
                var (id, waves) = (plan.IdAfter(victories), plan.WavesAfter(victories));
                var name = id.ToString(CultureInfo.InvariantCulture);
                described.Challenges[id] = new ChallengeSpec
                {
                    Id = id, IdStr = name, EntryCostResourceId = plan.Resource, EntryCostAmount = plan.Amount, MaxAllowedDamage = plan.Hull, MaxPlayers = plan.Players, TotalWaves = waves.Count,
                    FleetsPerPlayer = plan.Fleets, RequiredLevel = plan.Level, CountdownDuration = (int)plan.Countdown.TotalSeconds,
                };
                var (comes, brings) = (new WavesSpec { Id = id, IdStr = name, TotalWaves = waves.Count }, new WaveRewardSpec { Id = id, IdStr = name });
                // Numbers start at 1, like Defence.Wave.
                foreach (var (wave, number) in waves.Select(static (wave, place) => (wave, place + 1)))
                {
                    // The amounts are those for one player: SendWave multiplies them by the size
                    // of the party.
                    comes.Waves[number] = new Messages.GameServer.Wave
                    {
                        WaveNumber = number, TotalHostiles = wave.Attackers.Sum(static some => some.Amount),
                        HostileFleets = { wave.Attackers.Select(static some => new HostileWaveInfo { HostileName = some.Name.ToString(CultureInfo.InvariantCulture),
                            Amount = some.Amount, Level = some.Level }) },
                    };
                    brings.WaveRewardMap[number] = new WaveRewardList { RewardList = { wave.Rewards.Select(static thing => thing.ToItem()) } };
                }

                (described.Waves[id], described.Rewards[id]) = (comes, brings);
            }
        }

        return described;
    }
}
