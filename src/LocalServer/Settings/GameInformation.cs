using System.Linq;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.ServerTransfer;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Settings;

/// <summary>Whether the servers are open, and when each category of texts last changed. The client never loads a category that is missing here.</summary>
[Route("GET /gateway/v2/game_info/{product}")]
internal sealed class GameInformation(Platform platform, Maintenance maintenance, TextBook texts, Worlds worlds, AccountBook accounts, Sessions sessions, Moves moves) : PlatformHandler(platform)
{
    private const uint Open = 1;
    private const uint Closed = 0;
    private const int ActiveInstance = 1;

    protected override Reply Handle(Call call)
    {
        // Where a player may move is told to nobody else.
        var player = accounts.Find(call.Query("account_id")) is { } asks && sessions.IsOf(call.Session, asks.Master) ? asks : null;
        var hints = new CacheHints();
        foreach (var category in texts.Categories.Values)
        {
            hints.TranslationCacheUpdate.Add(new TranslationCacheUpdate { Section = category.Name, UpdatedAt = Timestamp.FromDateTime(category.Changed) });
        }

        return Record(EntityGroup.Types.Type.GameInfo, new ProductInfoHolder
        {
            Version = "1",
            Product = new Product
            {
                Id = 1,
                Name = "Orvex",
                Code = call.Path["product"],
                Status = maintenance.OfAll ? Closed : Open,
                Instances =
                {
                    worlds.All.Select(world => new Instance
                    {
                        Id = (uint)world.Id,
                        Name = world.Name,
                        Priority = 1,
                        Region = new Region { Id = "local", Description = "This machine", Num = (uint)world.Region },
                        Status = ActiveInstance,
                        Maintenance = maintenance.Of(world.Id),
                        PlayerTransferState = player == null
                            ? new PlayerTransferState { TransferIn = true, TransferOut = true }
                            : new PlayerTransferState { TransferIn = moves.Takes(player, world.Id), TransferOut = !player.IsAway, Authenticated = true },
                    }),
                },
            },
            CacheHints = hints,
        }).Cached();
    }
}
