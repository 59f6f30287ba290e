using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Game;

/// <summary>What players see of one another.</summary>
internal sealed class Profiles : IPlayerState
{
    // The cosmetics that everyone has: a picture and a frame.
    private const long AvatarKind = 1;
    private const long FrameKind = 2;

    public static UserProfile Of(Player player) => new()
    {
        UserId = player.Id,
        Name = player.Name,
        Level = 1,
        LevelLastAwarded = 1,
        GameworldId = player.Instance,
        Cosmetics = { [AvatarKind] = 1, [FrameKind] = 2 },
    };

    public void AddTo(GameReply reply, Player player) =>
        reply.AddOwn(EntityGroup.Types.Type.UserProfiles, new UserProfilesResponse { UserProfiles = { Of(player) } });
}
