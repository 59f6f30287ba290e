using System;

namespace Vantro.OrvexServer.Models;

public partial class Starbase
{
    NodeAddress? _address;
    SlotJSON? _currentCoordsJSONCache;

    public NodeAddress? Address => _address;
    public PlanetSlotsConfig.Types.Slot? Coordinates { get; set; }
    public DateTime LastUpdateTime { get; private set; }

    public NodeAddressJSON JSONAddress
    {
        set => _address = new NodeAddress(value);
    }

    public SlotJSON CoordinatesJSON
    {
        set
        {
            _currentCoordsJSONCache = value;
            Coordinates = value ?? SlotJSON.Zero;
        }
    }

    /// <summary>Takes over a newer record, but never that of another owner.</summary>
    public void Update(Starbase updatedStarbase)
    {
        if (!string.IsNullOrEmpty(UserId) && UserId != updatedStarbase.UserId)
            return;
        Coordinates = updatedStarbase.Coordinates;
        _address = updatedStarbase._address;
        LastRelocation = updatedStarbase.LastRelocation;
        State = updatedStarbase.State;
        CeasefireBrokenAt = updatedStarbase.CeasefireBrokenAt;
        LastUpdateTime = DateTimeUtils.UtcNow;
    }

    public override string ToString() =>
        $"[Starbase: Address={Address}, Coordinates={Coordinates}, LastRelocation={LastRelocation}, UserId={UserId}, State={State} " +
        $"CeasefireBrokenAt={CeasefireBrokenAt}]";
}
