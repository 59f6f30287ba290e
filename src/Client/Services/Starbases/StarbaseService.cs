using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>The player's own station.</summary>
public class StarbaseService(ServerContext ctx) : GSService(ctx)
{
    Starbase _playerStarbase = new();

    public Starbase GetLocalUserStarbase() => _playerStarbase;

    public NodeAddress GetStarbaseAddress() => _playerStarbase?.Address ?? NodeAddress.InvalidAddress;

    protected override void RegisterEvents(ServerContext ctx) => Models.RegisterModelListener<Starbase>(OnStarbaseUpdated);

    protected override void UnregisterEvents(ServerContext ctx) => Models.UnregisterModelListener<Starbase>(OnStarbaseUpdated);

    protected override void Reset(ServerContext ctx)
    {
        base.Reset(ctx);
        _playerStarbase = new Starbase();
    }

    void OnStarbaseUpdated(GSModel model) => _playerStarbase.Update((Starbase)model);
}
