using System;

namespace Vantro.Orvex.Officers;

/// <summary>A screen that tells more about the officers on its tiles.</summary>
public interface IOfficerTileOwner : IDataContextProvider
{
    void ShowOfficerDetailPopup(Officer officer);
}

/// <summary>A screen that puts a crew together. Its tiles show who goes with the captain, and on which other ships officers serve.</summary>
public interface ICrewTileOwner : IOfficerTileOwner
{
    event Action<Officer?> CaptainChangedEvent;

    Officer? CurrentCaptain { get; }
    FleetPlayerData? CurrentFleet { get; }
}
