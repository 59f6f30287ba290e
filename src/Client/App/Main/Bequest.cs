using System.Collections.Generic;

namespace Vantro.Client.Core;

/// <summary>All that a session leaves to the next one of the same process. Whatever else should last belongs into the preferences, or to the program.</summary>
/// <param name="SessionCount"><inheritdoc cref="OrvexApp.SessionCount" path="/summary"/></param>
/// <param name="Place">Where the player was.</param>
/// <param name="UnsentLines">What the player wrote and no server has taken.</param>
/// <param name="Said"><inheritdoc cref="Orvex.Missions.MissionManager.Said" path="/summary"/></param>
/// <param name="AnnouncedAttacks">Those on the station that the player was warned of.</param>
/// <param name="FailedTransfers"><inheritdoc cref="Orvex.ServerTransfer.ServerTransferManager.ServerTransferFailedCount" path="/summary"/></param>
/// <param name="CloudFile"><inheritdoc cref="CloudSaveModule.Kept" path="/summary"/></param>
readonly record struct Bequest(
    int SessionCount, SectionData? Place, IReadOnlyList<Message>? UnsentLines, IReadOnlyCollection<(string Player, long Line)>? Said,
    IReadOnlyCollection<string>? AnnouncedAttacks, int FailedTransfers, (string Owner, byte[] Bytes, byte[]? OnServer)? CloudFile);
