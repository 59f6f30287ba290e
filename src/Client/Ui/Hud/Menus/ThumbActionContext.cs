namespace Vantro.Orvex.HUD;

/// <summary>A button that leads to another part of the game: what it does, how it is called, and where the player's station is.</summary>
public class ThumbActionContext(ISectionChangeAction action, IdRefs? idRefs)
    : IContextProperty<ISectionChangeAction>, IContextProperty<NodeAddressDataContext>, IContextProperty<IdRefs?>
{
    ISectionChangeAction _action = action;
    IdRefs? _idRefs = idRefs;

    /// <summary>The station may have moved since the button was made.</summary>
    static NodeAddressDataContext Place => Hub.App.Services.GetService<StarbaseService>() is { } station
        ? new NodeAddressDataContext(station.GetStarbaseAddress(), station.GetStarbaseCoordinates())
        : new NodeAddressDataContext();

    ISectionChangeAction IContextProperty<ISectionChangeAction>.Property { get => _action; set => _action = value; }
    NodeAddressDataContext IContextProperty<NodeAddressDataContext>.Property { get => Place; set { } }
    IdRefs? IContextProperty<IdRefs?>.Property { get => _idRefs; set => _idRefs = value; }
}
