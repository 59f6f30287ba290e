using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.Platform;

namespace Orvex.LocalServer.Profiles;

/// <summary>What anybody may know of what a player has done.</summary>
[Route("GET /contents/v1/products/orvex/player-stats/{instance}/{player}")]
internal sealed class GetPlayerStats(Platform platform, AccountBook accounts, Deeds deeds, ProfileBook profiles, VisitedSystems visited, StarMap map) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        var player = accounts.Find(call.Path["player"]) ?? throw new Refusal(404, "player", "There is no such player.");
        return Record(EntityGroup.Types.Type.PlayerStats, new PlayerStats
        {
            AccountId = player.Id,
            Groups =
            {
                new PlayerStatsGroup { Name = "main", Entries = { Entry(2, Deeds.BattlesWon), Entry(1, Deeds.BattlesLost) } },
                new PlayerStatsGroup
                {
                    Name = "deeds",
                    Entries = { Entry(4, Deeds.HostilesBeaten), Entry(3, Deeds.FreightHome), Entry(2, Deeds.ChallengeRank),
                        new PlayerStatsEntry { StatId = "systems_visited", Priority = 1, Value = CountSystems(player) } },
                },
            },
        });

        // Nobody notes where neighbours fly: they know the stars that are no harder than their level.
        int CountSystems(Player seen) => seen.IsPlayedByServer ? map.Systems.Count(star => !star.DeepSpace && star.Level <= profiles.Of(seen).Level) : visited.Of(seen).Count();

        PlayerStatsEntry Entry(int priority, string deed) => new() { StatId = deed, Priority = priority, Value = deeds.Of(player.Id, deed) };
    }
}
