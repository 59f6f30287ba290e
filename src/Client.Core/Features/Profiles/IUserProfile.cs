/*
 * Gives displays one view of a participant, in which only the mute and tag switches can be set.
 */
namespace Vantro.OrvexServer.Models;

/// <summary>What displays show of a participant.</summary>
public interface IUserProfile : IHasMilitaryMight, INetworkData
{
    UserProfileDataType ProfileType { get; }
    string UserId { get; }
    string Name { get; }
    string Tag { get; }
    int Level { get; }
    /// <summary>
    /// In UserProfile this is the latest power, while MilitaryMightAccessor can give the earlier
    /// one until InitialUpdateComplete is true.
    /// </summary>
    ulong MilitaryMight { get; }
    bool HasAlliance { get; }
    PlayerAllianceInfo? Alliance { get; }
    bool IsMuted { get; set; }

    /// <summary>Leaves out the alliance's tag.</summary>
    bool ShouldIgnoreTag { get; set; }

    long AvatarId { get; }
    IdRefs IdRefs { get; }
    Cosmetic? AvatarItem { get; }
    Cosmetic? FrameItem { get; }
    bool HasHiddenInformation { get; }
}
