using System.Collections.Generic;

namespace Vantro.OrvexPlatform.Models;

/// <summary>Who takes part in an event: single players, alliances, or whole servers.</summary>
public enum TournamentSource
{
    Unknown = -1, Solo = 0, Alliance = 1, Server = 2
}

/// <summary>Rankings that some screen has to know.</summary>
public enum TournamentGroupName
{
    Unknown = -1, AllianceBankContribution = 0
}

/// <summary>Players or alliances by how well they do in one thing. Its lists tell of changes under <see cref="EventModel.DirtyFlagsConsts"/>.</summary>
public interface ILeaderboard : IReactiveObservable
{
    long EventId { get; }

    /// <summary>The server's name for it; texts and pictures are found by it.</summary>
    string ConfigId { get; }

    /// <summary>What it ranks by.</summary>
    string GroupName { get; }
    long GroupId { get; }
    TournamentSource ParticipationType { get; }
    TournamentGroupName TournamentGroupName { get; }
    bool IsSoloParticipation { get; }
    bool IsAllianceParticipation { get; }

    /// <summary>The player's own row, or that of the alliance.</summary>
    IParticipant? LocalPlayer { get; set; }
    IParticipant? TopPlayer { get; }

    /// <summary>The first few, known before anybody has asked for the whole list.</summary>
    IReadOnlyList<IParticipant> Leaders { get; }
    IReadOnlyList<IParticipant> TopRanks { get; }

    /// <summary>The places around the player's.</summary>
    IReadOnlyList<IParticipant> PeerRanks { get; }
    IReadOnlyList<IParticipant> AllianceMemberRanks { get; }
}
