using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Orvex.Game;
using Vantro.Orvex.Navigation.Managers;
using Vantro.Orvex.PlayerProfile;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.ServerTransfer;

public enum ServerTransferStatus
{
    Available, Unavailable, HomeServer
}

/// <summary>A server to choose.</summary>
public sealed record ServerTransferListItemContext(Instance TargetInstance, Instance HomeInstance, Action<ServerTransferListItemContext> OnChosen)
{
    public ServerTransferStatus Status => TargetInstance.Id == HomeInstance.Id ? ServerTransferStatus.HomeServer
        : HomeInstance.CanTransferOut && TargetInstance.CanTransferIn ? ServerTransferStatus.Available
        : ServerTransferStatus.Unavailable;
}

/// <summary>The servers of the game, by region, and what the way there costs the player.</summary>
public sealed class ServerTransferContext
{
    static Product Product => GatewayManager.Instance.GameInfo.Product;

    /// <summary>The player's own first.</summary>
    public List<uint> Regions { get; } = Product.GetUniqueRegions().OrderByDescending(static region => region == Home.Region.Num).ToList();

    public static Instance Home => Product.HomeInstance;

    public ServerTransferCost? Cost { get; } = SpecManager.Instance.GetServerTransferConfig()?.GetServerTransferCost(UserProfileManager.Instance.GetLocalUserProfile()!.Level, out _);

    /// <summary>Those that somebody can live on.</summary>
    public List<Instance> Servers { get; } = Product.Instances.Where(static server => !server.IsClosed).ToList();

    public List<ServerTransferListItemContext> ServersOf(uint region, Action<ServerTransferListItemContext> onChosen) =>
        Servers.Where(server => server.Region.Num == region).Select(server => new ServerTransferListItemContext(server, Home, onChosen)).ToList();
}
