/*
 * Builds a small galaxy from a line of text and installs it in the static state of GalaxyNode. The
 * text form of Install has Lane.Read parse the lanes, turns each into two directed ones and passes
 * them, grouped by their start, to the second form, which fills the flat lists of OptimisedGalaxy
 * and registers the services. That state outlives a test, so Forget has to be called to take the
 * services and the galaxy away again.
 */
using System;
using System.Linq;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Orvex.Client.Tests.Galaxy;

/// <summary>A small galaxy, written as its lanes: "1-2:10" is ten long, "!" locks it by a mission, "$5" takes a toll of resource 7.</summary>
public static class StarChart
{
    const long Currency = 7;

    /// <summary>Becomes the galaxy that all of the client sees. The stars count from 1.</summary>
    /// <param name="waveDefense">A star where one takes place.</param>
    public static OptimisedGalaxy Install(int stars, string lanes, int waveDefense = 0)
    {
        // "1-2:10!" becomes 1 to 2 and 2 to 1, both ten long and both locked, since the copy
        // changes only the ends.
        var both = lanes.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Lane.Read).SelectMany(lane => new[] { lane, lane with { From = lane.To, To = lane.From } }).ToList();
        return Install(stars, both.ToLookup(lane => lane.From), waveDefense);
    }

    /// <summary>
    /// Takes the lanes as directed and mirrors nothing, so a caller who wants a way back has to put
    /// it in the lookup too.
    /// </summary>
    public static OptimisedGalaxy Install(int stars, ILookup<int, Lane> lanes, int waveDefense = 0)
    {
        var galaxy = new OptimisedGalaxy();
        for (int star = 1; star <= stars; star++)
        {
            galaxy.NodeIds.Add(star);
            galaxy.XCoords.Add(star);
            galaxy.YCoords.Add(0);
            galaxy.Priorities.Add(0);
            galaxy.Levels.Add(1);
            galaxy.Factions.Add(0);
            galaxy.FactionInfluences.Add(0);
            galaxy.TransIds.Add(star);
            galaxy.AssetIds.Add(0);
            galaxy.IsWaveDefense.Add(star == waveDefense);
            // The offset is taken before this star's lanes are added, so it points at the first of
            // them. A star without lanes gets an empty group from the lookup and a count of 0.
            galaxy.ConnectionsOffset.Add(galaxy.SourceIds.Count);
            galaxy.ConnectionsCount.Add(lanes[star].Count());
            foreach (var lane in lanes[star])
            {
                galaxy.SourceIds.Add(lane.From);
                galaxy.DestIds.Add(lane.To);
                galaxy.Distances.Add(lane.Distance);
                galaxy.UnlockOffset.Add(galaxy.UnlockReqTypes.Count);
                // This count must match the calls of Require below, or the offsets of later lanes
                // would point at the wrong requirements.
                galaxy.UnlockReqCount.Add((lane.IsLocked ? 1 : 0) + (lane.Toll > 0 ? 1 : 0));
                if (lane.IsLocked)
                    Require(GraphNodeConnectionRequirementType.Mission, 1, 0);
                if (lane.Toll > 0)
                    Require(GraphNodeConnectionRequirementType.Resource, Currency, lane.Toll);
            }
        }

        galaxy.PrecalculateGalaxyData();
        var context = new ServerContext();
        context.Api.Services.RegisterService(new MissionsService(context));
        GalaxyNode.SetupRequiredDataServices(new GameWorldService(context), null, null);
        GalaxyNode.UpdateGalaxy(galaxy);
        return galaxy;

        void Require(GraphNodeConnectionRequirementType type, long source, long quantity)
        {
            galaxy.UnlockReqTypes.Add(type);
            galaxy.UnlockReqSources.Add(source);
            galaxy.UnlockReqQuantities.Add(quantity);
        }
    }

    public static void Forget()
    {
        GalaxyNode.ClearRequiredDataServices();
        GalaxyNode.UpdateGalaxy(null);
    }

    public record Lane(int From, int To, int Distance, bool IsLocked = false, long Toll = 0)
    {
        public static Lane Read(string text)
        {
            // The toll is cut off first, so the lock has to stand before it: "1-2:10!$5" splits
            // into "1-2:10!" and "5".
            var toll = text.Split('$');
            int[] numbers = toll[0].TrimEnd('!').Split('-', ':').Select(int.Parse).ToArray();
            return new Lane(numbers[0], numbers[1], numbers[2], toll[0].EndsWith('!'), toll.Length > 1 ? long.Parse(toll[1]) : 0);
        }
    }
}
